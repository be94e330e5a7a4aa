#include "battle/FirstBattle.h"

#include "battle/BattleManager.h"
#include "ui/battlehud/BossStatusPanel.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(FirstBattle) {}

void FirstBattle::OnCreate() {
    constexpr int StoryAfterFirstBattle = 10;
    BattleManager::nextWinPlotID = StoryAfterFirstBattle;
    BattleManager::nextLosePlotID = StoryAfterFirstBattle;
    BattleManager::nextBossLevel = 0;   // easier than all others
    BattleManager::OnBattleStarted.Add(this, &FirstBattle::ShowBossStatus);
}

void FirstBattle::OnDestroy() { BattleManager::OnBattleStarted.Remove(this, &FirstBattle::ShowBossStatus); }

// The first opponent doesn't show its hit points by itself.
void FirstBattle::ShowBossStatus() { UIManager::Instance()->ShowUIForm<BossStatusPanel>(); }
