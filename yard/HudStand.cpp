#include "yard/HudStand.h"

#include "battle/BattleManager.h"
#include "core/config/L10NManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "ui/battlehud/BossStatusPanel.h"
#include "ui/battlehud/PlayerStatusPanel.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/FloatingTextCreater.h"
#include "ui/rewards/GetRewardsPanel.h"
#include "units/UnitBase.h"
#include "units/damage/DamageManager.h"

REGISTER_COMPONENT(HudStand) {
    Field("player", &HudStand::player);
    Field("bosses", &HudStand::bosses);
    Field("language", &HudStand::language);
}

void HudStand::OnStart() {
    if (L10NManager::instance) L10NManager::instance->SetCurrentLanguageCode(language);
    UIManager::Instance()->ShowUIForm<PlayerStatusPanel>();
    Ref<BossStatusPanel> panel = UIManager::Instance()->ShowUIForm<BossStatusPanel>();
    for (const Ref<UnitBase>& boss : bosses) panel->SetShowingUnit(boss);
    StartRoutine(Fight());
}

void HudStand::Strike(Ref<UnitBase> target, int damage, bool isCritical) {
    UnitDamageInfo info;
    info.Damage = damage;
    info.IsCriDamage = isCritical;
    info.DamagedUnit = target;
    target->SetHpCurrent(target->HpCurrent() - damage);
    DamageManager::ShowDamageFloatTextInfo(info, 1);
}

Routine HudStand::Fight() {
    constexpr float Pause = 0.3f;
    constexpr int Rounds = 25;
    for (int round = 0; round < Rounds; ++round) {
        co_await Seconds(Pause);
        for (const Ref<UnitBase>& boss : bosses) {
            if (boss->HpPercent() > 0.1f) Strike(boss, 20 + round % 4 * 17, round % 4 == 3);
        }
        if (round % 3 == 2 && player->HpPercent() > 0.25f) Strike(player, 28, false);
        if (round % 8 == 7) player->Heal(0.1f, true);

        constexpr int Gold = 1;
        BattleManager::TempResourceManager().AddTempPickedGold(15);
        if (!FloatingTextCreater::instance) continue;
        auto& overlay = FloatingTextCreater::instance->playerOverlayFloatingTextManager();
        overlay.UpdateAmount(15, Gold, Sprite("icons/coin"));
        overlay.ShowText("+ " + std::to_string(static_cast<int>(overlay.currentAmount)));
    }
    UIManager::Instance()->ShowUIForm<GetRewardsPanel>()->SetRewardItems(
        {{GetRewardsPanel::GOLD_ID, 500}, {GetRewardsPanel::VOUCHER_ID, 1}});
}
