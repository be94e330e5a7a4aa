#include "swordcasting/ItemConfigInfoBase.h"

#include "core/config/L10NManager.h"
#include "engine/Type.h"

REGISTER_RECORD(ItemConfigInfoBase) {
    Field("id", &ItemConfigInfoBase::id);
    Field("name", &ItemConfigInfoBase::name);
    Field("description", &ItemConfigInfoBase::description);
    Field("icon", &ItemConfigInfoBase::icon);
}

std::string ItemConfigInfoBase::GetName() const {
    return L10NManager::GetCurrentL10NContentByKey(name, name);
}

std::string ItemConfigInfoBase::GetDescription() const {
    return L10NManager::GetCurrentL10NContentByKey(description, description);
}
