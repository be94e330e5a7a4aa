#include "props/MagicPropConfigData.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "bosses/skybastion/SelfExplosion.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/physics/Body.h"
#include "player/effects/EffectFactory.h"
#include "props/PickablePropManager.h"
#include "props/actions/PropAction_AddSkill.h"
#include "social/fans/FansDisplayController.h"
#include "units/SummonedUnitBase.h"
#include "units/actions/ActionManagerBase.h"
#include "units/addons/DropActions.h"
#include "units/enemies/SimpleEnemyAiBase.h"
#include "units/enemies/SimpleMovementAIBase.h"

using MagicType = MagicInfo::MagicType;

REGISTER_ENUM(MagicType) {
    Member("Normal", MagicType::Normal);
    Member("Gold", MagicType::Gold);
    Member("Rubbish", MagicType::Rubbish);
    Member("Audience", MagicType::Audience);
    Member("Robot", MagicType::Robot);
    Member("SwordPart", MagicType::SwordPart);
    Member("Firework", MagicType::Firework);
    Member("Grenade", MagicType::Grenade);
}
REGISTER_RECORD(MagicInfo) {
    Field("kind", &MagicInfo::m_MagicType);
    Field("count", &MagicInfo::m_Count);
    Field("templates", &MagicInfo::m_RewardPrefabList);
}
REGISTER_RECORD(MagicPropConfigData) { Field("surprises", &MagicPropConfigData::magicPropInfoList); }

void MagicPropConfigData::CreateMagicProp(Ref<ActionManagerBase> actionManager) const {
    Random::Pick(magicPropInfoList).CreateMagicReward(actionManager);
}

Vec3 MagicInfo::GetRandomDropPos(const Vec3& dropPos, float randomRange) {
    float x = Random::Range(-randomRange, randomRange), z = Random::Range(-randomRange, randomRange);
    return dropPos + Vec3(x, 0, z);
}

bool MagicInfo::CreateMagicReward(Ref<ActionManagerBase> actionManager) const {
    Ref<UnitBase> caster = actionManager->MasterUnit();
    bool isPlayers = caster->UnitForce == UnitForce::Player;
    Vec3 place = Flat(actionManager->Position()) + Up * (isPlayers ? 1.0f : 3.0f);
    if (Ref<EffectBase> smoke = isPlayers ? EffectFactory::CreateEffect("ChangeSheep") : nullptr) {
        smoke->SetScale(0.015f).object->SetPosition(place);
    }
    if (Conjure(caster, place)) return true;
    // Empty stands are no failure of the magic.
    bool showsPuff = isPlayers && m_MagicType != MagicType::Audience;
    if (Ref<EffectBase> puff = showsPuff ? EffectFactory::CreateEffect("magic") : nullptr) {
        puff->object->SetPosition(place);
    }
    return false;
}

static bool ConjureSpectator(const Vec3& place) {
    if (SceneStartSetting::IsInBattle()) {
        Ref<AudienceBase> member =
            AudienceManager::instance ? AudienceManager::instance->FindNearestAudience() : nullptr;
        if (!member) return false;
        member->object->SetPosition({place.x, 3, place.z});
        member->BringItemToPlayer(nullptr, AudienceBase::UnitType::Normal);
        return true;
    }
    Ref<FansDisplayController> road = FansDisplayController::instance;
    if (!road || road->UnlockedFansList().empty()) return false;
    Ref<AudienceBase> fan = Random::Pick(road->UnlockedFansList());
    fan->object->SetPosition(place);
    fan->SetPositionOnGround();
    return true;
}

// Props go through their manager, so that magnets, robots and requests know of them.
static Ref<SceneObject> ConjureObject(Ref<SceneObject> original, const Vec3& place) {
    if (!original->Get<PickableProp>()) return Instantiate(original, place);
    return PickablePropManager::instance->CreatePickableProp(original, place)->object;
}

bool MagicInfo::Conjure(Ref<UnitBase> caster, const Vec3& place) const {
    constexpr int CubeSword = 311;
    switch (m_MagicType) {
        case MagicType::Normal:
        case MagicType::Gold:
        case MagicType::Grenade: return MakeTemplates(caster, place);
        case MagicType::Rubbish:
            for (int i = 0; i < m_Count; ++i) {
                Ref<SceneObject> rubbish = PickablePropManager::instance->GetRandomRubbishTypePrefab();
                ConjureObject(rubbish, GetRandomDropPos(place, 2));
            }
            return true;
        case MagicType::Audience: return ConjureSpectator(place);
        case MagicType::Robot: return SummonRobots(caster, place);
        case MagicType::SwordPart:
            return UnitAction_DeadDropSwordPart::DropMissingPart(CubeSword, place, false);
        case MagicType::Firework: break;
    }
    return false;
}

static void Enlist(UnitBase& unit, UnitBase& caster) {
    constexpr int Unbreakable = 10000;
    unit.SetUnitForce(caster.UnitForce);
    unit.ResetDefaultStatus(Unbreakable, caster.statusBase.AttackMax);
    if (Ref<SelfExplosion> fuse = unit.Get<SelfExplosion>()) {
        Timers::After(
            0.2f, [fuse] { fuse->SetEnabled(true); }, fuse);
    }
}

bool MagicInfo::MakeTemplates(Ref<UnitBase> caster, const Vec3& place) const {
    std::vector<Ref<SceneObject>> choice = m_RewardPrefabList;
    if (m_MagicType == MagicType::Gold && choice.empty())
        choice = PickablePropManager::instance->GetGoldPrefabList();
    if (choice.empty()) return true;
    bool isItem = m_MagicType == MagicType::Normal && choice.front()->Get<PropAction_AddSkill>();
    if (isItem && !SceneStartSetting::IsInBattle()) return false;

    for (int i = 0; i < m_Count; ++i) {
        Ref<SceneObject> original = Random::Pick(choice);
        Ref<SceneObject> made =
            ConjureObject(original, choice.size() == 1 ? place : GetRandomDropPos(place, 2));
        if (Ref<Body> body = made->Get<Body>()) body->velocity = -Up;
        if (Ref<UnitBase> unit = made->Get<UnitBase>()) Enlist(*unit, *caster);
    }
    return true;
}

bool MagicInfo::SummonRobots(Ref<UnitBase> caster, const Vec3& place) const {
    if (!SceneStartSetting::IsInBattle()) return false;
    for (const Ref<SceneObject>& original : m_RewardPrefabList) {
        Ref<SummonedUnitBase> robot = SummonManager::SummonUnit(caster, original, GetRandomDropPos(place, 3));
        if (!robot || !caster->IsPlayerUnit()) continue;
        if (Ref<SimpleEnemyAiBase> will = robot->Get<SimpleEnemyAiBase>())
            will->AutoSetPlayerAsTarget = false;
        if (Ref<SimpleMovementAIBase> legs = robot->Get<SimpleMovementAIBase>())
            legs->AutoSetPlayerAsTarget = false;
    }
    return true;
}
