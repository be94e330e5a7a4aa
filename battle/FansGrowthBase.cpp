#include "battle/FansGrowthBase.h"

#include "core/config/GameConfig.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/data/Format.h"

std::string FansGrowthBase::ToString() const {
    return Format("plot range:({0},{1}),growth base:{2}", minPlotID, maxPlotID, growthBase);
}

std::vector<FansGrowthBase> FansGrowthBase::ReadTable() {
    constexpr auto EmptyIsZero = CsvStreamReader::Numbers::ZeroForEmpty;
    CsvStreamReader table = CsvStreamReader::FromAsset(GameConfig::CFG_FANS_GROWTH_BASE);
    std::vector<FansGrowthBase> bands;
    for (int row = 2; row <= table.RowCount(); ++row) {
        std::vector<int> chapters = table.Ints(row, 1, '-', EmptyIsZero);
        if (chapters.size() != 2) table.Fail(row, 1, "two chapters such as 3-5");
        bands.push_back({chapters[0], chapters[1], table.Int(row, 2, EmptyIsZero)});
    }
    return bands;
}
