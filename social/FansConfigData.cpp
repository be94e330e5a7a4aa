#include "social/FansConfigData.h"

#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "engine/Component.h"

REGISTER_RECORD(FansConfigData) {
    Field("id", &FansConfigData::id);
    Field("name", &FansConfigData::name);
    Field("icon", &FansConfigData::icon);
    Field("carriedProp", &FansConfigData::carriedProp);
    Field("carriedCount", &FansConfigData::carriedCount);
}

std::string FansConfigData::GetName() const { return L10NManager::GetCurrentL10NContentByKey(name, name); }

std::string FansConfigData::GetSelfDescription() const {
    const std::string* key = GameConfig::FansSelfDescriptionDict().Find(id);
    return key ? L10NManager::GetCurrentL10NContentByKey(*key, *key) : "";
}
