#pragma once

#include "devtools/fighter/DangerSight.h"
#include "engine/Component.h"
#include "engine/Random.h"

class FighterHabit;
class UnitBase;

// Plays battles in the player's place, by pressing the actions of the input alone. It sees what
// anybody sees and makes mistakes. assets/templates/fighters.json has some of different skill;
// `./play --fighter NAME` lets one play. By itself it evades and strikes; what else it has learned are the
// FighterHabits on its object.
class Fighter : public Component {
public:
    float reaction = 0.25f;    // seconds from seeing a danger to doing something about it
    float hesitation = 0.1f;   // up to so many seconds more
    float carelessness = 0;    // the share of dangers that it overlooks
    float pace = 0.3f;         // seconds from blow to blow
    float reach = 1.8f;        // how near it wants to be to strike

    // --- For its habits
    Vec3 Here() const;
    Ref<UnitBase> Enemy() const { return enemy; }   // the nearest; may be absent
    float Now() const { return now; }               // seconds
    bool IsSafe(const Vec3& place) const;           // as far as it has noticed
    static Vec3 WayTo(const UnitBase& unit);        // over the ground, to its body

    static void Steer(const Vec3& direction);
    void Press(int action);
    bool WalkTo(const Vec3& place, float near);   // around the enemy; true when it stands there
    void Attack(const UnitBase& target);          // goes there first
    void Strike();                                // these two as often as it can
    void Dash();

    void OnCreate() override;
    void OnUpdate() override;

private:
    // A danger that is remembered for a while after it has gone: the blow follows the mark.
    struct Known {
        Danger danger;
        float noticedAt, seenAt;
        bool isOverlooked;
    };

    bool IsFighting() const;
    void Look();
    Ref<UnitBase> ChooseEnemy() const;
    void Evade(const Vec3& here);
    bool FollowHabit(bool isInDanger);
    float DepthAt(const Vec3& place) const;
    bool IsBlocked(const Vec3& from, const Vec3& to) const;
    Vec3 SafePlace(const Vec3& here) const;

    void LetGo();

    std::vector<Ref<FighterHabit>> habits;
    std::vector<Known> dangers;
    Ref<UnitBase> enemy;
    RandomStream chance;
    float now = 0;   // seconds that it has seen
    float nextLook = 0;
    float nextBlow = 0, nextDash = 0;
    int pressed = -1;   // the action that it holds
    float pressedSince = 0;
};
