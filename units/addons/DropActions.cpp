#include "units/addons/DropActions.h"

#include "battle/BattleManager.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "props/PickablePropManager.h"
#include "swordcasting/BackpackData.h"

REGISTER_COMPONENT(UnitAction_DeadDropProp) {
    Field("prop", &UnitAction_DeadDropProp::PropObjType);
    Field("drops", &UnitAction_DeadDropProp::isEnabled);
}
REGISTER_COMPONENT(UnitAction_DeadDropSwordPart) {
    Field("sword", &UnitAction_DeadDropSwordPart::swordPartIDPrefix);
    Field("rate", &UnitAction_DeadDropSwordPart::rate);
    Field("least", &UnitAction_DeadDropSwordPart::minDropCount);
    Field("most", &UnitAction_DeadDropSwordPart::maxDropCount);
}
REGISTER_COMPONENT(UnitAction_DeadExplose) {
    Field("blast", &UnitAction_DeadExplose::exploseForce);
    Field("radius", &UnitAction_DeadExplose::exploseRadius);
    Field("center", &UnitAction_DeadExplose::explosePosition);
    Field("gold", &UnitAction_DeadExplose::GoldPrefab);
    Field("health", &UnitAction_DeadExplose::HpPrefab);
    Field("place", &UnitAction_DeadExplose::GoldPosition);
    Field("goldCount", &UnitAction_DeadExplose::goldNum);
}

// --- Props

Ref<PickableProp> UnitAction_DeadDropProp::DropFrom(const SceneObject& source, Ref<SceneObject> original) {
    Ref<PickablePropManager> props = PickablePropManager::instance;
    Ref<PickableProp> prop = props ? props->CreatePickableProp(original, source.Position()) : nullptr;
    if (prop) prop->object->SetRotation(source.Rotation());
    return prop;
}

void UnitAction_DeadDropProp::Act() {
    Ref<PickableProp> prop = isEnabled ? DropFrom(*object, PropObjType) : nullptr;
    if (prop) prop->showArrow = bool(BattleManager::instance);
}

// --- Sword parts

int UnitAction_DeadDropSwordPart::GetCanDropSwordPartID(int prefix) {
    constexpr int PartsOfSword = 8;
    std::vector<int> missing;
    for (int id = prefix * 10; id < prefix * 10 + PartsOfSword; ++id) {
        bool wasDropped = BattleManager::instance && BattleManager::instance->HasSwordPartDroped(id);
        if (!wasDropped && !BackpackData::Instance().HasItem(id)) missing.push_back(id);
    }
    return missing.empty() ? -1 : Random::Pick(missing);
}

bool UnitAction_DeadDropSwordPart::DropMissingPart(int prefix, const Vec3& place, bool parabolaDrop) {
    int id = PickablePropManager::instance ? GetCanDropSwordPartID(prefix) : -1;
    if (id == -1) return false;
    PickablePropManager::DropSwordPart(id, place, parabolaDrop);
    if (BattleManager::instance) BattleManager::instance->AddTempDropSwordPartID(id);
    return true;
}

void UnitAction_DeadDropSwordPart::Act() {
    if (BattleManager::isDailyChallengeBattle) return;
    for (int attempts = Random::RangeTo(minDropCount, maxDropCount); attempts > 0; --attempts) {
        if (Random::RangeTo(0, 99) > rate) continue;
        if (!DropMissingPart(swordPartIDPrefix, Position() + Up * 3.0f, true)) return;
    }
}

// --- Crates

void UnitAction_DeadExplose::BlowAway(SceneObject& piece) const {
    Ref<Body> body = piece.Get<Body>();
    body->isKinematic = false;
    body->useGravity = true;
    body->AddExplosion(exploseForce, explosePosition->Position(), exploseRadius);
}

void UnitAction_DeadExplose::Act() {
    Log::Info("Explosed");
    for (const Ref<SceneObject>& piece : object->Children()) {
        if (!piece->Get<Body>()) continue;
        BlowAway(*piece);
        if (Ref<BoxCollider> shape = piece->Get<BoxCollider>()) shape->SetTrigger(false);
        piece->SetParent(nullptr);
    }
    for (int i = 0; i <= goldNum; ++i) {
        Ref<PickableProp> prop =
            UnitAction_DeadDropProp::DropFrom(*GoldPosition, i < goldNum ? GoldPrefab : HpPrefab);
        if (prop) BlowAway(*prop->object);
    }
}
