// States of the twins' animators.
#include "engine/Random.h"
#include "units/actions/behaviours/TempStateBehaviour.h"

// Chooses one of several ways to stagger.
class BTypeHitState : public StateBehaviour {
public:
    Vec2 RandomIndexRange{0};   // the least and the greatest
    std::string TargetParameterName;

    void OnEnter(const StateInfo&) override {
        int index = RoundHalfToEven(Random::Range(RandomIndexRange.x, RandomIndexRange.y));
        animator->SetFloat(TargetParameterName, static_cast<float>(index));
    }
};

class BTypeRollStateDropGrenade : public TempStateBehaviour {
public:
    std::string BulletPrefab;   // a template
};

REGISTER_RECORD(BTypeHitState) {
    Field("range", &BTypeHitState::RandomIndexRange);
    Field("name", &BTypeHitState::TargetParameterName);
}
REGISTER_RECORD(BTypeRollStateDropGrenade) { Field("bullet", &BTypeRollStateDropGrenade::BulletPrefab); }
