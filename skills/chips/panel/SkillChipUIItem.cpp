#include "skills/chips/panel/SkillChipUIItem.h"

#include "core/config/records/SkillChipInfo.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "skills/chips/SkillChips.h"
#include "skills/chips/panel/SkillChipPanel.h"

REGISTER_COMPONENT(SkillChipUIItem) {
    Field("iconImage", &SkillChipUIItem::iconImage);
    Field("nameLabel", &SkillChipUIItem::nameLabel);
    Field("isUsingGO", &SkillChipUIItem::isUsingGO);
    Field("isLockedGO", &SkillChipUIItem::isLockedGO);
}

Ref<Toggle> SkillChipUIItem::toggle() const { return Get<Toggle>(); }

void SkillChipUIItem::SetData(const SkillChipConfigData& value) {
    data = value;
    iconImage->sprite = data.icon;
    iconImage->object->SetActive(data.skillChipType != SkillChipType::None && !data.isLocked);
    toggle()->SetInteractable(!data.isLocked);
    nameLabel->SetText(data.isLocked ? "?????" : SkillChips::GetName(data.skillChipType));
    isUsingGO->SetActive(data.isUsing);
    if (isLockedGO) isLockedGO->SetActive(data.isLocked);
}

void SkillChipUIItem::OnSelect() { toggle()->SetOn(true); }

void SkillChipUIItem::OnSubmit() { SkillChipPanel::instance->confirmButton->Click(); }
