#include "props/PickableProp.h"

#include "core/config/L10NManager.h"

REGISTER_COMPONENT(PickableProp) {
    Field("name", &PickableProp::nameKey);
    Field("description", &PickableProp::descriptionKey);
    Field("icon", &PickableProp::icon);
}

std::string PickableProp::GetName() const {
    return L10NManager::GetCurrentL10NContentByKey(nameKey, nameKey);
}

std::string PickableProp::GetDescription() const {
    return L10NManager::GetCurrentL10NContentByKey(descriptionKey, descriptionKey);
}
