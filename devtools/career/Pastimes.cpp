// The errand that tries what else there is to do in the rest room.
#include "battle/rest/workout/WorkoutQtePanel.h"
#include "core/save/GamePlotData.h"
#include "core/save/GameSaveDataManager.h"
#include "devtools/career/Errand.h"
#include "devtools/career/Feet.h"
#include "devtools/career/Hands.h"
#include "devtools/fighter/Fighter.h"
#include "engine/Scenes.h"
#include "engine/ui/controls/Button.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"
#include "social/fans/FansDollMachineSubPanel.h"
#include "swordcasting/BackpackData.h"
#include "ui/hud/HudHintManager.h"

namespace {

// Until the trophy is earned; then he misses on purpose.
Routine WorkOut(std::string weights, int trophy) {
    constexpr int TrophyScore = 100;
    constexpr float Inside = 0.05f, Outside = 0.2f;   // from the middle of the zone
    co_await Feet::Use(weights);
    Ref<WorkoutQtePanel> form = co_await Hands::Reach<WorkoutQtePanel>();
    const WorkoutGame& game = form->workoutGame;
    while (form->IsShow()) {
        co_await Hands::WaitFor("the marker", [&] {
            // The marker's distance from the middle of the zone: value 0.62 with an offset of 0.1
            // gives 0.02, a hit while the score is below 100. From 100 on he waits for more than
            // 0.2, such as value 0.85, which gives 0.25.
            float off = std::abs(game.CurrentValue() - 0.5f - game.CheckOffset());
            bool isMoment = game.Score() < TrophyScore ? off < Inside : off > Outside;
            // A closed panel ends the wait too, since no moment would come any more.
            return !form->IsShow() || (!game.duringWeightLifting && isMoment);
        });
        // Asked again, because the wait may have ended through the closing, and the key would then
        // go to whatever lies behind the panel.
        if (form->IsShow()) co_await Hands::AnyKey();
    }
    co_await Hands::Settle();
    // A trophy from an earlier workout counts as well.
    if (!BackpackData::Instance().HasItem(trophy)) throw Stuck("the " + weights + " bring no trophy");
}

Routine SitDown() {
    // Counted before he sits down, as the wait needs a number to exceed.
    int fans = GameSaveDataManager::GetFansCount();
    co_await Feet::Use("Seat");
    co_await Hands::WaitFor("a fan for sitting", [&] { return GameSaveDataManager::GetFansCount() > fans; });
    co_await Hands::AnyKey();
    co_await Hands::Settle();
}

Routine KickRobot() {
    co_await Feet::Use("Robot");
    co_await Hands::Settle();
}

Routine GrabDoll() {
    // With no tries left there is nothing to do. Otherwise the fall of this count shows that the
    // machine has taken the roll.
    int tries = Eyes::Plot().dollMachineDailyCount;
    if (tries == 0) co_return;
    co_await Feet::Use("Doll Machine");
    Ref<FansDollMachinePanel> form = co_await Hands::Reach<FansDollMachinePanel>();
    co_await Hands::Click(form->object->GetBelow<FansDollMachineSubPanel>()->rollButton);
    co_await Hands::WaitFor("the claw", [&] { return Eyes::Plot().dollMachineDailyCount < tries; });
    co_await Hands::Settle();
}

Routine WalkOver(std::string name) {
    // One point lies 2 before the middle and one 2 behind it: for a middle at z 5 he goes to 3 and
    // then to 7, which leads him across.
    constexpr Vec3 Half{0, 0, 2};
    Vec3 middle = Scenes::FindByName(name)->Position();
    co_await Feet::WalkTo(middle - Half);
    co_await Feet::WalkTo(middle + Half);
}

Routine TakePad(std::string name) {
    constexpr float FarAway = 10;
    Vec3 pad = Scenes::FindByName(name)->Position();
    // The exit must lie within 10 of the pad, or the first check would already take him for
    // carried off.
    co_await Feet::WalkTo(Scenes::FindPath(name + "/Exit")->Position());
    co_await Hands::WaitFor("the pad to carry him off", [&] {
        Vec3 way = Flat(pad - PlayerUnit::Current()->Position());
        // Within 0.3 of the middle he stops steering and waits for the pad.
        Fighter::Steer(Length(way) > 0.3f ? way : Zero);
        return Length(way) > FarAway;
    });
    // The check that ended the wait had just steered him back toward the pad.
    Fighter::Steer(Zero);
}

// Once after each win the fans along their road throw gold for it.
Routine PerformForFans() {
    if (!Eyes::Plot().isPerformanceWithGoldRewardInRestroomAvailable) co_return;
    Vec3 carpet = Scenes::FindByName("Fans Road")->Position();
    // Goes from 16 down to -16 in steps of 4, nine stops at most, and looks for a hint before
    // each; at -20 the road is used up.
    for (float along = 16; !HudHintManager::instance->playerHudHint()->Target(); along -= 4) {
        if (along < -16) throw Stuck("no fan asks for a performance");
        co_await Feet::WalkTo(carpet + Forward * along);
    }
    co_await Hands::Press(InputConsts::Perform);
    co_await Hands::WaitFor("the fans' gold",
                            [] { return !Eyes::Plot().isPerformanceWithGoldRewardInRestroomAvailable; });
    co_await Hands::Settle();
}

// The order is fixed, and whichever pastime throws keeps the later ones from being tried. The
// number is not used.
Routine TryPastimes(int) {
    co_await KickRobot();
    co_await SitDown();
    co_await GrabDoll();
    co_await PerformForFans();
    co_await WorkOut("Dumbbells", BackpackData::ATTACK_5_BUFF);
    if (BackpackData::Instance().HasItem(BackpackData::BARBELL_ID))
        co_await WorkOut("Barbell", BackpackData::CRIT_2_BUFF);
    co_await WalkOver("Piano");
    co_await WalkOver("Dance Floor");
    co_await TakePad("North Pad");
}

const Errand tryPastimes("Pastimes", TryPastimes);

}   // namespace
