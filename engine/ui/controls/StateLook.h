#pragma once

#include "engine/Color.h"
#include "engine/Component.h"
#include "engine/ui/controls/Control.h"
#include "engine/ui/sprites/Sprite.h"

class Graphic;
class Toggle;

// How a graphic differs from its usual look. What is not named stays as usual.
struct Look {
    Sprite sprite;
    Color tint = White;   // times the graphic's own colour
    Vec2 offset{0};
    float scale = 1;

    bool operator==(const Look&) const = default;
};

// Changes the graphic of its object with the state of the control on the object or above it, and may
// serve frame, icon and label alike:
//
//     "StateLook": { "pressed": { "sprite": "ui/button_pressed", "scale": 0.97 },
//                    "disabled": { "tint": "#FFFFFF66" } }
class StateLook : public Component {
public:
    Look highlighted, pressed, selected, disabled;
    Look on;           // of a toggle that is on, in its normal and highlighted states
    Look onSelected;   // of one that is on and selected; without it `selected` holds, or else `on`

    // What the present state asks for, at once. For looks changed while the game runs.
    void Apply();

    void OnCreate() override;
    void OnEnable() override;
    void OnLateUpdate() override;

    // The rest is for copies of a living one, which may be taken in any state.
    bool knowsUsual = false;
    Sprite usualSprite;
    Color usualColor;
    Look shown;

private:
    bool IsOn() const;
    Look Wanted() const;
    void Show(const Look& look);

    Ref<Control> control;
    Ref<Toggle> toggle;   // the same, if it is one
    ControlState shownState = ControlState::Normal;
    bool shownOn = false;
    Ref<Graphic> graphic;
    Color from, to;   // the tint changes over a few frames
    float faded = 1;
};
