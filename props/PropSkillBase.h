#pragma once

#include "skills/SkillBase.h"

class Animator;
class ModelObject;
class PlayerWeaponHelper;
class UnitExtraModel;

// Base of the things that the player carries on the back and uses once, with the prop button. It starts from
// standing or running only, and then nothing but death breaks it off. Each kind removes itself at the end of its
// OnEndSkill.
class PropSkillBase : public SkillBase {
public:
    std::string CommentaryPropName;   // what the desk calls it; empty: it has no word for it
    int exciteCount = 10;             // what its use is worth to the audience
    std::string ExtraModelName;       // of the templates "Models/...", shown on the back; may be empty
    bool isPlayingSkill = false;      // it can't be cast again meanwhile

    PropSkillBase();

    Ref<::PlayerWeaponHelper> PlayerWeaponHelper();
    // Tells everybody. Once, when the effect begins: who overrides OnStartEffect without calling it does this.
    void OnUseBossItem(int rewardCount);

    void OnInit() override;
    void OnKeyPressed() override;
    void OnRemove() override;
    void OnStarting() override;
    void OnStartEffect() override;
    void OnEndSkill() override;
    bool CheckAffectingCondition() override;
    bool CheckStartAffectCondition() override;
    bool CheckAvailable() override;

protected:
    Ref<UnitExtraModel> BackHolder() const;

    Ref<ModelObject> ExtraModel;
    Ref<Animator> m_PlayerAnimator;

private:
    void Release();

    Ref<::PlayerWeaponHelper> weaponHelper;
    bool hasShownScreenEffect = false;
    bool isUsed = false;   // and everybody has been told
};
