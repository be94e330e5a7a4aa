#include "social/FollowingListPanel.h"

#include "core/config/GameConfig.h"
#include "engine/data/CsvTable.h"
#include "engine/services/Service.h"

namespace {

// Read once a run.
struct Users {
    OrderedMap<int, FollowingUserConfig> byId;

    Users() {
        CsvTable table = CsvTable::FromAsset(GameConfig::CFG_FOLLOWING_USERS);
        for (int row = 2; row <= table.RowCount(); ++row) {
            int id = table.Int(row, 1);
            byId[id] = {id, table.Int(row, 2), table.Cell(row, 3), table.Cell(row, 4)};
        }
    }
};

}   // namespace

const OrderedMap<int, FollowingUserConfig>& FollowingListPanel::FollowingUserConfigDict() {
    return Service<Users>().byId;
}
