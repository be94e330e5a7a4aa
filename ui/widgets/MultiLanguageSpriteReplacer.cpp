#include "ui/widgets/MultiLanguageSpriteReplacer.h"

#include "core/config/L10NManager.h"
#include "engine/ui/drawing/Image.h"

REGISTER_COMPONENT(MultiLanguageSpriteReplacer) {
    Field("targetImage", &MultiLanguageSpriteReplacer::targetImage);
    Field("chineseSprite", &MultiLanguageSpriteReplacer::chineseSprite);
    Field("englishSprite", &MultiLanguageSpriteReplacer::englishSprite);
}

void MultiLanguageSpriteReplacer::OnCreate() {
    L10NManager::OnLanguageChanged.Add(this, &MultiLanguageSpriteReplacer::Replace);
    if (L10NManager::instance) Replace({}, *L10NManager::instance);
}

void MultiLanguageSpriteReplacer::Replace(const std::string&, L10NManager& manager) {
    if (targetImage) targetImage->sprite = manager.IsChinese() ? chineseSprite : englishSprite;
}
