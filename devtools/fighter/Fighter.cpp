#include "devtools/fighter/Fighter.h"

#include "battle/BattleManager.h"
#include "core/util/CommonUtil.h"
#include "devtools/fighter/FighterHabit.h"
#include "engine/Engine.h"
#include "engine/Scenes.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "player/PlayerUnit.h"
#include "player/input/PlayerInputManager.h"

#include <algorithm>

REGISTER_COMPONENT(Fighter) {
    Field("reaction", &Fighter::reaction);
    Field("hesitation", &Fighter::hesitation);
    Field("carelessness", &Fighter::carelessness);
    Field("pace", &Fighter::pace);
    Field("reach", &Fighter::reach);
}

namespace {

constexpr float LookEvery = 0.05f;   // seconds
constexpr float Remembered = 0.3f;   // seconds after a danger has gone
constexpr float Margin = 0.6f;       // units to keep from a danger
constexpr float ArenaRadius = 18;
constexpr float PressLength = 0.07f;   // seconds
constexpr float DashEvery = 0.85f;

}   // namespace

void Fighter::OnCreate() {
    chance.Seed(Engine::Settings().seed + 1000);
    habits = object->GetAll<FighterHabit>();
    std::ranges::stable_sort(habits, std::greater(),
                             [](const Ref<FighterHabit>& habit) { return habit->priority; });
}

Vec3 Fighter::Here() const { return PlayerUnit::Current()->Position(); }

bool Fighter::IsFighting() const {
    Ref<BattleManager> battle = BattleManager::instance;
    Ref<PlayerUnit> player = PlayerUnit::Current();
    // The last boss rises again when its battle has already been won.
    bool goesOn = battle && (battle->hasEnd ? battle->IsAnyBossAlive() : battle->isStarted);
    return goesOn && player && player->IsAlive() && PlayerInputManager::PlayerActionEnabled();
}

void Fighter::OnUpdate() {
    now += Time::UnscaledDelta();
    if (!Engine::IsShown()) return;   // nobody can see or press more often than the picture changes
    if (pressed >= 0 && now - pressedSince >= PressLength) {
        Input::SetVirtualButton(pressed, false);
        pressed = -1;
    }
    if (!IsFighting()) {
        LetGo();
        return;
    }
    if (now < nextLook) return;
    nextLook = std::max(nextLook + LookEvery, now);   // as often with uneven frames as with even ones
    Look();
    bool isInDanger = !IsSafe(Here());
    if (FollowHabit(isInDanger)) return;
    if (isInDanger) return Evade(Here());
    enemy ? Attack(*enemy) : Steer(Zero);
}

bool Fighter::FollowHabit(bool isInDanger) {
    int boss = BattleManager::instance->CurrentBossIndex();
    return std::ranges::any_of(habits, [&](const Ref<FighterHabit>& habit) {
        bool applies = habit->IsEnabled() && (habit->boss == FighterHabit::AnyBoss || habit->boss == boss);
        return applies && (!isInDanger || habit->DefiesDanger()) && habit->Act(*this);
    });
}

// --- Seeing

void Fighter::Look() {
    for (const Danger& danger : SeeDangers()) {
        auto known =
            std::ranges::find(dangers, danger.source, [](const Known& k) { return k.danger.source; });
        if (known == dangers.end()) {
            float noticedAt = now + reaction + chance.Range(0.0f, hesitation);
            dangers.push_back({danger, noticedAt, now, chance.Chance(carelessness)});
        } else {
            known->danger = danger;
            known->seenAt = now;
        }
    }
    std::erase_if(dangers, [&](const Known& known) { return now - known.seenAt > Remembered; });
    enemy = ChooseEnemy();
}

// The nearest one.
Ref<UnitBase> Fighter::ChooseEnemy() const {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    Ref<UnitBase> nearest;
    for (const Ref<UnitBase>& unit : Scenes::FindAll<UnitBase>()) {
        if (unit->IsUnitPart() || unit->IsDead() || unit->UnitForce != UnitForce::Enemy) continue;
        if (!nearest || Distance(unit->Position(), player->Position()) <
                            Distance(nearest->Position(), player->Position())) {
            nearest = unit;
        }
    }
    return nearest;
}

// Below 0 outside of all dangers that it has noticed.
float Fighter::DepthAt(const Vec3& place) const {
    float depth = -1000;
    for (const Known& known : dangers) {
        if (!known.isOverlooked && now >= known.noticedAt)
            depth = std::max(depth, known.danger.place.Depth(place));
    }
    return depth;
}

bool Fighter::IsSafe(const Vec3& place) const { return DepthAt(place) <= -Margin; }

// --- Doing

static Vec3 NearestPoint(const UnitBase& unit, const Vec3& here) {
    Ref<Collider> body = unit.Get<Collider>();
    return body ? body->ClosestPoint(here + Up) : unit.Position();
}

// Whether the enemy stands in the way.
bool Fighter::IsBlocked(const Vec3& from, const Vec3& to) const {
    constexpr float OwnRadius = 0.4f, Step = 0.5f;
    if (!enemy) return false;
    Vec3 way = Flat(to - from);
    for (float gone = Step; gone < Length(way); gone += Step) {
        Vec3 place = from + Normalized(way) * gone;
        if (Length(Flat(NearestPoint(*enemy, place) - place)) < OwnRadius) return true;
    }
    return false;
}

// The nearest place where nothing strikes, or the least bad one.
Vec3 Fighter::SafePlace(const Vec3& here) const {
    Vec3 best = here;
    float bestCost = 1000;
    for (float distance = 1; distance < 9; distance += 1) {
        for (float angle = 0; angle < 360; angle += 22.5f) {
            Vec3 place = here + AngleAxis(angle, Up) * Forward * distance;
            float cost = distance + 20 * std::max(0.0f, DepthAt(place) + Margin);
            if (cost >= bestCost || Length(Flat(place)) > ArenaRadius || IsBlocked(here, place)) continue;
            best = place;
            bestCost = cost;
        }
    }
    return best;
}

void Fighter::Evade(const Vec3& here) {
    constexpr float Walkable = 1.5f;
    Vec3 way = SafePlace(here) - here;
    Steer(way);
    if (Length(way) > Walkable) Dash();
}

Vec3 Fighter::WayTo(const UnitBase& unit) {
    Vec3 here = PlayerUnit::Current()->Position();
    Vec3 way = Flat(NearestPoint(unit, here) - here);
    return way == Zero ? Flat(unit.Position() - here) : way;
}

void Fighter::Attack(const UnitBase& target) {
    Vec3 way = WayTo(target);
    if (Length(way) > reach) return Steer(IsSafe(Here() + Normalized(way)) ? way : Zero);
    Steer(way);
    Strike();
}

bool Fighter::WalkTo(const Vec3& place, float near) {
    constexpr float Ahead = 2;
    Vec3 here = Here(), way = Flat(place - here);
    bool isThere = Length(way) <= near;
    for (float turn : {0.0f, 40.0f, -40.0f, 80.0f, -80.0f}) {
        Vec3 step = AngleAxis(turn, Up) * Normalized(way);
        if (isThere || !IsSafe(here + step) || IsBlocked(here, here + step * Ahead)) continue;
        Steer(step);
        return false;
    }
    Steer(Zero);
    return isThere;
}

// --- Buttons

void Fighter::Steer(const Vec3& direction) {
    Vec3 wanted = Normalized(Flat(direction));
    Input::SetVirtualAxis(InputConsts::Move_Horizontal,
                          Dot(wanted, CommonUtil::GetCameraRelativeDirection({1, 0})));
    Input::SetVirtualAxis(InputConsts::Move_Vertical,
                          Dot(wanted, CommonUtil::GetCameraRelativeDirection({0, 1})));
}

void Fighter::Press(int action) {
    if (pressed >= 0) Input::SetVirtualButton(pressed, false);
    Input::SetVirtualButton(action, true);
    pressed = action;
    pressedSince = now;
}

void Fighter::Strike() {
    if (now < nextBlow) return;
    Press(InputConsts::Attack);
    nextBlow = now + pace;
}

void Fighter::Dash() {
    if (now < nextDash) return;
    Press(InputConsts::Dodge);
    nextDash = now + DashEvery;
}

void Fighter::LetGo() {
    if (dangers.empty() && !enemy) return;
    Steer(Zero);
    dangers.clear();
    enemy = nullptr;
}
