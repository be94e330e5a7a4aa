// What the audience as a whole has thrown into the arena.
#include "arena/audience/AudienceManager.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManagerConfig.h"
#include "arena/requests/AudienceMissionManager.h"
#include "arena/requests/kinds/UnofferedMissions.h"
#include "battle/BattleManager.h"
#include "bosses/BossCoreBase.h"
#include "core/startup/SceneStartSetting.h"
#include "core/templates/BattlePrefabRepertory.h"
#include "engine/Random.h"
#include "engine/graphics/Camera.h"
#include "units/UnitBase.h"

using DropType = AudienceBase::AudienceDropItemType;

static Ref<SceneObject> AnyOf(const std::vector<Ref<SceneObject>>& props) {
    return props.empty() ? nullptr : Random::Pick(props);
}

Ref<SceneObject> AudienceManager::GoldPropLevel1() const {
    return Config() ? Config()->GoldPropLevel1 : nullptr;
}
Ref<SceneObject> AudienceManager::GoldPropLevel2() const {
    return Config() ? Config()->GoldPropLevel2 : nullptr;
}
Ref<SceneObject> AudienceManager::GoldPropLevel3() const {
    return Config() ? Config()->GoldPropLevel3 : nullptr;
}

std::vector<Ref<SceneObject>> AudienceManager::RubbishTypeList() const {
    return Config() ? Config()->RubbishTypeList : std::vector<Ref<SceneObject>>();
}

Ref<SceneObject> AudienceManager::GetRubbishType() const { return AnyOf(RubbishTypeList()); }

Ref<SceneObject> AudienceManager::GetRandomPropItemType() const {
    return Config() ? AnyOf(Config()->RandomItemPropList) : nullptr;
}

Ref<SceneObject> AudienceManager::GetGoldType(Ref<AudienceBase> thrower) const {
    float excitement = thrower->ExciteCount(), luck = Random::Value();
    if (excitement >= 200 && luck < 0.8f) return luck < 0.6f ? GoldPropLevel3() : GoldPropLevel2();
    return excitement >= 100 && excitement < 150 && luck < 0.7f ? GoldPropLevel2() : GoldPropLevel1();
}

void AudienceManager::ProvocationlevelOneRandomDrop() {
    Ref<AudienceBase> thrower = FindNearestAudience();
    if (thrower && Config()) thrower->DropItemToPlayer(Config()->PropHp, DropType::Item);
}

// --- The easter egg

static bool IsWellInPicture(const Vec3& place) {
    constexpr float Margin = 0.05f;
    Ref<Camera> camera = Camera::Main();
    if (!camera) return false;
    Vec3 seen = camera->ToViewport(place);
    return seen.z > 0 && std::min(seen.x, seen.y) >= Margin && std::max(seen.x, seen.y) <= 1 - Margin;
}

static void AskForEasterEgg(const EasterEggMission& egg) {
    Ref<AudienceMissionManager> requests = AudienceMissionManager::instance;
    if (!requests) return;
    Ref<TimedAudienceMission> timed = requests->CurrentTimedMission();
    if (timed && timed->Status() != Mission::MissionStatus::Inactive) return;
    if (auto* guard = dynamic_cast<TAM_2107_护鸡达人*>(requests->AddSpecialMission(egg.missionId).Get()))
        guard->chickenUnit = egg.easterEggPrefab->Get<UnitBase>();
    requests->SkipTimedMissionWait();
}

void AudienceManager::DropEasterEggReward(int chance) {
    bool isLiveHard = BattleManager::specialMode == BattleManager::SpecialMode::LiveHard;
    if (SceneStartSetting::IsNoviceScene() || isLiveHard || m_DropCount > 0) return;
    if (Truncate(Random::Value() * 100) > chance) return;
    Ref<AudienceBase> thrower = FindNearestAudience();
    if (!thrower || !IsWellInPicture(thrower->Position()) || !Config()) return;
    std::vector<EasterEggMission> eggs = Config()->EasterEggMissionIDDict();
    if (eggs.empty()) return;

    ++m_DropCount;
    const EasterEggMission& egg = Random::Pick(eggs);
    thrower->DropItemToPlayer(egg.easterEggPrefab, DropType::NotSure);
    thrower->ChangeEmoticonFx("Emoticon_EasterEgg");
    AskForEasterEgg(egg);
}

// --- Gifts

void AudienceManager::DropGiftToPlayer(Ref<SceneObject> gift) {
    std::vector<Ref<AudienceBase>> near = FindNearestAudiences(10, false);
    if (!near.empty()) near.front()->DropGiftToPlayer(gift);
}

void AudienceManager::GiftSenderJumpIn(const TencentEGameGift& gift) {
    for (const Ref<AudienceBase>& sender : FindNearestAudiences(1, true)) {
        sender->TranslateToUnit(AudienceBase::UnitType::GiftSender, gift);
    }
}

void AudienceManager::GiftSenderJumpIn(const TencentEGameGift& gift,
                                       const std::vector<Ref<SceneObject>>& propList) {
    std::vector<Ref<AudienceBase>> senders = FindNearestAudiences(static_cast<int>(propList.size()), true);
    for (size_t i = 0; i < senders.size(); ++i) {
        senders[i]->BringItemToPlayer(propList[i], AudienceBase::UnitType::GiftSenderWithGift, gift);
    }
}

// --- By the clock

// Hangs on the first start of the battle, which is where a show ends, so that a battle without one has them too.
void AudienceManager::StartMovie_OnEnded() {
    BattleManager::OnBattleStarted.Remove(this, &AudienceManager::StartMovie_OnEnded);
    Ref<BattlePrefabRepertory> templates = BattlePrefabRepertory::instance;
    if (!templates || !BattleManager::instance) return;
    if (BattleManager::CheckCheatMode())
        StartRoutine(ThrowAgainAndAgain(templates->cheatDirivaProp, true, 15, 15));
    Ref<BossCoreBase> boss = BossCoreBase::OfBattle();
    auto variant = static_cast<size_t>(BattleManager::challengeBattleIndex);
    float interval = boss && variant < boss->blocksEvery.size() ? boss->blocksEvery[variant] : 0;
    if (interval > 0) StartRoutine(ThrowAgainAndAgain(templates->renaProp, false, 2, interval));
}

Routine AudienceManager::ThrowAgainAndAgain(Ref<SceneObject> prop, bool isItem, float first, float interval) {
    co_await Seconds(first);
    // The final battle has a second half after its win.
    while (BattleManager::instance && (!BattleManager::instance->hasEnd || isPlotMode)) {
        bool isFighting = !BattleManager::instance->hasEnd || BattleManager::instance->IsAnyBossAlive();
        Ref<AudienceBase> thrower = isFighting ? FindNearestAudience() : nullptr;
        if (thrower) thrower->DropItemToPlayer(prop, isItem ? DropType::Item : DropType::NotSure);
        co_await Seconds(interval);
    }
}
