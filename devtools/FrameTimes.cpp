/*
 * Makes up frame lengths: Choose keeps a pointer to a row of its table, and Next draws a length
 * from that row.
 */
#include "devtools/FrameTimes.h"

struct FrameTimes::Kind {
    const char* name;
    double shortest, longest;   // seconds
    float stutters;             // the share of frames that last much longer
};

bool FrameTimes::Choose(const std::string& name) {
    // Static, because the chosen row is pointed to after Choose has returned.
    static constexpr Kind kinds[] = {
        {"even", Usual, Usual, 0},
        {"slow", 1.0 / 20, 1.0 / 15, 0},
        {"uneven", Usual, 2 * Usual, 0.04f},   // one a second
    };
    for (const Kind& known : kinds) {
        if (known.name != name) continue;
        kind = &known;
        return true;
    }
    // An unknown name leaves the earlier choice in place.
    return false;
}

double FrameTimes::Next() {
    if (!kind) return Usual;
    if (random.Chance(kind->stutters)) return random.Range(0.066f, 0.15f);
    return kind->shortest + (kind->longest - kind->shortest) * random.Value();
}
