#pragma once

#include "units/UnitBase.h"

// Knows the player's unit.
class PlayerManager : public Component {
public:
    static inline Ref<PlayerManager> instance;

    // On the object with the tag "Player"; absent without one.
    Ref<UnitBase> PlayerUnit();

    void OnCreate() override;

private:
    Ref<UnitBase> playerUnit;
};
