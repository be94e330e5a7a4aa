#pragma once

#include "engine/Component.h"

// A green piece of the lizard: where it lands it leaves a pool of poison for a while.
class TurnToPoison : public Component {
public:
    Ref<SceneObject> PoisonPrefab;

    void OnContact(const Contact& contact) override;
};
