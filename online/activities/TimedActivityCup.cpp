#include "online/activities/TimedActivityCup.h"

#include "online/activities/Activities.h"

REGISTER_COMPONENT(TimedActivityCup) { Field("cups", &TimedActivityCup::cups); }

void TimedActivityCup::RefreshCupState() {
    for (int rank = 1; const Ref<SceneObject>& cup : cups)
        cup->SetActive(Activities::Plot().timedActivity01Rank == rank++);
}
