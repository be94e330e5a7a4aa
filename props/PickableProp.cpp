#include "props/PickableProp.h"

#include "battle/BattleManager.h"
#include "core/config/L10NManager.h"
#include "core/startup/SceneStartSetting.h"
#include "core/templates/BattlePrefabRepertory.h"
#include "core/util/EngineExtensions.h"
#include "engine/Templates.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "props/PickablePropManager.h"
#include "props/actions/AudienceActions.h"
#include "props/actions/GoldActions.h"
#include "props/actions/PropAction_AddSkill.h"
#include "skills/SkillManager.h"
#include "ui/hud/HintMessagePanel.h"
#include "units/UnitBase.h"
#include "units/addons/Followers.h"
#include "units/damage/CollisionCheckHelper.h"

REGISTER_COMPONENT(PickableProp) {
    Field("name", &PickableProp::nameKey);
    Field("description", &PickableProp::descKey);
    Field("icon", &PickableProp::icon);
    Field("playerOnly", &PickableProp::PickForPlayerOnly);
    Field("forbidsPlayer", &PickableProp::ForbidPlayerPick);
    Field("interactable", &PickableProp::Interactable);
    Field("needsFreeHands", &PickableProp::CheckBossSkillItemExistOnPick);
    Field("lifeTime", &PickableProp::LifeTime);
    Field("delay", &PickableProp::DelayPickableTime);
    Field("magnetic", &PickableProp::CouldBeDraw);
    Field("arrow", &PickableProp::showArrow);
    Field("floats", &PickableProp::useFloating);
    Field("sound", &PickableProp::SFX_Picked);
}

// --- What it is

std::string PickableProp::GetName() const {
    return nameKey.empty() ? "" : L10NManager::GetCurrentL10NContentByKey(nameKey, nameKey);
}

std::string PickableProp::GetDescription() const {
    return descKey.empty() ? "" : L10NManager::GetCurrentL10NContentByKey(descKey, descKey);
}

bool PickableProp::IsGoldTypeProp() const { return bool(Get<PropAction_AddGold>()); }
bool PickableProp::IsBossItemTypeProp() const { return bool(Get<PropAction_AddSkill>()); }
bool PickableProp::IsRubbishItemTypeProp() const { return bool(Get<PropAction_RubbishAction>()); }
bool PickableProp::IsThumbUpProp() const { return bool(Get<PropAction_AddAudienceGood>()); }
bool PickableProp::IsAudienceRequestAirDropTypeProp() const { return bool(Get<AudienceRequestPropSet>()); }

Ref<Body> PickableProp::Rig() const { return Get<Body>(); }

// Props that fight have hit boxes as well.
Ref<CollisionCheckHelper> PickableProp::Collsion() const {
    Ref<SceneObject> pick = object->FindChild("Pick");
    return (pick ? pick.Get() : object)->GetBelow<CollisionCheckHelper>(Which::All);
}

// --- Its life

void PickableProp::OnStart() {
    OnPropStart();
    propActions = object->GetAll<IPropAction>();
    Ref<CollisionCheckHelper> trigger = Collsion();
    if (trigger) PrepareTrigger(*trigger);
    if (DelayPickableTime >= 0) StartRoutine(BecomePickable(trigger));
    if (PickablePropManager::instance) PickablePropManager::instance->Register(this);
}

void PickableProp::PrepareTrigger(CollisionCheckHelper& trigger) {
    trigger.Collider()->SetTrigger(true);
    trigger.OnTriggerEnterEvent.Add(this, &PickableProp::OnEnter);
    trigger.OnTriggerStayEvent.Add(this, &PickableProp::OnStay);
    trigger.object->SetActive(true);
    if (!Interactable) return;
    trigger.SetEnabled(true);
    if (SceneObject* holder = trigger.object->Parent()) holder->SetActive(true);
}

Routine PickableProp::BecomePickable(Ref<CollisionCheckHelper> trigger) {
    if (trigger) trigger->object->SetActive(false);
    // A spectator who carries one down throws it first, and sets the delay to the time of its flight.
    while (useFloating && object->Parent()) co_await NextFrame();
    co_await Seconds(DelayPickableTime);
    if (showArrow) ShowArrow();
    if (useFloating) StartFloating();
    if (trigger) trigger->object->SetActive(true);
}

void PickableProp::StartFloating() {
    constexpr float Low = 0.8f, High = 1.5f;
    if (Ref<Body> body = Rig()) {
        body->isKinematic = true;
        body->velocity = Zero;
    }
    object->SetPosition(Flat(Position()));
    // Upright, or one that has tumbled would bob into the ground.
    object->SetEuler({0, object->Euler().y, 0});
    Ref<SceneObject> model = modelBaseTrans();
    if (!model) return;
    model->SetLocalPosition(Flat(model->LocalPosition()) + Up * Low);
    Tween::MoveLocalTo(model, {Unmoved, High, Unmoved}, 1).Ease(Ease::Linear).Loops(Endless, Loop::ToAndFro);
}

void PickableProp::ShowArrow() {
    if (BattlePrefabRepertory::instance) MakeArrow(BattlePrefabRepertory::instance->propArrow, {0, 0.5f, 0});
}

// The final battle goes on after its win.
static bool IsFightOver() {
    return BattleManager::instance && BattleManager::instance->hasEnd &&
           !SceneStartSetting::FlowchartPlotController();
}

void PickableProp::MakeArrow(Ref<SceneObject> original, const Vec3& offset) {
    if (!original || IsFightOver()) return;
    m_ArrowGo = Instantiate(original, Position() + offset, FromEuler({45, 45, 0}));
    Ref<SimpleFollowTarget> follower = m_ArrowGo->GetOrAdd<SimpleFollowTarget>();
    follower->target = object;
    follower->offset = offset;
    BattleManager::OnBattleEnded.Add(this, [this](bool) {
        if (m_ArrowGo && IsFightOver()) m_ArrowGo->Destroy();
    });
}

void PickableProp::OnUpdate() {
    if (LifeTime > 0) {
        lifeTimer += Time::Delta();
        if (lifeTimer > LifeTime) Remove();
    }
    if (following) Follow();
}

void PickableProp::Remove() {
    if (PickablePropManager::instance) {
        PickablePropManager::instance->RemoveProp(this);
    } else {
        object->Destroy();
    }
}

// However it goes, no arrow is left pointing at nothing.
void PickableProp::OnDestroy() {
    if (m_ArrowGo) m_ArrowGo->Destroy();
    if (PickablePropManager::instance) PickablePropManager::instance->ForgetDestroyed();
}

// --- Flying to somebody

void PickableProp::SetMoveToTarget(Ref<SceneObject> target) {
    if (following) return;
    moveTarget = target;
    following = true;
    if (Ref<Body> body = Rig()) body->isKinematic = true;
}

void PickableProp::Follow() {
    constexpr float Rate = 10;
    if (moveTarget) {
        object->LookAt(moveTarget->Position());
        object->SetPosition(Lerp(Position(), moveTarget->Position(), Time::Delta() * Rate));
        return;
    }
    following = false;
    if (Ref<Body> body = Rig()) body->isKinematic = false;
}

// --- Being taken

void PickableProp::OnEnter(Ref<Collider>, Ref<Collider> other) {
    Ref<UnitBase> unit = picked ? nullptr : EngineExtensions::TryGetUnitFromCollider(other);
    if (unit && CheckCanBePick(unit)) BeTaken(unit);
}

// Whoever lay dead or had his hands full when they met takes it as soon as he can.
void PickableProp::OnStay(Ref<Collider>, Ref<Collider> other) {
    Ref<UnitBase> unit = picked ? nullptr : EngineExtensions::TryGetUnitFromCollider(other);
    if (unit && MayTake(*unit)) BeTaken(unit);
}

void PickableProp::BeTaken(Ref<UnitBase> unit) {
    unit->OnPickingProp(this);
    DoAction(unit);
    Remove();
}

bool PickableProp::CheckCanBePick(Ref<UnitBase> unit) const {
    // After the fight an item can't be used any more, and the advice to do so would be of no use.
    const bool isFightOver = BattleManager::instance && BattleManager::instance->hasEnd;
    if (Interactable && AreHandsFull(*unit) && !isFightOver) {
        HintMessagePanel::Instance()->ShowFixedMessage(
            L10NManager::GetCurrentL10NContentByKey("Hint.PickableProp.MoreThanOne"),
            FixedLabelType::LeftCenter, true, 2, true);
    }
    return MayTake(*unit);
}

bool PickableProp::MayTake(UnitBase& unit) const {
    if (!Interactable || unit.IsDead()) return false;
    if (!unit.IsPlayerUnit()) return unit.IsBossUnit && !PickForPlayerOnly;
    return !ForbidPlayerPick && !AreHandsFull(unit);
}

bool PickableProp::AreHandsFull(UnitBase& unit) const {
    if (!unit.IsPlayerUnit()) return false;
    Ref<SkillManager> skills = unit.SkillManager();
    return (IsBossItemTypeProp() && skills->GetSkillWithSkillHotButton(SkillHotButton::Prop)) ||
           (CheckBossSkillItemExistOnPick && skills->IsHoldTempRewardSkill());
}

void PickableProp::DoAction(Ref<UnitBase> actionUnit) {
    picked = true;
    for (const Ref<IPropAction>& action : propActions) {
        if (action) action->DoActionToUnit(actionUnit);
    }
    Sound::Post(SFX_Picked, object);
}
