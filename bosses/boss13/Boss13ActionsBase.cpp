#include "bosses/boss13/Boss13ActionsBase.h"

#include "core/util/CommonUtil.h"
#include "engine/Templates.h"
#include "engine/tween/Ease.h"
#include "units/UnitBase.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"

#include <optional>

REGISTER_COMPONENT(Boss13ActionsBase) { Field("coverTime", &Boss13ActionsBase::m_CoverExistTime); }

void Boss13ActionsBase::BreakOff() {
    StopAllRoutines();
    Tween::Kill(this);
    if (!GetAtkActionController()) return;
    for (const Ref<AtkHelperObj>& blow : GetAtkActionController()->AtkHelperList) {
        if (blow->OneShotEffect) blow->OneShotEffect->SetActive(false);
    }
}

void Boss13ActionsBase::DashForward(float distance, float wallDistance, float seconds) {
    Ref<SceneObject> body = MasterUnit()->object;
    Vec3 direction = Normalized(Flat(body->Forward()));
    const Vec3 start = Flat(body->Position());
    float length = CommonUtil::CheckIfMovementHitWall(start, direction, distance, wallDistance);
    Tween::MoveTo(body, start + direction * length, seconds).Ease(Ease::InOutSine).Id(this);
}

Routine Boss13ActionsBase::CreateCoverOnForwardGround(Ref<SceneObject> cover, float seconds, float offset) {
    constexpr float Height = 0.3f;
    std::optional<Vec3> last;
    for (float clock = 0; clock <= seconds; clock += Time::Delta()) {
        Vec3 place = Position() + object->Forward() * offset;
        if (!last || Distance(place, *last) > spacing) {
            // It goes by itself: the mech may be gone by then.
            Instantiate(cover, Vec3(place.x, Height, place.z))->DestroyAfter(m_CoverExistTime);
            last = place;
        }
        co_await NextFrame();
    }
}
