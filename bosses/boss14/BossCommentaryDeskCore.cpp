/*
 * Gives the boss two lives and decides how much hurts it in each. DeadAction looks at the
 * controller's currentState: the first death breaks the desk and leaves it waiting for rebirth,
 * the second begins the ending. OnReBirthAction makes the slime out of the same unit. Meanwhile
 * SetDefence swaps one buff: 5000 before the fight, none for the desk, 900 for the slime, and
 * after GiveWay a fall from 600 to -50.
 */
#include "bosses/boss14/BossCommentaryDeskCore.h"

#include "battle/Battle14PlotController.h"
#include "battle/BattleManager.h"
#include "bosses/UnitPart.h"
#include "bosses/boss14/BossCommentaryDeskController.h"
#include "core/save/CurrentPlot.h"
#include "core/startup/SceneStartSetting.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/navigation/Agent.h"
#include "engine/trees/BehaviourTree.h"
#include "frontend/ConfirmPanel.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/SpeedBuffs.h"
#include "ui/battlehud/BossHpBarControl.h"
#include "ui/battlehud/BossStatusPanel.h"
#include "ui/battlehud/PlayerStatusPanel.h"
#include "ui/framework/UIManager.h"
#include "units/actions/ActionManagerBase.h"
#include "units/addons/BossLevelStatusSet.h"
#include "units/damage/HitConfigData.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"

REGISTER_COMPONENT(BossCommentaryDeskCore) {
    Field("shield", &BossCommentaryDeskCore::m_ShieldFx);
    Field("explosion", &BossCommentaryDeskCore::m_CommentaryDeskExplodeFx);
    Operation("isStateTwo", &BossCommentaryDeskCore::isStateTwo);
    Operation("OnRealBattleStart", &BossCommentaryDeskCore::OnRealBattleStart);
    Operation("GiveWay", &BossCommentaryDeskCore::GiveWay);
}

void BossCommentaryDeskCore::OnCreate() {
    BossCoreBase::OnCreate();
    m_BossCommentaryDeskController = Get<BossCommentaryDeskController>();
    m_AntennaParts = object->GetAllBelow<UnitPart>();
    // Brings back the player's panel, which HideHud closes and OnRealBattleStart doesn't reopen.
    BattleManager::OnBattleStarted.Add(this, [] { UIManager::Instance()->ShowUIForm<PlayerStatusPanel>(); });
}

void BossCommentaryDeskCore::OnStart() {
    constexpr int Shield = 5000;
    BossCoreBase::OnStart();
    StartRoutine(HideHud());
    m_ShieldFx->SetActive(true);
    SetDefence(Shield);
}

// Not before both forms have had their first frame. The screen is still dark meanwhile.
Routine BossCommentaryDeskCore::HideHud() {
    co_await Seconds(0.05f);
    // No buff means that OnRealBattleStart came first, and the panel it has shown must stay.
    if (!m_DefBuff) co_return;
    UIManager::Instance()->CloseUIForm<BossStatusPanel>();
    UIManager::Instance()->CloseUIForm<PlayerStatusPanel>();
}

void BossCommentaryDeskCore::OnRealBattleStart() {
    m_ShieldFx->SetActive(false);
    UIManager::Instance()->ShowUIForm<BossStatusPanel>();
    SetDefence(0);
}

// Replaces the former value and doesn't add to it, so there is at most one such buff. Zero leaves
// none at all, and a negative value makes the boss softer than its own defence.
void BossCommentaryDeskCore::SetDefence(int defence) {
    if (m_DefBuff) RemoveBuffNode(m_DefBuff);
    m_DefBuff = nullptr;
    if (defence == 0) return;
    m_DefBuff = std::make_shared<UnitAttributeNode>();
    m_DefBuff->Defend = defence;
    AddBuffNode(m_DefBuff);
}

bool BossCommentaryDeskCore::isStateTwo() const { return m_BossCommentaryDeskController->currentState == 1; }

bool BossCommentaryDeskCore::OnBeingDamaged(const UnitDamageInfo& info) {
    constexpr float Shrinking = 0.99f;
    // The shrinking compounds with each call, however small the damage: after 100 blows about 37
    // percent of the size is left.
    if (isStateTwo() && IsAlive()) object->SetLocalScale(object->LocalScale() * Shrinking);
    return BossCoreBase::OnBeingDamaged(info);
}

// --- Two deaths

void BossCommentaryDeskCore::DeadAction() {
    // Comes before the base class's part, so that WaitReBirthState is already set when that deals
    // with the first death. The state is still 0 then, as TransformToStateTwo follows later.
    m_BossCommentaryDeskController->currentState == 0 ? BreakDesk() : BeginEnding();
    BossCoreBase::DeadAction();
}

void BossCommentaryDeskCore::BreakDesk() {
    m_CommentaryDeskExplodeFx->SetActive(true);
    if (auto plot = SceneStartSetting::FlowchartPlotController()) plot->ExecuteStageTwoFlowchartBlock();
    WaitReBirthState.SetState(true);
    m_BossCommentaryDeskController->OnStiff();
    // The antennae are units of their own and don't die just because the desk does.
    for (const Ref<UnitPart>& antenna : m_AntennaParts) antenna->KillSelf();
}

void BossCommentaryDeskCore::BeginEnding() {
    BossCommentaryDeskController::KillAudienceUnits();
    Ref<Battle14PlotController> plot = SceneStartSetting::FlowchartPlotController();
    if (!plot) return;
    plot->WinBattle();
    // Holds the plot by value, because the panel may call it long after this function has
    // returned.
    auto tell = [plot] { plot->ExecuteEndingFlowchartBlock(); };
    // In the first round, or without a saved plot, the ending is told at once. From the second
    // round on the player may skip it and go straight to the rest scene; refusing tells it after
    // all.
    if (!HasCurrentPlot() || CurrentPlot().GameStoryRound <= 1) return tell();
    ConfirmPanel::Ask({.title = "跳过剧情",
                       .content = "是否跳过结局剧情并直接返回休息室？",
                       .onConfirm = [] { SceneSwitchManager::LoadScene(SceneType::RestScene); },
                       .onCancel = tell,
                       .mustBeRead = true});
}

void BossCommentaryDeskCore::OnReBirthAction() {
    constexpr float Slower = -0.5f, SlimeRadius = 6;
    constexpr int TooMuchForOne = 900;   // a tenth of each blow gets through
    BossCoreBase::OnReBirthAction();
    BuffManager()->AddBuff<Buff_SpeedUpPercent>(true, [](Buff_SpeedUpPercent& slow) {
        slow.ChangePercent = Slower;
        slow.LastTime = 0;
    });
    Get<BossLevelStatusSet>()->actualHPRate = 1;
    Get<BossLevelStatusSet>()->UnitPartsUpdate();
    UnitNameKey = "Unit.Enemy.14stage2.Name";
    Ref<BossStatusPanel> panel = UIManager::Instance()->GetUIForm<BossStatusPanel>();
    // Anew, for its name and its hit points.
    if (Ref<BossHpBarControl> bar = panel ? panel->GetBossHpBarControl(this) : nullptr)
        bar->SetShowingUnit(this);
    // The member of the same name hides the type, hence the leading colons.
    UnitMaterial = ::UnitMaterial::Slime;
    Agent()->radius = SlimeRadius;
    Agent()->speed = statusBase.MoveSpdMax;
    SetDefence(TooMuchForOne);
    isTossing = true;
    for (const char* blow : {"SlimeJumpAttack", "SlimeDashAttack"}) {
        // The names have to be those that the action manager passes to ActiveAttackObj.
        Ref<AtkHelperObj> hitBox = ActionManager()->GetAtkActionController()->FindAtkObjWithName(blow);
        hitBox->OnAtkHelperObjDamageTargetEvent.Add(this, [this](Ref<UnitBase> unit, Vec3) { Toss(unit); });
    }
}

// --- The slime against one, and against all

// Nothing hurts the player any more, so that a hit alone would not move him.
void BossCommentaryDeskCore::Toss(Ref<UnitBase> unit) {
    constexpr float Speed = 14, Rise = 12;
    // With the AI switched off, as OnStiff does, nobody is tossed.
    if (!isTossing || !unit->IsPlayerUnit() || !AIScript()->IsEnabled()) return;
    // Away from the slime at the same speed from any distance, and upwards.
    unit->HitFly(Normalized(Flat(unit->Position() - Position())) * Speed + Up * Rise);
}

// The handlers stay on the hit boxes; the flag alone makes them do nothing from now on.
void BossCommentaryDeskCore::GiveWay() {
    isTossing = false;
    StartRoutine(Soften());
}

// More and more gets through, so that no sword ends this fight at once and none takes for ever.
Routine BossCommentaryDeskCore::Soften() {
    constexpr int Firm = 600, Soft = -50, Duration = 28;
    for (int second = 0; second <= Duration && IsAlive(); ++second) {
        // Multiplied before it is divided, since these are whole numbers: second / Duration would
        // stay 0 until the end. It gives 600 at the start, 275 after 14 seconds and -50 after 28,
        // which then remains.
        SetDefence(Firm + (Soft - Firm) * second / Duration);
        co_await Seconds(1);
    }
}
