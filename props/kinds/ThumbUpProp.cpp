#include "props/kinds/ThumbUpProp.h"

#include "engine/data/Format.h"

REGISTER_COMPONENT(ThumbUpProp) {}

std::string ThumbUpProp::GetDescription() const {
    float share = 0.25f;
    return Format(PickableProp::GetDescription(), RoundHalfToEven(share * 100));
}
