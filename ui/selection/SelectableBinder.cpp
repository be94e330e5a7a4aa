#include "ui/selection/SelectableBinder.h"

#include "engine/ui/controls/Button.h"

REGISTER_COMPONENT(SelectableBinder) { Field("bindList", &SelectableBinder::bindList); }

template <class Call>
static void ForEach(const std::vector<Ref<Control>>& bound, Call call) {
    for (const Ref<Control>& control : std::vector<Ref<Control>>(bound)) {
        if (control) call(*control);
    }
}

void SelectableBinder::OnPointerEnter(const PointerEvent& event) {
    ForEach(bindList, [&](Control& control) { control.OnPointerEnter(event); });
}
void SelectableBinder::OnPointerExit(const PointerEvent& event) {
    ForEach(bindList, [&](Control& control) { control.OnPointerExit(event); });
}
void SelectableBinder::OnPointerClick(const PointerEvent& event) {
    ForEach(bindList, [&](Control& control) {
        if (auto* button = dynamic_cast<Button*>(&control)) button->OnPointerClick(event);
    });
}
void SelectableBinder::OnSelect() {
    ForEach(bindList, [](Control& control) { control.OnSelect(); });
}
void SelectableBinder::OnDeselect() {
    ForEach(bindList, [](Control& control) { control.OnDeselect(); });
}
