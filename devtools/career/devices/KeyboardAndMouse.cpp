/*
 * Plays with the mouse for controls and the keyboard for actions. TryToClick takes one step per
 * call: false means that it only scrolled, or didn't find the control open, and has to be called
 * again.
 */
#include "devtools/career/devices/PlayedDevice.h"
#include "engine/input/Feed.h"
#include "engine/ui/controls/Control.h"
#include "engine/ui/controls/ScrollView.h"

Task<bool> KeyboardAndMouse::TryToClick(Ref<Control> control) {
    if (const Vec2 way = WayIntoSight(*control); way != Vec2(0)) {
        Input::Feed::MoveMouse(MiddleOf(*control->object->GetAbove<ScrollView>()->object));
        // For the way (0, -340) the wheel turns by 1, for (0, 340) by -1.
        Input::Feed::TurnWheel({0, way.x > 0 || way.y < 0 ? 1 : -1});
        co_await RealSeconds(UpTime);
        co_return false;
    }
    Input::Feed::MoveMouse(MiddleOf(*control->object));
    if (!co_await LiesOpen(control)) co_return false;
    co_await Tap(Input::MouseElement::Left);
    co_return true;
}

Routine KeyboardAndMouse::Press(int action) { return TapBinding(action, Input::Controller::Keyboard); }
Routine KeyboardAndMouse::AnyKey() { return Tap(Input::Key::N); }
Routine KeyboardAndMouse::Leave() { return Tap(Input::Key::Escape); }
