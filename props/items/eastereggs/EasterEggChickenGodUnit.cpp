#include "props/items/eastereggs/EasterEggChickenGodUnit.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "engine/navigation/Agent.h"
#include "engine/sound/Sound.h"
#include "player/PlayerManager.h"
#include "player/effects/EffectFactory.h"
#include "units/damage/HitConfigData.h"

REGISTER_COMPONENT(EasterEggChickenGodUnit) { Field("hitSound", &EasterEggChickenGodUnit::chickenHit); }

EasterEggChickenGodUnit::EasterEggChickenGodUnit() {
    UnitForce = ::UnitForce::Victim;
    UnitMaterial = ::UnitMaterial::Meat;
}

void EasterEggChickenGodUnit::OnStart() {
    UnitBase::OnStart();
    StartRoutine(LearnToWalk());
}

Routine EasterEggChickenGodUnit::LearnToWalk() {
    constexpr float Soonest = 0.5f, Landed = 0.3f;   // scaled seconds; a height
    Agent()->SetEnabled(false);
    co_await Seconds(Soonest);
    while (Position().y > Landed) co_await NextFrame();
    Agent()->SetEnabled(true);
}

void EasterEggChickenGodUnit::Hit(const UnitDamageInfo& info) {
    constexpr float Growth = 1.5f;
    constexpr int Outraged = 20;
    Sound::Post(chickenHit, object);
    if (++m_HitCount < DeadlyHit) {
        Ref<SceneObject> figure = object->FindPath("Model/Offset");
        figure->SetLocalScale(figure->LocalScale() * Growth);
    }
    if (AudienceManager::instance) {
        for (const Ref<AudienceBase>& spectator :
             AudienceManager::instance->FindNearestAudiences(Outraged, false))
            spectator->DropRubbishToPlayer();
    }
    UnitBase::Hit(info);
}

void EasterEggChickenGodUnit::Damaged(const UnitDamageInfo& info) {
    if (m_HitCount == DeadlyHit) {
        if (Ref<EffectBase> burst = EffectFactory::CreateEffect("FX_Dead_Blood"))
            burst->SetToTarget(AttachPoints.Chest);
        SetDead();
    }
    UnitBase::Damaged(info);
}

void EasterEggChickenGodUnit::DeadAction() {
    UnitBase::DeadAction();
    PlayerManager::TriggerPlayerEvent(PlayerEventType::KillChickenGod);
}

void EasterEggChickenGodUnit::DeadOver() {
    UnitBase::DeadOver();
    object->Destroy();
}
