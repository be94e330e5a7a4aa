/*
 * Takes one skill of a unit through its casts and keeps its cooldown. StartSkill launches the
 * coroutine SkillUpdate, which moves State from Starting through Affecting to Endding and calls
 * the hooks on the way; OnEndSkill, reached normally or by an interrupt, brings it back to Ready.
 * currentRun tells a coroutine whether its run is still the present one, and phaseTimer is shared
 * with the two Skip methods. SetMasterMgr has to come before any cast, since the unit is found
 * through the manager, which is also told when an effect starts and when a run ends.
 */
#include "skills/SkillBase.h"

#include "core/config/L10NManager.h"
#include "engine/Log.h"
#include "engine/UnpausedTime.h"
#include "player/input/InputConsts.h"
#include "skills/SkillManager.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/StateBuffs.h"
#include "units/UnitBase.h"

REGISTER_ENUM(SkillHotButton) {
    Member("None", SkillHotButton::None);
    Member("Attack", SkillHotButton::Attack);
    Member("Charge", SkillHotButton::Charge);
    Member("Dodge", SkillHotButton::Dodge);
    Member("Jump", SkillHotButton::Jump);
    Member("Perform", SkillHotButton::Perform);
    Member("Prop", SkillHotButton::Prop);
    Member("Rena", SkillHotButton::Rena);
}

REGISTER_ENUM(SkillCastType) {
    Member("None", SkillCastType::None);
    Member("NoneTarget", SkillCastType::NoneTarget);
    Member("PointTarget", SkillCastType::PointTarget);
    Member("UnitTarget", SkillCastType::UnitTarget);
}

REGISTER_ENUM(SkillType) {
    Member("Active", SkillType::Active);
    Member("Passive", SkillType::Passive);
}

REGISTER_RECORD(SkillActiveConditionType) {
    Field("PermitActiveInStun", &SkillActiveConditionType::PermitActiveInStun);
    Field("PermitActiveInSlience", &SkillActiveConditionType::PermitActiveInSlience);
    Field("PermitActiveInOtherSkill", &SkillActiveConditionType::PermitActiveInOtherSkill);
}

REGISTER_RECORD(SkillInterruptType) {
    Field("InterruptByDead", &SkillInterruptType::InterruptByDead);
    Field("InterruptBySilence", &SkillInterruptType::InterruptBySilence);
    Field("InterruptByStun", &SkillInterruptType::InterruptByStun);
    Field("InterruptByNewSkillOrder", &SkillInterruptType::InterruptByNewSkillOrder);
    Field("InterruptPerviousSkill", &SkillInterruptType::InterruptPerviousSkill);
}

REGISTER_COMPONENT(SkillBase) {
    Field("skillHotButton", &SkillBase::skillHotButton);
    Field("SkillName", &SkillBase::SkillName);
    Field("SkillDesc", &SkillBase::SkillDesc);
    Field("SkillIcon", &SkillBase::SkillIcon);
    Field("CastType", &SkillBase::CastType);
    Field("SkillType", &SkillBase::SkillType);
    Field("IsTempRewardSkill", &SkillBase::IsTempRewardSkill);
    Field("IsAutoPassiveSkill", &SkillBase::IsAutoPassiveSkill);
    Field("SkillCd", &SkillBase::SkillCd);
    Field("CostMana", &SkillBase::CostMana);
    Field("SpellRange", &SkillBase::SpellRange);
    Field("InterruptType", &SkillBase::InterruptType);
    Field("ActiveConditionType", &SkillBase::ActiveConditionType);
    Field("AllowNewSkillEndSelf", &SkillBase::AllowNewSkillEndSelf);
    Field("LimitOne", &SkillBase::LimitOne);
    Field("useUnscaledTime", &SkillBase::useUnscaledTime);
    Field("IsDefaultSkill", &SkillBase::IsDefaultSkill);
    Field("SkillStartLastTime", &SkillBase::SkillStartLastTime);
    Field("SkillAffectLastTime", &SkillBase::SkillAffectLastTime);
    Field("SkillEndLastTime", &SkillBase::SkillEndLastTime);
    Operation("ForceInterrupt", &SkillBase::ForceInterrupt);
    Operation("SkipParperSkillState", &SkillBase::SkipParperSkillState);
    Operation("SkipAffectSkillState", &SkillBase::SkipAffectSkillState);
    Operation("RefreshSkillCd", &SkillBase::RefreshSkillCd);
    Operation("Remove", &SkillBase::Remove);
}

namespace {

bool IsStunned(const Ref<UnitBase>& unit) { return unit->BuffManager()->ContainsBuff<Buff_Stun>(); }

}   // namespace

// --- Belonging to a unit

Ref<SkillBase> SkillBase::SetMasterMgr(Ref<SkillManager> manager) {
    // Set before OnInit, which already needs the manager to find the unit.
    masterManager = manager;
    OnInit();
    return this;
}

Ref<UnitBase> SkillBase::MasterUnit() const { return masterManager ? masterManager->MasterUnit : nullptr; }

void SkillBase::OnInit() { MasterUnit()->AddUnitEventListener(this); }

void SkillBase::Remove() {
    if (masterManager) masterManager->RemoveSkill(this);
}

void SkillBase::RemoveAction() {
    // OnRemove goes first, while State still tells whether a run is on: PlainSkill uses that to
    // decide on an interrupt.
    OnRemove();
    // The component still lives until the frame's end, and a waiting run would take one more step.
    StopRoutine("SkillUpdate");
    Destroy();
}

void SkillBase::OnDestroy() {
    // Undoes what OnInit did. A double that the manager refuses is destroyed before it has a
    // manager, so it has no unit to leave.
    if (Ref<UnitBase> unit = MasterUnit()) unit->RemoveUnitEventListener(this);
}

// --- Casting

int SkillBase::GetActionIDWithHotButton(SkillHotButton hotButton) {
    switch (hotButton) {
        case SkillHotButton::None:
        // Not -1, because that means "not looked up yet" in actionID and would be looked up again
        // at every call. The manager's polling skips any negative action.
        case SkillHotButton::Charge: return -2;
        case SkillHotButton::Attack: return InputConsts::Attack;
        case SkillHotButton::Dodge: return InputConsts::Dodge;
        case SkillHotButton::Jump: return InputConsts::Jump;
        case SkillHotButton::Perform: return InputConsts::Perform;
        case SkillHotButton::Prop: return InputConsts::Prop;
        default: return 0;   // the companion's skill names its own action
    }
}

int SkillBase::PlayerActionID() {
    // Looked up once and then kept, so a later change of skillHotButton does not reach a skill
    // that has already been asked.
    if (actionID == -1) actionID = GetActionIDWithHotButton(skillHotButton);
    return actionID;
}

// By default this is also asked at each step of Starting, so silence or a loss of mana can still
// break off a cast that has begun. The cooldown does not get in the way there, as it only starts
// with the effect. Mana equal to CostMana is enough.
bool SkillBase::CheckAvailable() {
    Ref<UnitBase> unit = MasterUnit();
    if (!unit) return false;
    if (InterruptType.InterruptByStun && IsStunned(unit)) return false;
    if (InterruptType.InterruptByDead && unit->IsDead()) return false;
    if (unit->ForbidCastSkillWhileSilenceState.IsActive() && !ActiveConditionType.PermitActiveInSlience) {
        return false;
    }
    if (unit->ForbidCastSkillState.IsActive()) return false;
    if (unit->UnitStatus().MpCur() < CostMana) return false;
    return IsReady();
}

// Unlike CheckAvailable this leaves out cooldown and mana: OnStartEffect has just spent both, and
// asking again would break off nearly every skill at once. Death is handled by OnUnitDead instead.
bool SkillBase::CheckAffectingCondition() {
    Ref<UnitBase> unit = MasterUnit();
    if (!unit) return false;   // went back to its pool in the middle of the cast
    if (InterruptType.InterruptByStun && IsStunned(unit)) return false;
    return !(InterruptType.InterruptBySilence && unit->ForbidCastSkillWhileSilenceState.IsActive());
}

// State has to be Ready because a cooldown may be shorter than the run. With a cooldown of 1
// second and an effect of 3, the skill would otherwise start over in the middle of its own effect.
bool SkillBase::CheckAutoStart() {
    return IsAutoPassiveSkill && SkillType == ::SkillType::Passive && !MasterUnit()->IsDead() &&
           State == SkillRunningState::Ready && CheckAvailable();
}

void SkillBase::SetParameter(const Vec3& position) {
    // A call that does not fit CastType changes nothing: an aim that was set earlier stays, and so
    // does isParameterSet.
    if (CastType != SkillCastType::PointTarget) {
        Log::Warning("不是点目标技能却设置了点目标参数");
        return;
    }
    skillTargetPosition = position;
    isParameterSet = true;
}

void SkillBase::SetParameter(Ref<UnitBase> target) {
    if (CastType != SkillCastType::UnitTarget) {
        Log::Warning("不是单位目标技能却设置了单位目标参数");
        return;
    }
    targetUnit = target;
    isParameterSet = true;
}

void SkillBase::SetParameter() {
    if (CastType != SkillCastType::NoneTarget) {
        Log::Warning("不是无目标技能需要设置对应参数");
        return;
    }
    isParameterSet = true;
}

void SkillBase::ClearParameter() {
    isParameterSet = false;
    targetUnit = nullptr;
    skillTargetPosition = Zero;
}

// --- Cooldown

void SkillBase::UpdateCd(float deltaTime) {
    // Once at 0 the countdown is skipped, so OnSkillRefreshEvent comes once for each cooldown and
    // not in every frame.
    if (remainCd > 0) {
        remainCd -= deltaTime;
        if (remainCd <= 0) RefreshSkillCd();
    }
    if (IsReady() && CheckAutoStart()) masterManager->StartCastSkill(this);
}

bool SkillBase::IsReady() const { return remainCd <= 0 || (masterManager && masterManager->IsSkillNoCD); }

void SkillBase::RefreshSkillCd() {
    remainCd = 0;
    OnSkillRefreshEvent();
}

float SkillBase::GetRemainCdPercent() const {
    // Keeps a skill without cooldown from dividing by zero. Otherwise 2 seconds left of 8 give
    // 0.25, and 12 seconds set by SetInCd give 1.5.
    if (SkillCd == 0 || (masterManager && masterManager->IsSkillNoCD)) return 0;
    return remainCd / SkillCd;
}

// --- The run

void SkillBase::StartSkill() {
    StopRoutine("SkillUpdate");
    // The number goes up before the new coroutine starts. StopRoutine deals with an old run that
    // is waiting; one that is just inside a hook, perhaps the very hook that called here, sees the
    // new number when the hook returns.
    StartRoutine(SkillUpdate(++currentRun), "SkillUpdate");
}

// Waits end with the frame, so a skill that is cast during a frame takes its second step at the end of the
// same one. Every hook may end the run or begin another: then this one stops where it is.
Routine SkillBase::SkillUpdate(int run) {
    auto frameTime = [this] { return useUnscaledTime ? Time::UnpausedDelta() : Time::Delta(); };

    // Timer and State are set before the hook, so that a call of SkipParperSkillState from within
    // OnStarting takes effect and is not overwritten.
    phaseTimer = 0;
    State = SkillRunningState::Starting;
    OnStarting();
    if (run != currentRun) co_return;
    // A phase of length 0 skips the whole loop, including its condition and its update hook.
    while (SkillStartLastTime > 0) {
        bool mayStart = CheckStartAffectCondition();
        if (run != currentRun) co_return;
        if (!mayStart) {
            Log::Info("Break In Starting");
            // Returning afterwards is enough, since the interrupt hook leads to OnEndSkill by
            // default and the tidying up happens there.
            OnStartingInterrupt();
            co_return;
        }
        float seconds = frameTime();
        OnPrepareUpdate(seconds, phaseTimer);
        if (run != currentRun) co_return;
        if (Time::HasCome(phaseTimer, SkillStartLastTime)) break;
        phaseTimer += seconds;
        co_await EndOfFrame();
    }

    // Has to go back to 0: a skipped Starting leaves Endless in the timer, and Affecting would
    // count as over at its first step.
    phaseTimer = 0;
    State = SkillRunningState::Affecting;
    OnStartEffect();
    if (run != currentRun) co_return;
    while (SkillAffectLastTime > 0) {
        float seconds = frameTime();
        bool mayGoOn = CheckAffectingCondition();
        if (run != currentRun) co_return;
        if (!mayGoOn) {
            Log::Info("Break In Affecting");
            OnAffectingInterrupt();
            co_return;
        }
        if (Time::HasCome(phaseTimer, SkillAffectLastTime)) break;
        // Added before the hook, the other way round than in Starting. With frames of 0.05 seconds
        // OnAffectingUpdate gets 0.05 and then 0.1, where OnPrepareUpdate gets 0 and then 0.05.
        phaseTimer += seconds;
        OnAffectingUpdate(seconds, phaseTimer);
        if (run != currentRun) co_return;
        co_await EndOfFrame();
    }

    State = SkillRunningState::Endding;
    OnEndding();
    if (run != currentRun) co_return;
    // One single wait without steps: no condition is asked, so stun and silence do not cut this
    // phase short, while ForceInterrupt still does. Whoever ends or restarts the run meanwhile
    // also stops the routine by name, so no number is compared after the wait.
    if (SkillEndLastTime > 0) {
        if (useUnscaledTime) {
            co_await UnpausedSeconds(SkillEndLastTime);
        } else {
            co_await Seconds(SkillEndLastTime);
        }
    }
    State = SkillRunningState::End;
    OnEndSkill();
}

// Cooldown and mana are taken here and not in StartSkill, so a cast that is broken off during
// Starting costs neither. Overrides that leave out this method give the effect for free.
void SkillBase::OnStartEffect() {
    remainCd = SkillCd;
    UnitAttributeRoot& status = MasterUnit()->UnitStatus();
    status.SetMpCur(status.MpCur() - CostMana);
    masterManager->OnStartSkillEffect(this);
    HasAffected = true;
}

// Raising currentRun makes a run that came here from one of its own hooks stop at the comparison
// after that hook; StopRoutine covers a run that is waiting. The aim is cleared only after the
// event, so listeners can still ask ParameterSelectOK.
void SkillBase::OnEndSkill() {
    ++currentRun;
    OnSkillEndEvent();
    if (masterManager) masterManager->OnCastSkillEnd(this);
    ClearParameter();
    StopRoutine("SkillUpdate");
    State = SkillRunningState::Ready;
}

// In Ready there is no phase to break off, yet OnEndSkill still runs and fires OnSkillEndEvent.
// Callers that don't want this look at State first, as OnUnitDead does.
void SkillBase::ForceInterrupt() {
    switch (State) {
        case SkillRunningState::Starting: return OnStartingInterrupt();
        case SkillRunningState::Affecting: return OnAffectingInterrupt();
        case SkillRunningState::Endding: return OnEnddingInterrupt();
        default: return OnEndSkill();
    }
}

// Only moves the timer; SkillUpdate leaves the phase itself when it next compares the times. The
// condition may still be asked before that and break the cast off instead. As Endless is the
// largest float, this also ends a phase of that length. In other states the call does nothing.
void SkillBase::SkipParperSkillState() {
    if (State == SkillRunningState::Starting) phaseTimer = Endless;
}

void SkillBase::SkipAffectSkillState() {
    if (State == SkillRunningState::Affecting) phaseTimer = Endless;
}

UnitEventReturnInfo SkillBase::OnUnitDead() {
    // Without InterruptByDead a run goes on after the unit's death.
    if (InterruptType.InterruptByDead && State != SkillRunningState::Ready) ForceInterrupt();
    return {};
}

// --- Texts

std::string SkillBase::GetName() const {
    return L10NManager::GetCurrentL10NContentByKey(SkillName, SkillName);
}

std::string SkillBase::GetDescription() const {
    return L10NManager::GetCurrentL10NContentByKey(SkillDesc, SkillDesc);
}
