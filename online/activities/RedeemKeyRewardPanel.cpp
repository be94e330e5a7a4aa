#include "core/save/CurrentPlot.h"
#include "engine/Random.h"
#include "engine/services/BuildSettings.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "online/EaQiroManager.h"
#include "online/activities/Activities.h"
#include "social/FansUnlockManager.h"
#include "social/skins/Skin.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/ItemRepertory.h"
#include "ui/rewards/GetRewardsPanel.h"

// Takes a gift code, for a pack of rewards that each save gets once.
class RedeemKeyRewardPanel : public Component {
public:
    static constexpr int GOLD_COUNT = 11'500, VOUCHER_COUNT = 4;
    // A value in the save: its code was taken while another save was being played.
    static constexpr const char* Owed = "RedeemRewardIsOwed";
    static constexpr const char* AlreadyTaken = "ConfirmPanel.RedeemCode.Hint.兑换码奖励已领取";

    Ref<InputField> m_InputField;
    Ref<Button> m_ConfirmButton, m_CancelButton, m_GetRedeemCodeButton;

    void OnCreate() override {
        // Not the panel's routine: a code is spent also when the panel is closed before the answer.
        m_ConfirmButton->onClick.Add(this, [this] { Routines::Start(TryGetGift(m_InputField->Text())); });
        m_InputField->onSubmitted.Add(this, [this](const std::string&) { m_ConfirmButton->Click(); });
        m_CancelButton->onClick.Add(this, [this] { object->SetActive(false); });
        m_GetRedeemCodeButton->onClick.Add(this, &RedeemKeyRewardPanel::GetCode);
        // The game may have ended before the rewards were closed.
        if (CurrentPlot().hasGetRedeemLevelThreeReward) BringFan();
        if (CurrentPlot().extraVariablesDic.Remove(Owed)) Reward();
        m_GetRedeemCodeButton->object->SetActive(Activities::CanGetCodes());
    }

    void OnEnable() override { StartRoutine(Edit()); }

private:
    Routine Edit() {
        co_await NextFrame();   // the controls come on after it
        m_InputField->EditByKeyboard();
    }

    void GetCode() {
        if (Activities::HasOwnCodes()) return Activities::EnterOwnCode(*m_InputField, "");
        EaQiroManager::OpenOperate(BuildSettings::Text("operateCodePage"));
    }

    static void BringFan() { FansUnlockManager::UnlockFans(FansUnlockManager::DOUWA_FANS_ID); }

    static OrderedMap<int, int> Pack() {
        using enum SkinPartType;
        OrderedMap<int, int> pack;
        pack[Skin::GetSkinID(SkinType::GreenRena, SkinColor::Green, Rena)] = 1;   // the suit has no drone
        for (SkinPartType part : {Head, Body, Back, Arm, Leg})
            pack[Skin::GetSkinID(SkinType::Kid, SkinColor::Green, part)] = 1;
        pack[GetRewardsPanel::VOUCHER_ID] = VOUCHER_COUNT;
        pack[GetRewardsPanel::GOLD_ID] = GOLD_COUNT;
        pack[BackpackData::FIRST_AID_KIT_ID] = 2;
        pack[Random::Pick(ItemRepertory::GetTransparentSwordBlockID())] = 1;
        return pack;
    }

    static Routine TryGetGift(std::string code) {
        // Asked first, so that no code is spent for nothing.
        if (CurrentPlot().hasGetRedeemLevelThreeReward) co_return Activities::Hint(AlreadyTaken);
        const int slot = GameSaveDataManager::CurrentSaveIndex();
        const bool isTaken = co_await Activities::UseGiftCode(code, "");
        if (!isTaken) co_return;
        if (slot == GameSaveDataManager::CurrentSaveIndex()) co_return Reward();
        Activities::Saves().ChangeSlot(slot,
                                       [](GamePlotData& plot) { plot.extraVariablesDic[Owed] = "True"; });
    }

    static void Reward() {
        if (std::exchange(CurrentPlot().hasGetRedeemLevelThreeReward, true))
            return Activities::Hint(AlreadyTaken);
        Activities::Award(Pack(), BringFan);
    }
};

REGISTER_COMPONENT(RedeemKeyRewardPanel) {
    Field("input", &RedeemKeyRewardPanel::m_InputField);
    Field("confirmButton", &RedeemKeyRewardPanel::m_ConfirmButton);
    Field("cancelButton", &RedeemKeyRewardPanel::m_CancelButton);
    Field("getCodeButton", &RedeemKeyRewardPanel::m_GetRedeemCodeButton);
}
