#include "ui/hud/AudienceCutCamPanel.h"

#include "engine/ui/drawing/RawImage.h"

REGISTER_ENUM(AudienceCamPosition) {
    Member("Normal", AudienceCamPosition::Normal);
    Member("NormalMission", AudienceCamPosition::NormalMission);
    Member("TimedMission", AudienceCamPosition::TimedMission);
}

REGISTER_COMPONENT(AudienceCutCamPanel) { Field("picture", &AudienceCutCamPanel::picture); }

void AudienceCutCamPanel::OnAwake() { uiType.UIForms_Type = UIFormType::Fixed; }
