#include "units/enemies/EnemyBase.h"

#include "bosses/guns/CeaseFire.h"
#include "core/util/CommonUtil.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Agent.h"
#include "engine/physics/Body.h"
#include "player/effects/EffectFactory.h"
#include "skills/SkillManager.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "units/enemies/EnemyFactory.h"
#include "units/enemies/SimpleMovementAIBase.h"
#include "units/movement/ExtraMovementMgrComponent.h"

REGISTER_COMPONENT(EnemyBase) {}

void EnemyBase::OnCreate() {
    UnitBase::OnCreate();
    aiAgent = Get<SimpleMovementAIBase>();
    ownCollider = Get<Collider>();
    originalLayer = object->Layer();
}

void EnemyBase::OnStart() {
    UnitBase::OnStart();
    Init();
}

void EnemyBase::Init() {
    if (ownCollider) {
        ownCollider->SetEnabled(true);
        ownCollider->SetTrigger(false);
    }
    if (Ref<Body> body = Rigidbody()) {
        body->velocity = Zero;
        body->isKinematic = false;
        body->freezeRotation = AllAxes;
        body->mass = 10;
        body->drag = 1;
    }
    if (Animator()) Animator()->SetEnabled(true);
    ForbidCastSkillState.ClearState();
    ForbidMoveOrderState.ClearState();
    ForbidTurnOrderState.ClearState();
}

void EnemyBase::OnMoveSpdChanged() {
    if (Agent()) Agent()->speed = statusBase.MoveSpdMax;
}

void EnemyBase::ResetToDefault() {
    UnitBase::ResetToDefault();
    // What the pool has cut short in its last life must not hold it in this one.
    SkillManager()->InterruptAllSkills();
    ExtraMovementMgr()->ClearMovementHandlers();
    if (aiAgent) aiAgent->ResetStopAiState();
    object->SetLayer(originalLayer);
    if (!Animator()) return;
    Animator()->Play("Reset");
    if (EngineExtendAPI::IsParameterExist(Animator(), ParameterKind::Bool, Ani_DeadBoolConditionString)) {
        Animator()->SetBool(Ani_DeadBoolConditionString, false);
    }
}

void EnemyBase::Spawn() {
    ResetToDefault();
    Init();
    if (BirthTime <= 0) return;
    if (Animator()) Animator()->Play("Birth");
    if (!aiAgent) return;
    aiAgent->SetStopAi(true, false);
    StartRoutine(CommonUtil::DelayDoAction(BirthTime, [this] { aiAgent->SetStopAi(false, false); }), "Birth");
}

void EnemyBase::DeadAction() {
    UnitBase::DeadAction();
    if (Agent()) Agent()->ClearPath();
    CeaseFire(*object);
    if (!DeathEffectType.empty()) return;
    Ref<EffectBase> blood = EffectFactory::CreateEffect("FX_Dead_Blood");
    if (blood) blood->SetToTarget(AttachPoints.Chest);
}

void EnemyBase::DeadOver() {
    UnitBase::DeadOver();
    StopRoutine("Birth");
    if (aiAgent) aiAgent->ResetStopAiState();
    DeSpawn();
}

void EnemyBase::DeSpawn() {
    BuffManager()->RemoveAllBuff();
    EnemyFactory::DespawnEnemy(this);
}
