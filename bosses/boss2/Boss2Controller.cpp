#include "bosses/boss2/Boss2Controller.h"

#include "battle/BattleManager.h"
#include "bosses/PiecesController.h"
#include "bosses/UnitPart.h"
#include "bosses/boss2/Boss2ActionMgrComponent.h"
#include "bosses/moves/Lob.h"
#include "engine/Log.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "units/bullets/BulletBase.h"
#include "units/bullets/BulletManager.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"

REGISTER_COMPONENT(Boss2Core) {}

bool Boss2Core::ShedsParts() const {
    Ref<Boss2Controller> controller = object->Get<Boss2Controller>();
    Ref<PiecesController> last = controller ? controller->secondPieces : nullptr;
    return !last || last->object->Parent();
}

std::string Boss2Core::LaunchComment(const UnitDamageInfo& info) const {
    return info.damageName == "PreyAtk" ? "Prey" : "";
}

REGISTER_COMPONENT(Boss2Controller) {
    using Self = Boss2Controller;
    Field("rock", &Self::stoneBullet);
    Field("rockPlace", &Self::rockPos);
    Field("tail", &Self::ThirdTail);
    Field("models", &Self::StatusModels);
    Field("firstPieces", &Self::firstPieces);
    Field("secondPieces", &Self::secondPieces);
    Property("StatusLevel", [](Self& self) { return self.StatusLevel(); });
    Property("IsTailAlive", [](Self& self) { return self.IsTailAlive(); });
    Property("IsRollingAtkWorking", [](Self& self) { return self.IsRollingAtkWorking(); });
    Operation("StartStatusInit", &Self::StartStatusInit);
    Operation("SetToNextStatusLevel", &Self::SetToNextStatusLevel);
    Operation("DecreaseSize", &Self::DecreaseSize);
    Operation("UseClawAttack", &Self::UseClawAttack);
    Operation("UseDashJump", &Self::UseDashJump);
    Operation("UseTailAtkBack", &Self::UseTailAtkBack);
    Operation("UseRollRush", &Self::UseRollRush);
    Operation("UseProvocation", &Self::UseProvocation);
    Operation("UseTailAtkBackWithRock", &Self::UseTailAtkBackWithRock);
    Operation("TailAttackBack", &Self::TailAttackBack);
    Operation("TailAttackFront", &Self::TailAttackFront);
    Operation("PreyAttack", &Self::PreyAttack);
    Operation("UseShootFireBall", &Self::UseShootFireBall);
    Operation("UseFire", &Self::UseFire);
    Operation("UseToxinAttack", &Self::UseToxinAttack);
    Operation("StopMoving", &Self::StopMoving);
    Operation("TurnToTargetPosition", &Self::TurnToTargetPosition);
    Operation("StopTurn", &Self::StopTurn);
}

void Boss2Controller::OnStart() {
    BossControllerBase::OnStart();
    StartStatusInit();
}

void Boss2Controller::BreakOff() {
    BossControllerBase::BreakOff();
    StopTurn();
    if (m_ActionManager) m_ActionManager->BreakOff();
}

bool Boss2Controller::IsTailAlive() const { return ThirdTail && ThirdTail->IsAlive(); }

bool Boss2Controller::IsRollingAtkWorking() const {
    if (!m_ActionManager) return false;
    Ref<AtkHelperObj> roll = m_ActionManager->GetAtkActionController()->FindAtkObjWithName("Roll");
    return roll && roll->IsSelecting();
}

// --- Skins

void Boss2Controller::SetStatusLevel(int level) {
    if (level < statusLevel) {
        Log::Error("不要让BOSS状态回退");
        return;
    }
    level = std::clamp(level, 1, 3);
    if (level == statusLevel) return;
    statusLevel = level;
    if (m_ActionManager) {
        BreakOff();
        m_ActionManager->RollRelease();
    }
    ActiveStatusModel();
    if (level > 1) Shed();
}

void Boss2Controller::ActiveStatusModel() {
    for (int i = 0; i < std::ssize(StatusModels); ++i) StatusModels[i]->SetActive(statusLevel == i + 1);
    Ref<SceneObject> model = StatusModels[statusLevel - 1];
    BaseAnimator = model->GetBelow<Animator>();
    m_ActionManager = model->GetBelow<Boss2ActionMgrComponent>();
    bossUnit->ReSetAnimatorAndActionMgrComp(BaseAnimator);
}

void Boss2Controller::Shed() {
    constexpr float Shrinking = 0.7f, PiecesTime = 3;
    Ref<SceneObject> blows = m_ActionManager->GetAtkActionController()->object;
    blows->SetLocalScale(blows->LocalScale() * Shrinking);
    Ref<BoxCollider> box = Get<BoxCollider>();
    box->SetSize(box->Size() * Shrinking);
    box->SetCenter(box->Center() * Shrinking);
    SetAnimatorTrigger("Stiff");
    if (statusLevel == 2 && BattleManager::challengeBattleIndex == 2) firstPieces->SetPlayComment(false);
    (statusLevel == 2 ? firstPieces : secondPieces)->Explode(PiecesTime);
}

void Boss2Controller::DecreaseSize() { Tween::ScaleTo(object, 0.5f, 1.0f); }

// --- Moves

void Boss2Controller::TurnToTargetPosition(Ref<SceneObject> target, float time) {
    StopTurn();
    if (!target) return;
    auto turning = [self = Ref(this)](bool isTurning) {
        return [self, isTurning] {
            if (self) self->SetAnimatorBool("Turnning", isTurning);
        };
    };
    turn = Tween::LookAt(object, Flat(target->Position()) + Up * Position().y, time);
    turn.OnStart(turning(true)).OnComplete(turning(false)).OnKill(turning(false));
}

void Boss2Controller::ThrowRock() {
    constexpr float LifeTime = 5, LyingTime = 2, Speed = 15, ShareOfAttack = 1.6f;
    constexpr float Tumbling = 300;   // degrees a second
    if (!TargetEnemy) return;
    Ref<BulletBase> rock =
        BulletManager::CreateBullet(stoneBullet->Name(), rockPos->Position(), rockPos->Rotation());
    if (!rock) return;
    rock->SetLifeTime(LifeTime).SetCustomMove(true);
    rock->SetIn(Ref<UnitBase>(bossUnit), Zero);
    rock->DamageDataSet.Damage =
        RoundHalfToEven(ShareOfAttack * static_cast<float>(bossUnit->UnitStatus().AttackMax));
    rock->DelaySetDead = LyingTime;
    Lob(rock->object, TargetEnemy->Position(), Speed);
    rock->SelfRig()->angularVelocity = object->Right() * Tumbling;
}
