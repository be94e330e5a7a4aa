/*
 * Shows the chip in one slot and opens the selector for that slot on a click. The panel hands in
 * the data; the button keeps only the chip's type.
 */
#include "skills/chips/panel/SkillChipButton.h"

#include "core/config/records/SkillChipInfo.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "skills/chips/SkillChips.h"
#include "skills/chips/panel/SkillChipPanel.h"

REGISTER_COMPONENT(SkillChipButton) {
    Field("skillType", &SkillChipButton::skillType);
    Field("iconImage", &SkillChipButton::iconImage);
    Field("extraIconImage", &SkillChipButton::extraIconImage);
    Field("nameLabel", &SkillChipButton::nameLabel);
    Field("descLabel", &SkillChipButton::descLabel);
}

void SkillChipButton::OnCreate() {
    Get<Button>()->onClick.Add(this, [this] { SkillChipPanel::instance->ShowChipSelector(this); });
}

void SkillChipButton::SetData(const SkillChipConfigData* data) {
    chip = data ? data->skillChipType : SkillChipType::None;
    for (const Ref<Image>& image : {iconImage, extraIconImage}) {
        image->object->SetActive(data != nullptr);
        // An empty slot keeps its old sprite, which does not show because the image is switched
        // off.
        if (data) image->sprite = data->icon;
    }
    // For None this is the label of None, so an empty slot still has a name.
    nameLabel->SetText(SkillChips::GetName(chip));
    descLabel->SetText(data ? SkillChips::GetDescription(chip) : "");
}
