/*
 * Translates between the numbers of keys, buttons and axes and the words that data files and
 * scripts use for them. Mouse and pad names come from fixed tables; a keyboard key is looked up in
 * a small table first and then in SDL. Name and Find go through the same tables in opposite
 * directions, so a name from a table leads back to its number.
 */
#include "engine/input/Keys.h"

#include <SDL2/SDL_keyboard.h>

#include <algorithm>
#include <iterator>
#include <vector>

namespace Input {
namespace {

struct Named {
    int number;
    const char* name;
};

constexpr Named mouseNames[] = {{0, "Left"}, {1, "Right"}, {2, "Middle"}, {3, "Back"},   {4, "Forward"},
                                {5, "X"},    {6, "Y"},     {7, "Drag X"}, {8, "Drag Y"}, {9, "Wheel"}};
// The numbers must agree with PadElement, which jumps from 14 to 32 where the axes begin. Data
// files and scripts use these names, so changing one breaks the lines that hold it.
constexpr Named padNames[] = {{0, "A"},
                              {1, "B"},
                              {2, "X"},
                              {3, "Y"},
                              {4, "Back"},
                              {5, "Guide"},
                              {6, "Start"},
                              {7, "Left Stick Button"},
                              {8, "Right Stick Button"},
                              {9, "Left Shoulder"},
                              {10, "Right Shoulder"},
                              {11, "D-Pad Up"},
                              {12, "D-Pad Down"},
                              {13, "D-Pad Left"},
                              {14, "D-Pad Right"},
                              {32, "Left Stick X"},
                              {33, "Left Stick Y"},
                              {34, "Right Stick X"},
                              {35, "Right Stick Y"},
                              {36, "Left Trigger"},
                              {37, "Right Trigger"}};
// Keys whose usual name is a sign that separates names in lists.
constexpr Named keyNames[] = {
    {45, "Minus"},           {46, "Equals"},       {47, "Left Bracket"}, {48, "Right Bracket"},
    {49, "Backslash"},       {51, "Semicolon"},    {52, "Apostrophe"},   {53, "Grave"},
    {54, "Comma"},           {55, "Period"},       {56, "Slash"},        {84, "Keypad Divide"},
    {85, "Keypad Multiply"}, {86, "Keypad Minus"}, {87, "Keypad Plus"},  {99, "Keypad Period"}};

template <size_t N>
const char* FindName(const Named (&names)[N], int number) {
    auto found = std::find_if(std::begin(names), std::end(names),
                              [&](const Named& named) { return named.number == number; });
    return found == std::end(names) ? nullptr : found->name;
}

template <size_t N>
bool FindNumber(const Named (&names)[N], std::string_view name, int& number) {
    auto found = std::find_if(std::begin(names), std::end(names),
                              [&](const Named& named) { return named.name == name; });
    if (found == std::end(names)) return false;
    number = found->number;
    return true;
}

}   // namespace

bool Element::IsAxis() const {
    // Relies on the order of the enums: a mouse element moves from X (5) on, a pad element from
    // LeftStickX (32) on. A new button has to go before those.
    if (controller == Controller::Mouse) return number >= static_cast<int>(MouseElement::X);
    return controller == Controller::Gamepad && number >= static_cast<int>(PadElement::LeftStickX);
}

std::string Element::Name() const {
    const char* name = nullptr;
    if (controller == Controller::Mouse) name = FindName(mouseNames, number);
    if (controller == Controller::Gamepad) name = FindName(padNames, number);
    if (controller == Controller::Keyboard) {
        // The table goes before SDL, which would call key 45 "-", and a list takes that for the
        // side of an axis.
        name = FindName(keyNames, number);
        if (!name) name = SDL_GetScancodeName(static_cast<SDL_Scancode>(number));
    }
    // SDL gives an empty text for a key without a name; the bare number is shown then.
    return name && *name ? name : std::to_string(number);
}

// Use `found` only after true: its controller is set even on failure.
bool Element::Find(Controller controller, std::string_view name, Element& found) {
    found.controller = controller;
    if (controller == Controller::Mouse) return FindNumber(mouseNames, name, found.number);
    if (controller == Controller::Gamepad) return FindNumber(padNames, name, found.number);
    if (controller != Controller::Keyboard) return false;
    if (FindNumber(keyNames, name, found.number)) return true;
    // The copy brings the closing zero that SDL needs and a string_view doesn't promise.
    found.number = SDL_GetScancodeFromName(std::string(name).c_str());
    return found.number != SDL_SCANCODE_UNKNOWN;
}

}   // namespace Input
