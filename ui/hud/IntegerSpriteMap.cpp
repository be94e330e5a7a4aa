#include "ui/hud/IntegerSpriteMap.h"

#include <stdexcept>

REGISTER_COMPONENT(IntegerSpriteMap) { Field("numberSprites", &IntegerSpriteMap::numberSprites); }

std::string IntegerSpriteMap::FolderOf(TextType type) const {
    static constexpr const char* Folders[] = {"normal", "dodged", "player", "critical", "healing"};
    return numberSprites + "/" + Folders[type == TextType::None ? 0 : static_cast<int>(type)];
}

Sprite IntegerSpriteMap::GetSprite(TextType type, int digit) const {
    if (digit < 0 || digit > 9) throw std::out_of_range("digit");
    return Sprite(FolderOf(type) + "/" + std::to_string(digit));
}
