#pragma once

#include "props/PickableProp.h"

// Its description says, for {0}, how many per cent of attack a level of popularity is worth.
class ThumbUpProp : public PickableProp {
public:
    std::string GetDescription() const override;
};
