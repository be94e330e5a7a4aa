#pragma once

#include "engine/Component.h"

// Swallows the rubbish that touches its trigger.
class CleaningRubbishInRange : public Component {
public:
    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;
};
