/*
 * Sets a unit up, runs its update and keeps states that other code asks for. OnCreate prepares
 * listeners, numbers and components before OnStart announces the unit; OnUpdate then runs down the
 * timed hit ids, recovers once a second and checks jump and ground. The component getters search
 * on first use and keep what they find in a field. Blocked buff kinds and the ghost state are
 * counted, so several sources can hold them at once, and the layers of the child objects follow
 * the ghost count.
 */
#include "units/UnitBase.h"

#include "battle/BattleManager.h"
#include "bosses/guns/GunBase.h"
#include "core/config/L10NManager.h"
#include "core/config/TagLayerConfig.h"
#include "core/time/AdvanceTimeComponent.h"
#include "core/util/EngineExtensions.h"
#include "engine/Log.h"
#include "engine/Templates.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Agent.h"
#include "engine/physics/Body.h"
#include "player/PlayerManager.h"
#include "props/PickableProp.h"
#include "skills/SkillManager.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "units/actions/ActionManagerBase.h"
#include "units/damage/HitConfigData.h"
#include "units/models/UnitExtraModelMgrComponent.h"
#include "units/movement/ExtraMovementMgrComponent.h"

#include <algorithm>

REGISTER_COMPONENT(UnitBase) {
    Field("nameKey", &UnitBase::UnitNameKey);
    Field("isBoss", &UnitBase::IsBossUnit);
    Field("force", &UnitBase::UnitForce);
    Field("material", &UnitBase::UnitMaterial);
    Field("status", &UnitBase::StatusData);
    Field("attachPoints", &UnitBase::AttachPoints);
    Field("extraHitColliders", &UnitBase::ExtraHitColliderList);
    Field("birthTime", &UnitBase::BirthTime);
    Field("deathTime", &UnitBase::DeathTime);
    Field("deathEffect", &UnitBase::DeathEffectType);
    Field("deathSound", &UnitBase::deathAudio);
    Field("ignoreHitPush", &UnitBase::IgnoreHitPush);
    Field("jumpPower", &UnitBase::JumpPower);
    // ContinueDeadAction schedules this by its string, so both must be changed together.
    Operation("DeadOver", &UnitBase::DeadOver);
    Operation("SetDead", &UnitBase::SetDead);
    Operation("KillSelf", &UnitBase::KillSelf);
    Operation("HpPercent", &UnitBase::HpPercent);
}

// --- Life

UnitBase::UnitBase() : UnitMaterial(::UnitMaterial::Metal) {}

void UnitBase::OnCreate() {
    UnitEventLinstenerDictInit();
    SetDefaultAttachPoint();
    ExtraHitColliderInit();
    InitStatus();
    SomeComponentSetIn();
    GhostStateInit();
}

// What is filed before this is never heard.
void UnitBase::UnitEventLinstenerDictInit() {
    UnitEventListenerDict.resize(UnitEventConfig::AllUnitEventInterface.size());
    AddDefaultListeners();
}

// Skills are filed when their manager takes them.
void UnitBase::AddDefaultListeners() {
    // The loop runs over a copy, so a change to the object's components meanwhile doesn't disturb
    // it.
    for (Component* component : std::vector<Component*>(object->Components())) {
        if (!component->IsDestroyed() && !CastComponent<SkillBase>(component))
            AddUnitEventListener(component);
    }
}

void UnitBase::SetDefaultAttachPoint() { AttachPoints.CheckNullAndAutoSet(object); }

void UnitBase::ExtraHitColliderInit() {
    for (const Ref<Collider>& collider : ExtraHitColliderList) {
        if (collider) EngineExtensions::SetAsUnitExtraHitCollider(collider, this);
    }
}

void UnitBase::OnStart() {
    if (IsBossRootUnit() && BattleManager::instance) BattleManager::instance->AddBossUnit(this);
    AutoTakeControlSelfGun();
    TriggerSimpleUnitEvent(SimpleUnitEventType::UnitStart);
}

void UnitBase::OnUpdate() {
    OnTimeIdBuffUpdate(Time::Delta());
    recoverTimer += Time::Delta();
    if (Time::HasCome(recoverTimer, 1)) {
        // What ran past the second is dropped: 1.01 becomes 0, not 0.01.
        recoverTimer = 0;
        RecoverPerSecond();
    }
    if (Ref<::Animator> own = Animator()) {
        if (Ref<Body> rigidbody = Rigidbody()) own->SetFloat("State_RigSpdY", rigidbody->velocity.y);
    }
    JumpOrderCheck();
    CheckGroundStatus();
    // An order counts for one update; if JumpOrderCheck couldn't use it, it lapses here and has to
    // be given again.
    jumpOrder = false;
}

void UnitBase::OnStep() { UpdateMovement(); }

void UnitBase::SomeComponentSetIn() {
    // A getter that has just found its component has already called SetIn or SetInit on it, so
    // these calls must bear being repeated.
    SkillManager()->SetIn(this);
    BuffManager()->SetInit(this);
    if (Ref<ActionManagerBase> actions = ActionManager()) actions->SetIn(this);
    ExtraMovementMgr()->SetIn(this);
}

std::vector<Ref<GunBase>> UnitBase::AutoTakeControlSelfGun() {
    // A part claims no guns, so it can't take those below it from the unit it belongs to.
    if (IsUnitPart()) return {};
    std::vector<Ref<GunBase>> guns = object->GetAllBelow<GunBase>(Which::All);
    for (const Ref<GunBase>& gun : guns) gun->SetMasterUnit(this);
    return guns;
}

void UnitBase::ResetToDefault() {
    statusBase.SetMpPercent(1);
    statusBase.SetHpPercent(1);
    ResetHitDefendToMax();
    // Reads the field, not BuffManager(), so that no manager is made just to be emptied.
    if (buffManager) buffManager->RemoveAllBuff();
    if (IsPlayerUnit()) RemoveAndReAddDefaultSkill();
}

// What came later, such as chips, is gone afterwards.
void UnitBase::RemoveAndReAddDefaultSkill() {
    // The list is copied before RemoveAll empties the manager. With defaults A and B and a later
    // C, copies of A and B come back.
    std::vector<Ref<SkillBase>> defaults = SkillManager()->SkillList();
    std::erase_if(defaults, [](const Ref<SkillBase>& skill) { return !skill || !skill->IsDefaultSkill; });
    skillManager->RemoveAll();
    // Copies have what the unit's data gave the old ones, which can be read until the frame ends.
    for (const Ref<SkillBase>& old : defaults) {
        Ref<SkillBase> skill = static_cast<SkillBase*>(CopyComponent(old, old->object).Get());
        // Without the mark the next reset would drop the copy as a later skill.
        skill->IsDefaultSkill = true;
        skillManager->AddSkill(skill, false);
    }
}

// --- Who it is

bool UnitBase::IsPlayerUnit() const { return object->Tag() == TagLayerConfig::PlayerTag; }

const std::string& UnitBase::UnitName() {
    // A boss may change its name with its form.
    if (!isNameKnown || IsBossUnit) unitName = L10NManager::GetCurrentL10NContentByKey(UnitNameKey);
    // A flag is needed because an empty text is a valid result; testing the string would look it
    // up again each time.
    isNameKnown = true;
    return unitName;
}

std::string UnitBase::GetUnitName() { return UnitName().empty() ? object->Name() : UnitName(); }

// Victim is tested before Npc, so a Victim and an Npc are enemies, and so are two Victims.
// Otherwise an Npc is nobody's enemy, and the remaining forces are enemies when they differ.
bool UnitBase::IsEnemyToForce(::UnitForce other) const {
    if (other == ::UnitForce::Victim || UnitForce == ::UnitForce::Victim) return true;
    if (other == ::UnitForce::Npc || UnitForce == ::UnitForce::Npc) return false;
    return UnitForce != other;
}

UnitDamageInfo UnitBase::GetDamageInfo(Ref<UnitBase>) { return {}; }
// The total with the attribute nodes, not the unit's own CriChance.
float UnitBase::GetCriChance() { return statusBase.CriChanceMax; }

void UnitBase::OnPickingProp(Ref<PickableProp> prop) {
    if (IsPlayerUnit()) PlayerManager::TriggerPlayerEvent(PlayerEventType::PickedProp, prop);
}

// --- Its components

Ref<SkillManager> UnitBase::SkillManager() {
    if (!skillManager) {
        // The field is filled before SetIn, so a call from there back to this getter returns at
        // once instead of recursing.
        skillManager = object->GetOrAdd<::SkillManager>();
        skillManager->SetIn(this);
    }
    return skillManager;
}

Ref<BuffMgrComponent> UnitBase::BuffManager() {
    if (!buffManager) {
        buffManager = object->GetOrAdd<BuffMgrComponent>();
        buffManager->SetInit(this);
    }
    return buffManager;
}

Ref<ActionManagerBase> UnitBase::ActionManager() {
    // The manager sits on the animator's object, which may be a child of the unit. Without an
    // animator the result is null and the next call tries again.
    if (!actionManager && Animator()) {
        actionManager = Animator()->object->GetOrAdd<ActionManagerBase>();
        actionManager->SetIn(this);
    }
    return actionManager;
}

Ref<ExtraMovementMgrComponent> UnitBase::ExtraMovementMgr() {
    if (!extraMovementMgr) {
        extraMovementMgr = object->GetOrAdd<ExtraMovementMgrComponent>();
        extraMovementMgr->SetIn(this);
    }
    return extraMovementMgr;
}

Ref<UnitExtraModelMgrComponent> UnitBase::UnitExtraModelMgr() {
    // A missing component isn't remembered: each call searches and warns again until one is found.
    if (!unitExtraModelMgr) unitExtraModelMgr = Get<UnitExtraModelMgrComponent>();
    if (!unitExtraModelMgr) Log::Warning(object->Name(), "没有配置UnitExtraModelMgrComponent!!");
    return unitExtraModelMgr;
}

Ref<Animator> UnitBase::Animator() {
    if (!animator) animator = object->GetBelow<::Animator>();
    return animator;
}

Ref<Body> UnitBase::Rigidbody() {
    if (!body) body = Get<Body>();
    return body;
}

Ref<Agent> UnitBase::Agent() {
    // Unlike the other getters this one searches once, even if it finds nothing, so an agent added
    // later isn't noticed.
    if (!isAgentKnown) agent = Get<::Agent>();
    isAgentKnown = true;
    return agent;
}

Ref<AdvanceTimeComponent> UnitBase::AddTimeComponent() {
    if (timeComponent) return timeComponent;
    timeComponent = object->GetOrAdd<AdvanceTimeComponent>();
    // The group is set when the component is first fetched; a unit that is neither the player nor
    // a boss root keeps the group the component has.
    if (IsPlayerUnit()) {
        timeComponent->groupName = "Player";
    } else if (IsBossRootUnit()) {
        timeComponent->groupName = "Boss";
    }
    return timeComponent;
}

void UnitBase::ReSetAnimatorAndActionMgrComp(Ref<::Animator> newAnimator) {
    animator = newAnimator;
    // The old manager belongs to the old animator's object and must be forgotten before the getter
    // looks on the new one. After a null argument, Animator() searches below the unit again.
    actionManager = nullptr;
    ActionManager();
}

// --- States

void UnitBase::ForbidUnitAllActionState(bool state) {
    // The states count, so a call with true needs one with false. Move and turn share their counts
    // with ForbidUnitMoveAndTurn: if both forbid and one lets go, the unit still can't move.
    ForbidMoveOrderState.SetState(state);
    ForbidTurnOrderState.SetState(state);
    ForbidCastSkillState.SetState(state);
    ForbidDashOrderState.SetState(state);
}

void UnitBase::ForbidUnitMoveAndTurn(bool state) {
    ForbidMoveOrderState.SetState(state);
    ForbidTurnOrderState.SetState(state);
}

// Entry i belongs to buffBlocks[i], so order and length (6) must match that array. A factor left
// out here can't be split off or blocked.
static constexpr BuffFactor factors[] = {
    BuffFactor::Invincible, BuffFactor::Slow,     BuffFactor::SpdUp,
    BuffFactor::Stun,       BuffFactor::HitDefUp, BuffFactor::AttributeUp,
};

std::vector<BuffFactor> UnitBase::GetSplitedFactors(BuffFactor subFactors) {
    std::vector<BuffFactor> single;
    for (BuffFactor factor : factors) {
        // Slow and Stun combined give {Slow, Stun}, in the table's order and not in the caller's.
        if (Overlap(factor, subFactors)) single.push_back(factor);
    }
    return single;
}

void UnitBase::AddBlockFactor(BuffFactor added) {
    for (size_t i = 0; i < std::size(factors); ++i) {
        if (!Overlap(factors[i], added)) continue;
        // Counted per factor: if two sources block Stun, it takes two removals before Stun gets
        // through again.
        buffBlocks[i].SetState(true);
        Log::Info(Type::Of<BuffFactor>().EnumName(static_cast<int>(factors[i])), " : Add 1");
    }
}

void UnitBase::RemoveBlockFactor(BuffFactor removed) {
    for (size_t i = 0; i < std::size(factors); ++i) {
        if (!Overlap(factors[i], removed)) continue;
        buffBlocks[i].SetState(false);
        Log::Info(Type::Of<BuffFactor>().EnumName(static_cast<int>(factors[i])), " : Reduce 1");
    }
}

BuffFactor UnitBase::BuffBlockFactors() const {
    BuffFactor blocked = BuffFactor::None;
    for (size_t i = 0; i < std::size(factors); ++i) {
        if (buffBlocks[i].IsActive()) blocked = blocked | factors[i];
    }
    return blocked;
}

void UnitBase::ClearBuffBlockState() {
    for (BaseCountState& block : buffBlocks) block.ClearState();
}

void UnitBase::AddNewIdBuff(int id, float time) {
    for (TimeIdBuff& buff : TimeIdBuffList) {
        if (buff.id != id) continue;
        // The longer time wins: with 3 seconds left, a new 1 leaves 3 and a new 5 makes it 5. An
        // id therefore stands in the list once at most.
        buff.time = std::max(buff.time, time);
        return;
    }
    TimeIdBuffList.push_back({id, time});
}

bool UnitBase::IsContainsTimeIdBuff(int id) const {
    return std::ranges::any_of(TimeIdBuffList, [&](const TimeIdBuff& buff) { return buff.id == id; });
}

void UnitBase::OnTimeIdBuffUpdate(float dealtTime) {
    for (TimeIdBuff& buff : TimeIdBuffList) buff.time -= dealtTime;
    // Zero stands in for the present, so an entry goes when nothing is left: 0.01 less a frame of
    // 0.02 is -0.01 and is erased.
    std::erase_if(TimeIdBuffList, [](const TimeIdBuff& buff) { return Time::HasCome(0, buff.time); });
}

void UnitBase::GhostStateInit() {
    if (GhostState.IsActive()) Log::Warning("Ghost State 还未初始化完毕,之前的设置无效");
    // Clearing comes before the handler is added, so it doesn't run for this. Counts set earlier
    // in creation are lost, hence the warning.
    GhostState.ClearState();
    GhostState.OnStateChangeEvent.Add(this, &UnitBase::OnGhostStateChanged);
}

void UnitBase::OnGhostStateChanged(bool) {
    // The count decides, not the argument: one source letting go doesn't end the state while
    // another still holds it.
    if (GhostState.IsActive()) {
        SetUnitAsGhost();
    } else {
        SetUnitAsNormal();
    }
}

static void CollectActive(SceneObject* object, std::vector<Ref<SceneObject>>& all) {
    // An inactive object is left out together with everything below it.
    if (!object->IsActive() || object->IsDestroyed()) return;
    all.push_back(object);
    for (const Ref<SceneObject>& child : object->Children()) CollectActive(child.Get(), all);
}

static void MoveToLayer(const std::vector<Ref<SceneObject>>& objects, const std::string& from,
                        const std::string& to) {
    for (const Ref<SceneObject>& object : objects) {
        // Objects on another layer keep it, so children with a layer of their own aren't touched
        // in either direction.
        if (object && TagLayerConfig::IsLayer(object, from)) TagLayerConfig::SetTargetLayer(object, to);
    }
}

void UnitBase::SetUnitAsGhost() {
    // The list is kept for the way back, so it is made anew each time the unit turns into a ghost.
    ghostObjects.clear();
    CollectActive(object, ghostObjects);
    MoveToLayer(ghostObjects, TagLayerConfig::UnitLayer, TagLayerConfig::GhostUnitLayer);
}

void UnitBase::SetUnitAsNormal() {
    // Goes by the stored list and not by a new search, so children switched off in the meantime
    // get their layer back too.
    MoveToLayer(ghostObjects, TagLayerConfig::GhostUnitLayer, TagLayerConfig::UnitLayer);
}
