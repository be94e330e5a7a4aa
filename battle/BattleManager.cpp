// How a battle begins, and who fights in it.
#include "battle/BattleManager.h"

#include "arena/stage/ArenaAkSoundInitializer.h"
#include "battle/Battle0PlotController.h"
#include "bosses/BossControllerBase.h"
#include "bosses/BossCoreBase.h"
#include "core/config/GameConfig.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"
#include "core/scene/BGMControl.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/trees/BehaviourTree.h"
#include "frontend/battles/BattleInfoListPanel.h"
#include "online/UmengManager.h"
#include "player/PlayerUnit.h"
#include "player/effects/PostEffectManager.h"
#include "player/input/PlayerInputManager.h"
#include "skills/player/Action_Performance.h"
#include "swordcasting/Sword.h"

#include <algorithm>

REGISTER_COMPONENT(BattleManager) {
    Order(-60);   // before units file themselves
    Field("gameWinWaitDuration", &BattleManager::gameWinWaitDuration);
    Operation("Win", &BattleManager::Win);
    Operation("Lose", &BattleManager::Lose);
    Operation("SetBossAIActive", &BattleManager::SetBossAIActive);
}

// --- What is fought

static constexpr const char* CheatModeKey = "isCheatMode";

bool BattleManager::IsCheatMode() { return HasCurrentPlot() && GameSaveDataManager::GetBool(CheatModeKey); }

void BattleManager::SetCheatMode(bool isOn) {
    if (IsCheatMode() != isOn) GameSaveDataManager::SetVariable(CheatModeKey, isOn);
}

// Between battles it doesn't matter what was fought last.
bool BattleManager::CheckCheatMode() {
    bool isRefused = instance && (IsBossRush() || isDailyChallengeBattle || IsNovice());
    return !isRefused && IsCheatMode();
}

void BattleManager::ClearData() {
    ForgetChoice();
    BattleInfoListPanel::previousSelectedNormalChallengeID = 1;
    BattleInfoListPanel::s_PreviousUnlockedBattleCount = 0;
    Battle0PlotController::hasFailedBefore = false;
    for (const auto& [id, battle] : GameConfig::BattleInfoDataDic()) battle->ClearSaveData();
}

BattleTempResourceManager& BattleManager::TempResourceManager() {
    static BattleTempResourceManager manager;
    static const ResetAtStop reset{manager};
    return manager;
}

bool BattleManager::IsNovice() { return bool(Scenes::Find<Battle0PlotController>()); }

bool BattleManager::IsStageLeft() const {
    return nextBossIndexListCurrentIndex < static_cast<int>(nextChallengeIDList.size());
}

// --- The start

void BattleManager::OnCreate() {
    instance = this;
    // A phone may end the game before the player is back.
    Service<Device>().WentToBackground.Add(this, &BattleManager::OnQuit);
    SceneSwitchManager::BeforeLoadNewScene.Add(this, &BattleManager::OnQuit);
    if (!IsBossRush() || nextBossIndexListCurrentIndex == 0) {
        fansPropCountDict.Clear();
        fansPropDict.Clear();
        battleRecordTime = 0;   // the desk's clock shows it during the opening show
    }
    if (IsBossRush()) {
        gameWinWaitDuration = DEFAULT_BOSSRUSH_GAME_WIN_WAIT_DURATION;
        nextBossLevel = nextBossLevelList.at(static_cast<size_t>(nextBossIndexListCurrentIndex));
    }
    Sword::s_ShouldForceLoadDefaultSword = isDefaultSwordAndSkin;
    if (isDefaultSwordAndSkin) {
        Sword::s_ForceSetSwordLevel =
            specialMode == SpecialMode::RogueLike ? forceSetSwordLevel : FORCE_SET_DEFAULT_SWORD_LEVEL;
    }
    // The easier fight is paid for once; isWeaken holds for this battle.
    GameSaveDataManager& saves = GameSaveDataManager::Instance();
    if (isWeaken && HasCurrentPlot()) saves.ChallengeWeakResumeToNormal(currentChallengeId);
}

void BattleManager::OnStart() {
    BGMControl::Stop();
    if (IsBossRush() && specialMode == SpecialMode::RogueLike) HandPicksToSword();
}

// Before the sword is built. A run begins without any.
void BattleManager::HandPicksToSword() {
    if (nextBossIndexListCurrentIndex == 0) currentRoguelikeSwordBuffs.Clear();
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (!player || !player->currentSword) return;
    for (const auto& [kind, parts] : currentRoguelikeSwordBuffs)
        player->currentSword->ForceAddSwordBuff(kind, parts);
}

void BattleManager::StartBattle() {
    BehaviourTrees::SetGlobal("IsHardMode", HasCurrentPlot() && CurrentPlot().GameDifficulty != 0);
    isStarted = true;
    StartBossAI();
    StartRecordBattleTime();
    PrepareGains();
    if (CheckCheatMode()) {
        UmengManager::SendEventBattle(UmengManager::EventBattleType::Diriva, currentChallengeId);
    }
    OnBattleStarted();
    // The tutorial hands the player over when it is ready.
    PlayerInputManager::SetPlayerActionEnabled(!IsNovice());
    ArenaAkSoundInitializer::ChooseMusic();
    if (!IsNovice()) BGMControl::Play();
    PostEffectManager::SetGrayscaleEnabled(false);
}

void BattleManager::PrepareGains() {
    BattleTempResourceManager& gains = TempResourceManager();
    Ref<Action_Performance> performance = ActionPerformance();
    if (IsBossRush() && nextBossIndexListCurrentIndex > 0) {
        if (performance) performance->SetUseCount(performanceActionCount);
        if (Ref<PlayerUnit> player = PlayerUnit::Current())
            player->SetHpPercent(gains.tempFinalPlayerHpPercent);
        gains.ClearData(true);
        return;
    }
    if (IsBossRush() && specialMode == SpecialMode::LiveHard && performance) performance->SetUseCount(0);
    gains.ClearData(false);
    UmengManager::SendEventBattle(UmengManager::EventBattleType::Start, currentChallengeId);
}

void BattleManager::ContinueBattle() {
    if (hasEnd) return;   // the player has fallen before
    StartBossAI();
    OnBattleStarted();
}

void BattleManager::StartBossAI() {
    for (const Ref<BossControllerBase>& boss : std::vector(BossControllerList)) {
        if (boss) boss->StartAI();
    }
}

void BattleManager::SetBossAIActive(bool active) {
    for (const Ref<BossControllerBase>& boss : std::vector(BossControllerList)) {
        if (boss) active ? boss->ResumeAI() : boss->PauseAI();
    }
}

// --- Time

void BattleManager::StartRecordBattleTime() {
    isRecordingTime = true;
    if (!IsBossRush() || nextBossIndexListCurrentIndex == 0) battleRecordTime = bossRushRecordTime = 0;
}

float BattleManager::GetFinalRecordTime() { return IsBossRush() ? bossRushRecordTime : battleRecordTime; }

void BattleManager::OnUpdate() {
    CountDown();
    if (isRecordingTime) battleRecordTime += Time::Delta();
}

// --- Who fights

void BattleManager::AddBossUnit(Ref<UnitBase> boss) {
    if (!boss->IsBossRootUnit() || std::ranges::find(BossUnitList, boss) != BossUnitList.end()) return;
    BossUnitList.push_back(boss);
    Ref<BossControllerBase> controller = boss->Get<BossControllerBase>();
    if (controller && std::ranges::find(BossControllerList, controller) == BossControllerList.end()) {
        BossControllerList.push_back(controller);
    }
}

Ref<UnitBase> BattleManager::FirstBoss() {
    if (!instance || instance->BossUnitList.empty()) return nullptr;
    for (const Ref<UnitBase>& boss : instance->BossUnitList) {
        if (boss && boss->IsAlive()) return boss;
    }
    return instance->BossUnitList.front();
}

int BattleManager::CurrentBossIndex() const {
    Ref<UnitBase> first = BossUnitList.empty() ? nullptr : BossUnitList.front();
    Ref<BossCoreBase> core = first ? first->Get<BossCoreBase>() : nullptr;
    return core ? core->bossID : -1;
}

bool BattleManager::IsAnyBossAlive() const {
    return std::ranges::any_of(BossUnitList,
                               [](const Ref<UnitBase>& boss) { return boss && boss->IsAlive(); });
}

static Ref<UnitCore> CoreOf(const Ref<UnitBase>& boss) { return boss ? boss->Get<UnitCore>() : nullptr; }

int BattleManager::DestroyedBossParts() const {
    int count = 0;
    for (const Ref<UnitBase>& boss : BossUnitList) {
        if (Ref<UnitCore> core = CoreOf(boss)) count += core->PartDestroyedCount();
    }
    return count;
}

bool BattleManager::IsAllBossPartsDestroyed() const {
    return std::ranges::all_of(BossUnitList, [](const Ref<UnitBase>& boss) {
        Ref<UnitCore> core = CoreOf(boss);
        return core && core->IsAllPartDestroyed();
    });
}

Ref<BossControllerBase> BattleManager::GetRandomBoss() const {
    std::vector<Ref<BossControllerBase>> living;
    for (const Ref<BossControllerBase>& boss : BossControllerList) {
        if (boss && boss->bossUnit && boss->bossUnit->IsAlive()) living.push_back(boss);
    }
    if (!living.empty()) return Random::Pick(living);
    return BossControllerList.empty() ? nullptr : BossControllerList.front();
}

Ref<Action_Performance> BattleManager::ActionPerformance() const {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    return player ? player->action_Performance() : nullptr;
}
