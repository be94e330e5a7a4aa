#pragma once

#include "engine/Component.h"

// An animated overlay on the whole screen, such as the red edges at low health. Its animator has the states
// "Show" and "Hide"; the latter leaves nothing to be seen.
class ScreenEffectController : public Component {
public:
    bool shouldTraceCount = false;   // hides only when as often as it was shown

    void Show();
    void Hide();
    bool IsShow() const { return isShow; }

private:
    void Play(const char* state);
    int showCount = 0;
    bool isShow = false;
};
