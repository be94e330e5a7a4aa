#include "online/activities/TimedActivityCup.h"

#include "core/save/CurrentPlot.h"

REGISTER_COMPONENT(TimedActivityCup) { Field("cups", &TimedActivityCup::cups); }

void TimedActivityCup::RefreshCupState() {
    for (int rank = 1; const Ref<SceneObject>& cup : cups)
        cup->SetActive(CurrentPlot().timedActivity01Rank == rank++);
}
