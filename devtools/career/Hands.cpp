#include "devtools/career/Hands.h"

#include "battle/rest/workout/WorkoutQtePanel.h"
#include "devtools/career/Errand.h"
#include "devtools/career/devices/PlayedDevice.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "frontend/BattleResultRewardDetailPanel.h"
#include "frontend/ConfirmPanel.h"
#include "frontend/EscMenu.h"
#include "online/cloud/EnterPlayerNamePanel.h"
#include "social/KorvaleSystem.h"
#include "ui/guide/FakeConsolePanel.h"
#include "ui/guide/GuideHintPanel2.h"
#include "ui/rewards/GetRewardsPanel.h"
#include "ui/rewards/QueuedPopUp.h"
#include "ui/story/StoryChoicePanel.h"
#include "ui/story/StoryDialoguePanel.h"

namespace Hands {

Routine AnyKey() { return PlayedDevice::Current().AnyKey(); }
Routine Press(int action) { return PlayedDevice::Current().Press(action); }

Routine WaitFor(std::string what, std::function<bool()> condition, float limit) {
    if (condition()) co_return;
    bool hasCome = co_await Until(condition, limit);
    if (!hasCome) throw Stuck("waited in vain for " + what);
}

static Task<bool> TryToClick(Ref<Control> control) {
    if (!Eyes::CanUse(control)) co_return false;
    co_return co_await PlayedDevice::Current().TryToClick(control);
}

static Routine ClickUnless(Ref<Control> control, std::function<bool()> isDone) {
    std::string path = control->object->Path();
    for (double end = Time::Real() + Patience; Time::Real() < end;) {
        if (isDone()) co_return;
        if (co_await TryToClick(control)) co_return;
        co_await NextFrame();
    }
    auto name = [](Ref<SceneObject> object) { return object ? object->Path() : "nothing"; };
    throw Stuck("can't click " + path + "; the mouse is over " + name(UI::UnderPointer()) + ", selected is " +
                name(UI::Selected()));
}

Routine Click(Ref<Control> control) {
    return ClickUnless(control, [] { return false; });
}

Routine Click(std::string path) {
    co_await WaitFor("the control " + path, [&] { return bool(Eyes::FindControl(path)); });
    co_await Click(Eyes::FindControl(path));
}

// With a pad, many turn on as soon as they are selected.
Routine Choose(Ref<Component> entry) {
    Ref<Toggle> toggle = entry->Get<Toggle>();
    return ClickUnless(toggle, [toggle] { return toggle && toggle->IsOn(); });
}

// --- Getting on

static bool WaitsForAnyKey() {
    using Eyes::Top;
    return Top<StoryDialoguePanel>() || Top<GuideHintPanel2>() || Top<FakeConsolePanel>() ||
           Top<QueuedPopUp>() || Top<GetRewardsPanel>() || Top<BattleResultRewardDetailPanel>() ||
           Top<WorkoutQtePanel>();
}

static Ref<Control> WayOn() {
    if (auto results = Eyes::Top<BattleResultRewardDetailPanel>()) return results->continueButton;
    if (auto choices = Eyes::Top<StoryChoicePanel>()) return choices->list->Children().back()->Get<Button>();
    if (auto menu = Eyes::Top<EscMenu>()) return menu->continueGameButton;             // a phone has rung
    if (auto name = Eyes::Top<EnterPlayerNamePanel>()) return name->m_ConfirmButton;   // as it is proposed
    if (auto question = Eyes::Top<ConfirmPanel>())
        return Eyes::CanUse(question->cancelButton) ? question->cancelButton : question->confirmButton;
    return nullptr;
}

// Its answers come on after a moment without a press.
static bool IsQuestionRead() {
    return !Eyes::Top<StoryChoicePanel>() && !Eyes::Top<ConfirmPanel>() && !Eyes::Top<EnterPlayerNamePanel>();
}

Task<bool> GetOn() {
    if (Eyes::CanUse(WayOn())) {
        co_await TryToClick(WayOn());
    } else if (!IsQuestionRead()) {
        co_return false;
    } else if (WaitsForAnyKey()) {
        co_await AnyKey();
    } else if (Eyes::IsInRestRoom() && (Eyes::TopForm() || KorvaleSystem::IsShow())) {
        co_await PlayedDevice::Current().Leave();
    } else {
        co_return false;
    }
    co_return true;
}

Routine GetOnUntil(std::string what, std::function<bool()> condition, float limit) {
    for (double end = Time::Real() + limit; !condition();) {
        if (Time::Real() > end) throw Stuck("waited in vain for " + what);
        if (!co_await GetOn()) co_await NextFrame();
    }
}

Routine Settle() {
    constexpr float Calm = 0.6f;   // seconds; longer than the pause between two pop-ups
    do {
        co_await GetOnUntil("the controls to come back", Eyes::IsFree);
    } while (co_await Until([] { return !Eyes::IsFree(); }, Calm));
}

}   // namespace Hands
