/*
 * Shows the battles in tabs, with the details of the selected one, and sends the player off to
 * fight it. OnAwake fills one BattleInfoListPanel per tab; a list reports its selection to
 * UpdateUIOnSelectedBattleItemChanged, which redraws everything about that battle. Opening the
 * form and changing tabs both refresh the entries first and then let the list choose. StartBattle
 * hands the row to BattleLaunch, and isDeparting keeps the player from moving once the form closes
 * for the lift.
 */
#include "frontend/battles/ChooseBattlePanel.h"

#include "battle/BattleScoreChecker.h"
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/Log.h"
#include "engine/Timers.h"
#include "engine/data/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "frontend/battles/BattleInfoItem.h"
#include "frontend/battles/BattleInfoListPanel.h"
#include "frontend/battles/BattleLaunch.h"
#include "online/RankingPanel.h"
#include "online/TencentEGameGiftManager.h"
#include "player/input/PlayerInputManager.h"
#include "swordcasting/BackpackData.h"
#include "ui/framework/ReadingTime.h"
#include "ui/hud/HintMessagePanel.h"
#include "ui/widgets/ScenePicture.h"

REGISTER_COMPONENT(ChooseBattlePanel) {
    using Panel = ChooseBattlePanel;
    // Toggles and lists run in parallel: tab i opens list i. The same i becomes the list's battle
    // type, so their order in the form has to follow the values of that enum.
    Field("toggles", &Panel::toggles);
    Field("lists", &Panel::lists);
    Field("details", &Panel::m_BattleInfoPanel);
    Field("nameBack", &Panel::m_BossNameLabelBg);
    Field("bossColors", &Panel::bossColors);
    Field("name", &Panel::m_BossNameText);
    Field("description", &Panel::m_BossDescText);
    Field("bossPicture", &Panel::m_BossImage);
    Field("performancePicture", &Panel::m_PerformanceImage);
    Field("lockedPicture", &Panel::lockedImage);
    Field("collection", &Panel::m_BossCollectionText);
    Field("collectionBar", &Panel::collectionBar);
    Field("records", &Panel::m_BossMatchBottomContent);
    Field("performanceNote", &Panel::m_PerformanceMatchBottomContent);
    Field("bestTime", &Panel::m_BestTimeText);
    Field("bestScoreTitle", &Panel::m_BestScoreTitleText);
    Field("bestScore", &Panel::m_BestScoreText);
    Field("rookieIcon", &Panel::m_DirivaScoreIcon);
    Field("weakenedNote", &Panel::m_WeakenChallengeDesc);
    Field("kits", &Panel::m_FirstAidKitItemCountText);
    Field("startButton", &Panel::m_StartBattleButton);
    Field("weakenButton", &Panel::m_AdWeakenChallengeButton);
    Field("rankingButton", &Panel::m_RankingButton);
    Field("closeButton", &Panel::m_CloseButton);
    Field("ranking", &Panel::m_RankingPanel);
    Field("startAudio", &Panel::startAudio);
}

using EntryKind = BattleInfoItem::BattleType;
using ListType = BossChallengeDataBase::BattleType;

static constexpr int FinalBoss = BossChallengeDataBase::FINAL_BATTLE_BOSS_INDEX;

static std::string PanelKey(const std::string& name) { return "ChooseBattlePanel." + name; }

void ChooseBattlePanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    willHideTouchController = true;
    GameSaveDataManager::Instance().AutoGenerateTempSaveData();   // for a stand that shows the form
    // Set before any list is filled, because filling one may already switch on an entry and so
    // call back into this form.
    currentSelectedPanel = lists.front();
    for (size_t i = 0; i < lists.size(); ++i) {
        // The owner and the type come before ListAllItem, which filters the table by the type and
        // asks the owner whether the list is open.
        lists[i]->chooseBattlePanel = this;
        lists[i]->battleToggleType = static_cast<ListType>(i);
        lists[i]->ListAllItem();
        lists[i]->object->SetActive(i == 0);
        toggles[i]->onChanged.Add(this, [this, i](bool isOn) {
            // Changing tabs reports two toggles, and the one that goes off is of no interest.
            if (isOn) OnToggled(i);
        });
    }
    m_StartBattleButton->onClick.Add(this, &ChooseBattlePanel::StartBattle);
    m_AdWeakenChallengeButton->onClick.Add(this, &ChooseBattlePanel::OfferWeakening);
    m_RankingButton->onClick.Add(this, &ChooseBattlePanel::OnRankingButtonClick);
    m_CloseButton->onClick.Add(this, &ChooseBattlePanel::Close);
}

void ChooseBattlePanel::OnShow() {
    BaseUIForm::OnShow();
    PlayerInputManager::SetPlayerActionEnabled(false);
    // Has to precede Begin below: the refresh selects an entry, and showing an entry ends the
    // reading time.
    ForceRefresh();
    // The thumb that has called the lift lies on this button.
    ReadingTime::Of(*m_StartBattleButton->object).Begin();
}

void ChooseBattlePanel::OnHide() {
    BaseUIForm::OnHide();
    if (m_RankingPanel) m_RankingPanel->Hide();
    // On departure the player stays still, since the lift is about to take over. After a plain
    // close the actions come back.
    PlayerInputManager::SetPlayerActionEnabled(!isDeparting);
}

void ChooseBattlePanel::ForceRefresh() {
    for (size_t i = 0; i < lists.size(); ++i) {
        // The entries are updated before the tab is judged, as an open list needs at least one
        // shown entry. A closed tab is merely dimmed; it can still be chosen and then explains
        // itself with a hint.
        lists[i]->UpdateUI();
        CanvasGroup::Of(*toggles[i]->object).alpha = IsListOpen(*lists[i]) ? 1 : 0.4f;
    }
    currentSelectedPanel->AutoSelectBattleInfoItem();
    m_FirstAidKitItemCountText->SetText(
        Format("x{0}", BackpackData::Instance().GetItemCount(BackpackData::FIRST_AID_KIT_ID)));
}

void ChooseBattlePanel::UnlockAllBattle() {
    for (const Ref<BattleInfoListPanel>& list : lists) list->unlockAllBattle = true;
    ForceRefresh();
}

// --- The lists

// Boss rushes are for those who have seen the end, and for streamers.
bool ChooseBattlePanel::IsListOpen(const BattleInfoListPanel& list) const {
    if (list.unlockAllBattle) return true;
    // This comes on top of having a shown entry. In the first round and without an anchor id, the
    // tab of boss rushes stays closed even if some of its battles are shown.
    bool mayRush = CurrentPlot().GameStoryRound >= 2 || !TencentEGameGiftManager::AnchorId().empty();
    return list.CheckAvailable() && (list.battleToggleType != ListType::BossRush || mayRush);
}

void ChooseBattlePanel::OnToggled(size_t list) {
    // The toggle has already switched when this is called, so a refusal must switch it back.
    // shownList still names the earlier tab, because it changes further down, once the list is
    // known to be open.
    if (!IsListOpen(*lists[list])) {
        HintMessagePanel::Instance()->ShowPopMessage(PanelKey("Hint.Toggle.Locked"));
        // Later: the tabs are still in the middle of this change.
        Timers::AfterFrames(0, [previous = toggles[shownList]] {
            // Silently, as the list of that tab was never hidden and needs no new choice.
            if (previous) previous->SetOnSilently(true);
        });
        return;
    }
    shownList = list;
    currentSelectedPanel = lists[list];
    for (size_t i = 0; i < lists.size(); ++i) lists[i]->object->SetActive(i == list);
    // Update first: the automatic choice goes by which entries are shown, new or unlocked.
    currentSelectedPanel->UpdateUI();
    currentSelectedPanel->AutoSelectBattleInfoItem();
}

// --- The details

void ChooseBattlePanel::UpdateUIOnSelectedBattleItemChanged(Ref<BattleInfoItem> item) {
    m_BattleInfoPanel->SetActive(bool(item));
    // The ranking belongs to the battle that was selected before.
    if (m_RankingPanel) m_RankingPanel->Hide();
    ReadingTime::Of(*m_StartBattleButton->object).End();   // whoever chooses has read
    if (!item) return;
    item->IsUnlocked() ? ShowBattle(*item) : ShowLocked(*item);
    lockedImage->SetActive(!item->IsUnlocked());
    m_StartBattleButton->SetInteractable(item->IsUnlocked());
    ShowRecords(*item);
    bool isWeakened = GameSaveDataManager::Instance().IsChallengeWeaken(item->ChallengeData().challengeId);
    // A locked battle shows neither the button nor the note. An unlocked one shows the button
    // until it is weakened, and the note from then on.
    m_AdWeakenChallengeButton->object->SetActive(item->IsUnlocked() && !isWeakened);
    m_WeakenChallengeDesc->SetActive(item->IsUnlocked() && isWeakened);
}

void ChooseBattlePanel::ShowBattle(const BattleInfoItem& item) {
    const BossChallengeDataBase& battle = item.ChallengeData();
    m_BossNameText->SetKey(battle.name);
    m_BossDescText->SetKey(battle.desc);
    // Both a missing boss (-1) and an index beyond the palette fall back to the first colour. With
    // 5 colours, boss 4 gets the last one and boss 5 the first. The palette needs at least one, or
    // at() throws.
    const auto boss = static_cast<size_t>(std::max(item.BossIndex(), 0));
    m_BossNameLabelBg->color = bossColors.at(boss < bossColors.size() ? boss : 0);
    m_BossImage->object->SetActive(true);
    // Without a boss, Show isn't even called. Either way one of the two pictures is on: the boss's
    // own if Show succeeds, otherwise the one for performances.
    bool hasPicture = item.BossIndex() != -1 && m_BossImage->Show(battle.picturePath);
    m_BossImage->object->SetActive(hasPicture);
    m_PerformanceImage->SetActive(!hasPicture);
    // The last boss is announced like a show, although it is listed as a battle.
    bool isShow = item.battleType == EntryKind::PerformanceMatch || item.BossIndex() == FinalBoss;
    m_StartBattleButton->SetCaptionKey(
        PanelKey(isShow ? "Label.StartButton.PerformanceMatch" : "Label.StartButton.UnLocked"));
}

void ChooseBattlePanel::ShowLocked(const BattleInfoItem& item) {
    // Every other locked status gets the hint about the charge.
    bool needsShow = item.displayStatus == BattleInfoItem::DisplayStatus::RequireUnlockByPerformanceMatch;
    m_BossNameText->SetText("?????");
    m_BossDescText->SetKey(
        PanelKey(needsShow ? "Label.FinishLastPerformanceMatchFirst.Hint" : "Label.ChargeFirst.Hint"));
    m_BossNameLabelBg->color = bossColors.front();
    m_BossImage->object->SetActive(false);
    m_PerformanceImage->SetActive(false);
    m_StartBattleButton->SetCaptionKey(PanelKey("Label.StartButton.Locked"));
}

void ChooseBattlePanel::ShowRecords(const BattleInfoItem& item) {
    constexpr float PartsOfSword = 8;
    const BossChallengeDataBase& battle = item.ChallengeData();
    int boss = item.BossIndex();
    bool isRush = item.battleType == EntryKind::BossRush, isOpen = item.IsUnlocked();
    // Leaves out the show (-1), boss 0 and the final boss. Ranking and collection both depend on
    // this.
    bool hasSword = boss > 0 && boss != FinalBoss;
    m_RankingButton->object->SetActive(hasSword && isOpen);

    // A locked boss counts as 0 parts, which keeps the bar empty, and the text below shows no
    // number either. With 3 parts the bar is filled to 3 / 8 = 0.375.
    int parts = hasSword && isOpen ? BackpackData::Instance().GetBossSwordPartCount(boss) : 0;
    // The parent is switched rather than the label, so that whatever surrounds the label goes with
    // it.
    m_BossCollectionText->object->Parent()->SetActive(hasSword);
    m_BossCollectionText->SetText(isOpen ? Format(UI::TextOf(PanelKey("Label.SwordPartCollection")), parts)
                                         : "-/-");
    collectionBar->SetFill(static_cast<float>(parts) / PartsOfSword);

    m_PerformanceMatchBottomContent->SetActive(item.battleType == EntryKind::PerformanceMatch &&
                                               battle.challengeBattleType == ListType::Normal);
    // The final boss has no sword to collect, so its records appear once there is a time to show.
    m_BossMatchBottomContent->SetActive(isRush || hasSword ||
                                        (boss == FinalBoss && battle.CompleteTimeMs > 0));
    m_BestTimeText->SetText(item.BestTime(*m_BestTimeText));
    // The icon takes the place of the grade, so just one of them is visible. A rush shows kills
    // there and is left out.
    bool wasEasy = isOpen && !isRush && battle.CompleteScore == BattleScoreChecker::DIRIVA_SCORE;
    m_DirivaScoreIcon->SetActive(wasEasy);
    m_BestScoreText->object->SetActive(!wasEasy);
    m_BestScoreTitleText->SetKey(PanelKey(isRush ? "Label.BestKilledCount" : "Label.BestScore"));
    std::string grade = isOpen ? BattleScoreChecker::GetResultStringByScore(battle.CompleteScore) : "?";
    // A rush shows its kills whatever the grade. Otherwise a locked battle gives "?", an open one
    // its grade, and an open one whose score has no grade "-".
    m_BestScoreText->SetText(isRush ? item.BestKills() : grade.empty() ? "-" : grade);
}

// --- The buttons

static void ClickIfShown(Button& button) {
    // Keys go through the buttons, so a key does nothing while its button or anything above it is
    // hidden. That way the rules for showing a button hold for its key, too.
    if (button.object->IsActiveInHierarchy()) button.Click();
}

void ChooseBattlePanel::OnSubmit() { ClickIfShown(*m_StartBattleButton); }

void ChooseBattlePanel::OnUpdate() {
    BaseUIForm::OnUpdate();
    // A hidden form must not go on switching off the player's actions in the next line.
    if (!isShow) return;
    PlayerInputManager::SetPlayerActionEnabled(false);   // a dialog that closes over it switches them on
    // With a dialog on top, the keys below are not for this form.
    if (!HasFocus()) return;
    // Keys and gamepads need something selected to move from, so a lost selection returns to the
    // chosen entry.
    if (!UI::Selected()) currentSelectedPanel->RefreshGamepadStatus();
    if (PlayerInputManager::GetButtonDown(InputConsts::ButtonY)) ClickIfShown(*m_RankingButton);
    if (PlayerInputManager::GetButtonDown(InputConsts::ButtonX)) ClickIfShown(*m_AdWeakenChallengeButton);
}

void ChooseBattlePanel::OnRankingButtonClick() {
    using Mode = BossChallengeDataBase::SpecialMode;
    Ref<BattleInfoItem> item = currentSelectedPanel->CurrentSelectedItem;
    if (!item) return;
    // The panel is optional. Where there is one, the button opens and closes it in turn; without
    // it, a hint explains why there is no ranking.
    if (m_RankingPanel)
        return m_RankingPanel->IsShow() ? m_RankingPanel->Hide() : m_RankingPanel->Loading(item);
    Mode mode = item->ChallengeData().specialMode;
    std::string rush = mode == Mode::Live || mode == Mode::LiveHard ? ".LiveBossRush" : ".NormalBossRush";
    HintMessagePanel::Instance()->ShowPopMessage(
        PanelKey("Hint.CantRanking" + (item->battleType == EntryKind::BossRush ? rush : "")));
}

void ChooseBattlePanel::OfferWeakening() {
    // The item is caught when the offer is made, so the weakening goes to that battle even if
    // another is selected meanwhile. Form and item may both be gone by the time the callback runs.
    auto weaken = [self = Ref(this), item = currentSelectedPanel->CurrentSelectedItem] {
        if (!self || !item) return;
        GameSaveDataManager::Instance().ChallengeWeaken(item->ChallengeData().challengeId);
        // Comes after the saving, since the redraw asks the save whether to show the button or the
        // note.
        self->UpdateUIOnSelectedBattleItemChanged(item);
    };
    ConfirmWatchAdPanel::Offer(AdVideoType::WeakenChallenge, weaken,
                               {.content = "ConfirmPanel.WatchAd.WeakenChallenge.Desc"});
}

void ChooseBattlePanel::StartBattle() {
    Ref<BattleInfoItem> item = currentSelectedPanel->CurrentSelectedItem;
    // A second press while leaving would otherwise choose again, and draw other stages for a rush.
    if (!item || isPlayingAnimation || isDeparting) return;
    const BossChallengeDataBase& battle = item->ChallengeData();
    // Goes before the check of the scenes, which for a rush needs the stages drawn here. If a
    // scene is missing, the form stays open and another battle can be chosen.
    BattleLaunch::Choose(battle);
    // The lift must not leave for nowhere.
    if (!BattleLaunch::HasScenes(battle)) {
        Log::Error("battle ", battle.challengeId, " lacks a scene");
        return HintMessagePanel::Instance()->ShowPopMessage(PanelKey("Hint.NoScene"));
    }
    // Must be set before Close, because OnHide reads it to decide whether the player may act
    // again.
    isDeparting = true;
    Close();
    // Not earlier, so a battle that couldn't start is still marked as new.
    item->UpdateNewPropertyToFalse();
    // The reference leads to the row in the table and not into the entry, so it holds after the
    // form has closed.
    BattleLaunch::TakeLift(battle, startAudio);
}
