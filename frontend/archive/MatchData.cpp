#include "frontend/archive/MatchData.h"

#include "core/config/GameConfig.h"
#include "engine/data/CsvTable.h"

std::vector<MatchData> MatchData::ReadTable() {
    CsvTable table = CsvTable::FromAsset(GameConfig::CFG_MATCH_DATA);
    std::vector<MatchData> entries;
    for (int row = 2; row <= table.RowCount(); ++row) {
        entries.push_back({table.Int(row, 1), static_cast<MatchDataType>(table.Int(row, 2)),
                           table.Cell(row, 3), table.Cell(row, 4), table.Int(row, 5) != 0});
    }
    return entries;
}
