#pragma once

#include "core/util/Singletons.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"
#include "engine/Value.h"
#include "engine/data/OrderedMap.h"

#include <string>
#include <vector>

// Some of one item that the player owns.
struct BackpackItemInfo {
    int itemId = 0;
    int count = 0;
    Value itemInfo = Value::Map{};   // what only this one has: "isUsing", "level"
};

// What the player owns, in a file of the save slot: items and money.
class BackpackData : public Common::Singleton<BackpackData> {
public:
    static constexpr const char* FILE_NAME = "backpack.data";

    static inline Event<int> OnGoldChanged;   // with the new count
    static inline Event<int> OnVoucherChanged;
    static inline Event<const std::vector<BackpackItemInfo>&> OnItemInfosChanged;
    static inline Event<int> OnBuffItemAdded;   // one that strengthens the player in battle
    static inline const ResetAtStop reset{OnGoldChanged, OnVoucherChanged, OnItemInfosChanged,
                                          OnBuffItemAdded};

    static constexpr int AttackItem = 5010, CriticalItem = 5011;

    int Gold() const { return content.gold; }
    void SetGold(int value);
    int Voucher() const { return voucher; }
    void SetVoucher(int value);

    const std::vector<BackpackItemInfo>& ItemInfos() const { return content.itemInfos; }
    const BackpackItemInfo* Find(int id) const;   // none when the player has none
    bool HasItem(int id) const { return Find(id) != nullptr; }
    std::vector<BackpackItemInfo> GetUsingSkinItemList() const;   // the parts of the skin that is worn
    // How many of them were added: there is room for 99 of each item.
    int Add(const BackpackItemInfo& info, int count, bool callEvent = true, bool addToNewItemDic = true);
    void Remove(const BackpackItemInfo& info, int count, bool callEvent = true);

    void CreateNew();   // what a player begins with
    void SaveData();
    void LoadData();   // of the current slot, whose document has to be there

    struct Content {
        std::string version = "1.3";
        int gold = 0;
        std::vector<BackpackItemInfo> itemInfos;
        OrderedMap<int, bool> newItemDic;   // not looked at yet
    };

private:
    void ForceRefresh();

    Content content;
    int voucher = 0;
};
