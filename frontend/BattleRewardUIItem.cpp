#include "frontend/BattleRewardUIItem.h"

#include "core/save/GameSaveDataManager.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/drawing/RawImage.h"
#include "engine/ui/text/Label.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "player/input/PlayerInputManager.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/EntityBase.h"
#include "ui/rewards/ItemPicture.h"

REGISTER_COMPONENT(BattleRewardUIItem) {
    using Card = BattleRewardUIItem;
    Field("name", &Card::m_NameLabel);
    Field("picture", &Card::picture);
    Field("icon", &Card::m_IconImage);
    Field("background", &Card::m_NormalBackgroundImage);
    Field("gainedBackground", &Card::m_GainedBackgroundImage);
    Field("unowned", &Card::m_UnownedBgSprite);
    Field("owned", &Card::m_OwnedBgSprite);
    Field("unlock", &Card::m_UnlockButton);
    Field("unownedColor", &Card::m_UnownedColor);
    Field("ownedColor", &Card::m_OwnedColor);
}

void BattleRewardUIItem::OnCreate() { m_UnlockButton->onClick.Add(this, &BattleRewardUIItem::OfferVideo); }

void BattleRewardUIItem::LoadModel(const BackpackItemInfo& info, int ofBoss) {
    part = info;
    bossID = ofBoss;
    m_NameLabel->SetText(ItemRepertory::GetItemPrefabById(info.itemId)->Get<EntityBase>()->GetName());
    picture->Show(info.itemId);
    ShowUnlockButton(false);
    SetToOwnedState(false);
}

void BattleRewardUIItem::SetToOwnedState(bool owned) {
    m_NormalBackgroundImage->object->SetActive(true);
    m_GainedBackgroundImage->object->SetActive(false);
    m_NormalBackgroundImage->sprite = owned ? m_OwnedBgSprite : m_UnownedBgSprite;
    m_IconImage->color = owned ? m_OwnedColor : m_UnownedColor;
}

void BattleRewardUIItem::SetToGainState() {
    m_NormalBackgroundImage->object->SetActive(false);
    m_GainedBackgroundImage->object->SetActive(true);
    m_IconImage->color = m_OwnedColor;
}

void BattleRewardUIItem::ShowUnlockButton(bool show) { m_UnlockButton->object->SetActive(show); }

void BattleRewardUIItem::OfferVideo() {
    // The dialog gives the player back the controls, but the results are still shown.
    auto keepStill = [] { PlayerInputManager::SetPlayerActionEnabled(false); };
    ConfirmWatchAdPanel::Offer(AdVideoType::SwordPart, [self = Ref(this)] { self->Unlock(); },
                               {.content = "ConfirmPanel.WatchAd.GetSwordPart.Desc", .onHidden = keepStill});
}

void BattleRewardUIItem::Unlock() {
    BackpackData::Instance().Add(part, 1);
    GameSaveDataManager::Instance().SetCanGetFreeSwordPartByWatchingAd(bossID);
    SetToGainState();
    ShowUnlockButton(false);
    onUnlocked();
}
