#pragma once

#include "units/models/UnitExtraModel.h"

// The extra models of a unit.
class UnitExtraModelMgrComponent : public Component {
public:
    Ref<UnitExtraModel> BackItemExtraModel;
};
