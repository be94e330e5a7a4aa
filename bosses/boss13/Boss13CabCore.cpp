#include "bosses/boss13/Boss13CabCore.h"

#include "core/util/CommonUtil.h"
#include "engine/animation/Animator.h"
#include "engine/sound/Sound.h"

REGISTER_COMPONENT(Boss13CabCore) { Field("pilot", &Boss13CabCore::m_TavrekAnimator); }

void Boss13CabCore::DeadAction() {
    constexpr float Way = 3, WallDistance = 2, Ground = 0.3f, Height = 3, FlightTime = 1.25f;
    BossCoreBase::DeadAction();
    pilot = m_TavrekAnimator->object->Parent()->Parent();
    Vec3 inward = Normalized(Flat(-Position()));
    Vec3 landing =
        Position() + inward * CommonUtil::CheckIfMovementHitWall(Position(), inward, Way, WallDistance);
    pilot->SetParent(nullptr);
    pilot->SetPosition(Flat(pilot->Position()) + Up * Ground);
    pilot->SetForward(inward);
    Tween::JumpTo(pilot, Flat(landing) + Up * Ground, Height, FlightTime).OnComplete([self = Ref(this)] {
        if (!self) return;
        self->m_TavrekAnimator->SetEnabled(true);
        Sound::Post("Play_BOSS13_CatJumpOut", self->object);
    });
}

// Where the wreck would be in the way, so would he.
void Boss13CabCore::OnDisable() {
    if (pilot) pilot->SetActive(false);
}
