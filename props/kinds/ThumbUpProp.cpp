/*
 * Puts the attack share into the description as a whole percentage, with halves going to the even
 * neighbour: 0.125 reads 12.
 */
#include "props/kinds/ThumbUpProp.h"

#include "arena/audience/AudienceManager.h"
#include "engine/data/Format.h"

REGISTER_COMPONENT(ThumbUpProp) {}

std::string ThumbUpProp::GetDescription() const {
    constexpr float UsualShare = 0.25f;   // where there is no audience to ask
    float share = AudienceManager::instance ? AudienceManager::instance->PopLevRewardAtkPercent : UsualShare;
    return Format(PickableProp::GetDescription(), RoundHalfToEven(share * 100));
}
