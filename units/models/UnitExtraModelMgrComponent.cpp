#include "units/models/UnitExtraModelMgrComponent.h"

REGISTER_COMPONENT(UnitExtraModelMgrComponent) {
    Field("backItem", &UnitExtraModelMgrComponent::BackItemExtraModel);
}
