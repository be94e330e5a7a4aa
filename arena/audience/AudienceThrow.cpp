// What a spectator throws, and where it comes down.
#include "arena/audience/AudienceBase.h"

#include "arena/audience/AudienceManager.h"
#include "arena/audience/AudienceManagerConfig.h"
#include "battle/BattleManager.h"
#include "core/config/BattleFieldSize.h"
#include "core/save/CurrentPlot.h"
#include "core/save/Lists.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/physics/Collider.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "player/camera/AudienceCamController.h"
#include "props/PickableProp.h"
#include "props/PickablePropManager.h"
#include "props/PropAddRigPower.h"
#include "social/skins/SkinReplacer.h"
#include "units/movement/ParabolaMovementUtil.h"

#include <algorithm>

using DropType = AudienceBase::AudienceDropItemType;

static bool IsLiveHard() { return BattleManager::specialMode == BattleManager::SpecialMode::LiveHard; }

static float ChanceOfDoubleGold() {
    constexpr int GenerousFan = 31;
    constexpr float ByFan = 0.05f, BySkinPart = 0.08f;
    bool hasFan = HasCurrentPlot() && Contains(CurrentPlot().unlockedFansIDList, GenerousFan);
    Ref<SkinReplacer> outfit = PlayerUnit::skinReplacer();
    int parts = outfit ? outfit->CountOf(SkinPassiveSkillType::Concentration) : 0;
    return BySkinPart * static_cast<float>(parts) + (hasFan ? ByFan : 0);
}

static bool StandsForAnyProp(const Ref<SceneObject>& original) {
    Ref<PickableProp> prop = original->Get<PickableProp>();
    return prop && prop->nameKey == "Item.Name.随机物品";
}

Ref<SceneObject> AudienceBase::CreateProp(Ref<SceneObject> original, const Vec3& place) {
    Ref<PickablePropManager> props = PickablePropManager::instance;
    if (!props) return nullptr;
    if (StandsForAnyProp(original)) {
        std::vector<Ref<PickableProp>> real = props->AllAudienceThrowPropList;
        std::erase_if(real,
                      [](const Ref<PickableProp>& one) { return !one || StandsForAnyProp(one->object); });
        if (real.empty()) {
            Log::ErrorOnce("The audience has nothing to throw for " + original->Name());
            return nullptr;
        }
        original = Random::Pick(real)->object;
    }
    Ref<PickableProp> prop = props->CreatePickableProp(original, place);
    return prop ? prop->object : nullptr;
}

// --- The throw

void AudienceBase::DropItemToPlayer(Ref<SceneObject> obj, DropType type, bool isCreatedObj,
                                    bool useRandomRange) {
    if (type < DropType::NotSure || type > DropType::Gift) throw std::out_of_range("type");
    if (!obj || !PlayerManager::instance || !PlayerManager::instance->PlayerObject()) return;
    if (type == DropType::Rubbish) ChangeEmoticonFx("Emoticon_Boring");
    if (type == DropType::Blocks || (type == DropType::Item && Random::Chance(0.5f))) {
        Ref<AudienceCamController> camera = AudienceCamController::instance;
        if (camera) camera->LookAtAudience(object, AudienceCamPosition::Normal);
        ChangeEmoticonFx("Emoticon_Good");
    }

    Vec3 hands = Position() + Up * 2.0f;
    if (isCreatedObj) {
        obj->SetPosition(hands);
        return SetItemMovement(obj, type, useRandomRange);
    }
    // What is nothing to pick up throws itself, like the rocks of the final battle: from inside the fence.
    if (!obj->Get<PickableProp>()) {
        Instantiate(obj, Normalized(Flat(hands)) * (AudienceManager::ArenaRadius - 2) + Up * hands.y);
        return;
    }
    int count = type == DropType::Gold && Random::Chance(ChanceOfDoubleGold()) ? 2 : 1;
    for (int i = 0; i < count; ++i) {
        if (Ref<SceneObject> prop = CreateProp(obj, hands)) SetItemMovement(prop, type, useRandomRange);
    }
}

static Vec3 WithinRadius(const Vec3& point, float radius) {
    return Length(Flat(point)) > radius ? Normalized(Flat(point)) * radius + Up * point.y : point;
}

Vec3 AudienceBase::LandingPoint(DropType itemType, bool useRandomRange) const {
    constexpr float FarthestThrow = BattleFieldSize::MAX_RADIUS, WellInside = 18;
    Vec3 player = PlayerManager::instance->PlayerObject()->Position();
    Vec3 point = useRandomRange ? BattleFieldSize::GetRandomValidPositionInRange(player, 3, 6) : player;
    if (itemType == DropType::Item && fansConfig.audienceDropItemMethod != AudienceDropItemMethod::Normal) {
        point = BattleFieldSize::GetRandomPosition();
    }
    if (!SceneStartSetting::instance || !SceneStartSetting::instance->IsBattleScene()) return point;

    // Gold does not fly across the whole arena.
    Vec3 edge = WithinRadius(Flat(Position()), BattleFieldSize::MAX_RADIUS);
    if (itemType == DropType::Gold && Distance(edge, player) > FarthestThrow) {
        point = MoveToward(edge, player, Random::Range(FarthestThrow / 4, FarthestThrow));
    }
    return WithinRadius(point, WellInside);
}

// So that the stands don't stop it.
static void LetPassThrough(const Ref<SceneObject>& item, float seconds) {
    for (const Ref<Collider>& collider : item->GetAllBelow<Collider>(Which::All)) {
        if (collider->IsTrigger()) continue;
        collider->SetTrigger(true);
        Timers::After(
            seconds, [collider] { collider->SetTrigger(false); }, collider);
    }
}

void AudienceBase::SetItemMovement(Ref<SceneObject> item, DropType itemType, bool useRandomRange) {
    constexpr float Speed = 10, PassingTime = 0.2f;
    constexpr float ShortestFlight = 0.35f;   // it is solid again before it lands, however near that is
    float askew = itemType == DropType::Rubbish ? static_cast<float>(Random::Range(-25, 25)) : 0;
    item->SetEuler({-45, object->Euler().y + askew, 0});
    Vec3 start = item->Position(), landing = LandingPoint(itemType, useRandomRange);
    float seconds = std::max(Length(Flat(landing - start)) / Speed, ShortestFlight);
    LetPassThrough(item, PassingTime);
    // One that leaps off a boss would leap out of the hand as well, and past its mark.
    if (Ref<PropAddRigPower> leap = item->Get<PropAddRigPower>()) leap->SetEnabled(false);
    // One that floats would stop on its way, out of reach.
    Ref<PickableProp> prop = item->Get<PickableProp>();
    if (prop && prop->useFloating) prop->DelayPickableTime = seconds;
    ParabolaMovementUtil::MoveByTime(item, start, landing, seconds, false);
}

// --- What is thrown

// 1 to 3 for the sizes of gold, 0 for rubbish.
static int DrawThrow(float mood) {
    float luck = Random::Value();
    if (mood < 50) return luck < 0.99f ? 1 : 0;
    if (mood < 100) return luck < 0.6f ? 1 : luck < 0.995f ? 2 : 0;
    if (mood < 150) return luck < 0.2f ? 1 : luck < 0.8f ? 2 : 3;
    return mood < 250 && luck < 0.5f ? 2 : 3;
}

void AudienceBase::DropItemByExcite() {
    Ref<AudienceManager> audience = AudienceManager::instance;
    if (!audience || IsLiveHard()) return;
    switch (DrawThrow(m_ExciteCount + static_cast<float>(audience->allAddedAudienceList.size()) / 10)) {
        case 1: return DropItemToPlayer(audience->GoldPropLevel1(), DropType::Gold);
        case 2: return DropItemToPlayer(audience->GoldPropLevel2(), DropType::Gold);
        case 3: return DropItemToPlayer(audience->GoldPropLevel3(), DropType::Gold);
        default: return DropRubbishToPlayer();
    }
}

void AudienceBase::DropSthByExcite(float delayTime) {
    Timers::After(
        delayTime, [this] { DropItemByExcite(); }, this);
}

void AudienceBase::DropGoldToPlayer() {
    if (AudienceManager::instance)
        DropItemToPlayer(AudienceManager::instance->GetGoldType(this), DropType::Gold);
}

void AudienceBase::DropRubbishToPlayer() {
    if (!AudienceManager::instance || IsLiveHard()) return;
    DropItemToPlayer(AudienceManager::instance->GetRubbishType(), DropType::Rubbish);
}

void AudienceBase::DropThumbUpItemToPlayer() {
    Ref<AudienceManagerConfig> config =
        AudienceManager::instance ? AudienceManager::instance->Config() : nullptr;
    if (config) DropItemToPlayer(config->PropAddGood, DropType::Item);
}

void AudienceBase::DropGiftToPlayer(Ref<SceneObject> obj) { DropItemToPlayer(obj, DropType::Gift, true); }

void AudienceBase::DropGoldInRestRoom() { StartRoutine(ThrowRestRoomGold()); }

Routine AudienceBase::ThrowRestRoomGold() {
    int throws = Random::RangeTo(2, 5);
    co_await Seconds(Random::Range(0.0f, 0.9f));
    for (int i = 0; i < throws && PickablePropManager::instance; ++i) {
        std::vector<Ref<SceneObject>> gold = PickablePropManager::instance->GetGoldPrefabList();
        if (!gold.empty()) DropItemToPlayer(Random::Pick(gold), DropType::Gold, false, false);
        co_await Seconds(0.2f);
    }
}
