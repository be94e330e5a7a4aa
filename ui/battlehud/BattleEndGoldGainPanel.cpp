#include "ui/battlehud/BattleEndGoldGainPanel.h"

#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/util/EngineExtensions.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(BattleEndGoldGainPanel) { Field("gold", &BattleEndGoldGainPanel::goldCountText); }

void BattleEndGoldGainPanel::OnAwake() {
    instance = this;
    uiType.UIForms_Type = UIFormType::PopUp;
}

void BattleEndGoldGainPanel::OnShow() {
    BaseUIForm::OnShow();
    shown = 0;
    UpdateGoldCountUI();
}

void BattleEndGoldGainPanel::UpdateGoldCountUI() {
    int gold = BattleManager::TempResourceManager().GetActualRewardGold();
    goldCountText->object->Parent()->SetActive(gold > 0);
    EngineExtensions::DONumber(goldCountText, shown, gold, 1, "+{0:N0}");
    shown = gold;
}
