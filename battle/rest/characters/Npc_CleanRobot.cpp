#include "battle/rest/characters/Npc_CleanRobot.h"

#include "core/startup/AchievementManager.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/navigation/Agent.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "engine/trees/BehaviourTree.h"
#include "engine/tween/Tween.h"
#include "player/PlayerUnit.h"
#include "player/effects/EffectBase.h"
#include "player/effects/EffectFactory.h"
#include "player/input/PlayerInputManager.h"
#include "props/PickablePropManager.h"
#include "props/PropAddRigPower.h"
#include "social/KorvaleSystem.h"

REGISTER_COMPONENT(Npc_CleanRobot) {}

void Npc_CleanRobot::Interact() {
    Npc_PlayerOperateItemBase::Interact();
    StopRoutine("StandUp");
    SetWorking(false);
    StartRoutine(Kick());
}

void Npc_CleanRobot::SetWorking(bool works) {
    Get<Agent>()->SetEnabled(works);
    Get<BehaviourTree>()->SetEnabled(works);
}

Routine Npc_CleanRobot::Kick() {
    constexpr float TurnTime = 0.1f;
    Tween::FaceTo(PlayerUnit::Current()->object, Position(), TurnTime);
    co_await Seconds(TurnTime);
    PlayerUnit::Current()->FacePosition(Position());
    StartOperate();
}

void Npc_CleanRobot::Npc_PlayerOperateItem_OnOperationStart() {
    constexpr int Patience = 14;
    constexpr float LowestReach = -0.2f, Force = 500;
    Ref<PlayerUnit> player = PlayerUnit::Current();
    Vec3 away = Position() - player->Position();
    if (away.y < LowestReach) return;
    Sound::Post("Play_Hit_Sword_hit_metal", object);
    PlayerInputManager::SetVibration(0.4f, 0.1f, 0.08f, 0);
    if (++m_KickCount > Patience) return Explode();
    Ref<Body> body = object->GetOrAdd<Body>();
    body->AddForce(Force * Normalized(Normalized(Flat(away)) + Up * 0.5f));
    body->AddTorque(player->object->Right() * static_cast<float>(Random::Range(200, 500)), Push::Impulse);
}

void Npc_CleanRobot::Npc_PlayerOperateItem_OnOperationEnd() {
    if (object->IsActive()) StartRoutine(StandUp(), "StandUp");
    PlayerInputManager::SetPlayerActionEnabled(true);
    StopListening();
}

// A further kick ends this.
Routine Npc_CleanRobot::StandUp() {
    constexpr float RightingTime = 0.5f;
    co_await RealSeconds(1);
    Tween::RotateLocalTo(object, {0, object->LocalEuler().y, 0}, RightingTime);
    co_await Seconds(RightingTime);
    if (Ref<Body> body = Get<Body>()) body->Destroy();
    object->SetLocalEuler({0, object->LocalEuler().y, 0});
    SetWorking(true);
}

void Npc_CleanRobot::Explode() {
    constexpr int Fans = 66, Rubbish = 10, Coins = 5;
    AchievementManager::CheckAndUnlockAchievement(AchievementManager::CLEAN_ROBOT,
                                                  AchievementManager::AchievementType::Instant);
    KorvaleSystem::AddFans(Fans, true);
    Ref<PickablePropManager> props = PickablePropManager::instance;
    for (int i = 0; props && i < Rubbish + Coins; ++i) {
        Ref<SceneObject> kind =
            i < Rubbish ? props->GetRandomRubbishTypePrefab() : props->GetGoldPrefabList().at(0);
        Instantiate(kind, Position() + Up * 0.5f)->GetOrAdd<PropAddRigPower>()->SetPower(1, 5, false);
    }
    if (auto boom = EffectFactory::CreateEffect("SelfBoom")) boom->SetToTarget(object);
    Sound::Post("Play_BOSSG_RobotExplotion", object);
    object->SetActive(false);
}
