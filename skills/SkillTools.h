// What many skills do.
#pragma once

#include "engine/Component.h"

#include <string>
#include <vector>

class BaseCountState;
class BulletBase;
class EffectBase;
class SkillBase;
class UnitBase;

// The counted states of its unit that a skill holds. However often and in whichever order a run starts and
// ends, each is raised once and lowered once.
class HeldStates {
public:
    void Hold(UnitBase& unit, BaseCountState& state);
    void HoldMoveAndTurn(UnitBase& unit);
    void HoldAllActions(UnitBase& unit);
    void Release();

private:
    Ref<UnitBase> holder;
    std::vector<BaseCountState*> states;
};

namespace SkillTools {

// Carries the unit forward, gently at both ends.
void Lunge(UnitBase& unit, float distance, float seconds);
// An effect of the pool that goes with the place; none when there is no pool.
Ref<EffectBase> ShowEffect(const std::string& name, Ref<SceneObject> place);

struct Shot {
    std::string bullet;   // a template
    float lifeTime = 0;
    float speed = 0;   // 0: the template's own
    float height = 0.6f;
};
// From over the feet of the skill's master, or from another place.
Ref<BulletBase> Shoot(SkillBase& skill, const Shot& shot, const Vec3& direction);
Ref<BulletBase> Shoot(SkillBase& skill, const Shot& shot, const Vec3& direction, const Vec3& from);
Shot Light(float lifeTime);

}   // namespace SkillTools
