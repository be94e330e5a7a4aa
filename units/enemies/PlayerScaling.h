// Small enemies grow with the player.
#pragma once

#include "engine/Component.h"

// Their attack is a share of the player's hit points.
class ModifyEnemyAttackByPlayerHP : public Component {
public:
    float rate = 0.2f;
    void OnStart() override;
};

// Their hit points are so many of the player's blows.
class ModifyEnemyHPByPlayerAttack : public Component {
public:
    float rate = 15;
    void OnStart() override;
};
