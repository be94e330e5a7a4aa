/*
 * Reads the archive's table into entries and looks up their texts. Name and content stay keys
 * until asked for, so each call uses the language current at that time.
 */
#include "frontend/archive/MatchData.h"

#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "engine/data/CsvStreamReader.h"

#include <algorithm>
#include <cctype>

std::string MatchData::GetName() const { return L10NManager::GetCurrentL10NContentByKey(name, name); }
std::string MatchData::GetContent() const {
    return L10NManager::GetCurrentL10NContentByKey(content, content);
}

static bool ReadFlag(const CsvStreamReader& table, int row, int column) {
    std::string cell = table.Cell(row, column);
    std::ranges::transform(cell, cell.begin(),
                           [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    // Case does not matter and an empty cell means false, so "TRUE" gives true; other words are
    // reported with their row and column.
    if (!cell.empty() && cell != "true" && cell != "false") table.Fail(row, column, "True or False");
    return cell == "true";
}

std::vector<MatchData> MatchData::ReadTable() {
    CsvStreamReader table = CsvStreamReader::FromAsset(GameConfig::CFG_MATCH_DATA);
    std::vector<MatchData> entries;
    // Rows count from 1 and the last is included; reading starts at the second. An empty type cell
    // becomes 0, which is Game.
    for (int row = 2; row <= table.RowCount(); ++row) {
        auto type = static_cast<MatchDataType>(table.Int(row, 2, CsvStreamReader::Numbers::ZeroForEmpty));
        entries.push_back(
            {table.Int(row, 1), type, table.Cell(row, 3), table.Cell(row, 4), ReadFlag(table, row, 5)});
    }
    return entries;
}
