#include "engine/flowcharts/FlowCommand.h"
#include "frontend/archive/DataSystem.h"

namespace {

// A line of flowcharts that opens an entry of the archive: UnlockData 2
class UnlockData : public FlowCommand {
public:
    int id = 0;

    void OnEnter() override {
        Continue();
        DataSystem::UnlockData(id, true);
    }
};

REGISTER_RECORD(UnlockData) { Field("id", &UnlockData::id); }

}   // namespace
