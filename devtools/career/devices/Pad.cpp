#include "devtools/career/Eyes.h"
#include "devtools/career/devices/PlayedDevice.h"
#include "engine/input/Input.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Toggle.h"
#include "player/input/InputConsts.h"
#include "ui/widgets/ButtonDescriptor.h"
#include "ui/widgets/TabSwitcher.h"

#include <algorithm>
#include <optional>

using Input::PadElement;

namespace {

constexpr std::pair<Direction, PadElement> Cross[] = {{Direction::Left, PadElement::Left},
                                                      {Direction::Right, PadElement::Right},
                                                      {Direction::Up, PadElement::Up},
                                                      {Direction::Down, PadElement::Down}};

// The first of the fewest presses that bring the selection there.
std::optional<PadElement> FirstStep(Ref<Control> from, Ref<Control> goal) {
    std::vector<std::pair<Ref<Control>, PadElement>> reached{{from, {}}};
    for (size_t i = 0; i < reached.size(); ++i) {
        for (const auto& [direction, button] : Cross) {
            Ref<Control> next = reached[i].first->Neighbour(direction);
            if (!next || std::ranges::any_of(reached, [&](const auto& known) { return known.first == next; }))
                continue;
            reached.emplace_back(next, i == 0 ? button : reached[i].second);
            if (next == goal) return reached.back().second;
        }
    }
    return std::nullopt;
}

// The shoulder on its side: whoever goes round the other way may come to a locked tab, which lets nobody past.
int ShoulderToward(const Ref<Toggle>& tab, const TabSwitcher& bar) {
    for (const Ref<Toggle>& other : bar.Toggles()) {
        if (other == tab) return InputConsts::Previous_Tab;
        if (other->IsOn()) break;
    }
    return InputConsts::Next_Tab;
}

}   // namespace

// By the button that its badge names, by the shoulder for a tab, by moving the selection, or by
// cancelling for a way out that can't be selected.
Task<bool> Pad::TryToClick(Ref<Control> control) {
    if (Input::LastController() != Input::Controller::Gamepad) co_await AnyKey();
    co_await RealSeconds(UpTime);
    if (!Eyes::CanUse(control) || !UI::IsNavigationOn()) co_return false;
    Ref<ButtonDescriptor> badge = control->object->GetBelow<ButtonDescriptor>();
    if (badge || control->IsSelected()) {
        const int action = badge ? Input::ActionNumber(badge->actionName) : InputConsts::UISubmit;
        co_await Press(action);
        co_return true;
    }
    if (Ref<TabSwitcher> bar = control->object->GetAbove<TabSwitcher>()) {
        Ref<Toggle> tab = control->Get<Toggle>();
        if (!tab->IsOn()) co_await Press(ShoulderToward(tab, *bar));
        co_return tab && tab->IsOn();
    }
    Ref<Control> selected = UI::Selected() ? UI::Selected()->Get<Control>() : nullptr;
    const std::optional<PadElement> step = selected ? FirstStep(selected, control) : PadElement::Down;
    if (step) co_await Tap(*step);
    if (step || std::ranges::find(WaysOut, control->object->Name()) == std::end(WaysOut)) co_return false;
    co_await Leave();
    co_return true;
}

Routine Pad::Press(int action) { return TapBinding(action, Input::Controller::Gamepad); }
Routine Pad::AnyKey() { return Tap(PadElement::RightStick); }
Routine Pad::Leave() { return Press(InputConsts::UICancel); }
