#pragma once

#include "engine/Component.h"
#include "engine/ui/sprites/Sprite.h"

#include <string>

// The sprites of digits in floating numbers.
class IntegerSpriteMap : public Component {
public:
    // How numbers are drawn: as text, or with the sprites of one kind.
    enum class TextType { None = -1, Normal = 0, Dodged = 1, PlayerDamaged = 2, Critical = 3, Healing = 4 };

    std::string numberSprites;   // the folder with a folder for each kind

    std::string FolderOf(TextType type) const;
    Sprite GetSprite(TextType type, int digit) const;   // std::out_of_range for anything but 0 to 9
};
