#pragma once

#include "props/items/ItemSkillBase.h"
#include "skills/units/SkillUnitBase.h"

// An item that works through a thing of its own: the template "SkillUnit/<class>Unit", which it has at hand,
// hidden, for as long as it is carried. Being below the player, it shows through walls with him.
class BossPartItemSkillBase : public ItemSkillBase {
public:
    virtual std::string GetSkillUnitName() const { return GetType().Name() + "Unit"; }

    void OnInit() override;
    void StartSkill() override;
    void OnRemove() override;

protected:
    virtual Ref<SceneObject> UnitPlace();
    // Whether the unit has left the player's hands and finishes by itself.
    virtual bool IsUnitOnItsOwn() const { return false; }

    Anchor anchor = nullptr;   // where the unit is held; none: over the head
    Ref<SkillUnitBase> HelperUnit;
};

// Its unit works for the whole of the affect time.
class BossPartNormalItemSkillBase : public BossPartItemSkillBase {
public:
    bool isAutoStart = true;   // otherwise the unit is only shown

    void OnStartEffect() override;
};
