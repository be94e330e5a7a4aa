#pragma once

#include "engine/Component.h"
#include "engine/ResetAtStop.h"
#include "engine/ui/sprites/Sprite.h"

#include <any>
#include <functional>

class GuideHintPanel2;
class GuideTouchHintPanel;
class UnitBase;
enum class PlayerEventType;
enum class StatusChangeType;

// The plot of the tutorial battle. Its mere presence makes a battle the tutorial.
//
// In a new game it teaches one thing after the other, and the boss can't be hurt before the last of them. Who
// has lost it once, or comes back later, just fights.
class Battle0PlotController : public Component {
public:
    enum class PlotStage {
        Start = 0,
        MovementHint,
        AttackHint,
        DashHint,
        JumpHint,
        MissionHint,
        PerformanceHint,
        GoldHint,
        RenaHint,
        PartBreakHint,
        StartBossAI,
        PropHint,
        GetProp,
        Victory,
        Lose,
    };

    static inline bool hasFailedBefore = false;
    static inline const ResetAtStop reset{hasFailedBefore};

    Ref<UnitBase> m_BossUnit;
    std::string converyAudio;   // when the boss appears
    Sprite m_MissionIcon, m_MissionIconEn, m_PerformanceIcon, m_PickGoldIcon, m_RenaIcon, m_PropIcon,
        m_PartBreakIcon;

    bool canRenaAttack = false;   // the companion may shoot

    PlotStage CurrentStage() const { return m_CurrentStage; }
    void MoveOnToStage(PlotStage stage);
    void MoveOnToNextStage();
    void Victory();   // when the cheering is over
    void Restart();
    static bool IsFirstRun();   // of a new game: there is no rest room yet

    void OnCreate() override;
    void OnStart() override;

private:
    using Step = void (Battle0PlotController::*)();

    void OnStageChanged();
    void After(float seconds, Step step);
    Routine Delayed(float seconds, Step step);
    std::function<void()> Then(Step step);

    // --- The opening, and the boss's entrance
    void Begin();
    void PlayIntro();
    Routine Intro();
    Routine RevealBoss();
    void ShowBoss();
    void LetBossFight();
    void DirectStart();
    Routine StartAtOnce();

    // --- The lessons, in Battle0Lessons.cpp
    GuideTouchHintPanel& ShowActionGuide(int action, const char* textKey, Step next);
    GuideHintPanel2& ShowCard(const Sprite& icon, const char* name, Step next);
    void ShowMovementHint();
    void ShowAttackHint();
    void ShowDashHint();
    void ShowJumpHint();
    void ShowMissionHint();
    void GiveTouchControlsBack();
    void ShowPerformanceHint();
    void AskForPerformance();
    void ShowPickGoldHint();
    void ThrowGold();
    Routine KeepGoldComing();
    void ShowRenaHint();
    void AskForDrones();
    void ShowPartBreakHint();
    void AskForBrokenPart();
    void ShowPropHint();
    void AfterPropHint();
    void ShowGetPropHint();
    static void Request(int mission);
    void StopRequests();

    void PlayerEvent(PlayerEventType event, const std::any&, const std::any&);
    void OnBossUnitStatusChanged(StatusChangeType type);
    void OnBattleEnded(bool isWin);
    void CloseGuides();
    void Failed();

    PlotStage m_CurrentStage = PlotStage::Start;
    bool m_ShouldHealBoss = true;
    bool m_HasProp = false;
};
