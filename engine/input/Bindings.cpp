/*
 * Keeps the list of which key, button or stick feeds which action, and what changes it: defaults,
 * layouts, stored texts and the player's own choice. Every path to a new binding ends in the first
 * Add, which gives out the ids. Bindings of gamepads belong to one kind of hardware each, while
 * those of keyboard and mouse have an empty hardware; a pad gets its defaults when it is first
 * met. StartBindings has to come before that, as it sets the layout on which those defaults
 * depend.
 */
#include "engine/input/Bindings.h"

#include "engine/Log.h"
#include "engine/data/Text.h"
#include "engine/input/Elements.h"
#include "engine/input/Gamepads.h"
#include "engine/runtime/Guard.h"

#include <algorithm>
#include <map>
#include <set>

namespace Input {

Event<> BindingsChanged;

namespace {

std::vector<Binding> bindings;
std::set<std::string> knownPads;   // by hardware
std::string layout;
std::map<Controller, BindingRequest> requests;
// Isn't set back by StopBindings, so the id of an old binding doesn't come to mean another.
int lastId = 0;

// Calls `use` with each part between separators.
template <class Use>
void Split(std::string_view text, char separator, Use use) {
    while (!text.empty()) {
        size_t end = std::min(text.find(separator), text.size());
        // Empty parts are passed over: "A,,B" gives A and B.
        if (std::string_view part = Text::Trim(text.substr(0, end)); !part.empty()) use(part);
        text.remove_prefix(std::min(end + 1, text.size()));
    }
}

// The reference holds only until the vector changes again.
Binding& Add(int action, Pole pole, const Element& element, const std::string& hardware) {
    Binding& binding = bindings.emplace_back();
    binding.id = ++lastId;
    binding.action = action;
    binding.pole = pole;
    binding.element = element;
    binding.hardware = hardware;
    return binding;
}

// Adds what a list such as "-A, +D" names.
bool Add(const ActionInfo& action, Controller controller, const std::string& hardware,
         std::string_view list) {
    bool allKnown = true;
    Split(list, ',', [&](std::string_view name) {
        // A sign counts only with something after it, so "-" alone can still name a key.
        bool isNegative = name.size() > 1 && name[0] == '-';
        if (isNegative || (name.size() > 1 && name[0] == '+')) name.remove_prefix(1);
        Element element;
        if (Element::Find(controller, name, element)) {
            Add(action.id, isNegative ? Pole::Negative : Pole::Positive, element, hardware);
            return;
        }
        Log::ErrorOnce(Log::Join("input action ", action.name, ": there is no key or button '", name, "'"));
        // An unknown name is left out; the rest of the list is still added.
        allKnown = false;
    });
    return allKnown;
}

void AddDefaults(const ActionInfo& action, Controller controller, const std::string& hardware) {
    if (controller == Controller::Keyboard) Add(action, controller, hardware, action.keyboard);
    if (controller == Controller::Mouse) Add(action, controller, hardware, action.mouse);
    if (controller != Controller::Gamepad) return;
    const auto& layouts = InputConfig::Current().layouts;
    if (auto chosen = layouts.find(layout); chosen != layouts.end()) {
        // A layout replaces the list only of the actions it names; the others keep their own
        // gamepad list.
        if (auto changed = chosen->second.find(action.name); changed != chosen->second.end()) {
            Add(action, controller, hardware, changed->second);
            return;
        }
    }
    Add(action, controller, hardware, action.gamepad);
}

void AddDefaults(Controller controller, const std::string& hardware) {
    for (const ActionCategory& category : InputConfig::Current().categories) {
        for (const ActionInfo& action : category.actions) AddDefaults(action, controller, hardware);
    }
}

bool Belongs(const Binding& binding, Controller controller, const std::string& hardware) {
    return binding.element.controller == controller && binding.hardware == hardware;
}

// "-A, +D"
std::string ListElements(const ActionInfo& action, Controller controller, const std::string& hardware) {
    std::string list;
    for (const Binding& binding : bindings) {
        if (binding.action != action.id || !Belongs(binding, controller, hardware)) continue;
        if (!list.empty()) list += ", ";
        // Only a key or button on an axis has a side to tell. The signs are those that Add reads,
        // so the list can be restored from the text.
        if (action.axis && !binding.element.IsAxis()) list += binding.pole == Pole::Negative ? '-' : '+';
        list += binding.element.Name();
    }
    return list;
}

bool CanBind(const BindingRequest& request, const Element& element) {
    if (element.controller != request.controller) return false;
    const ActionInfo* action = FindAction(request.action);
    // Relies on the stick axes standing together in PadElement. A stick can't be bound to a plain
    // button.
    bool isStick = element >= Element(PadElement::LeftStickX) && element <= Element(PadElement::RightStickY);
    if (!action || (isStick && !action->axis)) return false;
    return !request.filter || request.filter(element);
}

void Bind(const BindingRequest& request, const Element& element) {
    const std::string hardware = element.controller == Controller::Gamepad ? HardwareInUse() : std::string();
    int category = FindAction(request.action)->category;
    // Within a category an element serves one action, so its former bindings there go; in other
    // categories it keeps them.
    std::erase_if(bindings, [&](const Binding& other) {
        return other.element == element && other.hardware == hardware &&
               FindAction(other.action)->category == category;
    });
    // A copy, as the callback may change the vector.
    Binding bound = Add(request.action, request.pole, element, hardware);
    // The element is still pressed now and is held back so that this press doesn't set off the new
    // action.
    Elements::HoldBack(element);
    if (request.bound) Guard::Run("a new binding", [&] { request.bound(bound); });
    BindingsChanged();
}

}   // namespace

std::vector<Binding> Bindings(int action) {
    std::vector<Binding> found;
    for (const Binding& binding : bindings) {
        if (binding.action == action && IsInUse(binding)) found.push_back(binding);
    }
    // By controller, and within one in the order in which they were added.
    std::stable_sort(found.begin(), found.end(), [](const Binding& a, const Binding& b) {
        return a.element.controller < b.element.controller;
    });
    return found;
}

const std::vector<Binding>& AllBindings() { return bindings; }

bool IsInUse(const Binding& binding) {
    // The check for an attached pad comes first, so that HardwareInUse is asked only when there is
    // one.
    return binding.element.controller != Controller::Gamepad ||
           (!Gamepads().empty() && binding.hardware == HardwareInUse());
}

void SetBindingEnabled(int id, bool enabled) {
    for (Binding& binding : bindings) {
        if (binding.id == id) binding.enabled = enabled;
    }
}

void RemoveBinding(int id) {
    if (std::erase_if(bindings, [&](const Binding& binding) { return binding.id == id; })) BindingsChanged();
}

void LoadDefaultBindings(Controller controller) {
    std::erase_if(bindings, [&](const Binding& binding) { return binding.element.controller == controller; });
    if (controller == Controller::Gamepad) {
        // Also for pads that aren't in use now, since their bindings wait here under their
        // hardware.
        for (const std::string& hardware : knownPads) AddDefaults(controller, hardware);
    } else {
        AddDefaults(controller, {});
    }
    BindingsChanged();
}

bool UseLayout(const std::string& name) {
    const auto& layouts = InputConfig::Current().layouts;
    auto chosen = layouts.find(name);
    if (chosen == layouts.end()) {
        Log::ErrorOnce("there is no input layout " + name);
        return false;
    }
    // Kept for pads that are met later. An unknown name returns before this and changes nothing.
    layout = name;
    for (auto& [actionName, list] : chosen->second) {
        const ActionInfo* action = InputConfig::Current().Find(actionName);
        if (!action) {
            Log::ErrorOnce("input layout " + name + ": there is no action " + actionName);
            continue;
        }
        // Only actions named by the layout are replaced; what earlier changes did to the others
        // stays.
        std::erase_if(bindings, [&](const Binding& binding) {
            return binding.action == action->id && binding.element.controller == Controller::Gamepad;
        });
        for (const std::string& hardware : knownPads) Add(*action, Controller::Gamepad, hardware, list);
    }
    BindingsChanged();
    return true;
}

const std::string& LayoutInUse() { return layout; }

const ActionInfo* FindAction(int id) { return InputConfig::Current().Find(id); }

std::vector<const ActionInfo*> AssignableActions(int category) {
    std::vector<const ActionInfo*> found;
    const ActionCategory* actions = InputConfig::Current().FindCategory(category);
    if (!actions || !actions->assignable) return found;
    for (const ActionInfo& action : actions->actions) {
        if (action.assignable) found.push_back(&action);
    }
    return found;
}

std::string Glyph(const Binding& binding) {
    // In the order of the Controller values, which serve as the index.
    static const char* const groups[] = {"Keyboard", "Mouse", "Gamepad"};
    const auto& glyphs = InputConfig::Current().glyphs;
    std::string name = binding.element.Name();
    auto look = [&](const std::map<std::string, std::string>& group) {
        auto found = group.find(name);
        if (found == group.end()) return false;
        name = found->second;
        return true;
    };
    if (binding.element.controller == Controller::Gamepad) {
        std::string pad = NameOfHardware(binding.hardware);
        // Groups named by a part of the pad's name are tried before the general "Gamepad" one;
        // without any glyph the element's own name stays.
        for (auto& [part, group] : glyphs) {
            if (pad.find(part) != std::string::npos && look(group)) return name;
        }
    }
    auto group = glyphs.find(groups[static_cast<int>(binding.element.controller)]);
    if (group != glyphs.end()) look(group->second);
    return name;
}

std::vector<BindingMap> StoreBindings() {
    std::vector<BindingMap> maps;
    auto store = [&](Controller controller, const std::string& hardware) {
        for (const ActionCategory& category : InputConfig::Current().categories) {
            if (!category.assignable) continue;
            std::string text;
            for (const ActionInfo* action : AssignableActions(category.id)) {
                // Gives a text such as "Walk: Move = -A, +D; Jump = Space". An action without
                // bindings is written with an empty list, so restoring leaves it unbound.
                text += (text.empty() ? category.name + ": " : "; ") + action->name + " = " +
                        ListElements(*action, controller, hardware);
            }
            maps.push_back({controller, hardware, category.id, text});
        }
    };
    store(Controller::Keyboard, {});
    store(Controller::Mouse, {});
    for (const std::string& hardware : knownPads) store(Controller::Gamepad, hardware);
    return maps;
}

bool RestoreBindings(Controller controller, const std::string& hardware, const std::string& text) {
    size_t colon = std::min(text.find(':'), text.size());
    std::string_view category = Text::Trim(std::string_view(text).substr(0, colon));
    const InputConfig& config = InputConfig::Current();
    // Checked before anything changes, so a text of an unknown category leaves the bindings alone.
    bool isKnown = std::any_of(config.categories.begin(), config.categories.end(),
                               [&](auto& other) { return other.assignable && other.name == category; });
    if (!isKnown) {
        Log::Error("stored keys can't be read: ", text);
        return false;
    }
    // The pad gets its defaults before the text is read. Met only later, it would have them added
    // on top of the restored bindings.
    if (controller == Controller::Gamepad) MeetPad(hardware);
    bool allKnown = true;
    Split(std::string_view(text).substr(std::min(colon + 1, text.size())), ';', [&](std::string_view part) {
        // Splits at the first equals sign, so a later one can name a key.
        size_t equals = std::min(part.find('='), part.size());
        const ActionInfo* action = config.Find(Text::Trim(part.substr(0, equals)));
        if (!action) {
            Log::Error("stored keys: there is no input action ", part);
            allKnown = false;
            return;
        }
        std::erase_if(bindings, [&](const Binding& binding) {
            return binding.action == action->id && Belongs(binding, controller, hardware);
        });
        std::string_view list = part.substr(std::min(equals + 1, part.size()));
        // Add stands first so that it runs even after an earlier failure.
        allKnown = Add(*action, controller, hardware, list) && allKnown;
    });
    BindingsChanged();
    return allKnown;
}

void MeetPad(const std::string& hardware) {
    // Only the first meeting adds defaults; a pad that comes back keeps its bindings.
    if (knownPads.insert(hardware).second) AddDefaults(Controller::Gamepad, hardware);
}

// One request waits for each controller; a newer one replaces it.
void ListenForBinding(BindingRequest request) { requests[request.controller] = std::move(request); }
void StopListening() { requests.clear(); }

void ServeBindingRequests() {
    if (requests.empty()) return;
    const std::vector<Element> pressed = Elements::Pressed();
    for (const Element& element : pressed) {
        auto found = requests.find(element.controller);
        // An element that doesn't suit leaves the request waiting for the next.
        if (found == requests.end() || !CanBind(found->second, element)) continue;
        // Taken out before Bind, so that the callback can ask for another binding without losing
        // it, and one request isn't served twice.
        BindingRequest request = std::move(found->second);
        requests.erase(found);
        Bind(request, element);
    }
}

void StartBindings() {
    layout = InputConfig::Current().layout;
    AddDefaults(Controller::Keyboard, {});
    AddDefaults(Controller::Mouse, {});
}

void StopBindings() {
    bindings.clear();
    knownPads.clear();
    requests.clear();
    // The listeners go without being told that the list is empty now.
    BindingsChanged.Clear();
}

}   // namespace Input
