// What Boss11ActionManager does with the flying swords.
#include "bosses/UnitPart.h"
#include "bosses/boss11/Boss11ActionManager.h"
#include "bosses/boss11/Boss11Controller.h"
#include "bosses/boss11/Boss11Core.h"
#include "bosses/boss11/Boss11FlySword.h"
#include "bosses/boss11/UnitAction_Boss11FlySwordStopMoveOnDamaged.h"
#include "bosses/moves/AimLine.h"
#include "engine/Templates.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "engine/trees/BehaviourTree.h"
#include "engine/tween/Tween.h"
#include "player/PlayerManager.h"

namespace {

using Parry = UnitAction_Boss11FlySwordStopMoveOnDamaged;

constexpr float ShortMove = 0.2f;   // seconds
constexpr float RestAfterBlow = 0.5f;

bool IsWhole(const Ref<Boss11FlySword>& sword) { return sword && sword->Get<UnitPart>()->IsAlive(); }
bool IsParried(const Ref<Boss11FlySword>& sword) { return sword->Get<Parry>()->shouldFlySwordAttackStop; }

void SetParryable(const Ref<Boss11FlySword>& sword, bool isParryable) {
    sword->Get<Parry>()->IsUsable = isParryable;
    sword->Get<Parry>()->shouldFlySwordAttackStop = false;
}

void FlyAtHeight(const Ref<Boss11FlySword>& sword, float height, float seconds) {
    Tween::MoveLocalTo(sword->Offset(), {Unmoved, height, Unmoved}, seconds);
}

void HandOver(Ref<SceneObject> model, Ref<SceneObject> holder, const Vec3& angles) {
    model->SetParent(holder);
    Tween::MoveLocalTo(model, Zero, ShortMove);
    Tween::RotateLocalTo(model, angles, ShortMove);
}

}   // namespace

// A copy: a sword that breaks takes itself off the controller's list.
std::vector<Boss11ActionManager::Sword> Boss11ActionManager::FlySwords() const {
    std::vector<Sword> swords;
    for (const Ref<SceneObject>& sword : m_Boss11Controller->flySwordList) {
        if (sword) swords.push_back(sword->Get<Boss11FlySword>());
    }
    return swords;
}

void Boss11ActionManager::KeyEvent_AddFlySword() {
    std::vector<Ref<SceneObject>>& row = m_Boss11Controller->flySwordList;
    Ref<SceneObject> boss = m_Boss11Controller->object;
    Ref<SceneObject> ahead = row.empty() ? boss : row.back();
    Ref<SceneObject> sword = Instantiate(flySwordPrefab, ahead->Position(), boss->Rotation());
    row.push_back(sword);
    m_Boss11Core->AdoptFlySword(*sword->Get<UnitPart>());
    sword->Get<BehaviourTree>()->SetVariable("player", PlayerManager::instance->PlayerObject());
    sword->Get<BehaviourTree>()->SetVariable("target", ahead);
    if (row.size() == 1) return;
    float side = row.size() % 2 == 1 ? 1 : -1;
    Tween::MoveLocalTo(sword->Get<Boss11FlySword>()->Offset(), {side, Unmoved, Unmoved}, ShortMove);
}

// --- One in his hand

void Boss11ActionManager::KeyEvent_TripleAttackStartFlySword() {
    std::vector<Sword> swords = FlySwords();
    if (swords.empty() || m_FirstFlySwordModle) return;
    borrowedSword = swords.front();
    borrowedSword->SetFollowing(false);
    m_FirstFlySwordModle = borrowedSword->Offset()->Child(0);
    HandOver(m_FirstFlySwordModle, flySwordModelTrans, Zero);
}

void Boss11ActionManager::KeyEvent_TripleAttackEndFlySword() {
    Ref<SceneObject> model = std::exchange(m_FirstFlySwordModle, nullptr);
    if (!model) return;
    if (!IsWhole(borrowedSword)) return model->Destroy();
    HandOver(model, borrowedSword->Offset(), {-90, 0, 0});
    model->MoveToFront();
    borrowedSword->SetFollowing(true);
}

// --- All of them in the air

void Boss11ActionManager::KeyEvent_FlySwordWarning() {
    StartRoutine(SendOneByOne(&Boss11ActionManager::TakeAim));
}

void Boss11ActionManager::KeyEvent_FlySwordAttack() {
    StartRoutine(SendOneByOne(&Boss11ActionManager::FlyAtPlayer, "FlySwordAttackEnd"));
}

void Boss11ActionManager::KeyEvent_FlySwordSurroundingAttack() {
    for (const Sword& sword : FlySwords()) sword->SetFollowing(false);
    StartRoutine(SendOneByOne(&Boss11ActionManager::FlyAround, "FlySwordSurroundingAttackEnd"));
}

Routine Boss11ActionManager::SendOneByOne(Flight flight, const char* endTrigger) {
    constexpr float Interval = 0.5f;
    std::vector<Sword> swords = FlySwords();
    for (size_t i = 0; i < swords.size(); ++i) {
        if (i > 0) co_await Seconds(Interval);
        if (IsWhole(swords[i])) StartRoutine((this->*flight)(swords[i]));
    }
    if (endTrigger) UsedAnimator()->SetTrigger(endTrigger);
}

Routine Boss11ActionManager::TakeAim(Sword sword) {
    constexpr float AimTime = 0.65f;
    Ref<UnitBase> player = PlayerManager::instance->PlayerUnit();
    for (float time = 0; time < AimTime && IsWhole(sword); time += Time::Delta()) {
        sword->aim->Show(sword->Position(), player->Position());
        co_await NextFrame();
    }
    if (sword && !sword->Get<Parry>()->IsUsable) sword->aim->Hide();   // it has not left after all
}

Routine Boss11ActionManager::FlyAtPlayer(Sword sword) {
    constexpr float Speed = 16, Height = 1;
    sword->SetFollowing(false);
    sword->DoFlySwordAttack();
    SetParryable(sword, true);
    FlyAtHeight(sword, Height, ShortMove);
    Vec3 target = PlayerManager::instance->PlayerUnit()->Position();
    sword->aim->Show(sword->Position(), target);
    Tween flight = Tween::MoveTo(sword->object, target, PerSecond(Speed));
    while (flight && IsWhole(sword) && !IsParried(sword)) co_await NextFrame();
    flight.Kill();
    co_await Return(sword, RestAfterBlow);
}

// Outward for half of the time, then inward.
Routine Boss11ActionManager::FlyAround(Sword sword) {
    constexpr float Height = 1.5f, SinkTime = 0.35f, StartTime = 0.1f;
    constexpr float SpinTime = 6, DegreesPerSecond = 1500, SoundInterval = 0.2f, SoundTime = 5.5f;
    Ref<SceneObject> boss = m_Boss11Controller->object;
    sword->DoFlySwordSurroundingAttack();
    SetParryable(sword, true);
    FlyAtHeight(sword, Height, SinkTime);
    Vec3 toPlayer = Normalized(Flat(PlayerManager::instance->PlayerUnit()->Position() - boss->Position()));
    Tween::MoveTo(sword->object, boss->Position() + toPlayer, StartTime);
    co_await Seconds(StartTime);

    for (float time = 0, nextSound = 0; time < SpinTime;) {
        if (!IsWhole(sword) || IsParried(sword)) {
            co_await Return(sword, RestAfterBlow);
            co_return;
        }
        Vec3 outward = Normalized(Flat(sword->Position() - boss->Position()));
        float force = time < SpinTime / 2 ? centrifugalForce : -centrifugalForce;
        // As an impulse, so that the ring is as wide at any frame rate.
        sword->Get<Body>()->AddForce(outward * (force * Time::Delta()), Push::Impulse);
        sword->object->RotateAround(boss->Position(), Up, DegreesPerSecond * Time::Delta());
        time += Time::Delta();
        if (time < SoundTime && time > nextSound) {
            nextSound += SoundInterval;
            Sound::Post(flySwordSwingAudio, sword->object);
        }
        co_await NextFrame();
    }
    co_await Return(sword, 0);
}

Routine Boss11ActionManager::Return(Sword sword, float wait) {
    constexpr float Height = 3.5f, RiseTime = 0.35f;
    if (IsWhole(sword)) sword->StopBlows();
    co_await Seconds(wait);
    if (!IsWhole(sword)) co_return;
    FlyAtHeight(sword, Height, RiseTime);
    sword->SetFollowing(true);
    SetParryable(sword, false);
    co_await Seconds(wait);
    if (IsWhole(sword)) sword->StopAttack();
}
