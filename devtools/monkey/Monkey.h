#pragma once

#include "engine/Component.h"
#include "engine/Random.h"
#include "engine/input/Keys.h"

#include <string>

// Presses anything, to find what breaks. Each seed has one device: keyboard and mouse, a pad, or fingers.
// Where no input has led anywhere for a long time it logs an error and ends the game.
class Monkey : public Component {
public:
    float patience = 150;   // seconds

    void OnCreate() override;
    void OnUpdate() override;

private:
    Routine Play();
    Routine VisitSomebody();
    Routine PressAnything();
    Routine Hold(Input::Element element, float value, float seconds);
    Routine Stroke(Vec2 from, Vec2 to, float seconds);
    Vec2 AnyPlace();
    Vec2 PlaceOfAnyControl();
    float AnyLength();

    RandomStream chance;
    Input::Controller device = Input::Controller::Keyboard;
    int64_t lastFinger = 0;
    std::string situation;
    double situationSince = 0;
};
