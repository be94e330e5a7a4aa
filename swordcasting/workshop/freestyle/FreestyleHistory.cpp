#include "swordcasting/workshop/freestyle/FreestyleHistory.h"

void FreestyleHistory::Add(const FreestyleEditAction& action) {
    if (actions.size() == MAX_HISTORY_ACTION_COUNT) {
        actions.erase(actions.begin());
        if (done > 0) --done;
    }
    actions.resize(done);
    actions.push_back(action);
    done = actions.size();
}
