#pragma once

#include "engine/Component.h"

class AimLine;
class Animator;
class AtkActionController;
class UnitBase;

// One of the swords that fly behind their master. Its object stays on the ground; the child "Offset" is as
// high as it flies, and the first child of that is its model.
class Boss11FlySword : public Component {
public:
    Ref<Animator> animator;
    Ref<AimLine> aim;
    float distance = 1.6f;   // behind what it follows

    Ref<SceneObject> Offset() const { return object->FindChild("Offset"); }
    void SetFollowing(bool follows);   // otherwise its master moves it
    void Follow(Ref<SceneObject> target, Ref<SceneObject> player);

    void DoFlySwordAttack() { Strike("FlySwordAttack"); }
    void DoFlySwordSurroundingAttack() { Strike("FlySwordSurroundingAttack"); }
    void StopBlows();
    void StopAttack();   // stands upright again

    void OnCreate() override;
    void OnStart() override;

private:
    void Strike(const std::string& blow);

    Ref<AtkActionController> atkActionController;
    Ref<UnitBase> m_MasterUnit;
};
