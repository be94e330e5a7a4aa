#pragma once

#include "devtools/fighter/DangerSight.h"
#include "engine/Component.h"
#include "engine/Random.h"

#include <deque>
#include <map>
#include <set>
#include <string>

struct UnitDamageInfo;

// Measures whether a fight is fair: `./play --headless --battle N --fighter probe`. It puts the player here and
// there, lets everything strike, and wears the bosses down so that all their stages come. For each hit, be it a
// blow, a shot or a beam, it looks back: could somebody who stood there have seen it coming and run out of it?
class FairnessProbe : public Component {
public:
    struct Attack {
        int hits = 0;
        int unfair = 0;           // those of them that left no time
        float leastSpare = 100;   // seconds; below 0 when time was lacking
        // Now and then a hit grazes somebody who stands just outside its mark.
        bool IsUnfair() const { return unfair > 1 && unfair * 3 > hits; }
    };

    static constexpr float SecondLifeSeconds = 70;   // are added for a boss that has one

    float seconds = 150;   // in which the bosses lose nearly all their hit points
    bool endsGame = true;

    bool IsDone() const { return now >= seconds; }
    // By the name of the hit box, or else of the bullet or whatever has struck.
    const std::map<std::string, Attack>& Attacks() const { return attacks; }
    std::set<std::string> UnfairAttacks() const;
    std::string Report() const;

    void OnCreate() override;
    void OnUpdate() override;
    void OnLateUpdate() override;

private:
    struct Sight {
        float time;
        std::vector<Danger> dangers;
    };

    void ChangePlace();
    void WearBossesDown();
    void BeginSecondLife();
    void OnDamage(const UnitDamageInfo& info);
    float SpareByWarning(const Vec3& place) const;
    float SpareByApproach(const Vec3& place) const;

    std::deque<Sight> sights;   // of the last seconds, the newest first
    std::map<std::string, Attack> attacks;
    RandomStream chance;
    float now = 0;   // seconds of the fight
    float placedAt = 0;
    bool isSecondLife = false;
};
