/*
 * Gathers the ids on sale at a point of the story from rows of stock, in the rows' order, and
 * leaves out with a logged error those that the catalogue doesn't know.
 */
#include "swordcasting/shops/ShopConfigData.h"

#include "swordcasting/ItemRepertory.h"

#include <limits>

using ShopConfigModel = ShopConfigData::ShopConfigModel;

REGISTER_RECORD(ShopConfigModel) {
    Field("from", &ShopConfigModel::plotProgress);
    Field("items", &ShopConfigModel::itemIds);
}

REGISTER_COMPONENT(ShopConfigData) { Field("shopItems", &ShopConfigData::shopItems); }

std::vector<int> ShopConfigData::OfferedAt(int plotProgress) const {
    std::vector<int> ids;
    for (const ShopConfigModel& row : shopItems) {
        // Skips instead of stopping, so the rows needn't be sorted. A row from 3 is left out at 2
        // and offered at 3 and after.
        if (row.plotProgress > plotProgress) continue;
        for (int id : row.itemIds) {
            if (ItemRepertory::GetItemPrefabById(id)) {
                ids.push_back(id);
            } else {
                Log::ErrorOnce("the shop's stock names the unknown item " + std::to_string(id));
            }
        }
    }
    return ids;
}

// No row can start later than the largest int, so all of them pass.
std::vector<int> ShopConfigData::All() const { return OfferedAt(std::numeric_limits<int>::max()); }
