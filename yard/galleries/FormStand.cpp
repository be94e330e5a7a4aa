/*
 * Opens the listed forms one by one in the listed languages. A made-up battle result is stored
 * before the first form opens, so that forms which report on a battle have figures to read.
 * ShowAll then sets the language and leaves the opening to Show, which knows the forms that need
 * more than their name. OnUpdate works beside that routine and reopens the last form of the list.
 */
#include "yard/galleries/FormStand.h"

#include "battle/BattleManager.h"
#include "core/config/L10NManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/GameSaveDataManager.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "player/input/PlayerInputManager.h"
#include "social/FansUnlockManager.h"
#include "swordcasting/ItemRepertory.h"
#include "ui/framework/UIManager.h"
#include "ui/rewards/GetItemPanel.h"
#include "ui/rewards/GetRewardsPanel.h"

REGISTER_COMPONENT(FormStand) {
    Field("forms", &FormStand::forms);
    Field("languages", &FormStand::languages);
    Field("seconds", &FormStand::seconds);
    Field("items", &FormStand::items);
    Field("boss", &FormStand::boss);
}

void FormStand::OnStart() {
    PretendVictory();
    StartRoutine(ShowAll());
}

void FormStand::PretendVictory() const {
    GameSaveDataManager::Instance().AutoGenerateTempSaveData();
    BattleTempResourceManager& gains = BattleManager::TempResourceManager();
    gains.foughtBossID = boss;
    gains.lastBattleScore = BattleScoreChecker::S_SCORE;
    gains.lastBattleTime = 83.4f;
    gains.lastGetBasicFansCount = 1280;
    gains.lastGetExtraFansCount = 7680;
    gains.lastGetBasicGold = 400;
    gains.AddTempPickedGold(135);
    gains.AddTempItem(ItemRepertory::GetBackpackItemInfoById(3021));
}

// Forms that need a text, items or a fan are reached through their own classes; other names go
// straight to the UI manager.
void FormStand::Show(const std::string& form) const {
    if (form == "ConfirmPanel") {
        ConfirmPanel::Ask({.title = "HomePanel.SaveCoverConfirmPanel.NonEmpty.Warning",
                           .content = "HomePanel.SaveCoverConfirmPanel.NonEmpty.ConfirmMessage"});
    } else if (form == "ConfirmWatchAdPanel") {
        ConfirmWatchAdPanel::Offer(AdVideoType::Revive, {}, {.content = "ConfirmPanel.WatchAd.FansGift.Desc"})
            ->SetShowCloseButton();
    } else if (form == "GetItemPanel") {
        for (int item : items) GetItemPanel::AddItemToDisplay(item);
    } else if (form == "UnlockFansPanel") {
        // The form is opened for whatever name gets this far; the condition after the semicolon
        // just decides whether rewards are filled in.
        FansUnlockManager::UnlockRandomFanByFUC(FUC::Victory);
    } else if (Ref<BaseUIForm> shown = UIManager::Instance()->ShowUIForm(form); form == "GetRewardsPanel") {
        shown->Get<GetRewardsPanel>()->SetRewardItems({{GetRewardsPanel::VOUCHER_ID, 1},
                                                       {GetRewardsPanel::GOLD_ID, 500},
                                                       {BackpackData::FIRST_AID_KIT_ID, 1},
                                                       {3026, 2}});
    }
}

Routine FormStand::ShowAll() {
    // The list is stored in the field itself, so it stays filled after the routine has ended.
    if (languages.empty()) languages = L10NManager::instance->LanguageCodeList();
    for (const std::string& form : forms) {
        // One form goes through the languages before the next begins: 2 forms in 3 languages at 2
        // seconds take 12 seconds.
        for (const std::string& language : languages) {
            UIManager::Instance()->CloseAllUIForms();
            L10NManager::instance->SetCurrentLanguageCode(language);
            Show(form);
            co_await RealSeconds(seconds);
        }
    }
}

void FormStand::OnUpdate() {
    // The check for an empty list must come first, because back() below needs an element.
    if (forms.empty() || UIManager::FocusAtFrameStart()) return;
    if (PlayerInputManager::GetButtonDown(InputConsts::Menu)) UIManager::Instance()->ShowUIForm(forms.back());
}
