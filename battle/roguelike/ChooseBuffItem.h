#pragma once

#include "engine/Component.h"
#include "engine/ui/sprites/Sprite.h"
#include "swordcasting/buffs/SwordBuffInfo.h"

#include <optional>

class Image;
class Label;
class SwordBuffBase;
struct SwordProperty;

// A card of the roguelike offer: a set's buff, or one more level for the sword.
class ChooseBuffItem : public Component {
public:
    Ref<Image> m_BuffIcon;
    Ref<Label> m_BuffName, m_BuffDesc;
    Sprite m_SwordLevelIconSprite;

    void Show(const SwordBuffBase& buff);
    void Show(const SwordProperty& now, const SwordProperty& next);
    const std::optional<SwordBuffInfo>& Buff() const { return offered; }   // none on the level card

private:
    void Fill(const Sprite& icon, const std::string& name, const std::string& description);

    std::optional<SwordBuffInfo> offered;
};
