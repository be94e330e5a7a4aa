// What assets/input.json says of actions, their keys and buttons, and the names that are shown for those.
#pragma once

#include <map>
#include <string>
#include <vector>

namespace Input {

// Lists of keys and buttons are texts such as "J, Left Shift". For an axis each stands with its side:
// "-A, +D"; the axis of a stick stands without.
struct ActionInfo {
    int id = -1;
    std::string name;
    int category = 0;
    bool axis = false;
    bool assignable = true;   // by the player, in categories that are
    // Localisation keys of the action and, for an axis, of its two sides: "Input.Jump",
    // "Input.Move_Horizontal.Negative" unless given.
    std::string label, positiveLabel, negativeLabel;
    std::string keyboard, mouse, gamepad;
};

// Actions that are switched on and off as a whole.
struct ActionCategory {
    int id = 0;
    std::string name;
    bool assignable = false;
    std::vector<ActionInfo> actions;
};

struct InputConfig {
    float deadZone = 0.2f;      // how far a stick may lean without effect
    float repeatDelay = 0.4f;   // real seconds until a held button repeats, and between the repeats
    float repeatInterval = 0.1f;
    std::string fiveFingers;   // the key that stands for a touch with five fingers
    std::string layout;        // the one to begin with
    std::vector<ActionCategory> categories;
    // By name: the pad buttons of some actions, which replace those given with the action.
    std::map<std::string, std::map<std::string, std::string>> layouts;
    // What is shown for a key or button instead of its name: by controller, or by a part of a pad's name.
    std::map<std::string, std::map<std::string, std::string>> glyphs;

    static const InputConfig& Current();
    static void Load();

    const ActionInfo* Find(int id) const;
    const ActionInfo* Find(std::string_view name) const;
    const ActionCategory* FindCategory(int id) const;
};

}   // namespace Input
