#pragma once

#include "core/util/Singletons.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"
#include "engine/data/OrderedMap.h"
#include "swordcasting/items/BackpackItemInfo.h"

#include <string>
#include <vector>

// What the player owns, in a file of the save slot: items and money. Events are raised inside the call that
// changes something.
class BackpackData : public Common::Singleton<BackpackData> {
public:
    static constexpr const char* FILE_NAME = "backpack.data";
    static constexpr const char* currentVersion = "1.3";

    static constexpr int SHOP_MEMBERSHIP_CARD_ID = 5001;
    static constexpr int DELUXE_RUBBISH_BIN_ID = 5002;
    static constexpr int CLEANING_ROBOT_RENA_ID = 5003;
    static constexpr int BARBELL_ID = 5004;
    static constexpr int DELUXE_BLUE_DIAMOND_ID = 5005;
    static constexpr int SWORD_CASTING_PERMISSION_VOUCHER_ID = 5006;
    static constexpr int CHALLENGE_MATCH_ADMISSION_VOUCHER_ID = 5007;
    static constexpr int LARGEST_DIAMONG_RING_IN_UNIVERSE_ID = 5008;
    static constexpr int ATTACK_5_BUFF = 5010;
    static constexpr int CRIT_2_BUFF = 5011;
    static constexpr int FIRST_AID_KIT_ID = 5012;
    static constexpr int NANO_PAINT_ID = 5013;
    static constexpr int MODIAN_RENA_ID = 41510;

    static inline Event<int> OnGoldChanged;   // with the new count
    static inline Event<int> OnVoucherChanged;
    static inline Event<const std::vector<BackpackItemInfo>&> OnItemInfosChanged;
    static inline Event<int> OnBuffItemAdded;   // one that strengthens the player in battle
    static inline Event<> OnNewItemDicChanged;
    static inline const ResetAtStop reset{OnGoldChanged, OnVoucherChanged, OnItemInfosChanged,
                                          OnBuffItemAdded, OnNewItemDicChanged};

    int Gold() const { return gold; }
    void SetGold(int value);
    void AddGold(int amount);   // stops at the largest integer
    int Voucher() const { return voucher; }
    void SetVoucher(int value);
    void AddVoucher(int amount);   // the same
    void ForceRefresh();           // raises the events of items and money

    // --- Items. An entry may be changed through its pointer, which holds until an item comes or goes.
    const std::vector<BackpackItemInfo>& ItemInfos() const { return itemInfos; }
    BackpackItemInfo* Find(int id);   // none when the player has none
    const BackpackItemInfo* Find(int id) const;
    bool HasItem(int id) const { return Find(id) != nullptr; }
    bool HasInAnyColor(int id) const;   // a part of a skin; other items have one
    int GetItemCount(int id) const;
    std::vector<BackpackItemInfo> GetUsingSkinItemList() const;   // the parts of the skin that is worn
    std::vector<int> GetBossSwordParts(int bossIndex) const;      // the ids of those that are owned
    int GetBossSwordPartCount(int bossIndex) const;

    // How many were added: no more than there is room for, and by id none of an unknown item.
    int Add(BackpackItemInfo info, int count, bool callEvent = true, bool addToNewItemDic = true);
    int Add(int id, int count, bool callEvent = true, bool isNew = true);
    void Remove(const BackpackItemInfo& info, int count, bool callEvent = true);
    void Remove(int id, int count, bool callEvent = true);
    void Sort();                                                                // by id
    std::vector<BackpackItemInfo> GetOptimzedItemInfos() const { return {}; }   // nothing is put together

    // --- Marks on what the player has not looked at yet
    void SetNewItemDicValue(int id, bool value);
    bool TryGetNewItemDicValue(int id) const;
    bool CheckParticularCatagoryNewItem(ItemType itemType) const;

    // --- What is tried on without being owned
    void AddTemp(BackpackItemInfo info);
    BackpackItemInfo* FindItemInfoWithActualIdInTempList(int id);
    BackpackItemInfo* FindItemInfoWithActualIdInBackpackAndTempList(int id);
    void ClearTemp() { m_TempItemInfoList.clear(); }

    // --- For developers: every block and sword part; every skin in its own colour.
    void GenerateSwordTestData();
    void GenerateSkinTestData();

    // --- For the save manager
    void CreateNew();   // what a player begins with
    void SaveData();
    void LoadData();   // of the current slot, whose document has to be there

private:
    void AddFirstItems();

    std::string version = currentVersion;
    int gold = 0;
    int voucher = 0;
    std::vector<BackpackItemInfo> itemInfos, m_TempItemInfoList;
    OrderedMap<int, bool> m_NewItemDic;
};
