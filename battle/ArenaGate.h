#pragma once

#include "engine/Component.h"

class BossFreeChallengeData;

// The way from the rest room to the arena: whoever walks through it as the player fights.
class ArenaGate : public Component {
public:
    int battle = 1;   // in the table of battles

    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;

private:
    static void Choose(const BossFreeChallengeData& next);
};
