#include "battle/roguelike/ChooseBuffItem.h"

#include "core/config/L10NManager.h"
#include "engine/data/Format.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "swordcasting/buffs/SwordBuffBase.h"
#include "swordcasting/items/SwordProperty.h"

REGISTER_COMPONENT(ChooseBuffItem) {
    Field("icon", &ChooseBuffItem::m_BuffIcon);
    Field("name", &ChooseBuffItem::m_BuffName);
    Field("description", &ChooseBuffItem::m_BuffDesc);
    Field("levelIcon", &ChooseBuffItem::m_SwordLevelIconSprite);
}

void ChooseBuffItem::Show(const SwordBuffBase& buff) {
    offered = buff.info;
    Fill(buff.GetIconSprite(), buff.GetTitle(), buff.GetDescription());
}

void ChooseBuffItem::Show(const SwordProperty& now, const SwordProperty& next) {
    offered.reset();
    std::string pattern =
        L10NManager::GetCurrentL10NContentByKey("BossRush.RoguelikePanel.Buff.SwordLevel.Desc");
    Fill(m_SwordLevelIconSprite,
         L10NManager::GetCurrentL10NContentByKey("BossRush.RoguelikePanel.Buff.SwordLevel.Name"),
         Format(pattern, now.attack, next.attack, now.criticalChance, next.criticalChance, now.hp, next.hp,
                now.defence, next.defence));
}

void ChooseBuffItem::Fill(const Sprite& icon, const std::string& name, const std::string& description) {
    m_BuffIcon->sprite = icon;
    m_BuffName->SetText(name);
    m_BuffDesc->SetText(description);
    Get<Button>()->SetInteractable(true);
    object->SetActive(true);
}
