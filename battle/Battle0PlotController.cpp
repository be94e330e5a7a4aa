// The stages of the tutorial, its opening and its end.
#include "battle/Battle0PlotController.h"

#include "arena/requests/AudienceMissionManager.h"
#include "battle/BattleManager.h"
#include "bosses/UnitPart.h"
#include "core/config/L10NManager.h"
#include "core/save/GamePlotData.h"
#include "core/scene/BGMControl.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/Scenes.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/services/Analytics.h"
#include "engine/services/Service.h"
#include "engine/sound/Sound.h"
#include "engine/trees/BehaviourTree.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "frontend/battles/BattleLaunch.h"
#include "player/PlayerEventType.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "player/camera/CameraController.h"
#include "player/camera/TargetGroupSet.h"
#include "player/effects/EffectBase.h"
#include "player/effects/EffectFactory.h"
#include "player/input/PlayerInputManager.h"
#include "player/input/TouchControllerManager.h"
#include "skills/player/Action_Performance.h"
#include "ui/battlehud/BossStatusPanel.h"
#include "ui/battlehud/PlayerStatusPanel.h"
#include "ui/framework/UIManager.h"
#include "ui/guide/FakeConsolePanel.h"
#include "ui/guide/GuideHintPanel.h"
#include "ui/guide/GuideHintPanel2.h"
#include "ui/guide/GuideTouchHintPanel.h"
#include "ui/hud/HintMessagePanel.h"

using Tutorial = Battle0PlotController;
using PlotStage = Battle0PlotController::PlotStage;

REGISTER_ENUM(PlotStage) {
    const char* names[] = {"Start",       "MovementHint",    "AttackHint", "DashHint", "JumpHint",
                           "MissionHint", "PerformanceHint", "GoldHint",   "RenaHint", "PartBreakHint",
                           "StartBossAI", "PropHint",        "GetProp",    "Victory",  "Lose"};
    for (int i = 0; i < std::ssize(names); ++i) Member(names[i], static_cast<PlotStage>(i));
}

REGISTER_COMPONENT(Battle0PlotController) {
    Order(50);   // when boss and player are there
    Field("boss", &Tutorial::m_BossUnit);
    Field("entranceAudio", &Tutorial::converyAudio);
    Field("missionIcon", &Tutorial::m_MissionIcon);
    Field("missionIconEn", &Tutorial::m_MissionIconEn);
    Field("performanceIcon", &Tutorial::m_PerformanceIcon);
    Field("goldIcon", &Tutorial::m_PickGoldIcon);
    Field("renaIcon", &Tutorial::m_RenaIcon);
    Field("propIcon", &Tutorial::m_PropIcon);
    Field("partBreakIcon", &Tutorial::m_PartBreakIcon);
    Operation("MoveOnToStage", &Tutorial::MoveOnToStage);
    Operation("MoveOnToNextStage", &Tutorial::MoveOnToNextStage);
    Operation("Restart", &Tutorial::Restart);
}

static constexpr int NOVICE_BOSS_INDEX = 0;
static constexpr int SPECIAL_CLOSEUP_CAMERA_INDEX = 1;
static constexpr int COMBO_ATTACK_MISSION_ID = 1002;

static FakeConsolePanel& ShowConsole(const std::string& hint) {
    return UIManager::Instance()->ShowUIForm<FakeConsolePanel>()->AddContent(
        L10NManager::GetCurrentL10NContentByKey("GuideSystem.FakeConsole." + hint));
}

static void ShowPauseButton(bool show) {
    TouchControllerManager::instance->ShowButton(TouchControllerManager::ButtonType::EscButton, show);
}

// Whoever loses it is still at the beginning of the story.
bool Tutorial::IsFirstRun() {
    return BattleManager::nextWinPlotID == GamePlotData::AFTER_TUTORIAL && BattleManager::nextLosePlotID == 0;
}

void Tutorial::OnCreate() {
    // Its scene may be looked at without the arena.
    SetEnabled(m_BossUnit && BattleManager::instance && PlayerUnit::Current());
    if (!IsEnabled()) return;
    PlayerManager::instance->PlayerEvent.Add(this, &Tutorial::PlayerEvent);
    m_BossUnit->statusBase.OnUnitStatusChanged.Add(this, &Tutorial::OnBossUnitStatusChanged);
    BattleManager::OnBattleEnded.Add(this, &Tutorial::OnBattleEnded);
    BattleManager::instance->gameWinWaitDuration = 3;
    m_BossUnit->object->SetActive(false);
}

void Tutorial::OnStart() {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    player->SetHpCurrent(Truncate(player->HpMax() * 0.8f));
    if (Ref<Action_Performance> performance = player->action_Performance()) performance->SetUseCount(0);
    MoveOnToStage(PlotStage::Start);
}

// --- The stages

void Tutorial::MoveOnToStage(PlotStage stage) {
    m_CurrentStage = stage;
    OnStageChanged();
    if (IsFirstRun())
        Service<Analytics>().Send("NoviceStep", Type::Of<PlotStage>().EnumName(static_cast<int>(stage)));
}

// A guide that the end of the battle closes leads nowhere.
void Tutorial::MoveOnToNextStage() {
    if (m_CurrentStage < PlotStage::GetProp)
        MoveOnToStage(static_cast<PlotStage>(static_cast<int>(m_CurrentStage) + 1));
}

void Tutorial::OnStageChanged() {
    switch (m_CurrentStage) {
        case PlotStage::Start: return Begin();
        case PlotStage::MovementHint:
            TouchControllerManager::instance->ShowTouchController(true, true);
            ShowPauseButton(false);
            return After(0.5f, &Tutorial::ShowMovementHint);
        case PlotStage::AttackHint: return After(1, &Tutorial::ShowAttackHint);
        case PlotStage::DashHint: return After(1, &Tutorial::ShowDashHint);
        case PlotStage::JumpHint: return After(1, &Tutorial::ShowJumpHint);
        case PlotStage::MissionHint: StartRoutine(RevealBoss()); return;
        case PlotStage::PerformanceHint: return After(1, &Tutorial::ShowPerformanceHint);
        case PlotStage::GoldHint: return After(5, &Tutorial::ShowPickGoldHint);
        case PlotStage::RenaHint: return After(3, &Tutorial::ShowRenaHint);
        case PlotStage::PartBreakHint: return After(3, &Tutorial::ShowPartBreakHint);
        case PlotStage::StartBossAI: m_ShouldHealBoss = false; return After(3, &Tutorial::LetBossFight);
        case PlotStage::PropHint: return After(1, &Tutorial::ShowPropHint);
        case PlotStage::GetProp: return ShowGetPropHint();
        case PlotStage::Victory: return;
        case PlotStage::Lose: return After(1.5f, &Tutorial::Failed);
    }
}

void Tutorial::After(float seconds, Step step) { StartRoutine(Delayed(seconds, step)); }

Routine Tutorial::Delayed(float seconds, Step step) {
    co_await RealSeconds(seconds);
    while (Time::Scale() == 0) co_await NextFrame();   // nothing opens over the pause menu
    (this->*step)();
}

std::function<void()> Tutorial::Then(Step step) {
    return [self = Ref(this), step] {
        if (self && step && self->m_CurrentStage < PlotStage::Victory) ((*self).*step)();
    };
}

void Tutorial::PlayerEvent(PlayerEventType event, const std::any&, const std::any&) {
    PlotStage stage = m_CurrentStage;
    if (event == PlayerEventType::GetBossItem) {
        m_HasProp = true;
        if (stage == PlotStage::PropHint) MoveOnToNextStage();
    } else if (event == PlayerEventType::UseBossItem) {
        m_HasProp = false;
    } else if (event == PlayerEventType::BreakBossPart && stage == PlotStage::StartBossAI) {
        MoveOnToNextStage();
    } else if (event == PlayerEventType::MissionComplete && IsFirstRun() && m_ShouldHealBoss) {
        if (stage == PlotStage::MissionHint || stage == PlotStage::GoldHint) MoveOnToNextStage();
        After(0.5f, &Tutorial::StopRequests);
    }
}

void Tutorial::OnBossUnitStatusChanged(StatusChangeType type) {
    constexpr float LeftForLastLessons = 0.6f;
    if (type != StatusChangeType::Hp || m_BossUnit->HpPercent() == 1) return;
    Ref<BossUnitPart> part = m_BossUnit->object->GetBelow<BossUnitPart>();
    if (m_ShouldHealBoss) {
        m_BossUnit->Heal(100, false);
        if (part) part->Heal(100, false);
    } else if (part && m_CurrentStage == PlotStage::StartBossAI &&
               m_BossUnit->HpPercent() <= LeftForLastLessons) {
        part->SetDead();   // they begin when it breaks, also for those who don't aim at it
    }
}

// --- The opening

void Tutorial::Begin() {
    constexpr float ConsoleFade = 7.5f;
    BGMControl::Stop();
    PlayerInputManager::SetPlayerActionEnabled(false);
    if (!IsFirstRun()) return DirectStart();
    if (hasFailedBefore) {
        ShowConsole("FailHint").SetHideCallback(Then(&Tutorial::DirectStart));
        return;
    }
    UIManager::Instance()->CloseUIForm<PlayerStatusPanel>();
    ShowConsole("StartGameHint")
        .ResetContent()
        .SetFadeOut(ConsoleFade)
        .SetHideCallback(BGMControl::Play)
        .SetStartHideCallback(Then(&Tutorial::PlayIntro));
}

void Tutorial::PlayIntro() { StartRoutine(Intro()); }

static Routine BlendBack(float seconds) {
    CameraController::instance->TempSetBlendWhenSwitchCamera(seconds);
    CameraController::instance->CloseUpCameras.at(SPECIAL_CLOSEUP_CAMERA_INDEX)->SetEnabled(false);
    co_await Seconds(seconds);
    PlayerInputManager::SetPlayerActionEnabled(true);
}

// From the player's eyes back into the arena.
Routine Tutorial::Intro() {
    constexpr float Retreat = 5;
    constexpr Vec3 Eyes{0, 0.18f, 0};
    Ref<SceneObject> player = PlayerUnit::Current()->object, head = PlayerUnit::Current()->AttachPoints.head;
    CameraController::instance->ZoomInCameraStillTargetShortTime(SPECIAL_CLOSEUP_CAMERA_INDEX, head, Eyes,
                                                                 {0, 0, 0.4f});
    co_await NextFrame();
    Ref<SceneObject> camera =
        CameraController::instance->CloseUpCameras.at(SPECIAL_CLOSEUP_CAMERA_INDEX)->object;
    Tween::MoveTo(camera, camera->Position() + player->Forward() * 4.0f + player->Up() * 0.5f, Retreat)
        .Ease(Ease::InOutSine)
        .OnStep([=] { camera->LookAt(head->Position() + Eyes); });
    co_await Seconds(Retreat);
    co_await BlendBack(2.5f);
    UIManager::Instance()->ShowUIForm<PlayerStatusPanel>();
    MoveOnToNextStage();
}

// --- The boss

Routine Tutorial::RevealBoss() {
    TouchControllerManager::instance->ShowTouchController(false, false);
    HintMessagePanel::Instance()->ShowPopMessage("GuideSystem.Stage.ShowBoss", 5);
    co_await Seconds(1);
    PlayerInputManager::SetPlayerActionEnabled(false);
    CameraController::instance->TempSetBlendWhenSwitchCamera(2);
    CameraController::instance->ZoomInCameraStillTargetShortTime(
        SPECIAL_CLOSEUP_CAMERA_INDEX, m_BossUnit->AttachPoints.head, {0, 0.15f, 0}, {-2, 0.15f, 5});
    co_await Seconds(2.5);
    if (auto puff = EffectFactory::CreateEffect("AudienceDead"))
        puff->SetToTarget(m_BossUnit->object, Up * 4.0f).SetScale(4);
    Sound::Post(converyAudio, m_BossUnit->object);
    co_await Seconds(0.5);
    ShowBoss();
    co_await Seconds(3);
    co_await BlendBack(2);
    Request(COMBO_ATTACK_MISSION_ID);
    ShowMissionHint();
}

void Tutorial::ShowBoss() {
    m_BossUnit->Get<BehaviourTree>()->SetEnabled(false);
    m_BossUnit->object->SetActive(true);
    Scenes::Find<TargetGroupSet>()->AddNewUnit(m_BossUnit->object);
}

void Tutorial::LetBossFight() {
    HintMessagePanel::Instance()->ShowPopMessage("GuideSystem.Stage.StartBattle", 5);
    BattleManager::instance->SetBossAIActive(true);
    UIManager::Instance()->ShowUIForm<BossStatusPanel>();
    ShowPauseButton(true);
}

void Tutorial::DirectStart() { StartRoutine(StartAtOnce()); }

Routine Tutorial::StartAtOnce() {
    co_await NextFrame();
    m_ShouldHealBoss = false;
    canRenaAttack = true;
    BGMControl::Play();
    PlayerInputManager::SetPlayerActionEnabled(true);
    UIManager::Instance()->ShowUIForm<PlayerStatusPanel>();
    TouchControllerManager::instance->ShowTouchController(true, true);
    ShowBoss();
    m_BossUnit->Get<BehaviourTree>()->SetEnabled(true);
    co_await Seconds(1);
    UIManager::Instance()->ShowUIForm<BossStatusPanel>();
    ShowPauseButton(true);
    co_await Seconds(4);
    if (AudienceMissionManager::instance) AudienceMissionManager::instance->RestartAudienceMissionManager();
}

// --- The end

void Tutorial::OnBattleEnded(bool isWin) {
    if (m_CurrentStage >= PlotStage::Victory) return;
    StopAllRoutines();
    MoveOnToStage(isWin ? PlotStage::Victory : PlotStage::Lose);
    CloseGuides();
}

void Tutorial::CloseGuides() {
    UIManager::Instance()->CloseUIForm<GuideHintPanel>();
    UIManager::Instance()->CloseUIForm<GuideHintPanel2>();
    UIManager::Instance()->CloseUIForm<GuideTouchHintPanel>();
}

void Tutorial::Victory() {
    Service<Analytics>().Send("BattleWin", "Battle_-1");
    hasFailedBefore = false;
    if (!IsFirstRun()) return SceneSwitchManager::LeaveForRestRoom();
    ShowConsole("VictoryHint")
        .SetAutoSkip(false)
        .SetFadeIn(2)
        .SetSkipTutorialOnHide(true)
        .SetStartHideCallback(SceneSwitchManager::LeaveForRestRoom);
}

void Tutorial::Failed() {
    hasFailedBefore = true;
    Tween::Kill(Tween::All);
    IsFirstRun() ? BattleLaunch::Repeat(NOVICE_BOSS_INDEX) : SceneSwitchManager::LeaveForRestRoom();
}

void Tutorial::Restart() {
    hasFailedBefore = false;
    m_CurrentStage = PlotStage::Lose;
    CloseGuides();
    StopAllRoutines();
    Tween::Kill(Tween::All);
    BattleLaunch::Repeat(NOVICE_BOSS_INDEX);
}
