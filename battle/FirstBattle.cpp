#include "battle/FirstBattle.h"

#include "battle/BattleManager.h"
#include "engine/Timers.h"
#include "engine/input/Input.h"
#include "engine/input/Keys.h"
#include "frontend/hints/NoviceGuidePanel.h"
#include "ui/battlehud/BossStatusPanel.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(FirstBattle) {}

void FirstBattle::OnCreate() {
    constexpr int StoryAfterFirstBattle = 10;
    BattleManager::nextWinPlotID = StoryAfterFirstBattle;
    BattleManager::nextLosePlotID = StoryAfterFirstBattle;
    BattleManager::nextBossLevel = 0;   // easier than all others
    BattleManager::OnBattleStarted.Add(this, &FirstBattle::OnBattleStarted);
}

void FirstBattle::OnBattleStarted() {
    // The first opponent doesn't show its hit points by itself.
    UIManager::Instance()->ShowUIForm<BossStatusPanel>();
    ShowControls();
}

void FirstBattle::ShowControls() {
    constexpr float TimeToRead = 12;
    Ref<NoviceGuidePanel> guide = UIManager::Instance()->ShowUIForm<NoviceGuidePanel>();
    // On a touch screen the stick speaks for itself.
    if (Input::LastController() != Input::Controller::Touch) guide->MoveHint->Show();
    guide->ActionHint->Show();
    UIManager::ForceFocusPanel(nullptr);   // it is only to be looked at: the menu still opens
    Timers::After(
        TimeToRead, [guide] { guide->Close(); }, guide);
}
