#pragma once

#include "engine/Component.h"
#include "engine/Timers.h"

#include <string>

class CanvasGroup;
class Timeline;

// One clip before the home menu: fades in when its object is switched on, and after its time, or at the press
// of any key, fades out and makes way for the next.
class SplashPlayer : public Component {
public:
    float duration = 2;         // real seconds
    bool autoDuration = true;   // as long as the timeline below it, if there is one
    float skipableTiming = 2;   // real seconds before a key ends it
    Ref<SplashPlayer> nextPlayer;
    std::string nextScene;   // after the last clip

    void OnEnded();

    void OnCreate() override;
    void OnUpdate() override;

private:
    void MakeWay();

    Ref<Timeline> film;
    Ref<CanvasGroup> canvasGroup;
    Timer endAction, skipableAction;
    bool isSkipable = false;
    bool hasEnded = false;
};
