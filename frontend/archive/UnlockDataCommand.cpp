#include "engine/flowcharts/FlowCommand.h"
#include "frontend/archive/DataSystem.h"

namespace {

// A line of flowcharts that opens an entry of the archive: UnlockData 2
class UnlockData : public FlowCommand {
public:
    FlowValue<int> id;
    FlowValue<bool> isAnnounced = true;

    void OnEnter() override {
        Continue();
        DataSystem::UnlockData(Get(id), Get(isAnnounced));
    }
};

REGISTER_RECORD(UnlockData) {
    Field("id", &UnlockData::id);
    Field("isAnnounced", &UnlockData::isAnnounced);
}

}   // namespace
