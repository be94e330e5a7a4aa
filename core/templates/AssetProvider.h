#pragma once

#include "engine/Component.h"

#include <string>

// Pictures that code uses without an object of its own to set them on.
class AssetProvider : public Component {
public:
    std::string defaultSprite;   // the soft disc of simple shadows

    static inline Ref<AssetProvider> instance;
    void OnCreate() override { instance = this; }
};
