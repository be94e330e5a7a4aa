#include "arena/requests/hud/AudienceMissionPanel.h"

#include "arena/requests/hud/AudienceMissionItem.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(AudienceMissionPanel) {
    Field("normalMissionItem", &AudienceMissionPanel::normalMissionItem);
    Field("timedMissionItem", &AudienceMissionPanel::timedMissionItem);
    Field("normalWaitLabel", &AudienceMissionPanel::normalWaitLabel);
}
