#include "units/addons/RandomFloatIndexSet.h"

#include "engine/Random.h"
#include "engine/animation/Animator.h"

REGISTER_RECORD(RandomFloatIndexSet) {
    Field("most", &RandomFloatIndexSet::MaxNum);
    Field("parameter", &RandomFloatIndexSet::RandomIntName);
}

void RandomFloatIndexSet::AutoSet() {
    AutoSetParameter::AutoSet();
    if (MaxNum <= 0 || RandomIntName.empty()) return;
    animator->SetFloat(RandomIntName, static_cast<float>(Random::RangeTo(0, MaxNum)));
}
