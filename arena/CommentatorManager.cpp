#include "arena/CommentatorManager.h"

#include "core/config/GameConfig.h"
#include "engine/data/CsvTable.h"
#include "engine/data/OrderedMap.h"
#include "engine/services/Service.h"

namespace {

// Read once a run.
struct Commentators {
    OrderedMap<int, CommentatorInfo> byId;

    Commentators() {
        CsvTable table = CsvTable::FromAsset(GameConfig::CFG_COMMENTATOR);
        for (int row = 2; row <= table.RowCount(); ++row) {
            int id = table.Int(row, 1, CsvTable::Numbers::ZeroForEmpty);
            byId[id] = {id,
                        table.Cell(row, 2),
                        table.Cell(row, 3),
                        table.Cell(row, 4),
                        table.Cell(row, 5),
                        table.Cell(row, 6),
                        table.Cell(row, 7) == "1"};
        }
    }
};

}   // namespace

std::vector<int> CommentatorManager::GetAllCommentatorsId() {
    std::vector<int> ids;
    for (auto& [id, info] : Service<Commentators>().byId) ids.push_back(id);
    return ids;
}

const CommentatorInfo& CommentatorManager::GetCommentatorInfoById(int id) {
    OrderedMap<int, CommentatorInfo>& all = Service<Commentators>().byId;
    CommentatorInfo* info = all.Find(id);
    return info ? *info : all[0];
}
