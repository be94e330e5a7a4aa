/*
 * Shows the styles of an outfit as rows of name, count and bar. The panel redraws when it is
 * enabled and whenever its SkinReplacer has loaded from the backpack, reading the counts that the
 * replacer keeps.
 */
#include "social/skins/SkinSkillInfoPanel.h"

#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "social/skins/Skin.h"
#include "social/skins/SkinReplacer.h"

REGISTER_COMPONENT(SkinSkillInfoItem) {
    Field("name", &SkinSkillInfoItem::skillTypeLabel);
    Field("desc", &SkinSkillInfoItem::skillTypeDesc);
    Field("bar", &SkinSkillInfoItem::countBar);
}

REGISTER_COMPONENT(SkinSkillInfoPanel) { Field("skinReplacer", &SkinSkillInfoPanel::skinReplacer); }

void SkinSkillInfoItem::UpdateUI(SkinPassiveSkillType skillType, int count) {
    constexpr float BodyParts = 5;
    object->SetActive(true);
    skillTypeLabel->SetText(Skin::GetPassiveSkillName(skillType) + " ×" + std::to_string(count));
    skillTypeDesc->SetText(Skin::GetPassiveSkillDescription(skillType));
    // Two parts fill 0.4 of the bar. The drone can make a sixth part, hence the limit of 1.
    countBar->SetFill(std::min(static_cast<float>(count) / BodyParts, 1.0f));
    countBar->color = Skin::GetPassiveSkillIconColor(skillType);
}

void SkinSkillInfoPanel::OnCreate() { skinReplacer->OnLoaded.Add(this, &SkinSkillInfoPanel::RefreshUI); }

void SkinSkillInfoPanel::RefreshUI() {
    std::vector<Ref<SkinSkillInfoItem>> rows = object->GetAllBelow<SkinSkillInfoItem>(Which::All);
    auto row = rows.begin();
    for (const auto& [style, count] : skinReplacer->passiveSkillCountDict) {
        // The map is ordered by style, so when rows run short the styles with the highest enum
        // values are left out.
        if (count > 0 && row != rows.end()) (*row++)->UpdateUI(style, count);
    }
    // Hides rows left from a fuller outfit; UpdateUI turns them on again when needed.
    for (; row != rows.end(); ++row) (*row)->object->SetActive(false);
}
