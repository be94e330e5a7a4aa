#pragma once

#include "engine/Component.h"

// The way from the rest room to the arena: whoever walks through it as the player fights.
class ArenaGate : public Component {
public:
    int bossIndex = 0;

    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;

private:
    void ChooseBattle() const;
};
