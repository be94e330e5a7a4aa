/*
 * Helpers shared by skills to hold back their unit, move it, show effects on it and fire bullets.
 * HeldStates keeps a list of the counted states it has raised, so that Release lowers exactly
 * those. The shorter Shoot only works out a starting point above the master and passes it to the
 * longer one, which creates the bullet, sets its life and speed, and hands it the skill and
 * direction last.
 */
#include "skills/SkillTools.h"

#include "player/effects/EffectFactory.h"
#include "skills/SkillBase.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletManager.h"
#include "units/bullets/DestructionLight.h"
#include "units/movement/ExtraMovementMgrComponent.h"

#include <algorithm>

void HeldStates::Hold(UnitBase& unit, BaseCountState& state) {
    // A state already in the list is skipped, so two calls for it raise its counter once, to match
    // the single lowering in Release.
    if (std::ranges::find(states, &state) != states.end()) return;
    holder = &unit;
    states.push_back(&state);
    state.SetState(true);
}

void HeldStates::HoldMoveAndTurn(UnitBase& unit) {
    Hold(unit, unit.ForbidMoveOrderState);
    Hold(unit, unit.ForbidTurnOrderState);
}

void HeldStates::HoldAllActions(UnitBase& unit) {
    HoldMoveAndTurn(unit);
    Hold(unit, unit.ForbidCastSkillState);
    Hold(unit, unit.ForbidDashOrderState);
}

void HeldStates::Release() {
    // The list is emptied before any state is lowered, so a second Release finds nothing to lower
    // again. The entries are plain pointers to states of the unit, so they are left alone when
    // holder is empty.
    for (BaseCountState* state : std::exchange(states, {})) {
        if (holder) state->SetState(false);
    }
}

namespace SkillTools {

// The facing is read once, at the call; a later turn of the unit doesn't change the direction
// handed over here.
void Lunge(UnitBase& unit, float distance, float seconds) {
    auto movement = ExtraMovementHandler::New();
    movement->CureveControlType = CureveControlType::ByDistance;
    movement->SetMoveDistance(distance)
        .SetLastTime(seconds)
        .SetMovementCurve(Curve::EaseInOut())
        .SetDirection(unit.object->Forward())
        .SetMasterAndRun(unit.ExtraMovementMgr());
}

Ref<EffectBase> ShowEffect(const std::string& name, Ref<SceneObject> place) {
    Ref<EffectBase> effect = EffectFactory::CreateEffect(name);
    // The result may be absent, and callers must check it before they use it.
    if (effect) effect->SetToTarget(place, true);
    return effect;
}

Ref<BulletBase> Shoot(SkillBase& skill, const Shot& shot, const Vec3& direction) {
    // With the default height of 0.6, a master standing at height 2 fires from 2.6.
    return Shoot(skill, shot, direction, skill.MasterUnit()->Position() + Up * shot.height);
}

Ref<BulletBase> Shoot(SkillBase& skill, const Shot& shot, const Vec3& direction, const Vec3& from) {
    Ref<BulletBase> bullet = BulletManager::CreateBullet(shot.bullet, from, NoRotation);
    bullet->SetLifeTime(shot.lifeTime);
    if (shot.speed > 0) bullet->SetBaseSpeed(shot.speed);
    bullet->SetIn(Ref<SkillBase>(&skill), direction);
    return bullet;
}

Shot Light(float lifeTime) { return {DestructionLight::Template, lifeTime, DestructionLight::DefaultSpeed}; }

}   // namespace SkillTools
