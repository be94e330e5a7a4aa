#pragma once

#include "engine/Ref.h"
#include "engine/ui/sprites/Sprite.h"

#include <string>

class SceneObject;

// Who a fan is; stands on the template of the spectator.
struct FansConfigData {
    int id = -1;
    std::string name;   // key of the text
    Sprite icon;
    Ref<SceneObject> carriedProp;   // brought to the arena for the player; may be missing
    int carriedCount = 0;

    std::string GetName() const;
    std::string GetSelfDescription() const;   // may be empty
};
