#pragma once

#include "engine/Component.h"

class BehaviourTree;
class UnitBase;

// An apple spins over whoever has taken it, faster and faster; then all but the player stand still for six seconds. One
// that is taken meanwhile prolongs that. It has an object of its own, and so ends with the scene.
class TimeStop : public Component {
public:
    void Begin(Ref<UnitBase> picker);

    void OnUpdate() override;
    void OnDestroy() override;

private:
    static inline Ref<TimeStop> running;   // there is never more than one

    struct Standing;

    Routine Run(Ref<UnitBase> picker);
    Routine SpinApple(Ref<UnitBase> picker);
    Routine LetTimeStand();
    void Freeze();
    void Thaw();

    std::vector<Ref<BehaviourTree>> pausedTrees;
    double end = 0;   // on the unpaused clock
    bool isStanding = false;
};
