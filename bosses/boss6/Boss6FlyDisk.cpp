#include "bosses/boss6/Boss6FlyDisk.h"

#include "battle/BattleManager.h"
#include "bosses/BossControllerBase.h"
#include "engine/Log.h"
#include "engine/graphics/models/Outline.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "player/PlayerManager.h"
#include "props/PickablePropManager.h"
#include "props/kinds/PickablePropFlyDisk.h"
#include "units/hitboxes/AtkActionController.h"

REGISTER_COMPONENT(Boss6FlyDisk) {
    Field("trails", &Boss6FlyDisk::trailEffect);
    Field("bossColor", &Boss6FlyDisk::bossColor);
    Field("playerColor", &Boss6FlyDisk::playerColor);
    Field("height", &Boss6FlyDisk::m_FixedHeight);
    Field("speed", &Boss6FlyDisk::m_FlySpeed);
    Field("flightTime", &Boss6FlyDisk::flyLifeTime);
}

void Boss6FlyDisk::OnCreate() {
    Get<Collider>()->SetEnabled(false);
    trailEffect->SetActive(false);
}

void Boss6FlyDisk::ChangeFrameColor(const Color& color) { object->GetOrAdd<Outline>()->color = color; }

void Boss6FlyDisk::StartFlyAttack() {
    constexpr float RiseTime = 0.25f;
    Ref<UnitBase> player = PlayerManager::instance->PlayerUnit();
    Ref<BossControllerBase> controller =
        BattleManager::instance ? BattleManager::instance->GetRandomBoss() : nullptr;
    Ref<UnitBase> boss = controller ? controller->Get<UnitBase>() : nullptr;
    Ref<UnitBase> opponent = throwByBoss ? player : boss;

    auto attacks = object->GetBelow<AtkActionController>(Which::All);
    attacks->SetIn(throwByBoss ? boss : player);
    ChangeFrameColor(throwByBoss ? bossColor : playerColor);
    trailEffect->SetActive(true);
    Tween::MoveTo(object, {Unmoved, m_FixedHeight, Unmoved}, RiseTime);
    Head(SignedAngle(Forward, Flat(opponent ? opponent->Position() - Position() : object->Forward())));
    attacks->DoAtk(throwByBoss ? "FlyDiskAttack_ByBoss" : "FlyDiskAttack_ByPlayer");
    m_IsFlying = true;
    StartRoutine(Fly());
}

void Boss6FlyDisk::Head(float yaw) {
    object->SetLocalEuler({0, yaw, 90});
    m_ForwardDir = object->Forward();
}

Routine Boss6FlyDisk::Fly() {
    constexpr float ClearOfThrower = 0.2f;   // scaled seconds
    co_await Seconds(ClearOfThrower);
    Ref<Body> body = object->Add<Body>();
    body->useGravity = false;
    body->freezeRotation = AllAxes;
    body->freezePosition.y = true;
    Get<Collider>()->SetEnabled(true);
    co_await Seconds(flyLifeTime - ClearOfThrower);
    BecomeProp();
}

// Once it has a body it goes by that, so that no bounce can lead it through the fence.
void Boss6FlyDisk::OnUpdate() {
    if (!m_IsFlying) return;
    if (Ref<Body> body = Get<Body>()) {
        body->velocity = m_ForwardDir * m_FlySpeed;
    } else {
        object->SetPosition(Position() + m_ForwardDir * (m_FlySpeed * Time::Delta()));
    }
}

void Boss6FlyDisk::OnContact(const Contact& contact) {
    const Vec3 normal = Normalized(Flat(contact.normal));
    const float approach = Dot(m_ForwardDir, normal);
    // Where two pieces of the fence meet it touches both, and has turned away at the first.
    if (!m_IsFlying || approach >= 0) return;
    Head(SignedAngle(Forward, m_ForwardDir - normal * (2 * approach)));
    Sound::Post("Play_BOSS6_DiskHit", object);
}

void Boss6FlyDisk::BecomeProp() {
    constexpr int BossKeepsHisDisks = 2;   // a variant of the battle
    m_IsFlying = false;
    Log::Info("CreatePickableProp");
    if (auto prop = PickablePropManager::instance->CreatePickableProp("Prop_AddBoss6FlyDisk", Position())) {
        bool isThePlayers = throwByBoss && BattleManager::challengeBattleIndex != BossKeepsHisDisks;
        prop->Get<PickablePropFlyDisk>()->SetCanBePickedByPlayer(isThePlayers);
    }
    object->Destroy();
}
