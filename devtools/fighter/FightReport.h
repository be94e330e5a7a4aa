#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"

#include <any>
#include <map>
#include <string>

class AudienceMission;
class PlayerManager;
class PlayerUnit;
class UnitBase;
enum class PlayerEventType;

// Writes one line into the log when a battle has ended: the result, how long it took, the grade,
// what was left of both, what it has brought, the longest time that a boss stood idle, the most that one
// chain of blows took from the player, how often the boss used each attack, and what hurt the player by how much. Each
// hit, broken part and request of the audience has a line of its own, with its time.
class FightReport : public Component {
public:
    static inline Event<> Written;   // not for a stage after which a boss rush goes on
    static inline const ResetAtStop reset{Written};

    void OnUpdate() override;

private:
    struct Watched {
        Ref<UnitBase> boss;
        Vec3 position{0}, forward{0};
        float idle = 0;   // seconds
    };

    // Blows between which the player doesn't get the controls back.
    struct Chain {
        float damageSeen = 0;                // of the whole battle
        float freeFor = 0;                   // seconds
        float share = 0, largestShare = 0;   // of full health
    };

    void Watch(Ref<UnitBase> boss);
    void OnPlayerEvent(PlayerEventType event, const std::any& first, const std::any& second);
    void CheckIdle(Watched& watched);
    void CheckChain(PlayerUnit& player);
    void CheckRequest();
    void Write();

    Ref<PlayerManager> players;
    std::vector<Watched> bosses;
    struct Wounds {
        int hits = 0, damage = 0;
    };
    std::map<std::string, int> attacks;   // how often they were used
    std::map<std::string, Wounds> wounds;
    float longestIdle = 0;
    Chain chain;
    Ref<AudienceMission> request;   // the one that runs
    float requestSince = 0;         // seconds of the battle
    bool isWritten = false;
};
