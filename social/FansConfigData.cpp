#include "social/FansConfigData.h"

#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/save/CurrentPlot.h"
#include "engine/Component.h"
#include "engine/Random.h"
#include "props/PickableProp.h"

REGISTER_ENUM(AudienceDropItemMethod) {
    Member("Normal", AudienceDropItemMethod::Normal);
    Member("RandomPositionAndOneByOne", AudienceDropItemMethod::RandomPositionAndOneByOne);
    Member("RandomPosition", AudienceDropItemMethod::RandomPosition);
}

REGISTER_RECORD(FansConfigData) {
    Field("id", &FansConfigData::id);
    Field("name", &FansConfigData::name);
    Field("modianOwner", &FansConfigData::modianOwner);
    Field("icon", &FansConfigData::icon);
    Field("carriedProp", &FansConfigData::carriedProp);
    Field("defaultCarriedProp", &FansConfigData::defaultCarriedProp);
    Field("carriedCount", &FansConfigData::carriedCount);
    Field("throwMin", &FansConfigData::throwPropPerTimeCountMin);
    Field("throwMax", &FansConfigData::throwPropPerTimeCountMax);
    Field("dropMethod", &FansConfigData::audienceDropItemMethod);
    Field("effect", &FansConfigData::fansPassiveSkill);
    Field("unlock", &FansConfigData::fansUnlockCondition);
}

int FansConfigData::ThrowPropPerTime() const {
    if (throwPropPerTimeCountMin == throwPropPerTimeCountMax) return throwPropPerTimeCountMin;
    return Random::RangeTo(throwPropPerTimeCountMin, throwPropPerTimeCountMax);
}

std::string FansConfigData::GetName() const {
    std::string key = name.empty() ? "Fans." + std::to_string(id) + ".Name" : name;
    return L10NManager::GetCurrentL10NContentByKey(key, key);
}

std::string FansConfigData::GetSelfDescription() const {
    const std::string* key = GameConfig::FansSelfDescriptionDict().Find(id);
    return key ? L10NManager::GetCurrentL10NContentByKey(*key, *key) : "";
}

Sprite FansConfigData::Icon() const {
    return icon ? icon : Sprite("AudienceStaticImage/" + std::to_string(id));
}

Ref<PickableProp> FansConfigData::CarriedProp() const {
    return carriedProp ? carriedProp->Get<PickableProp>() : nullptr;
}

std::string FansConfigData::CarriedPropText() const {
    Ref<PickableProp> prop = CarriedProp();
    return prop ? prop->GetName() + ": " + prop->GetDescription() : "";
}

bool FansConfigData::CanDisplayAdLockedAudienceDetails() const {
    return IsAdLockedAudience() && fansUnlockCondition.target < CurrentPlot().Chapter();
}
