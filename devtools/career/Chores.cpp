/*
 * Does the scripted player's chores between battles by working the game's own forms. DoAll runs
 * them in a fixed order, and they look at the plot data or the scene to find out whether there is
 * something to do. Side stories and seats are checked against the plot data afterwards, and throw
 * Stuck if nothing has changed. OpenApp is the common way to a page of the app.
 */
#include "devtools/career/Chores.h"

#include "core/config/records/SkillChipInfo.h"
#include "core/save/GamePlotData.h"
#include "devtools/career/Errand.h"
#include "devtools/career/Feet.h"
#include "devtools/career/Hands.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "online/activities/DailyActivityPanel.h"
#include "player/input/InputConsts.h"
#include "skills/chips/panel/SkillChipButton.h"
#include "skills/chips/panel/SkillChipPanel.h"
#include "skills/chips/panel/SkillChipUIItem.h"
#include "social/KorvaleSystem.h"
#include "social/blog/MicroblogPostPanel.h"
#include "social/fans/FansItem.h"
#include "social/fans/FansSlot.h"
#include "social/fans/FansSlotPanel.h"
#include "social/fans/FansViewer.h"
#include "ui/markers/HudHintItem.h"
#include "ui/story/StoryChoicePanel.h"

#include <algorithm>

// The lambda drops the errand's number, which the chores have no use for.
static const Errand doChores("Chores", [](int) { return Chores::DoAll(); });

namespace Chores {
namespace {

Ref<SceneObject> TellerOfSideStory() {
    for (const Ref<HudHintItem>& marker : Scenes::FindAll<HudHintItem>()) {
        if (marker->Icon() == HudHintItem::IconType::SidePlotTalk) return marker->Target();
    }
    // Null when no marker offers a side story, which ends the loop in HearSideStories.
    return nullptr;
}

// Here he says yes.
Routine HearSideStories() {
    // The markers are searched again after each story, so one that appears meanwhile is heard as
    // well.
    while (Ref<SceneObject> teller = TellerOfSideStory()) {
        // The count is kept to prove progress. If it is the same afterwards, the same marker could
        // be found again and again, so the chore throws.
        size_t heard = Eyes::Plot().hasPassedSidePlotIndexList.size();
        co_await Feet::Use(teller);
        // A choice also ends the wait, because the story doesn't go on by itself there; he then
        // takes the first answer.
        co_await Hands::GetOnUntil("the story's end",
                                   [] { return Eyes::IsFree() || Eyes::Top<StoryChoicePanel>(); });
        if (auto choices = Eyes::Top<StoryChoicePanel>())
            co_await Hands::Click(choices->list->Child(0)->Get<Button>());
        co_await Hands::Settle();
        if (Eyes::Plot().hasPassedSidePlotIndexList.size() == heard) throw Stuck("a side story isn't told");
        Log::Info("Chore: heard a side story");
    }
}

Routine CheckIn() {
    if (!Eyes::Plot().canCheckInToday) co_return;
    co_await Hands::Click("ActivityButtons/Daily");
    co_await Hands::Reach<DailyActivityPanel>();
    co_await Hands::Click("Check-in Tab");
    // The button may be absent although the plot allows a check-in. He then just leaves the page.
    if (Eyes::FindControl("Check In")) {
        co_await Hands::Click("Check In");
        Log::Info("Chore: checked in");
    }
    co_await Hands::Settle();
}

bool IsSeated(int fan) {
    // The dictionary goes from seat to fan, so its values have to be searched.
    return std::ranges::any_of(Eyes::Plot().fansIdDic,
                               [fan](const auto& seat) { return seat.second == fan; });
}

// The latest one takes the seat whose turn it is.
Routine SeatFan() {
    const std::vector<int>& fans = Eyes::Plot().unlockedFansIDList;
    if (fans.empty() || IsSeated(fans.back())) co_return;
    // Copied before the first wait, so that the check at the end asks about the same fan even if
    // the list has changed by then.
    int fan = fans.back();
    co_await OpenApp("Fans");
    Ref<FansSlotPanel> seats = Scenes::Find<FansSlotPanel>();
    // The chapter picks the seat, wrapping around: with 4 seats, chapter 6 takes index 2. Newer
    // fans thus replace older ones in turn.
    Ref<FansSlot> seat = seats->FansSlots()[static_cast<size_t>(Eyes::Chapter()) % seats->FansSlots().size()];
    co_await Hands::Choose(seat);
    co_await Hands::Click(seats->configFansButton);
    Ref<FansViewer> list = Scenes::Find<FansViewer>();
    co_await Hands::Choose(
        *std::ranges::find(list->FansItems(), fan, [](auto& item) { return item->fansId; }));
    co_await Hands::Click(list->confirmButton);
    co_await Hands::Settle();
    if (!IsSeated(fan)) throw Stuck("a fan doesn't take the seat");
    Log::Info("Chore: seated a fan");
}

Routine FillChipSlot(Ref<SkillChipPanel> form, Ref<SkillChipButton> slot) {
    co_await Hands::Click(slot->Get<Button>());
    for (Ref<SkillChipUIItem> item : form->chipSelector->GetAllBelow<SkillChipUIItem>()) {
        const SkillChipConfigData& chip = item->Data();
        // The first chip that is real, unlocked and not in another slot will do.
        if (chip.skillChipType == SkillChipType::None || chip.isLocked || chip.isUsing) continue;
        co_await Hands::Choose(item);
        co_await Hands::Click(form->confirmButton);
        // Ends the routine as well as logging, so one slot gets one chip.
        co_return Log::Info("Chore: installed a chip");
    }
    // With no chip left the selection is cancelled and the slot stays empty, which is no failure.
    co_await Hands::Click(form->cancelButton);
}

Routine InstallChips() {
    auto isEmpty = [](const auto& slot) { return slot.second == SkillChipType::None; };
    // Spares him the walk when he has no chips or no slot is empty.
    if (Eyes::Plot().unlockedSkillChips.empty() || std::ranges::none_of(Eyes::Plot().skillChipDic, isEmpty))
        co_return;
    co_await Feet::Use("Solder");
    Ref<SkillChipPanel> form = co_await Hands::Reach<SkillChipPanel>();
    for (Ref<SkillChipButton> slot : form->chipButtons->GetAllBelow<SkillChipButton>()) {
        if (slot->Chip() == SkillChipType::None) co_await FillChipSlot(form, slot);
    }
    co_await Hands::Click(form->completeButton);
    co_await Hands::Settle();
}

Routine Post() {
    // Runs until no such button is left, so several posts can be made in one go. It relies on each
    // button going away once its post is set.
    while (Ref<MicroblogPrepostButton> button = Scenes::Find<MicroblogPrepostButton>()) {
        co_await Hands::Click(button->Get<Button>());
        Ref<MicroblogPostPanel> form = co_await Hands::Reach<MicroblogPostPanel>();
        co_await Hands::Click(form->setButton);
        co_await Hands::Settle();
        Log::Info("Chore: posted");
    }
}

}   // namespace

// The tab is taken by value, because a coroutine's parameter must outlive its waits.
Routine OpenApp(std::string tab) {
    co_await Hands::Settle();
    co_await Hands::Press(InputConsts::Menu);
    co_await Hands::GetOnUntil("the app", KorvaleSystem::HasInput);
    co_await Hands::Click("Tabs/" + tab);
    // Waited for a second time, since changing the tab may hold up input again.
    co_await Hands::GetOnUntil("the app's page", KorvaleSystem::HasInput);
}

Routine DoAll() {
    co_await HearSideStories();
    co_await CheckIn();
    // With 0 the sword is raised to the level of the chapter's boss and no further.
    co_await TendSword(0);
    co_await Shop();
    co_await DressUp();
    co_await SeatFan();
    co_await InstallChips();
    co_await Post();
}

}   // namespace Chores
