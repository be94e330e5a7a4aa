#include "social/FansGiftButton.h"

#include "core/save/GameSaveDataManager.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/data/Format.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/Rewards.h"
#include "ui/rewards/GetRewardsPanel.h"

#include <cmath>
#include <iterator>

REGISTER_COMPONENT(FansGiftButton) { Field("countDown", &FansGiftButton::m_CountDownText); }

void FansGiftButton::OnCreate() {
    Get<Button>()->onClick.Add(this, &FansGiftButton::OnButtonClick);
    Scenes::Loaded.Add(this, [this](const std::string&) { End(); });
}

std::string FansGiftButton::GetTime(int seconds) {
    return Format("{0:D2}:{1:D2}", seconds / 60, seconds % 60);
}

void FansGiftButton::StartCountDown() {
    constexpr double TimeToDecide = 300;
    if (isShow) return;
    isShow = true;
    endsAt = Time::Real() + TimeToDecide;
    object->SetActive(true);
}

void FansGiftButton::OnUpdate() {
    int left = static_cast<int>(std::ceil(endsAt - Time::Real()));
    if (left < 0) return End();
    m_CountDownText->SetText(GetTime(left));
}

void FansGiftButton::End() {
    isShow = false;
    object->SetActive(false);
}

void FansGiftButton::OnButtonClick() {
    auto take = [self = Ref(this)] {
        GetGift();
        self->End();
    };
    Ref<ConfirmWatchAdPanel> panel =
        ConfirmWatchAdPanel::Offer(AdVideoType::FansGift, take,
                                   {.content = "ConfirmPanel.WatchAd.FansGift.Desc",
                                    .onCancel = [self = Ref(this)] { self->End(); },
                                    .confirm = "ConfirmPanel.WatchAd.FansGift.Confirm",
                                    .cancel = "ConfirmPanel.WatchAd.FansGift.Cancel"});
    if (panel) panel->SetShowCloseButton();
}

void FansGiftButton::GetGift() {
    constexpr int Gold = GetRewardsPanel::GOLD_ID, Voucher = GetRewardsPanel::VOUCHER_ID;
    constexpr int FirstAidKit = BackpackData::FIRST_AID_KIT_ID, NanoPaint = BackpackData::NANO_PAINT_ID;
    const OrderedMap<int, int> gifts[] = {{{Voucher, 1}, {Gold, 666}},
                                          {{Gold, 999}},
                                          {{FirstAidKit, 1}, {Gold, 500}},
                                          {{NanoPaint, 1}, {Gold, 500}}};
    GrantRewards(gifts[Random::Range(0, static_cast<int>(std::size(gifts)))]);
    GameSaveDataManager::Instance().SaveData(false);
}
