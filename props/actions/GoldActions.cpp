#include "props/actions/GoldActions.h"

#include "arena/audience/AudienceManager.h"
#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/Templates.h"
#include "props/PickableProp.h"
#include "swordcasting/BackpackData.h"
#include "ui/hud/FloatingTextCreater.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(PropAction_AddGold) { Field("gold", &PropAction_AddGold::GoldCount); }
REGISTER_COMPONENT(PropAction_GoldFloatingText) {}

void PropAction_AddGold::DoActionToUnit(Ref<UnitBase> actionUnit) {
    if (!actionUnit->IsPlayerUnit()) return;
    if (!SceneStartSetting::IsInBattle()) {
        BackpackData::Instance().AddGold(GoldCount);
        return;
    }
    BattleManager::TempResourceManager().AddTempPickedGold(GoldCount);
    constexpr float PopularityForGold = 0.02f;
    if (Ref<AudienceManager> audience = AudienceManager::instance) {
        audience->SetPopularity(audience->Popularity() + static_cast<float>(GoldCount) * PopularityForGold);
    }
}

static void AddToSumOverPlayer(int amount, int id, const Sprite& icon, Ref<SceneObject> iconTemplate) {
    if (!FloatingTextCreater::instance) return;
    PlayerOverlayFloatingTextManager& sum = FloatingTextCreater::instance->playerOverlayFloatingTextManager();
    sum.UpdateAmount(static_cast<float>(amount), id, icon, iconTemplate);
    sum.ShowText("+ " + std::to_string(RoundHalfToEven(sum.currentAmount)));
}

void PropAction_GoldFloatingText::ShowGoldGain(int amount) {
    AddToSumOverPlayer(amount, 1, Sprite("icons/coin"), nullptr);
}

void PropAction_GoldFloatingText::ShowAttackGain(int amount) {
    AddToSumOverPlayer(amount, 2, {}, Templates::Find("AttackGainIcon"));
}

void PropAction_GoldFloatingText::DoActionToUnit(Ref<UnitBase>) {
    if (Get<PickableProp>()->GetDescription().empty()) return;
    int amount = Get<PropAction_AddGold>()->GoldCount;
    if (SceneStartSetting::IsInBattle() && BattleManager::instance && !BattleManager::instance->hasEnd) {
        ShowAttackGain(amount);
    } else {
        ShowGoldGain(amount);
    }
}
