#pragma once

#include "engine/Component.h"
#include "engine/ResetAtStop.h"

#include <optional>

struct ChallengeSubMatchIndex {
    int type = 0;
    int index = 0;   // from 1 on
};

// Writes the end of a challenge match against a boss into the save.
class ChallengeMatchManager : public Component {
public:
    // From the menu's start button to the end of that match.
    static inline std::optional<ChallengeSubMatchIndex> currentSubMatchIndex;
    static void EndSubMatch(bool win);
    // Their number in the save, from which the rest room's marker knows when the player should come again.
    static constexpr const char* WonMatches = "WonChallengeMatchCount";

    void OnBattleEnded(bool win);

    void OnStart() override;
    void OnDestroy() override { currentSubMatchIndex.reset(); }   // a match can be left without an end

private:
    static inline const ResetAtStop reset{currentSubMatchIndex};
};
