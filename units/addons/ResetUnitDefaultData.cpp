#include "units/addons/ResetUnitDefaultData.h"

#include "core/config/GameConfig.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(ResetUnitDefaultData) {
    Field("hpKey", &ResetUnitDefaultData::HpKey);
    Field("attackKey", &ResetUnitDefaultData::AtkKey);
    Field("hp", &ResetUnitDefaultData::HpPercent);
    Field("attack", &ResetUnitDefaultData::AtkPercent);
}

void ResetUnitDefaultData::OnCreate() {
    self = Get<UnitBase>();
    if (!self) Destroy();
}

void ResetUnitDefaultData::LoadConfigData() {
    if (!HpKey.empty()) HpPercent = GameConfig::GetNumericalConfigValue(HpKey);
    if (!AtkKey.empty()) AtkPercent = GameConfig::GetNumericalConfigValue(AtkKey);
}

Ref<UnitBase> ResetUnitDefaultData::TryGetCore() const {
    // A part gives its core as the owner of what it does.
    return self->IsUnitPart() ? self->GetOwner() : self;
}

void ResetUnitDefaultData::LoadNewData() {
    LoadConfigData();
    Ref<UnitBase> core = TryGetCore();
    if (!core) return;
    self->ResetDefaultStatus(RoundHalfToEven(HpPercent * core->HpMax()),
                             RoundHalfToEven(AtkPercent * static_cast<float>(core->statusBase.AttackMax)));
}
