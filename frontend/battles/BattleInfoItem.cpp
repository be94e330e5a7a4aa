/*
 * Shows one battle as a row of the list, with its lock, icon, best result and new mark. KindOf and
 * StatusOf derive everything from the battle record and the story progress, and UpdateUi applies
 * the outcome to the controls. Selecting a row marks it as seen in the save, and turning its
 * toggle on passes the choice to the parent list. The row keeps only a pointer to the battle
 * record, which must therefore outlive it.
 */
#include "frontend/battles/BattleInfoItem.h"

#include "battle/BattleScoreChecker.h"
#include "core/config/records/BossChallengeDataBase.h"
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "core/save/Lists.h"
#include "core/util/CommonUtil.h"
#include "engine/Log.h"
#include "engine/data/Format.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "frontend/battles/BattleInfoListPanel.h"
#include "online/TencentEGameGiftManager.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(BattleInfoItem) {
    Field("toggle", &BattleInfoItem::toggle);
    Field("icon", &BattleInfoItem::icon);
    Field("name", &BattleInfoItem::BossNameLabel);
    Field("score", &BattleInfoItem::CompleteScoreLabel);
    Field("time", &BattleInfoItem::CompleteTimeLabel);
    Field("kills", &BattleInfoItem::m_BossKilledLabel);
    Field("rookieIcon", &BattleInfoItem::completeScoreRookieIcon);
    Field("newLabel", &BattleInfoItem::m_NewLabel);
}

using TableType = BossChallengeDataBase::BattleType;

static GameSaveData& ListedSave() { return *GameSaveDataManager::Instance().currentGameSaveData; }

// --- The rules

BattleInfoItem::BattleType BattleInfoItem::KindOf(const BossChallengeDataBase& battle) {
    // Rushes must be sorted out first, because the cast below is valid only for battles against a
    // single boss. There a bossIndex of -1 marks a performance match, whether normal or challenge.
    if (battle.challengeBattleType == TableType::BossRush) return BattleType::BossRush;
    if (static_cast<const BossFreeChallengeData&>(battle).bossIndex == -1)
        return BattleType::PerformanceMatch;
    return battle.challengeBattleType == TableType::Normal ? BattleType::NormalMatch
                                                           : BattleType::ChallengeMatch;
}

BattleInfoItem::DisplayStatus BattleInfoItem::StatusOf(const BossChallengeDataBase& battle, int storyIndex,
                                                       int performanceMatches) {
    using enum DisplayStatus;
    bool isReached = storyIndex >= battle.unLockPlot;
    // Battles outside the normal story depend on the plot alone.
    if (battle.challengeBattleType != TableType::Normal) return isReached ? UnlockedInfo : LockedHide;

    const auto& story = static_cast<const BossFreeChallengeData&>(battle);
    if (story.bossIndex == -1) {
        if (!isReached) return LockedHide;
        // A performance match leaves the list once enough have been played: with battleSceneIndex
        // 2 it shows at counts 0 and 1 and is hidden from 2 on.
        return performanceMatches < story.battleSceneIndex ? UnlockedInfo : CompletedPerformanceHide;
    }
    // Boss 3 needs two performance matches, while bosses 0 and 1 need none. The final battle is
    // exempt from the count.
    bool hasPerformed = story.bossIndex == BossChallengeDataBase::FINAL_BATTLE_BOSS_INDEX ||
                        performanceMatches >= story.bossIndex - 1;
    if (isReached && hasPerformed) return UnlockedInfo;
    // Battles of a later chapter stay hidden. Within the chapter reached they appear locked, and a
    // lack of performance matches is given as the reason before a lack of story progress.
    if (GamePlotData::ChapterOf(storyIndex) < GamePlotData::ChapterOf(battle.unLockPlot)) return LockedHide;
    return hasPerformed ? RequireUnlockedByCharge : RequireUnlockByPerformanceMatch;
}

bool BattleInfoItem::IsListed() const {
    using Mode = BossChallengeDataBase::SpecialMode;
    if (_parentPanel->unlockAllBattle) return true;
    bool isLive = challengeData->specialMode == Mode::Live || challengeData->specialMode == Mode::LiveHard;
    // This relies on the order of DisplayStatus: values up to CompletedPerformanceHide are not
    // listed. Live battles also need an anchor id.
    return displayStatus > DisplayStatus::CompletedPerformanceHide &&
           (!isLive || !TencentEGameGiftManager::AnchorId().empty());
}

// --- What it shows

int BattleInfoItem::BossIndex() const {
    const auto* single = dynamic_cast<const BossFreeChallengeData*>(challengeData);
    // Rushes give -1 too, the same value as performance matches, so this alone cannot tell them
    // apart.
    return single ? single->bossIndex : -1;
}

std::string BattleInfoItem::BestTime(const Label& label) const {
    // A locked battle passes 0 in place of its time. The second argument is 80% of the label's
    // size cut to a whole number, so 30 gives 24.
    return CommonUtil::GetMsTimeFormatString(IsUnlocked() ? challengeData->CompleteTimeMs : 0,
                                             Truncate(label.size * 0.8f));
}

std::string BattleInfoItem::BestKills() const {
    // The cast to a reference throws for any other kind of battle, so this may be called only for
    // a rush.
    const auto& rush = dynamic_cast<const BossRushChallengeData&>(*challengeData);
    return Format("{0}/{1}", rush.bossKilledCount, static_cast<int>(rush.bossIndexList.size()));
}

void BattleInfoItem::LoadData(Ref<BattleInfoListPanel> list, const BossChallengeDataBase& battle) {
    _parentPanel = list;
    challengeData = &battle;
    if (!battle.IsLoaded()) Log::Warning("ChallengeData :<", battle.challengeId, "> Not Fully Loaded");
    toggle->onChanged.Add(this, &BattleInfoItem::OnSelected);
    UpdateUi();
}

void BattleInfoItem::OnSelected(bool isOn) {
    if (isOn) _parentPanel->OnItemSelected(this);
}

BattleInfoItem::DisplayStatus BattleInfoItem::CheckBattleTypeAndUnLockCondition() {
    const GameSaveData& save = ListedSave();
    battleType = KindOf(*challengeData);
    return StatusOf(*challengeData, save.GamePlotData.StoryPlotIndex(),
                    save.GameStatData.PerformanceMatchCount());
}

void BattleInfoItem::UpdateUi() {
    const GameSaveData& save = ListedSave();
    // Called even when all battles are unlocked, since it also sets battleType, which ShowResult
    // needs. The override has to come after it.
    displayStatus = CheckBattleTypeAndUnLockCondition();
    if (_parentPanel->unlockAllBattle) displayStatus = DisplayStatus::UnlockedInfo;
    object->SetActive(IsListed());
    bool isSeen = Contains(save.GamePlotData.oldBattleList, challengeData->challengeId);
    // Boss 0 never gets the new mark, nor does a locked or unlisted battle.
    SetNew(IsListed() && IsUnlocked() && !isSeen && BossIndex() != 0);

    // The final battle shares the icon "(-1)" with battles that have no single boss; boss 3 uses
    // "(3)". A locked row uses the path without a suffix.
    int face = BossIndex() == BossChallengeDataBase::FINAL_BATTLE_BOSS_INDEX ? -1 : BossIndex();
    icon->sprite = Sprite(LOCK_BOSS_ICON_PATH + (IsUnlocked() ? Format("({0})", face) : ""));
    BossNameLabel->SetText(IsUnlocked() ? UI::TextOf(challengeData->name) : "?????");
    ShowResult();
}

void BattleInfoItem::ShowResult() {
    constexpr int TutorialScore = 7;
    bool isTutorial = battleType == BattleType::NormalMatch && BossIndex() == 0;
    bool isShow = battleType == BattleType::PerformanceMatch;
    bool isRush = battleType == BattleType::BossRush;
    // Rushes show kills in place of a grade. A performance match gets a grade only as a challenge
    // with a recorded time, while the tutorial shows its fixed score of 7 whatever is stored.
    bool hasGrade = IsUnlocked() && !isRush &&
                    (!isShow || (challengeData->challengeBattleType == TableType::Challenge &&
                                 challengeData->CompleteTimeMs > 0));
    int score = isTutorial ? TutorialScore : challengeData->CompleteScore;
    // This one score is shown as the rookie icon, and the text is left empty so the two do not
    // appear together.
    bool wasEasy = score == BattleScoreChecker::DIRIVA_SCORE;
    CompleteScoreLabel->SetText(hasGrade && !wasEasy ? BattleScoreChecker::GetResultStringByScore(score)
                                                     : "");
    completeScoreRookieIcon->SetActive(hasGrade && wasEasy);
    const bool hasTime = IsUnlocked() && !isShow && !isTutorial;
    CompleteTimeLabel->SetText(hasTime ? BestTime(*CompleteTimeLabel) : "");
    CompleteTimeLabel->object->SetActive(hasTime);   // a name without one stands in the middle
    m_BossKilledLabel->SetText(isRush ? BestKills() : "");
}

// --- Seen and chosen

void BattleInfoItem::SetNew(bool isNew) {
    m_NewLabel->SetActive(isNew);
    // The list is told only when the mark really changes, which spares it a refresh at every
    // update of a row.
    if (std::exchange(m_IsNew, isNew) != isNew) _parentPanel->RefreshNewStatus();
}

void BattleInfoItem::UpdateNewPropertyToFalse() {
    // A locked battle must not be recorded as seen, or it would lack its new mark once unlocked.
    if (!IsUnlocked()) return;
    AddOnce(ListedSave().GamePlotData.oldBattleList, challengeData->challengeId);
    SetNew(false);
}

void BattleInfoItem::OnSelect() {
    UpdateNewPropertyToFalse();
    // Where input works by selection, moving onto a row also chooses it; otherwise the row is only
    // marked as seen.
    if (PlayerInputManager::UsesSelection()) toggle->SetOn(true);
}
