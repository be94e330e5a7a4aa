/*
 * Fills the entries of the outfit page's lists from a part id. The suit behind an id comes from
 * SkinConfig, while the backpack tells what is new and whether there is paint. A colour entry also
 * handles its own unlocking: it asks for confirmation, records the unlock, pays with paint and
 * then turns on its toggle. The lists that create the entries decide what a toggle does.
 */
#include "social/skins/SkinItems.h"

#include "core/save/GameSaveDataManager.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "frontend/ConfirmPanel.h"
#include "social/skins/Skin.h"
#include "social/skins/SkinConfig.h"
#include "swordcasting/BackpackData.h"
#include "ui/newable/NewableItem.h"

#include <algorithm>

REGISTER_COMPONENT(SkinPartTypeItem) {
    Field("name", &SkinPartTypeItem::nameLabel);
    Field("desc", &SkinPartTypeItem::descLabel);
    Field("descLayer", &SkinPartTypeItem::descLayer);
    Field("styleIcon", &SkinPartTypeItem::styleIcon);
    Field("newableGroup", &SkinPartTypeItem::newableGroup);
}

REGISTER_COMPONENT(SkinPartItem) {
    Field("name", &SkinPartItem::nameLabel);
    Field("styleIcon", &SkinPartItem::styleIcon);
    Field("usingObject", &SkinPartItem::usingObject);
    Field("newableItem", &SkinPartItem::newableItem);
}

REGISTER_COMPONENT(SkinColorItem) {
    Field("colorIcon", &SkinColorItem::colorIcon);
    Field("name", &SkinColorItem::nameLabel);
    Field("unlockButton", &SkinColorItem::unlockButton);
}

void ShowStyleIcon(Image& icon, SkinPassiveSkillType style) {
    // The colour is set even when the icon is hidden, so None needs an entry in the colour table
    // too.
    icon.SetEnabled(style != SkinPassiveSkillType::None);
    icon.color = Skin::GetPassiveSkillIconColor(style);
}

void SkinPartTypeItem::Show(int wornId) {
    // An id of 0 stands for nothing worn. When no suit is found, the description is empty and the
    // icon hidden.
    Ref<Skin> suit = SkinConfig::GetSkinOfPart(wornId);
    nameLabel->SetText(Skin::GetPartTypeName(skinPartType));
    descLabel->SetText(suit ? suit->GetPartName(skinPartType) : "");
    ShowStyleIcon(*styleIcon, suit ? suit->skinPassiveSkillType : SkinPassiveSkillType::None);
    const BackpackData& backpack = BackpackData::Instance();
    newableGroup->SetIsNew(std::ranges::any_of(backpack.ItemInfos(), [&](const BackpackItemInfo& item) {
        // The id range is checked first, since the last digit names a part type only for ids from
        // 40000 to 49999. One new part of this type is enough to mark the entry.
        return Skin::IsPartID(item.itemId) && Skin::PartTypeOf(item.itemId) == skinPartType &&
               backpack.TryGetNewItemDicValue(item.itemId);
    }));
}

void SkinPartItem::Show(int partId) {
    skinId = partId;
    // The suit is used without a check, so partId must belong to a suit in the wardrobe.
    Ref<Skin> suit = SkinConfig::GetSkinOfPart(partId);
    nameLabel->SetText(suit->GetPartName(Skin::PartTypeOf(partId)));
    ShowStyleIcon(*styleIcon, suit->skinPassiveSkillType);
    newableItem->SetIsNew(BackpackData::Instance().TryGetNewItemDicValue(partId));
    newableItem->SetCallback([partId] { BackpackData::Instance().SetNewItemDicValue(partId, false); });
}

void SkinColorItem::OnCreate() {
    unlockButton->onClick.Add(this, &SkinColorItem::AskToUnlock);
    BackpackData::OnItemInfosChanged.Add(this, [this](const std::vector<BackpackItemInfo>&) { RefreshUI(); });
}

void SkinColorItem::ResetData(int originSkinId, SkinColor color) {
    // Only the colour digit changes: 40112 in colour 3 becomes 40132, with the same suit and the
    // same part.
    skinId = Skin::InColor(originSkinId, color);
    colorIcon->color = Skin::GetSwatchColor(color);
    nameLabel->SetKey("SkinSystem.SkinColor." + Type::Of<SkinColor>().EnumName(static_cast<int>(color)));
    RefreshUI();
}

bool SkinColorItem::IsUnlocked() const {
    return GameSaveDataManager::Instance().CheckSkinColorHasUnlocked(skinId);
}

void SkinColorItem::RefreshUI() {
    bool hasPaint = BackpackData::Instance().HasItem(BackpackData::NANO_PAINT_ID);
    unlockButton->object->SetActive(!IsUnlocked());
    // A locked colour keeps its button visible without paint, but it can't be pressed and its
    // caption turns red.
    unlockButton->SetInteractable(hasPaint);
    unlockButton->Caption()->color = hasPaint ? White : Color{1, 0.3f, 0.3f};
}

void SkinColorItem::AskToUnlock() {
    auto unlock = [self = Ref(this)] {
        // Everything is checked again on confirmation, because the entry may be gone, the colour
        // unlocked or the paint spent while the question was open.
        if (!self || self->IsUnlocked() || !BackpackData::Instance().HasItem(BackpackData::NANO_PAINT_ID))
            return;
        // The unlock is recorded before the paint is taken, so a refresh caused by the change of
        // items already finds the colour unlocked.
        GameSaveDataManager::Instance().UnlockSkinColor(self->skinId);
        BackpackData::Instance().Remove(BackpackData::NANO_PAINT_ID, 1);
        self->Get<Toggle>()->SetOn(true);
    };
    ConfirmPanel::Ask(
        {.title = "ConfirmPanel.UnlockSkinColor.Title", .onConfirm = unlock, .mustBeRead = true});
}
