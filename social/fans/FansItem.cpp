/*
 * Draws one entry of the list of fans from its fansId, the save and the audience config. The id is
 * the entry's state: Fan, IsLocked and IsShownInFull derive their answers from it on each call,
 * and LoadIcon turns them into icons and texts. After the save changes, the entry looks stale
 * until LoadIcon runs again.
 */
#include "social/fans/FansItem.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceConfig.h"
#include "core/config/L10NManager.h"
#include "core/save/CurrentPlot.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "props/PickableProp.h"
#include "social/FansUnlockManager.h"
#include "social/KorvaleSystem.h"
#include "ui/newable/NewableItem.h"

REGISTER_COMPONENT(FansItem) {
    Field("name", &FansItem::nameLabel);
    Field("usedDirection", &FansItem::usedDirectionLabel);
    Field("icon", &FansItem::iconImage);
    Field("propIcon", &FansItem::propIconImage);
    Field("nullIcon", &FansItem::nullIcon);
    Field("randomIcon", &FansItem::randomIcon);
    Field("usedIcon", &FansItem::usedIcon);
    Field("adLockedIcon", &FansItem::adLockedIcon);
    Field("newableItem", &FansItem::newableItem);
}

const FansConfigData* FansItem::Fan() const {
    Ref<AudienceBase> member =
        fansId == FansConfigData::EMPTY_ID ? nullptr : AudienceConfig::GetFansByID(fansId);
    // Points into the audience member itself, not at a copy, so callers must not keep it beyond
    // the member's life.
    return member ? &member->fansConfig : nullptr;
}

bool FansItem::IsLocked() const {
    return fansId > FansConfigData::RANDOM_ID && !FansUnlockManager::IsUnlocked(fansId);
}

// The order matters: Fan() is dereferenced only for a locked entry, whose id must therefore exist
// in the config.
bool FansItem::IsShownInFull() const { return !IsLocked() || Fan()->CanDisplayAdLockedAudienceDetails(); }

void FansItem::LoadIcon() {
    const FansConfigData* fan = Fan();
    bool inFull = IsShownInFull();
    nullIcon->SetActive(!fan);
    randomIcon->SetActive(fansId == FansConfigData::RANDOM_ID);
    adLockedIcon->SetActive(IsLocked() && inFull);
    iconImage->SetEnabled(fan != nullptr);
    iconImage->sprite = fan ? fan->Icon() : Sprite();
    iconImage->color = inFull ? White : Black;
    Ref<PickableProp> prop = fan && inFull ? fan->CarriedProp() : nullptr;
    propIconImage->sprite = prop ? prop->icon : Sprite();
    propIconImage->SetEnabled(bool(propIconImage->sprite));
    if (fan) {
        nameLabel->SetText(inFull ? fan->GetName() : LOCKED_FAN_NAME);
    } else {
        nameLabel->SetText(L10NManager::GetCurrentL10NContentByKey("FansSystem.UI.Empty"));
    }

    usedIcon->SetActive(false);
    for (const auto& [direction, seated] : CurrentPlot().fansIdDic) {
        // Ids up to RANDOM_ID may fill several seats at once, so they are not marked as used.
        if (seated != fansId || fansId <= FansConfigData::RANDOM_ID) continue;
        usedIcon->SetActive(true);
        usedDirectionLabel->SetText(Type::Of<FansDirection>().EnumName(static_cast<int>(direction)));
    }
    const bool* isNew = CurrentPlot().newUnlockedFansIdDict.Find(fansId);
    newableItem->SetIsNew(isNew && *isNew);
    // Captures the id by value, so the callback marks this fan as seen even if the entry's fansId
    // changes later.
    newableItem->SetCallback([id = fansId] {
        CurrentPlot().newUnlockedFansIdDict[id] = false;
        KorvaleSystem::RefreshNewable(NewableRefreshFlags::Fans);
    });
}

bool FansItem::Unlock() {
    if (!FansUnlockManager::UnlockFans(fansId)) return false;
    // Redraws at once, since the shadow and the advertisement icon depend on the lock that has
    // just gone.
    LoadIcon();
    return true;
}
