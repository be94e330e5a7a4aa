#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"

#include <map>
#include <string>

class UnitBase;

// Writes one line into the log when a battle has ended: the result, how long it took, the grade,
// what was left of both, what it has brought, the longest time that a boss stood idle, and how often it used each
// attack.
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

    void Watch(Ref<UnitBase> boss);
    void CheckIdle(Watched& watched);
    void Write();

    std::vector<Watched> bosses;
    struct Attack {
        int used = 0, hits = 0;   // those of guns aren't told
    };
    std::map<std::string, Attack> attacks;
    float longestIdle = 0;
    bool isWritten = false;
};
