#include "core/save/CurrentPlot.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/Component.h"
#include "social/FansConfigData.h"
#include "social/FansUnlockManager.h"
#include "social/KorvaleSystem.h"
#include "swordcasting/BackpackData.h"
#include "ui/framework/UIManager.h"

// Sends a famous fighter with full pockets to the rest room, for trying the app, the road and the shop.
class StarStand : public Component {
public:
    int plotIndex = 10, fans = 0, gold = 0;
    int lockedEvery = 0;   // each of so many fans stays to be won
    bool ownsSuits = true;
    std::string form;   // opens by itself; may be empty

    void OnStart() override {
        GameSaveDataManager::Instance().AutoGenerateTempSaveData();
        GamePlotData& plot = CurrentPlot();
        plot.SetStoryPlotIndex(plotIndex);
        KorvaleSystem::SetFansCount(fans);
        for (const FansConfigData* fan : FansUnlockManager::AllFans()) {
            bool staysLocked = lockedEvery > 0 && fan->id % lockedEvery == 0;
            if (!fan->IsDefaultFan() && !staysLocked) plot.unlockedFansIDList.push_back(fan->id);
        }
        BackpackData& backpack = BackpackData::Instance();
        backpack.SetGold(gold);
        backpack.Add(BackpackData::SHOP_MEMBERSHIP_CARD_ID, 1);
        backpack.Add(BackpackData::NANO_PAINT_ID, 3);
        if (ownsSuits) backpack.GenerateSkinTestData();
        SceneSwitchManager::LoadScene(SceneType::RestScene, [form = form] {
            if (!form.empty()) UIManager::Instance()->ShowUIForm(form);
        });
    }
};

REGISTER_COMPONENT(StarStand) {
    Field("plotIndex", &StarStand::plotIndex);
    Field("fans", &StarStand::fans);
    Field("gold", &StarStand::gold);
    Field("lockedEvery", &StarStand::lockedEvery);
    Field("ownsSuits", &StarStand::ownsSuits);
    Field("form", &StarStand::form);
}
