#pragma once

#include "engine/Component.h"

#include <vector>

class Image;

// Pictures elsewhere that have the colour of the player's present attack bonus: the icon of a gain.
class PlayerStatusAttackBuff : public Component {
public:
    std::vector<Ref<Image>> attackBuffImages;

    void RefreshAttackIconColor();

    void OnCreate() override { RefreshAttackIconColor(); }
};
