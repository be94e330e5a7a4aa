/*
 * Holds the one device that is played with, and the steps its kinds share: tapping an element,
 * finding the binding of an action, and judging whether a control is in sight and uncovered.
 * Keyboard and mouse are the start; the errands Pad and Touch replace them, so they belong before
 * the errands to be played that way.
 */
#include "devtools/career/devices/PlayedDevice.h"

#include "devtools/career/Errand.h"
#include "devtools/career/Eyes.h"
#include "engine/input/Bindings.h"
#include "engine/input/Feed.h"
#include "engine/ui/Pointers.h"
#include "engine/ui/controls/Control.h"
#include "engine/ui/controls/ScrollView.h"

// Exchanging it destroys the old device, so none of its routines may still be under way then.
static std::unique_ptr<PlayedDevice> current = std::make_unique<KeyboardAndMouse>();

static Routine TakePad(int) {
    Input::Feed::ConnectGamepad(-1, "Gamepad", "scripted");
    current = std::make_unique<Pad>();
    co_return;
}

static Routine TakeFingers(int) {
    current = std::make_unique<Fingers>();
    co_return;
}

static const Errand takePad("Pad", TakePad), takeFingers("Touch", TakeFingers);

PlayedDevice& PlayedDevice::Current() { return *current; }

Routine PlayedDevice::Tap(Input::Element key) {
    Input::Feed::Press(key);
    co_await RealSeconds(DownTime);
    Input::Feed::Release(key);
    co_await RealSeconds(UpTime);
}

Routine PlayedDevice::TapBinding(int action, Input::Controller controller) {
    for (const Input::Binding& binding : Input::Bindings(action)) {
        if (binding.element.controller == controller) return Tap(binding.element);
    }
    throw Stuck("has no button for " + Input::FindAction(action)->name);
}

Vec2 PlayedDevice::MiddleOf(const SceneObject& object) { return object.Get<Rect>()->ScreenBox().Center(); }

Task<bool> PlayedDevice::LiesOpen(Ref<Control> control) {
    constexpr float Glance = 0.1f;
    const Vec2 place = MiddleOf(*control->object);
    co_await RealSeconds(Glance);
    Ref<SceneObject> under = Pointers::At(place);
    // The exact comparison turns away a control that is still sliding.
    co_return Eyes::CanUse(control) && MiddleOf(*control->object) == place&& under &&
        under->GetAbove<Control>() == control;
}

Vec2 PlayedDevice::WayIntoSight(const Control& control) {
    constexpr float Rim = 12;   // pixels
    const Vec2 place = MiddleOf(*control.object);
    Ref<ScrollView> list = control.object->GetAbove<ScrollView>();
    if (!list || list->Viewport().ScreenBox().Grown(-Rim).Contains(place)) return {0, 0};
    // With the list's middle at (400, 300), the control at (400, 640) and only vertical scrolling,
    // the way is (0, -340).
    return (MiddleOf(*list->object) - place) * Vec2(list->horizontal, list->vertical);
}
