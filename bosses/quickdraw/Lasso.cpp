// Quickdraw Dan's lasso: the thing that flies, and the step of his tree that throws it.
#include "battle/BattleManager.h"
#include "bosses/quickdraw/J1BossController.h"
#include "bosses/tasks/BossBehaviorTreeActionBase.h"
#include "core/config/TagLayerConfig.h"
#include "core/util/CommonUtil.h"
#include "core/util/CoroutineHelper.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Agent.h"
#include "engine/physics/Collider.h"
#include "player/PlayerUnit.h"
#include "player/effects/EffectFactory.h"
#include "skills/buffs/AttributeBuffs.h"
#include "skills/buffs/BuffMgrComponent.h"

using RopeStatus = J1BossController::ropeStatus;

// Catches the player once: for a while he is slow, and can neither dash nor use skills.
class RopeTrigger : public Component {
public:
    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;

private:
    static void Bind(Ref<UnitBase> player);

    bool hasCaught = false;
};

// Succeeds when the lasso has caught. It never learns of a miss: give it a "limit".
class AIRopeAttack : public BossBehaviorTreeActionBase<J1BossController> {
public:
    TreeStatus OnUpdate() override;
    void OnEnd() override { bossController->status = RopeStatus::Undone; }
};

REGISTER_COMPONENT(RopeTrigger) {}
REGISTER_RECORD(AIRopeAttack) {}

void RopeTrigger::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    Ref<UnitBase> player = PlayerUnit::Current();
    if (hasCaught || other->object->Tag() != TagLayerConfig::PlayerTag || player->hasSuperArmor) return;
    hasCaught = true;
    Tween::ScaleTo(object, 0.001f, 0.1f);
    Bind(player);
    if (!BattleManager::instance || BattleManager::instance->BossControllerList.empty()) return;
    Ref<J1BossController> dan = BattleManager::instance->BossControllerList.front()->Get<J1BossController>();
    // A catch that comes after the tree has given up must not count for the next throw.
    if (dan && dan->status == RopeStatus::Throw) dan->status = RopeStatus::Get;
}

void RopeTrigger::Bind(Ref<UnitBase> player) {
    constexpr float Time = 4.5f;
    player->Animator()->SetTrigger("GetRope");
    if (auto coil = EffectFactory::CreateEffect("QuickdrawCoil"))
        coil->SetToTarget(player->object, true).SetLifeTime(Time);
    if (Ref<Buff_PropSpd> slow = player->BuffManager()->AddBuff<Buff_PropSpd>(false)) {
        slow->ChangeValue = -0.5f;
        slow->IsPercent = true;
        slow->ChangeLastTime(Time, true);
        slow->ActiveBuff();
    }
    auto setBound = [player](bool isBound) {
        if (!player) return;
        player->ForbidCastSkillWhileSilenceState.SetState(isBound);
        player->ForbidDashOrderState.SetState(isBound);
    };
    setBound(true);
    CoroutineHelper::FastStartCoroutine(CommonUtil::DelayDoAction(Time, [setBound] { setBound(false); }));
}

TreeStatus AIRopeAttack::OnUpdate() {
    if (bossController->status == RopeStatus::Undone) bossController->UseRope();
    if (bossController->status == RopeStatus::Get) return Success;
    return bossController->status == RopeStatus::Fail ? Failure : Running;
}
