#include "props/actions/BossPropActions.h"

#include "bosses/boss11/Boss11Controller.h"
#include "bosses/c1/C1BossController.h"
#include "bosses/cube/BossCubeController.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/trees/BehaviourTree.h"
#include "player/PlayerUnit.h"
#include "props/PickableProp.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/Buff_Tavrek.h"

REGISTER_COMPONENT(PropAction_Tavrek) { Field("holdTime", &PropAction_Tavrek::HoldMaxTime); }
REGISTER_COMPONENT(PropAction_AddPlayerSword) {}
REGISTER_COMPONENT(PropAction_AddCube) {
    Field("green", &PropAction_AddCube::m_GreenEffect);
    Field("red", &PropAction_AddCube::m_RedEffect);
    Field("yellow", &PropAction_AddCube::m_YellowEffect);
    Field("blue", &PropAction_AddCube::m_BlueEffect);
}
REGISTER_COMPONENT(PropAction_Boss11FlySwordsGatheredTogether) {
    Field("sword", &PropAction_Boss11FlySwordsGatheredTogether::m_FlySwordPrefab);
}
REGISTER_COMPONENT(FollowingSword) {
    Field("distance", &FollowingSword::distance);
    Field("speed", &FollowingSword::speed);
    Operation("Follow", &FollowingSword::Follow);
}

void PropAction_Tavrek::DoActionToUnit(Ref<UnitBase> actionUnit) {
    if (actionUnit->IsPlayerUnit()) {
        PropAction_AddSkill::DoActionToUnit(actionUnit);
        actionUnit->BuffManager()->AddBuff<Buff_Tavrek>(true)->ChangeLastTime(HoldMaxTime, true);
    } else if (Ref<C1BossController> robot = actionUnit->object->GetAbove<C1BossController>()) {
        robot->OnTavrekBack();
    }
}

void PropAction_AddPlayerSword::DoActionToUnit(Ref<UnitBase> actionUnit) {
    if (Ref<PlayerUnit> player = actionUnit->Get<PlayerUnit>()) player->DropOrPickSword(false);
}

// --- Cubes

void PropAction_AddCube::OnCreate() {
    const Ref<SceneObject> looks[] = {m_GreenEffect, m_RedEffect, m_YellowEffect, m_BlueEffect};
    color = BrokenCube::GetRandomCubeType();
    looks[static_cast<int>(color)]->SetActive(true);
}

void PropAction_AddCube::DoActionToUnit(Ref<UnitBase>) {
    constexpr const char* Models[] = {"GreenCube", "RedCube", "YellowCube", "BlueCube"};
    Ref<BossCubeController> boss = Scenes::Find<BossCubeController>();
    if (!boss) return;
    boss->ChangeBrokenCubeTypeCount(Models[static_cast<int>(color)], color, true);
    boss->RemovePropFromPropAddCubeList(this);
}

// --- Flying swords

static void AddFollowingSword(Ref<SceneObject> original, const SceneObject& place) {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    std::vector<Ref<SceneObject>>& row = player->flySwordSurroundingList;
    Ref<SceneObject> ahead = row.empty() ? player->object : row.back();
    Ref<SceneObject> sword =
        Instantiate(original, (row.empty() ? place : *ahead).Position(), place.Rotation());
    row.push_back(sword);
    sword->Get<BehaviourTree>()->SetVariable("player", player->object);
    sword->Get<BehaviourTree>()->SetVariable("target", ahead);
    if (row.size() == 1) return;
    Tween::MoveLocalTo(sword->FindChild("Model"), {row.size() % 2 ? 1 : -1, Unmoved, Unmoved}, 0.2f);
}

void PropAction_Boss11FlySwordsGatheredTogether::DoActionToUnit(Ref<UnitBase>) {
    AddFollowingSword(m_FlySwordPrefab, *object);
    Ref<Boss11Controller> master = Scenes::Find<Boss11Controller>();
    if (!master) return;
    // They are spoken for: neither this one nor one that the player touches on its way may count twice.
    for (const Ref<PickableProp>& other : std::exchange(master->m_PropFlySwordList, {})) {
        if (!other || other->object == object) continue;
        other->Interactable = false;
        Tween::RotateTo(other->object, object->Euler(), 0.25f);
        Tween::MoveTo(other->object, Position(), 0.5f).OnComplete([other, original = m_FlySwordPrefab] {
            AddFollowingSword(original, *other->object);
            other->Remove();
        });
    }
}

void FollowingSword::Follow(Ref<SceneObject> target, Ref<SceneObject> player) {
    if (!target || !player) return;
    Vec3 behind = target->Position() - target->Forward() * distance;
    object->SetPosition(Lerp(Position(), behind, speed * Time::Delta()));
    object->SetRotation(Slerp(object->Rotation(), player->Rotation(), speed * Time::Delta()));
}
