#include "bosses/lancer/HurricaneField.h"

#include "battle/BattleManager.h"
#include "core/util/EngineExtensions.h"
#include "engine/UnpausedTime.h"
#include "engine/effects/VisualEffect.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "props/PickableProp.h"
#include "units/actions/ActionManagerBase.h"
#include "units/damage/CollisionCheckHelper.h"
#include "units/hitboxes/AtkActionController.h"

REGISTER_COMPONENT(HurricaneField) {
    Field("storm", &HurricaneField::m_HurricaneFieldEffect);
    Field("calm", &HurricaneField::m_SafeZoneEffect);
    Field("trigger", &HurricaneField::m_CollisionCheckHelper);
    Field("startRadius", &HurricaneField::startRadius);
    Field("endRadius", &HurricaneField::endRadius);
}

static constexpr float StormRiseTime = 1.5f;   // real seconds
static constexpr const char* StormAttack = "HurricaneField";

void HurricaneField::OnCreate() {
    UnitBase::OnCreate();
    m_CollisionCheckHelper->OnTriggerStayEvent.Add(this, &HurricaneField::OnPropStays);
    m_SafeZoneEffect->SetActive(false);
    m_SafeZoneEffect->SetLocalScale(startRadius);
}

void HurricaneField::OnStart() {
    UnitBase::OnStart();
    m_AtkActionController = object->GetBelow<AtkActionController>(Which::All);
    m_AtkActionController->SetIn(m_BossUnit);
    Timers::AfterUnpaused(
        StormRiseTime, [this] { BeginToShrink(); }, this);
    PauseOrResumeControl(false);
}

void HurricaneField::OnUpdate() {
    UnitBase::OnUpdate();
    age += Time::Delta();
}

void HurricaneField::OnDestroy() {
    PlayStormSFX(false);
    if (m_SafeZoneEffect) m_SafeZoneEffect->Destroy();
}

void HurricaneField::BeginToShrink() {
    constexpr float m_SafeZoneReduceDuration = 90;
    Ref<ActionManagerBase> figure = m_BossUnit->ActionManager();
    m_SafeZoneEffect->SetParent(figure ? figure->object : m_BossUnit->object);
    m_SafeZoneEffect->SetLocalPosition(Zero);
    m_Multiply = m_SafeZoneEffect->LocalScale().x / startRadius;
    Tween::ScaleTo(m_SafeZoneEffect, endRadius * m_Multiply, m_SafeZoneReduceDuration);
}

void HurricaneField::PauseOrResumeControl(bool pause) {
    StopRoutine(rising);
    m_HurricaneFieldEffect->SetEnabled(!pause);
    if (!pause) {
        rising = StartRoutine(Rise());
        return;
    }
    m_SafeZoneEffect->SetActive(false);
    PlayStormSFX(false);
    if (m_AtkActionController) m_AtkActionController->StopAtk(StormAttack);
}

Routine HurricaneField::Rise() {
    co_await UnpausedSeconds(StormRiseTime);
    m_SafeZoneEffect->SetActive(true);
    PlayStormSFX(true);
    m_AtkActionController->DoAtk(StormAttack);
}

void HurricaneField::PlayStormSFX(bool play) {
    Sound::Stop(m_StormAkPlayingID);
    if (play) m_StormAkPlayingID = Sound::Post("Play_BOSSQ_Storm", object);
}

void HurricaneField::OnPropStays(Ref<Collider>, Ref<Collider> other) {
    constexpr float m_PropStayLongestDuration = 2;
    Ref<PickableProp> prop = EngineExtensions::TryGetPickablePropFromCollider(other);
    if (!prop || !m_BossUnit || m_BossUnit->IsDead()) return;   // it has gone with him
    if (Distance(prop->Position(), m_BossUnit->Position()) < GetCurrentSafeZoneRadius()) {
        outsideSince.erase(prop);
        return;
    }
    const float since = outsideSince.try_emplace(prop, age).first->second;
    if (age - since <= m_PropStayLongestDuration) return;
    outsideSince.erase(prop);
    CarryAway(prop);
}

// Up, outward and round with the wind. Whoever loses his sword that way has lost.
void HurricaneField::CarryAway(Ref<PickableProp> prop) {
    constexpr float Upward = 20, Outward = 5, Around = 20, GoneAfter = 1;
    Vec3 out = Normalized(Flat(prop->Position()));
    if (Ref<Body> propBody = prop->Get<Body>()) {
        propBody->isKinematic = false;
        propBody->AddForce(Up * Upward + out * Outward + AngleAxis(90, Up) * out * Around,
                           Push::VelocityChange);
    }
    auto lose = [prop] {
        prop->Remove();
        Ref<BattleManager> battle = BattleManager::instance;
        if (prop->nameKey == "Item.Name.主角剑" && battle && !battle->hasEnd) battle->Lose();
    };
    Timers::AfterUnpaused(GoneAfter, lose, prop);
}
