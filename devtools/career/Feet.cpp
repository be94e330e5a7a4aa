#include "devtools/career/Feet.h"

#include "battle/rest/characters/NpcBase.h"
#include "battle/rest/objects/Gimmicks.h"
#include "devtools/career/Errand.h"
#include "devtools/career/Hands.h"
#include "devtools/fighter/Fighter.h"
#include "engine/Scenes.h"
#include "engine/physics/Physics.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"

#include <algorithm>
#include <map>
#include <queue>

namespace Feet {
namespace {

using Tile = std::pair<int, int>;   // of the floor, one unit wide

Vec3 MiddleOf(Tile tile) { return Vec3(tile.first, 0, tile.second); }

// Pads would carry him off.
bool IsTaken(Tile tile) {
    constexpr float Width = 0.65f, Height = 0.95f;
    return std::ranges::any_of(Physics::OverlapSphere(MiddleOf(tile) + Up * Height, Width),
                               [](const Ref<Collider>& collider) {
                                   if (collider->IsTrigger()) return bool(collider->Get<TeleportingFloor>());
                                   return !collider->object->IsBelow(PlayerUnit::Current()->object);
                               });
}

// The tiles of a shortest way to somewhere near the goal, the first one last.
std::vector<Tile> FindWay(const Vec3& from, const Vec3& goal) {
    constexpr float Near = 2;
    constexpr size_t MostTiles = 20000;
    struct Reached {
        Tile from;
        float cost;
    };
    Tile start{std::lround(from.x), std::lround(from.z)};
    std::map<Tile, Reached> reached{{start, {start, 0}}};
    std::priority_queue<std::pair<float, Tile>, std::vector<std::pair<float, Tile>>, std::greater<>> open;
    auto left = [&](Tile tile) { return Length(Flat(goal) - MiddleOf(tile)); };
    for (open.emplace(0, start); !open.empty() && reached.size() < MostTiles;) {
        Tile at = open.top().second;
        open.pop();
        if (left(at) <= Near) {
            std::vector<Tile> way;
            for (; at != start; at = reached[at].from) way.push_back(at);
            return way;
        }
        for (int step = 0; step < 9; ++step) {
            Tile next{at.first + step % 3 - 1, at.second + step / 3 - 1};
            float cost = reached[at].cost + Distance(MiddleOf(at), MiddleOf(next));
            if (reached.contains(next) ? reached[next].cost <= cost : IsTaken(next)) continue;
            reached[next] = {at, cost};
            open.emplace(cost + left(next), next);
        }
    }
    return {};
}

Routine WalkUntil(std::string what, std::function<Vec3()> goal, std::function<bool()> isThere) {
    constexpr float LookAnewEvery = 1, Passed = 0.6f, Longest = 90;
    std::vector<Tile> way;
    double nextLook = 0;
    for (double end = Time::Real() + Longest; !Eyes::IsFree() || !isThere(); co_await NextFrame()) {
        if (!Eyes::IsFree()) {
            Fighter::Steer(Zero);
            co_await Hands::Settle();
        }
        if (Time::Real() > end) throw Stuck("finds no way to " + what);
        Vec3 here = Flat(PlayerUnit::Current()->Position());
        if (Time::Real() >= nextLook) {
            way = FindWay(here, goal());
            nextLook = Time::Real() + LookAnewEvery;
        }
        while (!way.empty() && Distance(MiddleOf(way.back()), here) < Passed) way.pop_back();
        Fighter::Steer((way.empty() ? goal() : MiddleOf(way.back())) - here);
    }
    Fighter::Steer(Zero);
}

}   // namespace

Routine WalkTo(Vec3 place) {
    constexpr float There = 0.4f;
    co_await WalkUntil(
        "a place", [&] { return place; },
        [&] { return Length(Flat(place - PlayerUnit::Current()->Position())) < There; });
}

Routine Use(Ref<SceneObject> thing) {
    Ref<NpcBase> npc = thing->GetAbove<NpcBase>();
    Ref<InteractiveComponent> reach = PlayerUnit::Current()->object->GetBelow<InteractiveComponent>();
    co_await WalkUntil(
        npc->object->Name(), [&] { return npc->HintTran->Position(); },
        [&] { return reach->CurrentInteractor().Get() == npc.Get(); });
    co_await Hands::Press(InputConsts::Prop);
}

Routine Use(std::string name) {
    for (const Ref<NpcBase>& npc : Scenes::FindAll<NpcBase>()) {
        if (npc->object->Name() == name) return Use(npc->object);
    }
    throw Stuck("sees no " + name);
}

}   // namespace Feet
