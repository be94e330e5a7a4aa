#include "swordcasting/workshop/freestyle/FreestyleHistory.h"

#include "engine/data/Format.h"
#include "swordcasting/workshop/grids/GridCube.h"

std::string FreestyleEditAction::ToString() const {
    const Location place = cell ? cell->location : Location{};
    const std::string grid = cell ? cell->object->Parent()->Name() : "";
    return Format("{0}:{1} {2} {3}", grid, place.ToString(), beforeBlockItemID, afterBlockItemID);
}

void FreestyleHistory::Add(const FreestyleEditAction& action) {
    if (actions.size() == MAX_HISTORY_ACTION_COUNT) {
        actions.erase(actions.begin());
        if (done > 0) --done;
    }
    actions.resize(done);
    actions.push_back(action);
    done = actions.size();
}
