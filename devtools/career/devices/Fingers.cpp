/*
 * Plays by touch: a tap is a stroke that ends where it began, and clicks, actions and ways out are
 * built from Stroke. TryToClick takes one step per call, scrolling or tapping, and says true only
 * after a tap. Press looks for the on-screen button of an action and throws if two looks find
 * none.
 */
#include "devtools/career/Errand.h"
#include "devtools/career/Eyes.h"
#include "devtools/career/devices/PlayedDevice.h"
#include "engine/Scenes.h"
#include "engine/input/Bindings.h"
#include "engine/input/Feed.h"
#include "engine/ui/controls/Control.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/TouchButton.h"
#include "player/input/InputConsts.h"

// It rests before it lifts, so that nothing is flung.
Routine Fingers::Stroke(Vec2 from, Vec2 to) {
    constexpr int Finger = 1, Steps = 4;
    // Five touches, one a frame, at 0, 0.25, 0.5, 0.75 and 1 of the way; in a tap they fall on the
    // same spot.
    for (int step = 0; step <= Steps; ++step) {
        Input::Feed::Touch(Finger, from + (to - from) * (static_cast<float>(step) / Steps));
        co_await NextFrame();
    }
    if (from != to) co_await RealSeconds(UpTime);
    Input::Feed::LiftFinger(Finger);
    co_await RealSeconds(UpTime);
}

Task<bool> Fingers::TryToClick(Ref<Control> control) {
    constexpr float LongestStroke = 100;   // pixels
    if (const Vec2 way = WayIntoSight(*control); way != Vec2(0)) {
        const Vec2 middle = MiddleOf(*control->object->GetAbove<ScrollView>()->object);
        // A way of (0, -340) is cut to (0, -100); the rest is left to later calls.
        co_await Stroke(middle, middle + glm::clamp(way, -LongestStroke, LongestStroke));
        co_return false;
    }
    if (!co_await LiesOpen(control)) co_return false;
    co_await Stroke(MiddleOf(*control->object), MiddleOf(*control->object));
    co_return true;
}

// The buttons come back with the first touch after another device.
Routine Fingers::Press(int action) {
    for (int tries = 0; tries < 2; ++tries) {
        if (Ref<Control> stick = Eyes::FindControl("Thumbs/Dash"); stick && action == InputConsts::Dodge)
            co_return co_await Stroke(MiddleOf(*stick->object), MiddleOf(*stick->object) + Vec2(0, 40));
        for (Ref<TouchButton> button : Scenes::FindAll<TouchButton>()) {
            if (button->action == action && button->IsVisible())
                co_return co_await Stroke(MiddleOf(*button->object), MiddleOf(*button->object));
        }
        co_await AnyKey();
    }
    throw Stuck("sees no button for " + Input::FindAction(action)->name);
}

Routine Fingers::AnyKey() {
    const Vec2 place = Input::ScreenSize() * Vec2(0.5f, 0.3f);
    return Stroke(place, place);
}

Routine Fingers::Leave() {
    for (const char* name : WaysOut) {
        if (Ref<Control> way = Eyes::FindControl(name); way && co_await TryToClick(way)) co_return;
    }
    // A frame passes even when there is no way out, so that a caller who loops doesn't spin.
    co_await NextFrame();
}
