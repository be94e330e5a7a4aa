// How a battle ends, and what it has brought.
#include "battle/BattleManager.h"

#include "arena/audience/AudienceManager.h"
#include "arena/commentary/CommentaryDesk.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "arena/requests/AudienceMissionManager.h"
#include "arena/stage/AdBoardContainer.h"
#include "battle/Battle0PlotController.h"
#include "battle/roguelike/RoguelikeBuffPanel.h"
#include "bosses/BossControllerBase.h"
#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/CurrentPlot.h"
#include "core/save/Lists.h"
#include "core/scene/CmCameraRef.h"
#include "core/startup/AchievementManager.h"
#include "core/startup/SceneStartSetting.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/Timers.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/data/Format.h"
#include "engine/sound/Sound.h"
#include "frontend/BattleResultRewardDetailPanel.h"
#include "online/LeaderboardManager.h"
#include "online/activities/TimedActivitySubPanel.h"
#include "player/PlayerUnit.h"
#include "player/camera/CameraController.h"
#include "player/drones/Rena.h"
#include "player/effects/PostEffectManager.h"
#include "player/input/PlayerInputManager.h"
#include "player/input/TouchControllerManager.h"
#include "props/PickablePropManager.h"
#include "skills/player/Action_Performance.h"
#include "swordcasting/Sword.h"
#include "ui/battlehud/BattleEndGoldGainPanel.h"
#include "ui/framework/UICameraEffectController.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/HintMessagePanel.h"
#include "ui/widgets/DeviceText.h"

#include <algorithm>
#include <cmath>

static constexpr float UIFadeTime = 0.5f;

static void HideTouchControls() {
    if (TouchControllerManager::instance) TouchControllerManager::instance->ShowTouchController(false, false);
}

static void CloseGoldGain() {
    Ref<UIManager> forms = UIManager::Instance();
    if (forms->GetUIForm<BattleEndGoldGainPanel>()) forms->CloseUIForm<BattleEndGoldGainPanel>();
}

// After the last stage of a boss rush.
static void GiveBackOwnSword() {
    BattleManager::isDefaultSwordAndSkin = false;
    Sword::s_ShouldForceLoadDefaultSword = false;
}

// --- The ways to the end

void BattleManager::Lose() {
    PostEffectManager::SetGrayscaleEnabled(true);
    OnBattleEnd(false);
}

void BattleManager::OnPlayerDead() {
    Ref<SceneStartSetting> scene = SceneStartSetting::instance;
    if (scene && scene->IsBattleScene()) return Lose();
    SceneSwitchManager::LoadScene(SceneType::RestScene);
}

void BattleManager::OnBossDead(Ref<UnitBase>) {
    if (!IsAnyBossAlive()) OnBattleEnd(true);
}

bool BattleManager::RisesAgain() const {
    Ref<BossControllerBase> boss = BossControllerList.empty() ? nullptr : BossControllerList.front();
    return boss && boss->NextLife() == SecondLife::InCheers;
}

void BattleManager::OnBattleEnd(bool win) {
    if (hasEnd) return;
    if (Ref<PlayerUnit> player = PlayerUnit::Current()) player->InvincibleState.SetState(true);
    isBoss13StageOne = RisesAgain();
    bool isWholeWin = win && !isBoss13StageOne;
    KeepResult(win);
    BattleTempResourceManager& gains = TempResourceManager();
    gains.isDirivaMode = CheckCheatMode();
    if (IsBossRush()) {
        if (isWholeWin) ++nextBossIndexListCurrentIndex;
        gains.bossKilledCount = nextBossIndexListCurrentIndex;
    }
    if (hasEnd) Sound::SetState("BGM", win ? "WON" : "LOST");
    OnBattleEnded(win);
    win ? OnWon() : OnLost();
    RecordTimeForLeaderboard(win);
    if (!isBoss13StageOne) UpdateFansSystem(win, battleScoreChecker.Score);
    if (isWholeWin) {
        BookFirstWin();
        if (CheckCheatMode()) SetCheatMode(false);   // good for one victory
    }
    // Not at once: who has died may have something to add.
    Timers::AfterFrames(0, [] { TempResourceManager().Save(); });
}

void BattleManager::KeepResult(bool win) {
    bool isNovice = SceneStartSetting::IsNoviceScene();
    BattleResultRewardDetailPanel::needShow = !isNovice && !(win && isBoss13StageOne);
    // The tutorial can be lost again and again, and a boss that rises again fights on.
    if (isNovice ? !win : win && isBoss13StageOne) return;
    isStarted = false;
    hasEnd = true;
    EndRecordBattleTime();
    if (IsBossRush() && win) bossRushRecordTime = battleRecordTime;
    BattleTempResourceManager& gains = TempResourceManager();
    // The final battle goes on when its desk has fallen, and can still be given up.
    gains.isOver = !win || !SceneStartSetting::FlowchartPlotController();
    gains.isTutorial = isNovice;
    gains.lastBattleTime = GetFinalRecordTime();
    gains.foughtBossID = CurrentBossIndex();
    if (Ref<PlayerUnit> player = PlayerUnit::Current()) gains.tempFinalPlayerHpPercent = player->HpPercent();
}

void BattleManager::OnLost() {
    LeaderboardManager::ResetUploadResult();
    if (!SceneStartSetting::IsNoviceScene()) {
        TempResourceManager().isMatchLose = true;
        ++TempResourceManager().loseInRow;
        SetBossAIActive(false);
        StartRoutine(BattleLoseProgress(), "BattleLoseProgress");
        if (!isLoseByBattle10DimensionGate) {
            UIManager::Instance()->FadeOut(UIFadeTime, [] { UIManager::Instance()->CloseAllUIForms(); });
        }
    }
    HideTouchControls();
}

void BattleManager::OnWon() {
    LeaderboardManager::ResetUploadResult();
    TempResourceManager().loseInRow = 0;
    bool goesOn = isBoss13StageOne;
    if (!goesOn && !IsBossRush()) TempResourceManager().lastKillBossID = CurrentBossIndex();
    UIManager::Instance()->FadeOut(UIFadeTime, [goesOn] {
        if (!goesOn) UIManager::Instance()->CloseAllUIForms();
    });
    // The story of the final battle has an end of its own.
    if (!SceneStartSetting::FlowchartPlotController()) StartRoutine(BattleWinProgress(), "BattleWinProgress");
}

// --- What it has brought

static bool IsBattleAgainstOneBoss(int challengeId) {
    const auto* entry = GameConfig::BattleInfoDataDic().Find(challengeId);
    const auto* battle = entry ? dynamic_cast<const BossFreeChallengeData*>(entry->get()) : nullptr;
    return battle && battle->bossIndex != -1;
}

static void UnlockAchievements(float seconds, int score) {
    using Achievements = AchievementManager;
    constexpr float FastWin = 120;
    constexpr auto AtOnce = Achievements::AchievementType::Instant;
    if (seconds < FastWin) Achievements::CheckAndUnlockAchievement(Achievements::FAST_WIN, AtOnce);
    if (score >= BattleScoreChecker::S_SCORE)
        Achievements::CheckAndUnlockAchievement(Achievements::S_SCORE, AtOnce);
}

// Of a won battle: neither one that was made easy nor one that can't have been fought in earnest.
static bool HasFairTime(const BattleManager& battle) {
    constexpr float Shortest = 14, Longest = 300;   // seconds
    float seconds = BattleManager::GetFinalRecordTime();
    if (BattleManager::isWeaken || battle.battleScoreChecker.Score < 1) return false;
    if (battle.CurrentBossIndex() == BattleManager::FIANL_BATTLE_14_BOSS_INDEX || seconds < Shortest)
        return false;
    return BattleManager::isDailyChallengeBattle || seconds <= Longest;
}

void BattleManager::RecordTimeForLeaderboard(bool win) {
    constexpr int LongestRun = 9'999'999;   // ms
    BattleTempResourceManager& gains = TempResourceManager();
    // A sword that is lent is gone by the time the rest room sends the result.
    if (isDailyChallengeBattle) gains.uploadedSwordInfo = Sword::GetCurrentUsingSwordDataJson();
    if (!IsBossRush()) {
        bool counts = win && !isBoss13StageOne && !SceneStartSetting::IsNoviceScene();
        if (!counts || !IsBattleAgainstOneBoss(currentChallengeId)) return;
        UnlockAchievements(gains.lastBattleTime, battleScoreChecker.Score);
        if (HasFairTime(*this)) gains.uploadToLeaderboardTime = GetCurrentRecordTimeMs();
        return;
    }

    if (isWeaken || !IsTimedActivityBattle() || GetCurrentRecordTimeMs() > LongestRun) return;
    bool isComplete = win && !IsStageLeft();
    gains.uploadToLeaderboardTime = isComplete ? GetCurrentRecordTimeMs() : 0;
    if (isComplete && currentChallengeId == TimedActivitySubPanel::ChallengeId) {
        CurrentPlot().timedActivity01FirstPass = true;
    }
}

void BattleManager::UpdateFansSystem(bool win, int score) {
    BattleTempResourceManager& gains = TempResourceManager();
    if (!win) {
        gains.lastGetBasicFansCount = gains.lastGetExtraFansCount = 0;
        return;
    }
    if (!HasCurrentPlot()) return;
    if (fansGrowth.empty()) fansGrowth = FansGrowthBase::ReadTable();
    int chapter = CurrentPlot().Chapter();
    auto band = std::ranges::find_if(fansGrowth, [&](const FansGrowthBase& growth) {
        return growth.minPlotID <= chapter && growth.maxPlotID >= chapter;
    });
    if (band == fansGrowth.end()) return;
    int basic = static_cast<int>(static_cast<float>(band->growthBase) * Random::Range(0.7f, 1.3f));
    gains.lastGetBasicFansCount = basic;
    // A boss may fall after the player has: that victory brings nobody, but drives nobody away either.
    int factor = std::max(score, 0);
    gains.lastGetExtraFansCount = score == BattleScoreChecker::DIRIVA_SCORE ? 0 : basic * (factor - 1);
}

// A boss rush is won with its last stage.
void BattleManager::BookFirstWin() {
    constexpr int UsualGold = 100;
    if (IsBossRush() && IsStageLeft()) return;
    BattleTempResourceManager& gains = TempResourceManager();
    gains.lastGetBasicGold = UsualGold;
    const auto* entry = GameConfig::BattleInfoDataDic().Find(currentChallengeId);
    if (!entry || !HasCurrentPlot()) return;
    if (AddOnce(CurrentPlot().passedBattleChallengeIDList, currentChallengeId))
        gains.lastGetBasicGold = (*entry)->basicGoldCount;
}

bool BattleManager::HasSwordPartDroped(int id) const {
    return std::ranges::find(droppedSwordParts, id) != droppedSwordParts.end();
}

void BattleManager::OnQuit() { TempResourceManager().Save(); }

// --- The shows

static void LetAudienceCheer() {
    constexpr float Applause = 15, MoreApplause = 30;
    Ref<AudienceManager> audience = AudienceManager::instance;
    if (!audience) return;
    audience->ChangeExciteCount(Applause);
    Timers::After(
        2, [audience] { audience->ChangeExciteCount(MoreApplause); }, audience);
    audience->PlayAllFx();
}

// Who stands between the camera and the desk goes behind the camera; what is left of a boss is taken away, and so are
// the drones, which would go on shooting there.
static void ClearPicture(const SceneObject& camera) {
    constexpr float Depth = 10, Width = 6, Behind = 4;
    auto isInTheWay = [&](const UnitBase& unit) {
        Vec3 place = camera.ToLocal(unit.Position());
        return place.z > -Width && place.z < Depth && std::abs(place.x) < Width;
    };
    for (const Ref<UnitBase>& boss : BattleManager::instance->BossUnitList) {
        if (boss && isInTheWay(*boss)) boss->object->SetActive(false);
    }
    if (Ref<PlayerUnit> player = PlayerUnit::Current()) {
        if (isInTheWay(*player))
            player->object->SetPosition(Flat(camera.Position() - camera.Forward() * Behind));
        for (const Ref<Rena>& drone : player->renaList) drone->object->SetActive(false);
    }
    if (PickablePropManager::instance) PickablePropManager::instance->RemoveAllProp();
}

static void ShowResultOnDesk() {
    if (Ref<CameraController> cameras = CameraController::instance) {
        if (auto overlay = UIManager::Instance()->CameraEffectController())
            overlay->FadeInAndOutDarkScreen(0, 0.4f, 0.4f);
        cameras->ControlFocusBattleResultCamera(true);
        Ref<CmCameraRef> rig = cameras->Get<CmCameraRef>();
        Ref<VirtualCamera> shot = rig ? rig->FocusBattleResultCamera() : nullptr;
        if (shot) ClearPicture(*shot->object);
    }
    if (auto desk = CommentaryDeskControl::Current()) desk->ReportBattleResult(true);
}

Routine BattleManager::BattleWinProgress() {
    if (Ref<CameraController> camera = CameraController::instance) camera->SetBattleEndCamera();
    if (Ref<PlayerUnit> player = PlayerUnit::Current()) player->StartCheckEndBattleCheerBehaviour();
    StartRoutine(ShowBattleEndGoldGainPanel(), "ShowBattleEndGoldGainPanel");
    if (AdBoardContainer::instance) AdBoardContainer::instance->SetAllAdBoardToJ3Win();
    LetAudienceCheer();
    if (AudienceMissionManager::instance) AudienceMissionManager::instance->Stop();
    isCountingDown = true;
    winTimer = gameWinWaitDuration;
    co_await Seconds(gameWinWaitDuration);

    CloseGoldGain();
    StopCountDown();
    ClearTempDropSwordPartIDList();
    PlayerInputManager::SetPlayerActionEnabled(false);
    HideTouchControls();
    co_await Seconds(1);

    if (IsBossRush() && !IsStageLeft()) GiveBackOwnSword();
    if (Ref<Battle0PlotController> tutorial = Scenes::Find<Battle0PlotController>())
        co_return tutorial->Victory();
    if (IsBossRush() && IsStageLeft()) {
        LoadNextStage();
        co_return;
    }
    ShowResultOnDesk();
    co_await Seconds(2);
    if (Ref<HintMessagePanel> hints = HintMessagePanel::Instance()) {
        std::string text =
            L10NManager::GetCurrentL10NContentByKey(DeviceText::KeyFor(DeviceText::PressAnything));
        hints->ShowFixedMessage(text, FixedLabelType::BottomCenter);
    }
    co_await Until([] { return PlayerInputManager::AnyKeyDown(); });
    SceneSwitchManager::LeaveForRestRoom();
}

Routine BattleManager::ShowBattleEndGoldGainPanel() {
    co_await Seconds(0.51);
    // It is only to be looked at: the menu still opens, or has just done so.
    Ref<BaseUIForm> focus = UIManager::CurrentFocusPanel();
    UIManager::ForceFocusPanel(nullptr);
    UIManager::Instance()->ShowUIForm<BattleEndGoldGainPanel>();
    UIManager::ForceFocusPanel(focus);
}

void BattleManager::LoadNextStage() {
    auto stage = static_cast<size_t>(nextBossIndexListCurrentIndex);
    // As he leaves: he may have been down when the boss fell, or been healed during the cheering.
    if (Ref<PlayerUnit> player = PlayerUnit::Current())
        TempResourceManager().tempFinalPlayerHpPercent = player->HpPercent();
    if (Ref<Action_Performance> performance = ActionPerformance())
        performanceActionCount = performance->UseCount();
    if (AudienceManager::instance)
        AudienceManager::instance->GetCurrentFansPropInfo(fansPropCountDict, fansPropDict);
    nextBossLevel = nextBossLevelList.at(stage);
    int battle = nextChallengeIDList.at(stage);
    challengeBattleIndex = GameConfig::GetChallengeBattleIndexByChallengeID(battle);
    auto load = [battle] {
        SceneSwitchManager::LoadBattleScene(GameConfig::GetBossIndexByChallengeID(battle));
    };
    if (specialMode != SpecialMode::RogueLike) return load();
    UIManager::Instance()->FadeIn(UIFadeTime);   // the win has faded out the layer that the cards lie on
    UIManager::Instance()->ShowUIForm<RoguelikeBuffPanel>()->m_OnBuffChoosedEvent.Add(load);
}

Routine BattleManager::BattleLoseProgress() {
    ClearTempDropSwordPartIDList();
    if (IsBossRush()) GiveBackOwnSword();
    PlayerInputManager::SetPlayerActionEnabled(false);
    PostEffectManager::FadeInVignette(0.5f, 0.4f);
    PostEffectManager::SetGrayscaleEnabled(true);
    if (auto desk = CommentaryDeskControl::Current()) desk->ReportBattleResult(false);
    if (!isLoseByBattle10DimensionGate) co_await Seconds(3);
    PostEffectManager::FadeOutVignette(0);
    PostEffectManager::SetGrayscaleEnabled(false);
    SceneSwitchManager::LeaveForRestRoom();
}

// --- The seconds that are left of the cheering

// It has to show the result, even if it was knocked out.
static void BringBackDesk() {
    Ref<CommentaryDeskControl> desk = CommentaryDeskControl::Current();
    if (desk && desk->CommentaryDesk->isFlyAway) desk->CommentaryDesk->ReturnBack();
}

void BattleManager::CountDown() {
    constexpr float DeskReturnsBefore = 2;   // seconds
    if (isCountingDown) {
        isCountdownShown = true;
        winTimer -= Time::Delta();
        const char* suffix =
            IsBossRush() && IsStageLeft() ? "Battle.End.BeforeNextMatch" : "Battle.End.BeforeReturn";
        std::string text =
            Format("{0:0}{1}", std::max(winTimer, 0.0f), L10NManager::GetCurrentL10NContentByKey(suffix));
        HintMessagePanel::Instance()->ShowFixedMessage(text, FixedLabelType::BottomCenter);
        CheckSecondLife();
        if (winTimer <= DeskReturnsBefore) BringBackDesk();
    }
    if (isCountdownShown && SceneSwitchManager::IsLoadingScene()) {
        HintMessagePanel::Instance()->HideFixedMessage();
        isCountdownShown = false;
    }
}

void BattleManager::StopCountDown() {
    isCountingDown = false;
    if (isCountdownShown) HintMessagePanel::Instance()->HideFixedMessage();
    isCountdownShown = false;
}

// The boss that rises again does so while everybody cheers.
void BattleManager::CheckSecondLife() {
    constexpr float RisesAfter = 5, BeforeTheEnd = 0.5f;   // seconds
    if (!isBoss13StageOne || winTimer >= std::max(gameWinWaitDuration - RisesAfter, BeforeTheEnd)) return;
    StopRoutine("BattleWinProgress");
    UIManager::Instance()->FadeIn(UIFadeTime);
    StopCountDown();
    if (Ref<CameraController> camera = CameraController::instance) camera->SetNormalCamera();
    if (Ref<PlayerUnit> player = PlayerUnit::Current()) {
        player->StopCheckEndBattleCheerBehaviour();
        player->InvincibleState.SetState(false);
    }
    CloseGoldGain();
    if (AdBoardContainer::instance) AdBoardContainer::instance->InitAdBoards();
    if (AudienceManager::instance) AudienceManager::instance->HideFxRoot();
    if (RisesAgain()) BossControllerList.front()->TransferToStateTwo();
}
