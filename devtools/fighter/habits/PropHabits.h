#pragma once

#include "devtools/fighter/FighterHabit.h"

class PickableProp;

// Fetches what lies near and is good to have.
class CollectsProps : public FighterHabit {
public:
    float goldWithin = 7;      // units that it walks for gold
    float othersWithin = 16;   // and for anything else

    bool Act(Fighter& fighter) override;

    // The nearest that passes the test and can be reached; may be absent.
    static Ref<PickableProp> Nearest(const Fighter& fighter,
                                     const std::function<bool(PickableProp&, float distance)>& test);

private:
    Ref<PickableProp> wanted;
    float wantedSince = 0;
    std::vector<Ref<PickableProp>> givenUp;
};

// Tries whatever it carries on the enemy.
class UsesItems : public FighterHabit {
public:
    float range = 3;   // how near it goes for that

    bool Act(Fighter& fighter) override;

private:
    float nextPress = 0;
};
