#pragma once

#include "engine/Ref.h"

#include <string>
#include <vector>

class GridCube;

// One cell that was painted or erased.
struct FreestyleEditAction {
    Ref<GridCube> cell;
    int beforeBlockItemID = -1, afterBlockItemID = -1;   // -1: none

    std::string ToString() const;   // "grid:cell before after"
};

// The last things that were done to a freestyle sword, to go back and forth in.
class FreestyleHistory {
public:
    static constexpr size_t MAX_HISTORY_ACTION_COUNT = 30;

    bool IsEmpty() const { return actions.empty(); }
    void Add(const FreestyleEditAction& action);   // what was undone is gone then
    void Clear() { *this = {}; }

    // What is to be undone, or done again; none at either end.
    const FreestyleEditAction* StepBack() { return done > 0 ? &actions[--done] : nullptr; }
    const FreestyleEditAction* StepForward() { return done < actions.size() ? &actions[done++] : nullptr; }

private:
    std::vector<FreestyleEditAction> actions;   // the oldest first
    size_t done = 0;
};
