#pragma once

#include "engine/Component.h"
#include "engine/ui/Box.h"

#include <functional>
#include <string>
#include <vector>

class Graphic;
class Label;

// A text that the player sees on the screen now, and what keeps him from reading it. Places are in pixels.
struct ScreenText {
    // In canvas units: about ten points on a phone.
    static constexpr float SmallestSize = 26;

    Ref<Label> label;
    Box ink;   // around its characters
    std::vector<std::string> faults;

    // Without those that have faded, are scrolled away or lie behind a panel. Graphics that don't
    // count are as good as absent.
    static std::vector<ScreenText> All(const std::function<bool(const Graphic&)>& counts);
};
