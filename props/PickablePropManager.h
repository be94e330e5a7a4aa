#pragma once

#include "props/PickableProp.h"

#include <string>

// Puts things to pick up into the arena.
class PickablePropManager : public Component {
public:
    static inline Ref<PickablePropManager> instance;

    // None and a log line for an unknown template.
    Ref<PickableProp> CreatePickableProp(const std::string& templateName, const Vec3& position);

    void OnCreate() override { instance = this; }
};
