#pragma once

#include "engine/Routine.h"
#include "engine/input/Keys.h"

class Control;

// What the scripted player holds. He uses nothing else in forms, so a career with one device shows that this one
// will do.
class PlayedDevice {
public:
    static PlayedDevice& Current();   // keyboard and mouse, until the errand "Pad" or "Touch"

    virtual ~PlayedDevice() = default;
    // Does one step toward it; true when that was the click. The control may have gone meanwhile.
    virtual Task<bool> TryToClick(Ref<Control> control) = 0;
    virtual Routine Press(int action) = 0;
    virtual Routine AnyKey() = 0;   // one that means nothing else
    virtual Routine Leave() = 0;    // the top form, or the app's page

    static Routine Tap(Input::Element key);

protected:
    static constexpr float DownTime = 0.07f, UpTime = 0.15f;   // real seconds of a press
    static constexpr const char* WaysOut[] = {"Cancel", "Back", "Close", "Complete",
                                              "Combine"};   // as controls are named

    static Routine TapBinding(int action, Input::Controller controller);
    static Vec2 MiddleOf(const SceneObject& object);
    // Whether a press in its middle meets it, also a moment later.
    static Task<bool> LiesOpen(Ref<Control> control);
    // Toward its list's middle, in pixels; zero when it is well in sight or in no list.
    static Vec2 WayIntoSight(const Control& control);
};

class KeyboardAndMouse : public PlayedDevice {
public:
    Task<bool> TryToClick(Ref<Control> control) override;
    Routine Press(int action) override;
    Routine AnyKey() override;
    Routine Leave() override;
};

class Fingers : public PlayedDevice {
public:
    Task<bool> TryToClick(Ref<Control> control) override;
    Routine Press(int action) override;
    Routine AnyKey() override;
    Routine Leave() override;

private:
    Routine Stroke(Vec2 from, Vec2 to);
};

class Pad : public PlayedDevice {
public:
    Task<bool> TryToClick(Ref<Control> control) override;
    Routine Press(int action) override;
    Routine AnyKey() override;
    Routine Leave() override;
};
