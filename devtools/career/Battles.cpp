/*
 * Plays battles on behalf of the scripted player. Choose and Start work the lift's form, and Fight
 * then runs once a frame until he is in the rest room or at the title. In each frame of a battle
 * Outcome first copies the results, then `answer` or else Attend deals with whatever the screen
 * wants. Win repeats the whole trip until a battle is won. Whatever can't go on throws Stuck.
 */
#include "devtools/career/Battles.h"

#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/GameSaveDataManager.h"
#include "devtools/career/Errand.h"
#include "devtools/career/Feet.h"
#include "devtools/career/Hands.h"
#include "devtools/career/ScriptedPlayer.h"
#include "devtools/fighter/Fighter.h"
#include "devtools/fighter/habits/PropHabits.h"
#include "engine/Log.h"
#include "engine/data/Format.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "frontend/battles/BattleInfoItem.h"
#include "frontend/battles/BattleInfoListPanel.h"
#include "frontend/battles/ChooseBattlePanel.h"
#include "player/PlayerUnit.h"
#include "player/input/PlayerInputManager.h"
#include "props/PickableProp.h"
#include "swordcasting/entities/SwordPart.h"
#include "ui/framework/UIManager.h"
#include "ui/guide/GuideTouchHintPanel.h"

static const Errand winBattle("Battle", Battles::Win);

namespace Battles {
namespace {

// What the line in the log says. The game forgets most of it once the results have been shown.
struct Outcome {
    // These values are read when an Outcome is made, so a battle and a player must exist by then.
    int id = BattleManager::currentChallengeId;
    bool isTutorial = BattleManager::IsNovice();
    int attack = PlayerUnit::Current()->statusBase.AttackMax;   // before the audience has raised it
    float seconds = 0, overtime = 0;
    double watchedAt = 0;
    int score = 0;
    bool isWon = false, wasRevived = false;

    void Watch() {
        const BattleTempResourceManager& gains = BattleManager::TempResourceManager();
        // Follows the attack up to the start of the battle and then leaves it alone, so raises
        // during the fight don't count.
        if (!BattleManager::instance->isStarted && !BattleManager::instance->hasEnd)
            attack = PlayerUnit::Current()->statusBase.AttackMax;
        // The last boss fights on when the battle's own clock has stopped.
        if (BattleManager::instance->hasEnd && BattleManager::instance->IsAnyBossAlive() && isWon)
            overtime += static_cast<float>(Time::Now() - watchedAt);
        // Must come after the overtime has been added, which needs the time of the previous call:
        // calls at 10.0 and 10.5 seconds add 0.5.
        watchedAt = Time::Now();
        seconds = BattleManager::battleRecordTime + overtime;
        score = gains.lastBattleScore;
        wasRevived = BattleManager::hasUsedFirstAidKitItem;
        // Comes last, as the overtime test above relies on the win noted in the previous call. The
        // frame in which a win is first seen therefore adds nothing.
        isWon = BattleManager::instance->hasEnd && !gains.isMatchLose;
    }

    void Write() const {
        const auto* row = GameConfig::BattleInfoDataDic().Find(id);
        std::string name = row          ? L10NManager::GetCurrentL10NContentByKey((*row)->name)
                           : isTutorial ? "the tutorial"
                                        : "unlisted";
        Log::Info(
            Format("Battle: {0} | {1} | {2} | {3:0} s | grade {4} | gold {5} | fans {6} | attack {7}{8}", id,
                   name, isWon ? "won" : "lost", seconds, BattleScoreChecker::GetResultStringByScore(score),
                   GameSaveDataManager::GetGold(), GameSaveDataManager::GetFansCount(), attack,
                   wasRevived ? " | first aid" : ""));
    }
};

// Parts of swords before gold.
Ref<PickableProp> NextSpoil(const Fighter& fighter) {
    Ref<PickableProp> part = CollectsProps::Nearest(
        fighter, [](PickableProp& prop, float) { return bool(prop.Get<SwordPart>()); });
    // Gold is looked for only when no part is found, even if gold lies nearer.
    if (part) return part;
    return CollectsProps::Nearest(fighter, [](PickableProp& prop, float) { return prop.IsGoldTypeProp(); });
}

// While the audience cheers.
Routine GatherSpoils() {
    auto isCheering = [] {
        Ref<BattleManager> battle = BattleManager::instance;
        // The battle is tested for null first because the other conditions read from it.
        return battle && battle->hasEnd && battle->IsAllBossDead() && !Eyes::TopForm() &&
               PlayerInputManager::PlayerActionEnabled() && PlayerUnit::Current()->IsAlive();
    };
    if (!isCheering()) co_return;
    constexpr float Stretch = 0.3f;   // seconds until he looks at the screen again
    Ref<Fighter> fighter = ScriptedPlayer::instance->CurrentFighter();
    // The stretch is short so that control soon returns to Fight, which can then record the
    // results and notice new forms. The cheering is tested in each frame, because a form or the
    // end of the scene can interrupt it.
    for (double end = Time::Real() + Stretch; Time::Real() < end && isCheering(); co_await NextFrame()) {
        Ref<PickableProp> spoil = NextSpoil(*fighter);
        // Steers along the way to the spoil, and stands still when nothing is left.
        Fighter::Steer(spoil ? spoil->Position() - fighter->Here() : Zero);
    }
}

Routine DoWhatGuideAsks(Ref<ActionGuideForm> guide) {
    int action = guide->AskedAction();
    // Moving is the one request that a press can't fulfil. He walks forward for 0.2 seconds
    // instead, and has to be stopped afterwards or he would keep walking.
    if (action != InputConsts::Move_Vertical) co_return co_await Hands::Press(action);
    Fighter::Steer(Forward);
    co_await RealSeconds(0.2);
    Fighter::Steer(Zero);
}

// He takes a first-aid kit when he has one, but watches no video.
Routine Attend() {
    Ref<ConfirmPanel> question = Eyes::Top<ConfirmPanel>();
    if (question && !Eyes::Top<ConfirmWatchAdPanel>())
        co_return co_await Hands::Click(question->confirmButton);
    // From here on the order is one of priority: getting on, the guide's request, spoils and at
    // last any key. A step that has acted ends the turn, and the next frame looks at the screen
    // anew.
    if (co_await Hands::GetOn()) co_return;
    Ref<GuideTouchHintPanel> guide = UIManager::Instance()->GetUIForm<GuideTouchHintPanel>();
    // An asked action of -1 means that the guide wants nothing pressed.
    if (guide && guide->IsShow() && guide->AskedAction() != -1) co_return co_await DoWhatGuideAsks(guide);
    co_await GatherSpoils();
    // While the player can act, the fight is left to his Fighter. Otherwise he is stopped, and a
    // key is pressed to get past whatever holds the game up.
    if (PlayerInputManager::PlayerActionEnabled()) co_return;
    Fighter::Steer(Zero);
    co_await Hands::AnyKey();
}

}   // namespace

Task<Ref<ChooseBattlePanel>> Choose(int challengeId) {
    Ref<ChooseBattlePanel> form = co_await Hands::Reach<ChooseBattlePanel>();
    for (size_t list = 0; list < form->lists.size(); ++list) {
        for (Ref<BattleInfoItem> row : form->lists[list]->Items()) {
            if (row->ChallengeData().challengeId != challengeId) continue;
            // The list's own toggle comes before the row's, since the row may be in a list that
            // isn't the chosen one. Toggles and lists share their index.
            co_await Hands::Choose(form->toggles[list]);
            co_await Hands::Choose(row->toggle);
            co_return form;
        }
    }
    throw Stuck(Format("sees no battle {0} at the lift", challengeId));
}

Routine Start(int challengeId) {
    Ref<ChooseBattlePanel> form = co_await Choose(challengeId);
    co_await Hands::Click(form->m_StartBattleButton);
}

Task<bool> Fight(std::function<Task<bool>()> answer) {
    constexpr float Longest = 900;   // seconds for one stage
    co_await Hands::WaitFor("the battle", Eyes::IsInBattle);
    // Made only after the wait, because its first values come from the running battle.
    Outcome outcome;
    Ref<BattleManager> stage;
    for (double end = 0; !Eyes::IsInRestRoom() && !Eyes::IsAtTitle(); co_await NextFrame()) {
        // Between two stages there may be no battle. Such frames are passed over, and the outcome
        // keeps what it saw last.
        if (!Eyes::IsInBattle()) continue;
        // A battle may have several stages, each with a BattleManager of its own. A new one, the
        // first included, sets the limit to 900 seconds from now, so the limit holds per stage and
        // not for the whole battle.
        if (std::exchange(stage, BattleManager::instance) != stage) end = Time::Real() + Longest;
        if (Time::Real() > end) throw Stuck(Format("battle {0} doesn't end", outcome.id));
        outcome.Watch();
        bool isAnswered = false;
        if (answer) isAnswered = co_await answer();
        // Left out when `answer` has acted, so that the two don't both act on one screen.
        if (!isAnswered) co_await Attend();
    }
    // At the title there is no rest room to settle in, so only the line in the log is left to do.
    if (Eyes::IsInRestRoom()) co_await Hands::Settle();
    outcome.Write();
    co_return outcome.isWon;
}

Routine Win(int challengeId) {
    for (int tries = 0; tries < ScriptedPlayer::MostTries; ++tries) {
        co_await Feet::Use("Lift");
        co_await Start(challengeId);
        // A lost battle leads back to the lift for another try. The tries are limited, so a battle
        // that is too hard ends in Stuck and not in an endless loop.
        if (co_await Fight()) co_return;
    }
    throw Stuck(Format("can't win battle {0}", challengeId));
}

}   // namespace Battles
