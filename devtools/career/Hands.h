#pragma once

#include "devtools/career/Eyes.h"
#include "ui/framework/BaseUIForm.h"

#include <functional>
#include <string>

// What the scripted player does, with a device (`devices/`) that the game can't tell from a real one. Whatever
// waits here throws Stuck when it has waited in vain.
namespace Hands {

constexpr float Patience = 30;   // real seconds

Routine AnyKey();   // one that means nothing else
Routine Press(int action);

// Waits until it can be used and nothing covers it, and scrolls to it.
Routine Click(Ref<Control> control);
Routine Click(std::string path);        // see Eyes::FindControl
Routine Choose(Ref<Component> entry);   // clicks the toggle of its object, unless that is on

// `what` completes "waited in vain for".
Routine WaitFor(std::string what, std::function<bool()> condition, float limit = Patience);

// Deals with whatever is on top as somebody does who only wants to get on: reads lines and cards, collects
// results, takes the last choice, declines offers and leaves other forms and the app. False when there is nothing.
Task<bool> GetOn();
// Gets on until the condition holds.
Routine GetOnUntil(std::string what, std::function<bool()> condition, float limit = 4 * Patience);
// Until he has been free in the rest room for a moment.
Routine Settle();

// Until a form of this class is on top and has quite appeared, reading what comes before it.
template <class Form>
Task<Ref<Form>> Reach() {
    co_await GetOnUntil(Type::Of<Form>().Name(), [] { return bool(Eyes::Top<Form>()); });
    Ref<Form> form = Eyes::Top<Form>();
    co_await WaitFor("the form to appear", [&] { return !form->IsPlayingAnimation(); });
    co_return form;
}

}   // namespace Hands
