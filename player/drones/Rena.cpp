#include "player/drones/Rena.h"

#include "battle/BattleManager.h"
#include "core/time/AdvanceTimeComponent.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Templates.h"
#include "engine/animation/Animator.h"
#include "player/PlayerUnit.h"
#include "player/drones/RenaActionManagerBase.h"
#include "units/selectors/UnitSelectTool.h"

REGISTER_COMPONENT(Rena) {
    Field("followDistance", &Rena::followDistance);
    Field("followSpeed", &Rena::followSpeed);
    Field("turnSpeed", &Rena::lookAtSpeed);
    Field("follows", &Rena::useFollow);
    Field("turns", &Rena::useLook);
}

bool Rena::IsForcedCritical() {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    return player && !player->renaList.empty() && player->renaList.front()->forceSetCriticalAttack;
}

void Rena::KeepAside(const Quat& view) {
    constexpr float Aside = 1.5f, Away = 0.5f, Speed = 15;   // units; share of the way in a second
    Ref<PlayerUnit> player = PlayerUnit::Current();
    Vec3 place = player->Position() + view * Forward * Away;
    for (const Ref<Rena>& drone : player->renaList) {
        place += view * Right * Aside;
        if (!drone) continue;
        float share = Clamp01(Speed * Time::UnscaledDelta());
        drone->object->SetPosition(Lerp(drone->Position(), place, share));
    }
}

// --- Whose it is and what it looks like

void Rena::OnCreate() {
    offset = object->FindChild(MODEL_OFFSET_NAME);
    restHeight = offset->LocalPosition().y;
    TakeModel(offset->FindChild(MODEL_TRANS_NAME));
    EngineExtendAPI::ChangeToXRayGameObject(object);
}

void Rena::OnStart() {
    time = object->GetOrAdd<AdvanceTimeComponent>();
    if (!master) return;
    InitRenaPosition();
    time->ChangeTimeGroup(master->TimeComponent()->groupName);
}

void Rena::SetMaster(Ref<UnitBase> unit) {
    master = unit;
    isOwned = bool(unit);
    TakeModel(model);
}

void Rena::ChangeSkin(Ref<SceneObject> modelTemplate) {
    if (model) model->Destroy();
    skinModel = modelTemplate;
    Ref<SceneObject> made = Instantiate(modelTemplate, offset);
    made->SetName(MODEL_TRANS_NAME);
    EngineExtendAPI::Reset(made);
    if (Ref<AdvanceTimeComponent> paced = Get<AdvanceTimeComponent>()) paced->UpdateChildComponents();
    TakeModel(made);
}

void Rena::TakeModel(Ref<SceneObject> newModel) {
    model = newModel;
    modelAnimator = model->GetBelow<Animator>();
    Ref<RenaActionManagerBase> actions = model->GetBelow<RenaActionManagerBase>();
    if (actions && master) actions->SetIn(this);
}

// --- Following

void Rena::SetFollowTarget(Ref<SceneObject> target) {
    followed = target;
    InitRenaPosition();
}

void Rena::InitRenaPosition() {
    if (followed) object->SetPosition(followed->Position() + followed->Right());
}

void Rena::OnStep() {
    if (!master || !followed) return;
    float seconds = time->FixedDeltaTime();
    if (useFollow && Distance(Position(), followed->Position()) > followDistance) {
        Vec3 behind = followed->Position() - followed->Forward() * followDistance;
        object->SetPosition(Lerp(Position(), behind, followSpeed * seconds));
    }
    if (useLook) object->SetRotation(Slerp(object->Rotation(), followed->Rotation(), lookAtSpeed * seconds));
}

// --- Aiming and attacking

void Rena::OnUpdate() {
    if (isOwned && !master) return object->Destroy();
    if (!aimTarget && !GetAimTarget()) return;
    useLook = false;
    object->LookAt(aimTarget->Position());
}

Ref<UnitBase> Rena::GetAimUnit() const {
    constexpr float Sight = 8;
    if (!BattleManager::instance || !master) return nullptr;
    const std::vector<Ref<UnitBase>>& bosses = BattleManager::instance->BossUnitList;
    if (bosses.empty()) {
        LimitUnitForceSet enemies(master, LimitUnitForce::Enemy, true, true);
        return UnitSelectTool::GetClosestUnitInSphere(Position(), Sight, &enemies, false);
    }
    auto distance = [this](const Ref<UnitBase>& unit) { return Distance(unit->Position(), Position()); };
    Ref<UnitBase> nearest;
    for (const Ref<UnitBase>& boss : bosses) {
        if (boss && boss->IsAlive() && (!nearest || distance(boss) < distance(nearest))) nearest = boss;
    }
    return nearest;
}

Ref<SceneObject> Rena::GetAimTarget() {
    if (Ref<UnitBase> unit = GetAimUnit()) aimTarget = unit->object;
    return aimTarget;
}

void Rena::HoverAt(float height) { Tween::MoveLocalTo(offset, {Unmoved, height, Unmoved}, 0.5f); }

void Rena::DoAttack() {
    if (GetAimTarget()) {
        useLook = false;
    } else {
        HoverAt(1);   // low enough for whatever stands before it
    }
    if (modelAnimator) modelAnimator->SetTrigger("Attack");
}

void Rena::StopAttack() {
    aimTarget = nullptr;
    HoverAt(restHeight);
    useLook = true;
}
