#pragma once

#include "engine/Component.h"

class BehaviourTree;
class UnitBase;

// An apple spins over whoever has taken it, faster and faster; then all but the player stand still for six real
// seconds. It has an object of its own, and so ends with the scene.
class TimeStop : public Component {
public:
    void Begin(Ref<UnitBase> picker);

    void OnDestroy() override;

private:
    Routine Run(Ref<UnitBase> picker);
    Routine SpinApple(Ref<UnitBase> picker);
    void Freeze();
    void Thaw();

    std::vector<Ref<BehaviourTree>> pausedTrees;
    bool isSilent = false;
};
