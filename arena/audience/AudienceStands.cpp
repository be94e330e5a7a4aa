// Who sits where.
#include "arena/audience/AudienceManager.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceConfig.h"
#include "arena/audience/AudienceCrowd.h"
#include "arena/audience/FansDirection.h"
#include "arena/audience/FansPropMarkers.h"
#include "arena/audience/Seat.h"
#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/config/QualityManager.h"
#include "core/save/CurrentPlot.h"
#include "core/util/EngineExtensions.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "player/PlayerManager.h"

#include <algorithm>

static constexpr FansDirection AllSides[] = {FansDirection::N, FansDirection::S, FansDirection::W,
                                             FansDirection::E};

template <class T>
static T TakeAny(std::vector<T>& from) {
    std::swap(from[static_cast<size_t>(Random::Range(0, static_cast<int>(from.size())))], from.back());
    T taken = from.back();
    from.pop_back();
    return taken;
}

template <class T>
static void TakeAny(std::vector<T>& from, int upTo, std::vector<T>& taken) {
    while (std::ssize(taken) < upTo && !from.empty()) taken.push_back(TakeAny(from));
}

static int MostMembers() {
    switch (QualityManager::CurrentQualityLevel()) {
        case QualityLevel::High: return 500;
        case QualityLevel::Extreme: return 1000;
        default: return 250;
    }
}

// --- Filling the stands

void AudienceManager::ChooseFans() {
    const std::vector<int>& chosen = BattleManager::fansIdList;
    for (size_t i = 0; i < std::min(chosen.size(), std::size(AllSides)); ++i)
        m_FansIdDic[AllSides[i]] = chosen[i];
    if (chosen.empty() && HasCurrentPlot()) m_FansIdDic = CurrentPlot().fansIdDic;
}

void AudienceManager::OnQualityChanged() {
    ClearAllAudienceExceptFan();
    LoadAudienceConfig();
}

void AudienceManager::LoadAudienceConfig() {
    const AudienceConfig* config = GameConfig::AudienceConfig();
    if (!config) return;
    CollectSeats();
    SeatFans();
    extraAudienceCount = 0;
    for (const Ref<AudienceBase>& fan : fansList) {
        if (fan) extraAudienceCount += fan->fansConfig.fansPassiveSkill.ExtraAudienceCount();
    }
    SpawnAllAudience(*config);
}

// A small crowd takes every other seat, so that it spreads over the stands.
void AudienceManager::CollectSeats() {
    bool usesAll = QualityManager::CurrentQualityLevel() >= QualityLevel::High;
    m_AllSeatList = seatRoot->GetAllBelow<Seat>(Which::All);
    m_FirstFloorUsableSeatList.clear();
    m_SecondFloorUsableSeatList.clear();
    for (size_t i = 0; i < m_AllSeatList.size(); ++i) {
        const Ref<Seat>& seat = m_AllSeatList[i];
        if (seat->IsFansSeat()) {
            fansSeatDic[seat->GetFansDirection()] = seat;
        } else if (usesAll || i % 2 == 0) {
            (seat->IsUpstairs() ? m_SecondFloorUsableSeatList : m_FirstFloorUsableSeatList).push_back(seat);
        }
    }
}

// First those who were chosen, then the surprises among the others; a default fan takes each seat that is left.
void AudienceManager::SeatFans() {
    for (auto [side, id] : m_FansIdDic) {
        bool isChosen = id != FansConfigData::EMPTY_ID && id != FansConfigData::RANDOM_ID;
        Ref<AudienceBase> fan = isChosen ? SeatFan(id, side) : nullptr;
        const int* count = BattleManager::fansPropCountDict.Find(side);
        const Ref<SceneObject>* prop = BattleManager::fansPropDict.Find(side);
        if (!fan || !count || !prop) continue;
        fan->fansConfig.carriedProp = *prop;
        fan->SetFansCarriedPropLeftCount(*count);
    }

    std::vector<int> others = HasCurrentPlot() ? CurrentPlot().unlockedFansIDList : std::vector<int>();
    for (const Ref<AudienceBase>& fan : fansList) {
        if (fan) std::erase(others, fan->fansConfig.id);
    }
    for (auto [side, id] : m_FansIdDic) {
        if (id == FansConfigData::RANDOM_ID && !others.empty()) SeatFan(TakeAny(others), side);
    }
    for (FansDirection side : AllSides) {
        SeatFan(Random::RangeTo(FansConfigData::DEFAULT_FAN_ID_MIN, FansConfigData::DEFAULT_FAN_ID_MAX),
                side);
    }
}

// Absent when the seat is taken or there is no such fan.
Ref<AudienceBase> AudienceManager::SeatFan(int id, FansDirection direction) {
    const Ref<Seat>* seat = fansSeatDic.Find(direction);
    if (!seat || FanIn(direction)) return nullptr;
    Ref<AudienceBase> original = AudienceConfig::GetAudiencePrefabByID(id);
    if (!original) return nullptr;
    fansList.push_back(SpawnAudience(original, *seat));
    return fansList.back();
}

Ref<AudienceBase> AudienceManager::FanIn(FansDirection direction) const {
    const Ref<Seat>* seat = fansSeatDic.Find(direction);
    for (const Ref<AudienceBase>& fan : fansList) {
        if (fan && seat && fan->seatedSeat == *seat) return fan;
    }
    return nullptr;
}

void AudienceManager::SpawnAllAudience(const AudienceConfig& config) {
    constexpr int EasyModeMember = 16;
    constexpr float EasyModeShare = 0.05f;
    float total = config.GetTotalWeight();
    if (total <= 0) return;
    int members =
        std::clamp(BattleManager::nextAudienceCount + extraAudienceCount, MIN_AUDIENCE_COUNT, MostMembers());
    std::vector<int> seen;
    for (const RandomAudienceConfig& kind : config.RandomConfigSetList) {
        Ref<AudienceBase> original = kind.Original();
        if (!original) continue;
        int id = original->fansConfig.id;
        if (std::ranges::count(seen, id) > 0) {
            Log::Error("AudienceConfig.json: ", kind.audiencePrefab, " has the id of another spectator, ",
                       id);
            continue;
        }
        seen.push_back(id);
        float share =
            id == EasyModeMember && BattleManager::CheckCheatMode() ? EasyModeShare : kind.weight / total;
        for (const Ref<Seat>& seat : GetRandomSeat(RoundHalfToEven(share * static_cast<float>(members)))) {
            SpawnAudienceSprite(original, seat);
        }
    }
}

std::vector<Ref<Seat>> AudienceManager::GetRandomSeat(int num) {
    bool isExtreme = QualityManager::CurrentQualityLevel() == QualityLevel::Extreme;
    std::vector<Ref<Seat>> seats;
    TakeAny(m_FirstFloorUsableSeatList, isExtreme ? RoundHalfToEven(static_cast<float>(num) * 0.85f) : num,
            seats);
    TakeAny(m_SecondFloorUsableSeatList, num, seats);
    return seats;
}

Ref<AudienceBase> AudienceManager::SpawnAudience(Ref<AudienceBase> original, Ref<Seat> seat) {
    constexpr float SeenFrom = 1.5f;   // its height
    Ref<AudienceBase> member = Instantiate<AudienceBase>(original->object, seat->object);
    seat->SetRaise(std::max(SeenFrom - 2 * EngineExtensions::GetBounds(member->object).extent.y, 0.0f));
    if (crowd && member->fansConfig.IsDefaultFan()) crowd->Dress(member->object, -1);
    Seated(member, seat);
    return member;
}

Ref<AudienceBase> AudienceManager::SpawnAudienceSprite(Ref<AudienceBase> original, Ref<Seat> seat) {
    Ref<AudienceBase> member = SceneObject::New("Spectator", seat->object)->Add<AudienceBase>();
    member->fansConfig = original->fansConfig;
    Seated(member, seat);
    bool isFlat = seat->IsUpstairs() || QualityManager::CurrentQualityLevel() == QualityLevel::Low;
    if (crowd) crowd->Add(member, original->object, isFlat);
    return member;
}

void AudienceManager::Seated(Ref<AudienceBase> member, Ref<Seat> seat) {
    member->shouldLookAtPlayer = false;
    member->seatedSeat = seat;
    member->object->SetLocalPosition(Zero);
    member->LookAtArenaCenter();
    member->ChangeExciteCount(exciteCount);   // who comes late catches the mood
    allAddedAudienceList.push_back(member);
}

// Who is down in the arena, or has just fallen there, loses the seat and goes with the unit.
void AudienceManager::ClearAllAudienceExceptFan() {
    auto isFan = [&](const Ref<AudienceBase>& member) { return std::ranges::count(fansList, member) > 0; };
    for (const Ref<AudienceBase>& member : Scenes::FindAll<AudienceBase>(Which::All)) {
        if (isFan(member) || !member->seatedSeat) continue;
        member->seatedSeat = nullptr;
        if (member->isSitting) member->object->Destroy();
    }
    std::erase_if(allAddedAudienceList, [&](const Ref<AudienceBase>& member) { return !isFan(member); });
    if (crowd) crowd->Clear();
    if (seatRoot) CollectSeats();
}

// --- The fans

void AudienceManager::SetFans(int e, int s, int w, int n) {
    constexpr FansDirection Sides[] = {FansDirection::E, FansDirection::S, FansDirection::W,
                                       FansDirection::N};
    for (const Ref<AudienceBase>& fan : std::exchange(fansList, {})) {
        std::erase(allAddedAudienceList, fan);
        if (fan) fan->object->Destroy();
    }
    std::vector<int> ids{e, s, w, n};
    if (const AudienceConfig* config = e == -1 ? GameConfig::AudienceConfig() : nullptr) {
        std::vector<int> all;
        for (const RandomAudienceConfig& kind : config->RandomConfigSetList) {
            if (Ref<AudienceBase> original = kind.Original()) all.push_back(original->fansConfig.id);
        }
        ids.clear();
        TakeAny(all, 4, ids);
    }
    for (size_t i = 0; i < ids.size(); ++i) {
        Log::Info("设置了后援粉丝", ids[i]);
        SeatFan(ids[i], Sides[i]);
    }
    if (Ref<FansPropMarkers> markers = Get<FansPropMarkers>()) markers->Bind();
}

void AudienceManager::SetAllFansProp(Ref<SceneObject> prop) {
    for (const Ref<AudienceBase>& fan : fansList) {
        if (!fan) continue;
        fan->fansConfig.defaultCarriedProp = prop;
        fan->SetFansCarriedPropLeftCount(0);
    }
}

void AudienceManager::GetCurrentFansPropInfo(OrderedMap<FansDirection, int>& counts,
                                             OrderedMap<FansDirection, Ref<SceneObject>>& props) const {
    for (FansDirection side : AllSides) {
        Ref<AudienceBase> fan = FanIn(side);
        if (!fan) continue;
        counts[side] = fan->FansCarriedPropLeftCount();
        props[side] = fan->fansConfig.carriedProp;
    }
}

// --- Finding somebody

static Vec3 PlaceOfPlayer() {
    Ref<SceneObject> player = PlayerManager::instance ? PlayerManager::instance->PlayerObject() : nullptr;
    return player ? player->Position() : Zero;
}

// Of two that are equally near, the later one.
template <class T>
static Ref<T> NearestToPlayer(const std::vector<Ref<T>>& all) {
    Vec3 player = PlaceOfPlayer();
    Ref<T> nearest;
    float least = INFINITY;
    for (const Ref<T>& one : all) {
        if (!one || Distance(one->Position(), player) > least) continue;
        nearest = one;
        least = Distance(one->Position(), player);
    }
    return nearest;
}

Ref<AudienceBase> AudienceManager::FindNearestFans() const { return NearestToPlayer(fansList); }
Ref<AudienceBase> AudienceManager::FindNearestAudience() const {
    return NearestToPlayer(allAddedAudienceList);
}

Ref<Seat> AudienceManager::GetNearestCenterSeat() const {
    std::vector<Ref<Seat>> seats;
    for (const auto& [side, seat] : fansSeatDic) seats.push_back(seat);
    return NearestToPlayer(seats);
}

Ref<Seat> AudienceManager::GetSeat(int index) const {
    auto seat =
        std::ranges::find_if(m_AllSeatList, [&](const Ref<Seat>& one) { return one->SeatIndex == index; });
    return seat == m_AllSeatList.end() ? nullptr : *seat;
}

std::vector<Ref<AudienceBase>> AudienceManager::FindNearestAudiences(int num, bool shouldBeSit) const {
    Vec3 player = PlaceOfPlayer();
    std::vector<std::pair<float, size_t>> byDistance;   // and place in the list
    for (size_t i = 0; i < allAddedAudienceList.size(); ++i) {
        const Ref<AudienceBase>& member = allAddedAudienceList[i];
        if (member && (member->isSitting || !shouldBeSit))
            byDistance.emplace_back(Distance(member->Position(), player), i);
    }
    auto end = byDistance.begin() + std::clamp(num, 0, static_cast<int>(byDistance.size()));
    std::partial_sort(byDistance.begin(), end, byDistance.end());
    byDistance.erase(end, byDistance.end());
    std::vector<Ref<AudienceBase>> nearest;
    while (!byDistance.empty()) nearest.push_back(allAddedAudienceList[TakeAny(byDistance).second]);
    return nearest;
}

std::vector<Ref<AudienceBase>> AudienceManager::GetRandomAudience(int num) const {
    std::vector<Ref<AudienceBase>> all = allAddedAudienceList, chosen;
    std::erase(all, nullptr);
    TakeAny(all, num, chosen);
    return chosen;
}
