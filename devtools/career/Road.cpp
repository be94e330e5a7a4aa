// The errands that lead through the story: from the title to the rest room, along the markers, and out again.
#include "battle/BattleManager.h"
#include "core/save/GamePlotData.h"
#include "core/save/GameSaveDataManager.h"
#include "core/save/forms/SaveSlotPanel.h"
#include "devtools/career/Battles.h"
#include "devtools/career/Chores.h"
#include "devtools/career/Errand.h"
#include "devtools/career/Feet.h"
#include "devtools/career/Hands.h"
#include "devtools/career/ScriptedPlayer.h"
#include "engine/data/Format.h"
#include "engine/services/Dates.h"
#include "engine/services/Service.h"
#include "engine/ui/controls/Button.h"
#include "frontend/HomePanel.h"
#include "frontend/battles/BattleInfoItem.h"
#include "frontend/battles/BattleInfoListPanel.h"
#include "frontend/battles/ChooseBattlePanel.h"
#include "social/KorvaleSystem.h"
#include "ui/hud/HudHintManager.h"

#include <algorithm>

namespace {

// Its lessons ask for what only those fighters do who listen to the audience.
Routine PlayTutorial() {
    ScriptedPlayer::instance->StandIn("showman");
    co_await Battles::Fight();
    ScriptedPlayer::instance->StandIn("");
}

// Continues the game of the first slot, or begins one there; or begins one in the second or third.
Routine EnterGame(int slot) {
    if (Eyes::IsInRestRoom()) co_return;
    for (double end = Time::Real() + Hands::Patience; !Eyes::IsAtTitle(); co_await Hands::AnyKey()) {
        if (Time::Real() > end) throw Stuck("the title doesn't come");
    }
    Ref<HomePanel> title = co_await Hands::Reach<HomePanel>();
    const bool continues = slot < 2 && Eyes::CanUse(title->continueGameButton);
    co_await Hands::Click(continues ? title->continueGameButton : title->newGameButton);
    co_await Hands::Reach<SaveSlotPanel>();
    const std::string slotName = slot < 2 ? "First" : slot == 2 ? "Second" : "Third";
    co_await Hands::Click("Slots/" + slotName);
    co_await Hands::WaitFor("the game to begin", [] { return Eyes::IsInRestRoom() || Eyes::IsInBattle(); });
    if (Eyes::IsInBattle()) co_await PlayTutorial();
    co_await Hands::Settle();
}

Routine SaveAndQuit(int) {
    co_await Chores::OpenApp("System");
    co_await Hands::Click("Options/Quit");
    co_await Hands::Click("Quit/Confirm");
    co_await Hands::WaitFor("the title", Eyes::IsAtTitle);
}

// The button has taken the marker's place when he stands there already.
Ref<SceneObject> MarkedPlace() {
    const HudHintManager& markers = *HudHintManager::instance;
    for (const Ref<HudHintItem>& marker :
         {markers.plotHudHint(), markers.matchHudHint(), markers.npcHudHint()}) {
        if (marker->Target() && marker->Target() != markers.m_PerformanceMatchTransform)
            return marker->Target();
    }
    throw Stuck("no marker shows the way");
}

// The lift's form has to offer by itself what comes next.
Task<int> OfferedBattle() {
    Ref<ChooseBattlePanel> form = co_await Hands::Reach<ChooseBattlePanel>();
    Ref<BattleInfoItem> row = form->currentSelectedPanel->CurrentSelectedItem;
    if (!row || !row->IsUnlocked()) throw Stuck("the lift offers no battle");
    if (row->BossIndex() != -1 && row->BossIndex() != Eyes::Chapter())
        throw Stuck(Format("the lift offers boss {0}", row->BossIndex()));
    co_return row->ChallengeData().challengeId;
}

Routine FollowMarkersToLift() {
    while (MarkedPlace()->Parent()->Name() != "Lift") {
        int before = Eyes::Plot().StoryPlotIndex();
        co_await Feet::Use(MarkedPlace());
        co_await Hands::Settle();
        if (Eyes::Plot().StoryPlotIndex() == before) throw Stuck("the marker leads to nothing new");
    }
}

// Until only the battles of this chapter are left; beyond the last one, through the credits to the title.
Routine PlayStory(int chapter) {
    constexpr int LossesForLevel = 2;   // after so many he wants a better sword
    int losses = 0, tendedChapter = 0;
    while (Eyes::IsInRestRoom() && Eyes::Plot().GameStoryRound == 1) {
        co_await FollowMarkersToLift();
        if (std::exchange(tendedChapter, Eyes::Chapter()) != tendedChapter) co_await Chores::DoAll();
        co_await Chores::TendSword(losses / LossesForLevel);
        if (Eyes::Chapter() >= chapter) co_return;
        co_await Feet::Use(MarkedPlace());
        int battle = co_await OfferedBattle();
        co_await Battles::Start(battle);
        bool isWon = co_await Battles::Fight();
        losses = isWon ? 0 : losses + 1;
        if (losses >= ScriptedPlayer::MostTries) throw Stuck(Format("can't win battle {0}", battle));
    }
}

// Through the ending, and from the title into the next playthrough.
Routine ReachRound(int round) {
    constexpr int BeyondLastChapter = 15;
    while (Eyes::Plot().GameStoryRound < round) {
        int before = Eyes::Plot().GameStoryRound;
        co_await PlayStory(BeyondLastChapter);
        co_await EnterGame(0);
        if (Eyes::Plot().GameStoryRound != before + 1) throw Stuck("the ending isn't kept");
    }
    if (round > 1 && !GameSaveDataManager::GetBool("hasSeenEpilogue"))
        throw Stuck("nobody tells the epilogue");
}

// Off-screen every run begins on the same day.
Routine LetDaysPass(int days) {
    Service<Dates>().Set(Service<Dates>().Now().AddDays(days));
    co_return;
}

const Errand enterGame("Enter", EnterGame), saveAndQuit("Quit", SaveAndQuit), playStory("Story", PlayStory),
    reachRound("Round", ReachRound), letDaysPass("Day", LetDaysPass);

}   // namespace
