#pragma once

#include "engine/Component.h"

class Trail;

// The striking end of the fighter's sword. Key events of the animator open and close its hit box; between
// them it strikes each target once.
class YardBlade : public Component {
public:
    int damage = 12;
    Ref<SceneObject> hitBox;   // a trigger that is off between the blows
    Ref<Trail> trail;

    void OpenHitBox() { Open(1); }
    void OpenHeavyHitBox() { Open(2); }
    void CloseHitBox();
    void OnTriggerOfHitBox(Ref<SceneObject> struck);
    bool IsStriking() const { return isStriking; }

    void OnStart() override;

private:
    void Open(float blowStrength);

    bool isStriking = false;
    float strength = 1;
    std::vector<Ref<SceneObject>> struck;
};
