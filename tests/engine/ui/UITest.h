#pragma once

#include "engine/input/Feed.h"
#include "engine/input/Input.h"
#include "engine/runtime/Builder.h"
#include "engine/runtime/DataFile.h"
#include "engine/runtime/Systems.h"
#include "engine/runtime/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UI.h"
#include "tests/support/EngineTest.h"

// The game's own templates on a canvas of 1920 x 1080, where a unit is a pixel.
class UITest : public EngineTest {
public:
    explicit UITest(const EngineSettings& settings = Settings()) : EngineTest(settings) {
        canvas = SceneObject::New("Screen");
        canvas->Add<Canvas>();
    }

    static EngineSettings Settings() {
        EngineSettings settings = GameSettings();
        settings.width = 1920;
        settings.height = 1080;
        return settings;
    }

    // An object on the canvas from the text of a data file, laid out.
    Ref<SceneObject> Make(const std::string& data) {
        Value parsed = ParseData(data, "the test");
        Builder builder("the test");
        SceneObject* made = builder.Make(parsed);
        builder.ReadFields();
        World::Place(made, canvas.Get());
        UI::Layout();
        return made;
    }

    // The mouse goes there, with its left button pressed or not.
    static void Point(const Vec2& place, bool held = false) {
        Input::Feed::MoveMouse(place);
        if (held != Input::IsHeld(Input::MouseElement::Left)) {
            held ? Input::Feed::Press(Input::MouseElement::Left)
                 : Input::Feed::Release(Input::MouseElement::Left);
        }
        Frames(1);
    }
    static void Press(Input::Key key) {
        Input::Feed::Press(key);
        Frames(1);
        Input::Feed::Release(key);
        Frames(1);
    }
    static void Click(const Vec2& place) {
        Point(place);
        Point(place, true);
        Point(place);
    }
    static Vec2 MiddleOf(const Ref<SceneObject>& object) { return object->Get<Rect>()->ScreenBox().Center(); }

    Ref<SceneObject> canvas;
};
