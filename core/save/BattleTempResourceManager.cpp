#include "core/save/BattleTempResourceManager.h"

#include "battle/BattleManager.h"
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"
#include "core/save/ScreenCaptureManager.h"
#include "engine/Random.h"
#include "engine/Timers.h"
#include "engine/Type.h"
#include "engine/data/Json.h"
#include "frontend/BattleResultRewardDetailPanel.h"
#include "social/FansUnlockManager.h"
#include "social/KorvaleSystem.h"
#include "social/MicroblogPrepostButton.h"
#include "ui/battlehud/BattleEndGoldGainPanel.h"

#include <utility>

REGISTER_RECORD(BattleResults) {
    using Results = BattleResults;
    Field("isOver", &Results::isOver);
    Field("isTutorial", &Results::isTutorial);
    Field("lastBattleScore", &Results::lastBattleScore);
    Field("bossKilledCount", &Results::bossKilledCount);
    Field("lastGetBasicFansCount", &Results::lastGetBasicFansCount);
    Field("lastGetExtraFansCount", &Results::lastGetExtraFansCount);
    Field("lastGetBasicGold", &Results::lastGetBasicGold);
    Field("lastBattleTime", &Results::lastBattleTime);
    Field("lastKillBossID", &Results::lastKillBossID);
    Field("foughtBossID", &Results::foughtBossID);
    Field("tempPickedRubbish", &Results::tempPickedRubbish);
    Field("tempAccomplishedMissionCount", &Results::tempAccomplishedMissionCount);
    Field("tempLongerDazed", &Results::tempLongerDazed);
    Field("tempLimitedDodgeCount", &Results::tempLimitedDodgeCount);
    Field("tempFinalPlayerHpPercent", &Results::tempFinalPlayerHpPercent);
    Field("shouldPostScreamChickenMicroblog", &Results::shouldPostScreamChickenMicroblog);
    Field("isMatchLose", &Results::isMatchLose);
    Field("isDirivaMode", &Results::isDirivaMode);
    Field("uploadToLeaderboardTime", &Results::uploadToLeaderboardTime);
    Field("uploadedSwordInfo", &Results::uploadedSwordInfo);
}

namespace {

// What the save holds until the gains are booked.
struct UnseenBattle {
    BattleResults results;
    std::vector<BackpackItemInfo> items;
    int gold = 0;
    bool hasPostsOfBoss10 = false, hasPostsOfBoss12 = false;
    int lostInRow = 0;
    // What the form of results asks BattleManager about.
    int challengeId = -1;
    BossChallengeDataBase::BattleType battleType{};
    std::vector<int> stages;
    bool isDailyChallenge = false;
    int64_t dailyChallengeStartTime = 0;
};

constexpr const char* UnseenBattleKey = "UnseenBattle";

}   // namespace

REGISTER_RECORD(UnseenBattle) {
    Field("results", &UnseenBattle::results);
    Field("items", &UnseenBattle::items);
    Field("gold", &UnseenBattle::gold);
    Field("hasPostsOfBoss10", &UnseenBattle::hasPostsOfBoss10);
    Field("hasPostsOfBoss12", &UnseenBattle::hasPostsOfBoss12);
    Field("lostInRow", &UnseenBattle::lostInRow);
    Field("challengeId", &UnseenBattle::challengeId);
    Field("battleType", &UnseenBattle::battleType);
    Field("stages", &UnseenBattle::stages);
    Field("isDailyChallenge", &UnseenBattle::isDailyChallenge);
    Field("dailyChallengeStartTime", &UnseenBattle::dailyChallengeStartTime);
}

void BattleTempResourceManager::SetTempPickedGold(int value) {
    int change = value - tempPickedGold;
    if (change == 0) return;
    tempPickedGold = value;
    OnPickedGoldChanged(change, value);
}

void BattleTempResourceManager::AddTempPickedGold(int addCount) {
    SetTempPickedGold(tempPickedGold + addCount);
    if (BattleEndGoldGainPanel::instance) BattleEndGoldGainPanel::instance->UpdateGoldCountUI();
    SaveSoon();
}

// While the audience cheers coins come one by one: a save holds those of a second.
void BattleTempResourceManager::SaveSoon() {
    if (!isOver || nextSave) return;
    nextSave = Timers::AfterReal(1, [this] { Save(); });
}

// Parts of a sword are worth a save of their own.
void BattleTempResourceManager::AddTempItem(const BackpackItemInfo& info) {
    tempItemInfos.push_back(info);
    Save();
}

void BattleTempResourceManager::ClearData(bool isDuringBossRush) {
    if (!isDuringBossRush) {
        tempItemInfos.clear();
        SetTempPickedGold(0);
        shouldPostBeatBoss10Microblog = shouldPostBeatBoss12Microblog = false;
    }
    static_cast<BattleResults&>(*this) = {};
}

void BattleTempResourceManager::ApplyTempResourceToSaveData() {
    FansUnlockManager::UnlockedFansCountInPreviousBattle = 0;
    BackpackData& backpack = BackpackData::Instance();
    for (const BackpackItemInfo& item : tempItemInfos) backpack.Add(item, 1, true, true);
    backpack.AddGold(tempPickedGold + lastGetBasicGold);
    KorvaleSystem::AddFans(lastGetBasicFansCount + lastGetExtraFansCount, false);
    CurrentPlot().totalLimitedDodgesNumber += tempLimitedDodgeCount;
    UnlockFans();
    PostMicroblogs();
}

void BattleTempResourceManager::Book() {
    if (HasCurrentPlot()) ApplyTempResourceToSaveData();
    ClearData(false);
}

void BattleTempResourceManager::Save() const {
    GameSaveDataManager& saves = GameSaveDataManager::Instance();
    if (!isOver || !HasCurrentPlot() || saves.IsTemporary()) return;
    ScreenCaptureManager::SkipNextTimeSaveScreenCapture = true;   // a fallen boss may lie before the camera
    saves.SaveData();
}

void BattleTempResourceManager::KeepInSave() const {
    std::string text;
    if (isOver) {
        text = Json::Write(UnseenBattle{.results = *this,
                                        .items = tempItemInfos,
                                        .gold = tempPickedGold,
                                        .hasPostsOfBoss10 = shouldPostBeatBoss10Microblog,
                                        .hasPostsOfBoss12 = shouldPostBeatBoss12Microblog,
                                        .lostInRow = loseInRow,
                                        .challengeId = BattleManager::currentChallengeId,
                                        .battleType = BattleManager::battleType,
                                        .stages = BattleManager::nextChallengeIDList,
                                        .isDailyChallenge = BattleManager::isDailyChallengeBattle,
                                        .dailyChallengeStartTime = BattleManager::dailyChallengeStartTime});
    }
    GameSaveDataManager::Instance().SetExtraVariable(UnseenBattleKey, text);
}

void BattleTempResourceManager::TakeFromSave() {
    UnseenBattle last;
    std::string text = GameSaveDataManager::GetString(UnseenBattleKey);
    if (!text.empty()) Json::Read(text, last, UnseenBattleKey);
    static_cast<BattleResults&>(*this) = last.results;
    tempItemInfos = last.items;
    SetTempPickedGold(last.gold);
    shouldPostBeatBoss10Microblog = last.hasPostsOfBoss10;
    shouldPostBeatBoss12Microblog = last.hasPostsOfBoss12;
    loseInRow = last.lostInRow;
    BattleResultRewardDetailPanel::needShow = isOver && !isTutorial;
    if (!isOver) return;
    BattleManager::ForgetChoice();
    BattleManager::currentChallengeId = last.challengeId;
    BattleManager::battleType = last.battleType;
    BattleManager::nextChallengeIDList = last.stages;
    BattleManager::isDailyChallengeBattle = last.isDailyChallenge;
    BattleManager::dailyChallengeStartTime = last.dailyChallengeStartTime;
}

void BattleTempResourceManager::UnlockFans() const {
    using Fans = FansUnlockManager;
    Fans::UnlockByKillBoss(lastKillBossID);
    Fans::UnlockByPickedGolds(tempPickedGold);
    Fans::UnlockByPickedRubbish(tempPickedRubbish);
    Fans::UnlockByInBattleCondition(lastKillBossID != -1, tempAccomplishedMissionCount, tempLongerDazed,
                                    lastBattleTime, tempLimitedDodgeCount, tempFinalPlayerHpPercent);
    Fans::UnlockByDirivaModeVictory(isDirivaMode && !isMatchLose);
    Fans::UnlockByGameTotalStatisticsCondition();
    // Every victory brings somebody, as long as there is anybody left.
    if (!isMatchLose && Fans::UnlockedFansCountInPreviousBattle == 0)
        Fans::UnlockRandomFanByFUC(FUC::Victory);
}

// A famous win can be told in two ways; the proud one's picture is taken now, the other's when the boss fell.
static void OfferPostsOfWin(int proud, int dry, CameraController::CameraAimingType aiming, const Vec3& offset,
                            float fieldOfView) {
    constexpr int Fans = 10'000;
    if (Ref<ScreenCaptureManager> pictures = ScreenCaptureManager::instance)
        pictures->ScreenCapture(true, proud, false, aiming, offset, Vec3(0), fieldOfView);
    MicroblogPrepostButton::Offer({proud, "Microblog.Tone.Proud", Fans, dry, "Microblog.Tone.Dry", Fans});
}

void BattleTempResourceManager::PostMicroblogs() {
    using Plot = GamePlotData;
    using Aiming = CameraController::CameraAimingType;
    if (shouldPostScreamChickenMicroblog) {
        // Not when it screams: whoever begins the battle anew has no post yet.
        CurrentPlot().hasUsedScreamingChicken = true;
        MicroblogPrepostButton::Offer({Plot::MICROBLOG_SCREAM_CHICKEN_ID, "", Random::RangeTo(5000, 10000)});
    }
    // Used once: the picture of a post that is out must not change.
    if (std::exchange(shouldPostBeatBoss10Microblog, false)) {
        OfferPostsOfWin(Plot::MICROBLOG_BEAT_BOSS10_1_ID, Plot::MICROBLOG_BEAT_BOSS10_2_ID, Aiming::Player,
                        {-2.5f, 2, -5}, 75);
    }
    if (std::exchange(shouldPostBeatBoss12Microblog, false)) {
        OfferPostsOfWin(Plot::MICROBLOG_BEAT_BOSS12_2_ID, Plot::MICROBLOG_BEAT_BOSS12_1_ID, Aiming::Main,
                        Vec3(0), 45);
    }
}
