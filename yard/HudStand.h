#pragma once

#include "engine/Component.h"

class UnitBase;

// Plays a fight of mere numbers, so that the battle's HUD can be looked at.
class HudStand : public Component {
public:
    Ref<UnitBase> player;
    std::vector<Ref<UnitBase>> bosses;
    std::string language = "zh-CN";

    void OnStart() override;

private:
    Routine Fight();
    void Strike(Ref<UnitBase> target, int damage, bool isCritical);
};
