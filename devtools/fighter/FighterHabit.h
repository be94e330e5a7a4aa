#pragma once

#include "engine/Component.h"

class Fighter;

// Something that a Fighter on the same object has learned. Twenty times a second its habits are asked, those of
// higher priority first, and the first that acts has the controls. When none does, it evades or strikes.
class FighterHabit : public Component {
public:
    static constexpr int AnyBoss = -1;

    int priority = 0;
    int boss = AnyBoss;   // against whom it counts

    virtual bool Act(Fighter& fighter) = 0;   // false: it has nothing to do now
    // Otherwise it isn't asked while the fighter stands where a blow will fall.
    virtual bool DefiesDanger() const { return false; }
};
