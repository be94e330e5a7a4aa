/*
 * Fills the detail card for the entry marked in the list of fans. SetFansItem takes the entry's
 * fan record and its lock state and rewrites pictures, tints and texts in one pass, so a new fan
 * overwrites what the last one left. An entry without a fan fades the card out and keeps the old
 * contents.
 */
#include "social/fans/FansInfoPanel.h"

#include "core/config/L10NManager.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "props/PickableProp.h"
#include "social/AppPage.h"
#include "social/fans/FansItem.h"

REGISTER_COMPONENT(FansInfoPanel) {
    Field("fansIcon", &FansInfoPanel::fansIcon);
    Field("propIcon", &FansInfoPanel::propIcon);
    Field("fansName", &FansInfoPanel::fansNameLabel);
    Field("propDesc", &FansInfoPanel::propDescLabel);
    Field("selfDesc", &FansInfoPanel::selfDescLabel);
    Field("modianOwner", &FansInfoPanel::modianOwnerLabel);
    Field("count", &FansInfoPanel::countLabel);
}

void FansInfoPanel::SetFansItem(const FansItem& item) {
    const FansConfigData* fan = item.Fan();
    AppPage::Fade(object, fan != nullptr, 0.25f);
    if (!fan) return;
    bool inFull = item.IsShownInFull();
    Ref<PickableProp> prop = fan->CarriedProp();
    fansIcon->sprite = fan->Icon();
    propIcon->sprite = prop ? prop->icon : Sprite();
    propIcon->SetEnabled(bool(propIcon->sprite));
    fansIcon->color = propIcon->color = inFull ? White : Black;
    fansNameLabel->SetText(inFull ? fan->GetName() : FansItem::LOCKED_FAN_NAME);
    countLabel->SetText(prop ? fan->CarriedCountText() : "");
    // One label has two uses. A locked fan that is shown in full gets the prop text here, not the
    // condition.
    propDescLabel->SetText(inFull ? fan->CarriedPropText() : fan->fansUnlockCondition.GetDescription());
    selfDescLabel->SetText(item.IsLocked() ? "" : fan->GetSelfDescription());
    std::string thoughtUpBy =
        L10NManager::GetCurrentL10NContentByKey("Korvale.Labels.FanCustomer", "粉丝定制者");
    // || binds tighter than ?:, so a locked fan or an empty owner blanks the label.
    modianOwnerLabel->SetText(
        item.IsLocked() || fan->modianOwner.empty() ? "" : thoughtUpBy + "——" + fan->modianOwner);
}
