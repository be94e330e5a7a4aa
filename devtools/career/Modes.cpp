// The errands that play what lies beside the story's road: cups, boss rushes, daily things and their boards.
#include "battle/matches/ChallengeMatchPanel.h"
#include "battle/matches/menu/ChallengeMatchTypeItem.h"
#include "battle/matches/menu/ChallengeMatchTypeSelector.h"
#include "battle/roguelike/ChooseBuffItem.h"
#include "battle/roguelike/RoguelikeBuffPanel.h"
#include "core/save/GamePlotData.h"
#include "devtools/career/Battles.h"
#include "devtools/career/Errand.h"
#include "devtools/career/Feet.h"
#include "devtools/career/Hands.h"
#include "devtools/career/ScriptedPlayer.h"
#include "engine/Random.h"
#include "engine/data/Format.h"
#include "engine/input/Feed.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Image.h"
#include "frontend/battles/ChooseBattlePanel.h"
#include "online/activities/Activities.h"
#include "online/activities/DailyActivityPanel.h"
#include "online/activities/RankingList.h"
#include "online/activities/TimedActivityQQPanel.h"
#include "ui/framework/UIManager.h"

#include <algorithm>

namespace {

// --- The challenge cup

Task<Ref<ChallengeMatchPanel>> OpenSeries(int series) {
    co_await Feet::Use("Cup");
    Ref<ChallengeMatchPanel> form = co_await Hands::Reach<ChallengeMatchPanel>();
    co_await Hands::Click(form->typeSelector->typeItems.at(static_cast<size_t>(series - 1))->Get<Toggle>());
    co_return form;
}

Routine WinCup(int series) {
    for (int losses = 0; losses < ScriptedPlayer::MostTries;) {
        Ref<ChallengeMatchPanel> form = co_await OpenSeries(series);
        if (Eyes::CanUse(form->getRewardButton)) {
            co_await Hands::Click(form->getRewardButton);
            co_await Hands::WaitFor("the reward", [&] { return form->rewardTakenMarker->IsActive(); });
            co_return co_await Hands::Settle();
        }
        co_await Hands::Click(form->startButton);
        losses += !co_await Battles::Fight();
    }
    throw Stuck(Format("can't win cup {0}", series));
}

// --- Boss rushes

Task<bool> TakeAnyCard() {
    Ref<RoguelikeBuffPanel> offer = UIManager::Instance()->GetUIForm<RoguelikeBuffPanel>();
    if (!offer || !offer->IsShow()) co_return false;
    co_await Hands::Click(Random::Pick(offer->cards)->Get<Button>());
    co_await Hands::WaitFor("the cards to go", [&] { return !offer || !offer->IsShow(); });
    co_return true;
}

Routine WinRush(int challengeId) {
    for (int tries = 0; tries < ScriptedPlayer::MostTries; ++tries) {
        co_await Feet::Use("Lift");
        co_await Battles::Start(challengeId);
        if (co_await Battles::Fight(TakeAnyCard)) co_return;
    }
    throw Stuck(Format("can't win boss rush {0}", challengeId));
}

// --- Boards

Routine FindOwnRow(Ref<BaseUIForm> form) {
    co_await Hands::WaitFor("his own row on the board", [&] {
        return std::ranges::any_of(form->object->GetAllBelow<DailyChallengeRankingPlayerItem>(),
                                   [](const auto& row) { return row->m_Bg->sprite == row->m_SelfSprite; });
    });
}

Routine LookAtBoard(int challengeId) {
    co_await Feet::Use("Lift");
    Ref<ChooseBattlePanel> form = co_await Battles::Choose(challengeId);
    co_await Hands::Click(form->m_RankingButton);
    co_await FindOwnRow(form);
    co_await Hands::Settle();
}

// --- Daily things

Task<Ref<DailyActivityPanel>> OpenDailyPage(std::string tab) {
    co_await Feet::Use("Rostrum");
    Ref<DailyActivityPanel> form = co_await Hands::Reach<DailyActivityPanel>();
    co_await Hands::Click("Tabs/" + tab);
    co_return form;
}

// With the tries of one day, or of one code.
Task<Ref<DailyActivityPanel>> WinFromPage(std::string tab) {
    constexpr int Tries = 3;
    for (int tries = 0; tries < Tries; ++tries) {
        co_await OpenDailyPage(tab);
        co_await Hands::Click("Start");
        if (!co_await Battles::Fight()) continue;
        Ref<DailyActivityPanel> form = co_await OpenDailyPage(tab);
        co_await FindOwnRow(form);
        co_return form;
    }
    throw Stuck("has used up his tries");
}

Routine WinDailyChallenge(int) {
    co_await WinFromPage("Challenge Tab");
    co_await Hands::Settle();
}

Routine Write(std::string field, std::string text) {
    co_await Hands::Click(field);
    Input::Feed::Type(text);
    co_await NextFrame();
}

// With the n-th of the codes that the game knows without a server.
Routine WinRace(int code) {
    co_await OpenDailyPage("Timed Tab");
    co_await Write("Running/Code", Format("THREE-MORE-TRIES-{0:D5}", code));
    co_await Hands::Click("Running/Redeem");
    co_await Hands::WaitFor("tries", [] { return Eyes::Plot().timedActivity01ChallengeTimes > 0; });
    co_await Hands::Settle();
    co_await WinFromPage("Timed Tab");
    if (!Eyes::Plot().timedActivity01FirstPassRewardReceived) co_await Hands::Click("First Pass");
    co_await Hands::Settle();
}

// After the race has ended.
Routine TakeRacePrizes(int) {
    co_await OpenDailyPage("Timed Tab");
    co_await Hands::Click("Take Cup");
    if (Activities::HasOwnCodes()) co_return co_await Hands::Settle();   // nobody asks for a number
    co_await Hands::Click("Prize");
    co_await Hands::Reach<TimedActivityQQPanel>();
    co_await Write("Number", "12345678");
    co_await Hands::Click("Submit");
    co_await Hands::WaitFor("the number to be taken", [] { return !Eyes::Top<TimedActivityQQPanel>(); });
    co_await Hands::Settle();
}

const Errand winCup("Cup", WinCup), winRush("Rush", WinRush), lookAtBoard("Board", LookAtBoard),
    winDailyChallenge("Daily", WinDailyChallenge), winRace("Race", WinRace),
    takeRacePrizes("RacePrizes", TakeRacePrizes);

}   // namespace
