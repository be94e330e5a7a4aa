#pragma once

#include "engine/Component.h"

// What the walker of the yard can do; its behaviour tree decides when.
class YardWalker : public Component {
public:
    void Nod();
    void OnUpdate() override;   // its wheel turns as fast as it goes

private:
    Vec3 last{0};
};
