#pragma once

#include "engine/Component.h"
#include "engine/Timers.h"

#include <string>

class Label;

// One line of a passing notice: it grows, stays and shrinks, all on scaled time.
class HintMessageItem : public Component {
public:
    Ref<Label> label;

    bool IsShow() const { return isShow; }   // false: free for the next notice
    bool Says(const std::string& textOrKey) const { return isShow && message == textOrKey; }
    // A text or its key.
    void Show(const std::string& textOrKey, float duration);
    void Hide();

private:
    bool isShow = false;
    std::string message;   // as it was given
    Timer pendingHide;
};
