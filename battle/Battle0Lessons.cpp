// What the tutorial shows and asks for at each of its stages.
#include "battle/Battle0PlotController.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "arena/requests/AudienceMissionManager.h"
#include "arena/requests/hud/AudienceMissionItem.h"
#include "arena/requests/hud/AudienceMissionPanel.h"
#include "battle/BattleManager.h"
#include "core/config/L10NManager.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerUnit.h"
#include "player/drones/Action_Rena.h"
#include "player/input/InputConsts.h"
#include "player/input/TouchControllerManager.h"
#include "props/PickablePropManager.h"
#include "skills/SkillManager.h"
#include "skills/player/Action_Performance.h"
#include "ui/battlehud/PlayerStatusPanel.h"
#include "ui/framework/UIManager.h"
#include "ui/guide/GuideHintPanel2.h"
#include "ui/guide/GuideTouchHintPanel.h"

using Lessons = Battle0PlotController;

static constexpr int PICK_GOLD_MISSION_ID = 1010, DESTROY_MISSION_ID = 1006;
static constexpr float SpotZoom = 0.4f, SpotPulse = 0.3f;
static constexpr Vec2 WindowLeft{0.341f, 0.8f}, WindowRight{0.66f, 0.8f};   // of the action guide

static TouchControllerManager& OnScreen() { return *TouchControllerManager::instance; }
static Ref<Rect> RectOfPart(Ref<SceneObject> part) { return part ? part->Get<Rect>() : nullptr; }

GuideTouchHintPanel& Lessons::ShowActionGuide(int action, const char* textKey, Step next) {
    Ref<GuideTouchHintPanel> guide = UIManager::Instance()->ShowUIForm<GuideTouchHintPanel>();
    guide->SetOnHideCallBack(Then(next));
    return guide->AddActionHint(action, L10NManager::GetCurrentL10NContentByKey(textKey));
}

GuideHintPanel2& Lessons::ShowCard(const Sprite& icon, const char* name, Step next) {
    Ref<GuideHintPanel2> card = UIManager::Instance()->ShowUIForm<GuideHintPanel2>();
    return card->SetContent(icon, std::string("GuideSystem.Stage.") + name).SetOnHideCallBack(Then(next));
}

void Lessons::Request(int mission) {
    AudienceMissionManager::instance->AddSpecialMission(mission);
    AudienceMissionManager::instance->RestartAudienceMissionManager();
}

// The audience wishes for nothing of its own while the lessons last.
void Lessons::StopRequests() { AudienceMissionManager::instance->Stop(); }

// --- The moves

void Lessons::ShowMovementHint() {
    using enum Input::Pole;
    ShowActionGuide(InputConsts::Move_Vertical, "GuideSystem.ButtonHint.Movement",
                    &Lessons::MoveOnToNextStage)
        .AddActionHint(InputConsts::Move_Horizontal, "", false, Negative)
        .AddActionHint(InputConsts::Move_Vertical, "", false, Negative)
        .AddActionHint(InputConsts::Move_Horizontal, "", false, Positive)
        .SetMaskTarget(OnScreen().GetMoveJoystickRectTransform(), {0.13f, 0.375f}, {0.247f, 0.8f}, WindowLeft,
                       SpotZoom, SpotPulse)
        .SetInputMatchMode(false);
}

void Lessons::ShowAttackHint() {
    ShowActionGuide(InputConsts::Attack, "ActionDescription.Attack", &Lessons::MoveOnToNextStage)
        .SetMaskTarget(OnScreen().GetAttackButtonRectTransform(), {0.88f, 0.3f}, {0.76f, 0.8f}, WindowRight,
                       SpotZoom, SpotPulse);
}

void Lessons::ShowDashHint() {
    ShowActionGuide(InputConsts::Dodge, "GuideSystem.ButtonHint.Dash", &Lessons::MoveOnToNextStage)
        .SetMaskTarget(OnScreen().GetDashButtonRectTransform(), {0.74f, 0.27f}, {0.7f, 0.8f}, WindowRight,
                       SpotZoom, SpotPulse);
}

void Lessons::ShowJumpHint() {
    ShowActionGuide(InputConsts::Jump, "ActionDescription.Jump", &Lessons::MoveOnToNextStage)
        .SetMaskTarget(OnScreen().GetJumpButtonRectTransform(), {0.78f, 0.5f}, {0.72f, 0.8f}, WindowRight,
                       SpotZoom, SpotPulse);
}

// --- The audience

void Lessons::ShowMissionHint() {
    Ref<AudienceMissionPanel> requests = UIManager::Instance()->GetUIForm<AudienceMissionPanel>();
    ShowCard(L10NManager::instance->IsChinese() ? m_MissionIcon : m_MissionIconEn, "Mission",
             &Lessons::GiveTouchControlsBack)
        .SetMaskTarget(requests ? requests->normalMissionItem->Get<Rect>() : nullptr, {0.196f, 0.72f},
                       {0.29f, 0.62f}, {0.33f, 0.62f}, SpotZoom, SpotPulse);
}

void Lessons::GiveTouchControlsBack() { OnScreen().ShowTouchController(true, false); }

void Lessons::ShowPerformanceHint() {
    ShowCard(m_PerformanceIcon, "Performance", &Lessons::AskForPerformance);
}

void Lessons::AskForPerformance() {
    // The lesson can't be passed without one.
    Ref<Action_Performance> performance = PlayerUnit::Current()->action_Performance();
    performance->SetUseCount(std::max(performance->UseCount(), 1));
    OnScreen().CanTouch(true);
    ShowActionGuide(InputConsts::Perform, "ActionDescription.Perform", &Lessons::MoveOnToNextStage)
        .SetMaskTarget(OnScreen().GetPerformButtonRectTransform(), {0.88f, 0.73f}, {0.82f, 0.8f}, WindowRight,
                       SpotZoom, SpotPulse);
}

void Lessons::ShowPickGoldHint() {
    ShowCard(m_PickGoldIcon, "PickGold", &Lessons::ThrowGold)
        .SetMaskTarget(RectOfPart(PlayerStatusPanel::instance->attackLabel->object->Parent()),
                       {0.12f, 0.865f}, {0.135f, 0.55f}, {0.175f, 0.55f}, SpotZoom, SpotPulse);
}

static void LetGoldBeThrown() {
    constexpr int Throwers = 5;
    for (const Ref<AudienceBase>& spectator :
         AudienceManager::instance->FindNearestAudiences(Throwers, false)) {
        spectator->DropGoldToPlayer();
    }
}

void Lessons::ThrowGold() {
    LetGoldBeThrown();
    Request(PICK_GOLD_MISSION_ID);
    StartRoutine(KeepGoldComing());
}

// It doesn't lie there for ever, and the lesson can't be passed without.
Routine Lessons::KeepGoldComing() {
    constexpr float ForTheFlight = 3;   // seconds
    while (m_CurrentStage == PlotStage::GoldHint) {
        co_await Seconds(ForTheFlight);
        bool isWanting = m_CurrentStage == PlotStage::GoldHint;
        if (isWanting && PickablePropManager::instance->GoldPropCount() == 0) LetGoldBeThrown();
    }
}

// --- Drones, parts and items

void Lessons::ShowRenaHint() {
    ShowCard(m_RenaIcon, "Rena", &Lessons::AskForDrones)
        .SetMaskTarget(RectOfPart(PlayerStatusPanel::instance->object->FindBelow("RenaSkillIcon")),
                       {0.22f, 0.83f}, {0.25f, 0.62f}, {0.3f, 0.62f}, SpotZoom, SpotPulse);
}

void Lessons::AskForDrones() {
    canRenaAttack = true;
    if (auto command = PlayerUnit::Current()->action_Rena()) command->RefreshSkillCd();
    ShowActionGuide(InputConsts::Attack, "GuideSystem.ButtonHint.Rena", &Lessons::MoveOnToNextStage)
        .SetMaskTarget(OnScreen().GetAttackButtonRectTransform(), {0.88f, 0.3f}, {0.76f, 0.8f}, WindowRight,
                       SpotZoom, SpotPulse);
}

void Lessons::ShowPartBreakHint() { ShowCard(m_PartBreakIcon, "PartBreak", &Lessons::AskForBrokenPart); }

void Lessons::AskForBrokenPart() {
    Request(DESTROY_MISSION_ID);
    MoveOnToNextStage();
}

void Lessons::ShowPropHint() {
    BattleManager::instance->SetBossAIActive(false);
    ShowCard(m_PropIcon, "Prop", &Lessons::AfterPropHint);
}

// The item may have been picked up before the card came.
void Lessons::AfterPropHint() {
    BattleManager::instance->SetBossAIActive(true);
    if (m_HasProp && m_CurrentStage == PlotStage::PropHint) MoveOnToNextStage();
}

void Lessons::ShowGetPropHint() { ShowActionGuide(InputConsts::Prop, "ActionDescription.Prop", nullptr); }
