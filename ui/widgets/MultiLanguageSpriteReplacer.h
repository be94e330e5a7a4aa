#pragma once

#include "engine/Component.h"
#include "engine/ui/sprites/Sprite.h"

class Image;
class L10NManager;

// Swaps a picture that has writing in it with the language.
class MultiLanguageSpriteReplacer : public Component {
public:
    Ref<Image> targetImage;
    Sprite chineseSprite, englishSprite;

    void Replace(const std::string& languageCode, L10NManager& manager);

    void OnCreate() override;
};
