#pragma once

#include "props/PlayerWeaponHelper.h"
#include "props/PropSkillBase.h"
#include "units/UnitBase.h"

#include <functional>

class AtkHelperObj;

// An item that is used once and leaves nothing behind. Whatever it changes of the player or the world through the
// helpers below is given back when its use ends, however that comes, and then it removes itself.
class ItemSkillBase : public PropSkillBase {
public:
    ItemSkillBase() { CastType = SkillCastType::NoneTarget; }

    void OnEndSkill() override;
    void OnRemove() override;

protected:
    using Anchor = Ref<SceneObject> PlayerWeaponHelper::*;

    // --- For constructors
    void SetTexts(std::string name, std::string description = {}, std::string icon = {});
    void SetTimes(float start, float affect, float end);

    // --- Each of these lasts until the end of the use
    void Raise(BaseCountState& state);
    void ForbidActions();   // to move, turn, dash and use skills
    void ForbidAttacks();
    void DashWithoutAnimation();
    void RaiseAnimatorBool(const char* name);
    void Show(Anchor anchor);   // one with a look of its own
    // Takes the model from the back.
    void Hold(Anchor anchor, const Vec3& angles = Zero);
    // Everybody else slows down, and for these seconds the camera comes close.
    void ShowOff(const char* timeScaleKey, float closeUpTime);
    void AtEnd(std::function<void()> giveBack) { debts.push_back(std::move(giveBack)); }

    Ref<SceneObject> PlaceOf(Anchor anchor) { return (*PlayerWeaponHelper()).*anchor; }
    Vec3 Ahead(float distance) const {
        return MasterUnit()->Position() + MasterUnit()->object->Forward() * distance;
    }
    Ref<AtkHelperObj> HitBox(const std::string& name) const;   // of the player
    static Ref<UnitBase> RandomBoss();                         // one that lives, if any does; may be absent
    static void Excite(float count);                           // the audience, where there is one
    static void ShineAt(Ref<SceneObject> place);

private:
    Routine SlowBossesMinds(float scale);
    void GiveBack();

    std::vector<std::function<void()>> debts;
};
