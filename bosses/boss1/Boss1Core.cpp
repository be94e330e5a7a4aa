#include "bosses/boss1/Boss1Core.h"

#include "battle/BattleManager.h"
#include "bosses/UnitPart.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/trees/BehaviourTree.h"

REGISTER_COMPONENT(Boss1Core) {
    Field("leftHammer", &Boss1Core::leftHammer);
    Field("rightHammer", &Boss1Core::rightHammer);
    Operation("isLeftHammerAlive", &Boss1Core::isLeftHammerAlive);
    Operation("isRightHammerAlive", &Boss1Core::isRightHammerAlive);
    Property("HoldsLeftHammer", [](Boss1Core& self) { return Boss1Core::IsInHand(self.leftHammer); });
    Property("HoldsRightHammer", [](Boss1Core& self) { return Boss1Core::IsInHand(self.rightHammer); });
    Operation("Stiff", &Boss1Core::Stiff);
}

void Boss1Core::OnCreate() {
    constexpr int ChallengeWithHardHammers = 2;
    BossCoreBase::OnCreate();
    if (BattleManager::challengeBattleIndex != ChallengeWithHardHammers) return;
    for (const Ref<UnitPart>& hammer : {leftHammer, rightHammer}) {
        if (hammer) hammer->Destructible = false;
    }
}

bool Boss1Core::isLeftHammerAlive() const { return leftHammer && leftHammer->IsAlive(); }
bool Boss1Core::isRightHammerAlive() const { return rightHammer && rightHammer->IsAlive(); }

bool Boss1Core::IsInHand(const Ref<UnitPart>& hammer) {
    Ref<MeshRenderer> renderer = hammer ? hammer->Get<MeshRenderer>() : nullptr;
    return renderer && renderer->IsRunning() && hammer->IsAlive();
}

std::string Boss1Core::LaunchComment(const UnitDamageInfo&) const {
    return bossStatus == BossStatus::Rampage ? "BigHammer" : "";
}

void Boss1Core::Stiff() {
    if (Ref<::Animator> animator = Animator()) animator->SetTrigger("Stiff");
    if (!AIScript()) return;
    // The tree waits for a change.
    AIScript()->SetVariable("IsStiff", false);
    AIScript()->SetVariable("IsStiff", true);
}
