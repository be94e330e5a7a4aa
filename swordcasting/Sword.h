#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"
#include "engine/data/OrderedMap.h"
#include "swordcasting/buffs/SwordBuffInfo.h"
#include "swordcasting/items/SwordProperty.h"
#include "swordcasting/sword/SwordData.h"

#include <map>
#include <memory>

class UnitAttributeNode;
struct BackpackItemInfo;
struct Bounds;

// A sword of blocks: the one in the player's hand, the one in the workshop, or somebody else's on show.
//
// Each save has a normal sword, made of eight parts, which give the player their numbers and the buffs of their
// suits. Freestyle swords belong to all saves and only change how it looks.
class Sword : public Component {
public:
    static constexpr int PLACE_HOLDER_ID = 1042;   // a block that takes up room and is never seen
    static constexpr const char* NORMAL_SWORD_NAME = "NormalSword";
    static constexpr const char* OLD_FREESTYLE_SWORD_NAME = "FreestyleSword";   // when each slot had one
    // The text with the names of new ones.
    static constexpr const char* NEW_FREESTYLE_SWORD_NAME =
        "SwordCasting.UI.FreeStyle.Create.DefaultSwordName";

    static uint64_t GetSwordDataOwnerID() { return 0; }   // the player's, on this device

    // Swords that were confirmed since the slot was loaded. The normal one goes before its file, which may not have
    // been written.
    static inline std::string tempSwordDataJson, tempFreestyleSwordDataJson;
    // Whether it is the default sword for now instead of the player's own, and of which level.
    static inline bool s_ShouldForceLoadDefaultSword = false;
    static inline int s_ForceSetSwordLevel = 0;
    static inline Event<const std::string&> OnCurrentFreestyleNameChanged;
    static inline const ResetAtStop reset{tempSwordDataJson, tempFreestyleSwordDataJson,
                                          s_ShouldForceLoadDefaultSword, s_ForceSetSwordLevel,
                                          OnCurrentFreestyleNameChanged};

    // --- Set in data
    bool isCasting = false;             // the workshop's: its blocks lie in the grids there
    bool loadsOwnData = true;           // off: it waits for LoadSwordData
    Ref<SceneObject> effectContainer;   // emptied whenever the buffs are given anew
    Ref<SceneObject> trailParent;       // with the trail, which becomes as long as each new model
    Vec3 trailLocalOffset{0};           // added to its end

    // With what the sword has, and what it would have with the parts that are tried in the workshop.
    Event<const SwordProperty&, const SwordProperty&> OnSwordPropertyChanged;

    // --- What it is made of
    SwordData data;   // the normal sword
    OrderedMap<std::string, SwordData> freestyleDataDict;
    std::map<SwordPartType, int> swordPartItemIdDict;

    bool IsFreestyle() const { return isFreestyle; }
    const std::string& CurrentFreestyleName() const { return m_CurrentFreestyleName; }
    SwordData& DataInUse();
    // Reads it again, with model, numbers and buffs. With `isLoadAllFile` the freestyle swords, too.
    void LoadData(bool isLoadAllFile);
    static void ReloadPlayerSword(bool isLoadAllFile);   // if there is a player

    // --- The model: one mesh, a unit to a block, with the middle of the grip at the object
    void LoadSwordData(const SwordData& swordData);
    Ref<SceneObject> BakedMeshObject() const { return bakedMeshObject; }   // absent before the first load
    void SetBakedMeshLayer(const std::string& layerName);

    // --- Numbers
    SwordProperty GetSwordProperty() const;
    static SwordProperty CalculateSwordPartProperty(const BackpackItemInfo& part);
    static SwordProperty CalculateSwordPartProperty(const BackpackItemInfo& part, int level);
    static SwordProperty CalculateDefaultSwordProperty(int level);
    void RefreshProperty();
    void RefreshTempProperty();
    void ApplyPropertyToPlayer();

    // --- Suits
    std::vector<SwordBuffInfo> GetSwordBuffInfos() const;
    void ApplySwordBuff();
    // As if it had so many parts of the set; for the picks of a roguelike rush.
    void ForceAddSwordBuff(SwordBuffType type, int count);

    // --- Saving
    static void CreateNew();   // for a new save
    static void Save();        // the one that the player carries
    void SaveData();
    bool SaveCurrentFreestyleSwordData();                // whether it is on the disk
    static std::string GetCurrentUsingSwordDataJson();   // of the player's; empty without a player

    void OnStart() override {
        if (loadsOwnData) LoadData(true);
    }

private:
    void FitTrail(const Bounds& model);
    const SwordData* OwnFreestyle() const;   // the current one, unless somebody else made it
    void LoadNormalData();
    void LoadFreestyleData(bool isLoadAllFile);

    bool isFreestyle = false;
    bool isForcedDefault = false;   // `data` is not the player's own
    bool m_HasFirstTimeLoaded = false;
    std::string m_CurrentFreestyleName;
    Ref<SceneObject> bakedMeshObject;
    SwordProperty m_Property;
    std::shared_ptr<UnitAttributeNode> m_PropertyNode;
    OrderedMap<int, int> m_ForceAddSwordBuffs;
};
