/*
 * Keeps the one selected object and tells its handlers about selection, moves, submit and cancel.
 * Update runs once per input dispatch and turns the configured actions into the same calls that
 * scripts can make through UI. Tell reaches handlers on the object itself, not on those above, and
 * does nothing without an object.
 */
#include "engine/ui/UISelection.h"
#include "engine/input/Input.h"
#include "engine/ui/Pointers.h"
#include "engine/ui/UI.h"

namespace {

Ref<SceneObject> selected;
int changes = 0;
bool navigationOn = true;
int horizontalAction = -1, verticalAction = -1, submitAction = -1, cancelAction = -1;

template <class Call>
void Tell(const Ref<SceneObject>& object, const char* what, Call call) {
    UIEvents::Send<SelectionHandler>(object, what, call);
}

}   // namespace

namespace UI {

Ref<SceneObject> Selected() { return selected; }

void Select(Ref<SceneObject> object) {
    if (!object) object = nullptr;
    if (object == selected && (object || !selected)) return;
    // Exchanged before anybody is told, so handlers that ask for Selected already see the new
    // object.
    Ref<SceneObject> old = std::exchange(selected, object);
    // If a handler of the old object calls Select, `changes` goes from, say, 5 to 6; this call
    // still holds 5 and skips its own OnSelect.
    int change = ++changes;
    Tell(old, "deselection", [](auto& handler) { handler.OnDeselect(); });
    // A handler may have chosen something else meanwhile.
    if (change == changes) Tell(object, "selection", [](auto& handler) { handler.OnSelect(); });
}

void SetActions(int horizontal, int vertical, int submit, int cancel) {
    horizontalAction = horizontal;
    verticalAction = vertical;
    submitAction = submit;
    cancelAction = cancel;
}

void SetNavigation(bool on) { navigationOn = on; }
bool IsNavigationOn() { return navigationOn; }

void Move(Direction direction) {
    Tell(selected, "moving the selection", [&](auto& handler) { handler.OnMove(direction); });
}
void Submit() {
    Tell(selected, "submitting", [](auto& handler) { handler.OnSubmit(); });
}
void Cancel() {
    Tell(selected, "cancelling", [](auto& handler) { handler.OnCancel(); });
}

}   // namespace UI

void UISelection::Update() {
    using Input::Pole;
    // Goes out even while navigation is off.
    Tell(selected, "updating the selected", [](auto& handler) { handler.OnUpdateSelected(); });
    if (!navigationOn) return;
    if (horizontalAction >= 0) {
        if (Input::Repeats(horizontalAction, Pole::Negative)) UI::Move(Direction::Left);
        if (Input::Repeats(horizontalAction, Pole::Positive)) UI::Move(Direction::Right);
    }
    if (verticalAction >= 0) {
        if (Input::Repeats(verticalAction, Pole::Positive)) UI::Move(Direction::Up);
        if (Input::Repeats(verticalAction, Pole::Negative)) UI::Move(Direction::Down);
    }
    // Cancel wins when both go down in one frame. `selected` is read anew for each call, so after
    // a move these reach the newly chosen object.
    if (cancelAction >= 0 && Input::WentDown(cancelAction)) {
        UI::Cancel();
    } else if (submitAction >= 0 && Input::WentDown(submitAction)) {
        UI::Submit();
    }
}

// Drops the selection without OnDeselect. The actions return to -1, which means unset, so
// SetActions has to come after UI::Start.
void UISelection::Reset() {
    selected = nullptr;
    navigationOn = true;
    horizontalAction = verticalAction = submitAction = cancelAction = -1;
}
