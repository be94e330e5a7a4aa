#include "social/MicroblogListPanel.h"

#include "core/config/GameConfig.h"
#include "engine/data/CsvTable.h"
#include "engine/services/Service.h"

namespace {

// Read once a run.
struct Posts {
    OrderedMap<int, MicroblogConfig> byId;

    Posts() {
        CsvTable table = CsvTable::FromAsset(GameConfig::CFG_MICROBLOGS);
        for (int row = 2; row <= table.RowCount(); ++row) {
            int id = table.Int(row, 1);
            byId[id] = {id,
                        table.Int(row, 2),
                        table.Int(row, 3),
                        table.Cell(row, 4),
                        table.Cell(row, 5),
                        table.Cell(row, 6)};
        }
    }
};

}   // namespace

const OrderedMap<int, MicroblogConfig>& MicroblogListPanel::MicroblogConfigDict() {
    return Service<Posts>().byId;
}
