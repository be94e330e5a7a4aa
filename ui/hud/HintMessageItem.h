#pragma once

#include "engine/Component.h"
#include "engine/Timers.h"

class Label;

// One line of a passing notice: it grows, stays and shrinks, all on scaled time.
class HintMessageItem : public Component {
public:
    Ref<Label> label;

    bool IsShow() const { return isShow; }   // false: free for the next notice
    // A text or its key.
    void Show(const std::string& message, float duration);
    void Hide();

private:
    bool isShow = false;
    Timer pendingHide;
};
