#include "devtools/career/Hands.h"

#include "devtools/career/Errand.h"
#include "engine/input/Feed.h"
#include "engine/input/Input.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Toggle.h"
#include "frontend/BattleResultRewardDetailPanel.h"
#include "frontend/ConfirmPanel.h"
#include "online/cloud/EnterPlayerNamePanel.h"
#include "social/KorvaleSystem.h"
#include "ui/guide/FakeConsolePanel.h"
#include "ui/guide/GuideHintPanel2.h"
#include "ui/rewards/GetRewardsPanel.h"
#include "ui/rewards/QueuedPopUp.h"
#include "ui/story/StoryChoicePanel.h"
#include "ui/story/StoryDialoguePanel.h"

namespace Hands {

static constexpr float KeyDownTime = 0.07f, KeyUpTime = 0.15f;   // real seconds

Routine Tap(Input::Element key) {
    Input::Feed::Press(key);
    co_await RealSeconds(KeyDownTime);
    Input::Feed::Release(key);
    co_await RealSeconds(KeyUpTime);
}

Routine AnyKey() { return Tap(Input::Key::N); }

Routine Press(int action) {
    Input::SetVirtualButton(action, true);
    co_await RealSeconds(KeyDownTime);
    Input::SetVirtualButton(action, false);
    co_await RealSeconds(KeyUpTime);
}

Routine WaitFor(std::string what, std::function<bool()> condition, float limit) {
    if (condition()) co_return;
    bool hasCome = co_await Until(condition, limit);
    if (!hasCome) throw Stuck("waited in vain for " + what);
}

// --- The mouse

static Vec2 MiddleOf(const SceneObject& object) { return object.Get<Rect>()->ScreenBox().Center(); }

static void PointAt(const Control& control) {
    constexpr float Rim = 8;   // pixels of a list that its mask may hide
    Vec2 place = MiddleOf(*control.object);
    Ref<ScrollView> list = control.object->GetAbove<ScrollView>();
    if (!list || list->Viewport().ScreenBox().Grown(-Rim).Contains(place))
        return Input::Feed::MoveMouse(place);
    Vec2 middle = MiddleOf(*list->object);
    bool isBefore = list->vertical ? place.y > middle.y : place.x < middle.x;
    Input::Feed::MoveMouse(middle);
    Input::Feed::TurnWheel({0, isBefore ? 1 : -1});
}

// It may have gone by the time the mouse is there.
static Task<bool> TryToClick(Ref<Control> control) {
    constexpr float Glance = 0.1f;
    if (!Eyes::CanUse(control)) co_return false;
    Vec2 place = MiddleOf(*control->object);
    PointAt(*control);
    co_await RealSeconds(Glance);
    Ref<SceneObject> under = UI::UnderPointer();
    bool isStill = Eyes::CanUse(control) && MiddleOf(*control->object) == place;
    if (!isStill || !under || under->GetAbove<Control>() != control) co_return false;
    co_await Tap(Input::MouseElement::Left);
    co_return true;
}

Routine Click(Ref<Control> control) {
    std::string path = control->object->Path();
    for (double end = Time::Real() + Patience; Time::Real() < end;) {
        if (co_await TryToClick(control)) co_return;
        co_await NextFrame();
    }
    Ref<SceneObject> under = UI::UnderPointer();
    throw Stuck("can't click " + path + "; the mouse is over " + (under ? under->Path() : "nothing"));
}

Routine Click(std::string path) {
    co_await WaitFor("the control " + path, [&] { return bool(Eyes::FindControl(path)); });
    co_await Click(Eyes::FindControl(path));
}

Routine Choose(Ref<Component> entry) {
    if (!entry->Get<Toggle>()->IsOn()) co_await Click(entry->Get<Toggle>());
}

// --- Getting on

static bool WaitsForAnyKey() {
    using Eyes::Top;
    return Top<StoryDialoguePanel>() || Top<GuideHintPanel2>() || Top<FakeConsolePanel>() ||
           Top<QueuedPopUp>() || Top<GetRewardsPanel>() || Top<BattleResultRewardDetailPanel>();
}

static Ref<Control> WayOn() {
    if (auto results = Eyes::Top<BattleResultRewardDetailPanel>()) return results->continueButton;
    if (auto choices = Eyes::Top<StoryChoicePanel>()) return choices->list->Children().back()->Get<Button>();
    if (auto name = Eyes::Top<EnterPlayerNamePanel>()) return name->m_ConfirmButton;   // as it is proposed
    if (auto question = Eyes::Top<ConfirmPanel>())
        return Eyes::CanUse(question->cancelButton) ? question->cancelButton : question->confirmButton;
    return nullptr;
}

Task<bool> GetOn() {
    if (Eyes::CanUse(WayOn())) {
        co_await TryToClick(WayOn());
    } else if (WaitsForAnyKey()) {
        co_await AnyKey();
    } else if (Eyes::IsInRestRoom() && (Eyes::TopForm() || KorvaleSystem::IsShow())) {
        co_await Tap(Input::Key::Escape);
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
