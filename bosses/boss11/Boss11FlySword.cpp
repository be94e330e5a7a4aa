#include "bosses/boss11/Boss11FlySword.h"

#include "bosses/UnitPart.h"
#include "bosses/moves/AimLine.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Agent.h"
#include "engine/trees/BehaviourTree.h"
#include "units/hitboxes/AtkActionController.h"

REGISTER_COMPONENT(Boss11FlySword) {
    Field("animator", &Boss11FlySword::animator);
    Field("aim", &Boss11FlySword::aim);
    Field("distance", &Boss11FlySword::distance);
    Operation("Follow", &Boss11FlySword::Follow);
}

void Boss11FlySword::OnCreate() { atkActionController = object->GetBelow<AtkActionController>(Which::All); }

// Its blows count as the boss's.
void Boss11FlySword::OnStart() {
    Ref<UnitPart> part = Get<UnitPart>();
    m_MasterUnit = part->Core;
    atkActionController->SetIn(m_MasterUnit);
    atkActionController->MasterUnit = m_MasterUnit;   // also when the sword has bound them to itself
    part->OnDeadOver.Add(this, [this](Ref<UnitBase>) { object->Destroy(); });
}

void Boss11FlySword::SetFollowing(bool follows) {
    Get<Agent>()->SetEnabled(follows);
    Get<BehaviourTree>()->SetEnabled(follows);
}

void Boss11FlySword::Follow(Ref<SceneObject> target, Ref<SceneObject> player) {
    if (!m_MasterUnit) return;
    if (!target) target = m_MasterUnit->object;   // the one ahead of it has been broken
    Get<Agent>()->SetDestination(target->Position() - target->Forward() * distance);
    if (player) object->SetForward(Flat(player->Position() - Position()));
}

void Boss11FlySword::Strike(const std::string& blow) {
    animator->SetBool("IsStopped", true);
    atkActionController->DoAtk(blow);
}

void Boss11FlySword::StopBlows() {
    aim->Hide();
    atkActionController->StopAtk("FlySwordAttack");
    atkActionController->StopAtk("FlySwordSurroundingAttack");
}

void Boss11FlySword::StopAttack() { animator->SetBool("IsStopped", false); }
