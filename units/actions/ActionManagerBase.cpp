#include "units/actions/ActionManagerBase.h"

#include "core/time/AdvanceTimeComponent.h"
#include "engine/Log.h"
#include "player/PlayerUnit.h"
#include "units/UnitBase.h"
#include "units/damage/CombatFeelingConfig.h"
#include "units/hitboxes/AtkActionController.h"

#include <utility>

REGISTER_COMPONENT(ActionManagerBase) {
    Operation("ActiveAttackObj", &ActionManagerBase::ActiveAttackObj);
    Operation("DeactiveAttackObj", &ActionManagerBase::DeactiveAttackObj);
}

static const std::string& NameOf(ActionInputParameter parameter) {
    return ActionManagerBase::GetAnimatorParameterName(parameter);
}

void ActionManagerBase::OnCreate() {
    UsedAnimator();
    ActionConfigInit();
}

Ref<Animator> ActionManagerBase::UsedAnimator() {
    // The unit may ask for it before this component's creation.
    if (!animator) animator = Get<Animator>();
    return animator;
}

ActionConfig& ActionManagerBase::AddActionConfig(const std::string& stateName) {
    return *ActionConfigList.emplace_back(std::make_unique<ActionConfig>(stateName));
}

// --- The unit

void ActionManagerBase::SetIn(Ref<UnitBase> master) {
    if (masterUnit) return;
    masterUnit = master;
    OnSetIn();
}

void ActionManagerBase::OnSetIn() {
    atkActionController = masterUnit->object->GetBelow<AtkActionController>(Which::All);
    if (atkActionController) atkActionController->SetIn(masterUnit);
}

Ref<UnitBase> ActionManagerBase::MasterUnit() const {
    if (!masterUnit) Log::Error(GetType().Name() + " doesn't has master unit.");
    return masterUnit;
}

void ActionManagerBase::ActiveAttackObj(const std::string& atkObjName) {
    if (atkActionController) atkActionController->DoAtk(atkObjName);
}

void ActionManagerBase::DeactiveAttackObj(const std::string& atkObjName) {
    if (atkActionController) atkActionController->StopAtk(atkObjName);
}

// --- Orders

const std::string& ActionManagerBase::GetAnimatorParameterName(ActionInputParameter parameter) {
    static const std::string names[] = {"Input_Atk", "Input_Move", "Input_Dash", "Input_Performance",
                                        "Input_Jump"};
    return names[static_cast<int>(parameter)];
}

void ActionManagerBase::TryPutAtkOrder() { UsedAnimator()->SetTrigger(NameOf(ActionInputParameter::Attack)); }

void ActionManagerBase::TryPutDashOrder() {
    UsedAnimator()->SetTrigger(NameOf(ActionInputParameter::Dash));
    UsedAnimator()->ResetTrigger(NameOf(ActionInputParameter::Attack));
}

void ActionManagerBase::TryPutJumpOrder() {
    MasterUnit()->UpdateJumpOrder(true);
    UsedAnimator()->SetTrigger(NameOf(ActionInputParameter::Jump));
    UsedAnimator()->ResetTrigger(NameOf(ActionInputParameter::Attack));
}

void ActionManagerBase::TryPutPerformanceOrder() {
    UsedAnimator()->SetTrigger(NameOf(ActionInputParameter::Performance));
}

void ActionManagerBase::TryPutMoveOrder(Ref<Animator> target, float moveAmount) {
    target->SetFloat(NameOf(ActionInputParameter::Move), moveAmount);
}

bool ActionManagerBase::HasInputDashOrder() {
    return UsedAnimator()->Bool(NameOf(ActionInputParameter::Dash));
}

void ActionManagerBase::ForgetOrders() {
    using enum ActionInputParameter;
    for (ActionInputParameter order : {Attack, Dash, Performance, Jump}) {
        UsedAnimator()->ResetTrigger(NameOf(order));
    }
}

void ActionManagerBase::TryTurnToInputDirection() {
    if (Ref<PlayerUnit> player = MasterUnit()->Get<PlayerUnit>()) player->RoteToInputDirection();
}

// --- The present action

ActionConfig* ActionManagerBase::FindConfig(const StateInfo& state) const {
    for (const std::unique_ptr<ActionConfig>& config : ActionConfigList) {
        if (state.Is(config->StateName)) return config.get();
    }
    return nullptr;
}

bool ActionManagerBase::IsCanInputOrder() const {
    return !currentActionConfig || currentActionConfig->CheckCanReceiveOrder(currentStateInfo.time);
}

bool ActionManagerBase::IsCanCancelAction() const {
    return !currentActionConfig || currentActionConfig->CheckCanCancelAction(currentStateInfo.time);
}

bool ActionManagerBase::IsInTransition() const { return animator && animator->IsInTransition(); }
bool ActionManagerBase::IsOnGround() const { return MasterUnit()->IsOnGround(); }

void ActionManagerBase::OnUpdate() {
    if (!UsedAnimator()) return;
    lastStateInfo = currentStateInfo;
    currentStateInfo = animator->Current();
    if (currentStateInfo.hash != lastStateInfo.hash) {
        if (currentActionConfig) currentActionConfig->OnActionExit();
        currentActionConfig = FindConfig(currentStateInfo);
        if (currentActionConfig) currentActionConfig->ResetEvent();
    }
    // What was due before a blend began still happens, also when a long frame has jumped over it.
    bool wasBlending = std::exchange(isBlending, IsInTransition());
    bool waits = isBlending && wasBlending;
    if (currentActionConfig && (currentActionConfig->RunInTransitionToOther || !waits)) {
        currentActionConfig->RunEvents(currentStateInfo.time);
    }
    OnUpdateOthers(Time::Delta());

    if (!isStandingStill) return;
    standStillTimer -= Time::Delta();   // scaled
    if (!Time::HasCome(0, standStillTimer)) return;
    isStandingStill = false;
    OnStandStillEnd();
}

void ActionManagerBase::SwithToIdle() {
    if (MasterUnit()->IsAlive()) UsedAnimator()->Play("Idle");
}

// --- Blows

void ActionManagerBase::OnHitAction() {
    if (UsedAnimator()->HasParameter(HitStateConditionString, ParameterKind::Trigger)) {
        animator->SetTrigger(HitStateConditionString);
    }
}

void ActionManagerBase::OnAttackOther(const UnitDamageInfo& info) {
    constexpr float Speed = 0.025f, CriticalSpeed = 0.01f, CriticalExtraTime = 0.02f;
    if (info.AtkType != AtkType::WeaponAtk || UsedAnimator()->Current().Is("SwordBuff314")) return;
    float time = CombatFeelingConfig::GetHitSlowTime(static_cast<float>(info.Damage));
    if (info.IsCriDamage) {
        SetStandStill(time + CriticalExtraTime, CriticalSpeed);
    } else {
        SetStandStill(time, Speed);
    }
}

// Of the unit's time, which may stand still itself.
static float Pace(const Ref<UnitBase>& unit) {
    Ref<AdvanceTimeComponent> time = unit ? unit->Get<AdvanceTimeComponent>() : nullptr;
    return time ? time->RealTimeScale() : 1;
}

void ActionManagerBase::SetStandStill(float time, float animationSpd) {
    isStandingStill = true;
    standStillTimer = time;
    UsedAnimator()->speed = std::min(animationSpd, Pace(masterUnit));
}

void ActionManagerBase::OnStandStillEnd() { UsedAnimator()->speed = Pace(masterUnit); }
