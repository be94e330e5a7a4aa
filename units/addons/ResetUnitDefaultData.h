#pragma once

#include "engine/Component.h"

#include <string>

class UnitBase;

// Gives a part of a boss its share of the core's hit points and attack.
class ResetUnitDefaultData : public Component {
public:
    std::string HpKey, AtkKey;   // rows of the constants table that replace the shares
    float HpPercent = 1, AtkPercent = 1;

    void LoadNewData();
    void LoadConfigData();
    Ref<UnitBase> TryGetCore() const;   // the unit itself when it is no part

    void OnCreate() override;

private:
    Ref<UnitBase> self;
};
