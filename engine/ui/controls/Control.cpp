/*
 * Works out one look from what pointer, selection and submit have set, picks the control a move
 * leads to, and fills a bare control from a template. The handlers change their flags and leave
 * the rest to UpdateState, which tells listeners only when the state differs. Enabled controls
 * stand in one static list, entered in OnEnable and left in OnDisable, and the search for a
 * neighbour goes through it.
 */
#include "engine/ui/controls/Control.h"

#include "engine/Templates.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/text/Label.h"

REGISTER_ENUM(ControlState) {
    Member("Normal", ControlState::Normal);
    Member("Highlighted", ControlState::Highlighted);
    Member("Pressed", ControlState::Pressed);
    Member("Selected", ControlState::Selected);
    Member("Disabled", ControlState::Disabled);
}

REGISTER_ENUM(NavigationMode) {
    Member("None", NavigationMode::None);
    Member("Horizontal", NavigationMode::Horizontal);
    Member("Vertical", NavigationMode::Vertical);
    Member("Automatic", NavigationMode::Automatic);
    Member("Given", NavigationMode::Given);
}

REGISTER_COMPONENT(Control) {
    Field("interactable", &Control::interactable);
    Field("navigation", &Control::navigation);
    Field("left", &Control::left);
    Field("right", &Control::right);
    Field("up", &Control::up);
    Field("down", &Control::down);
    Property("state", &Control::State);
    Operation("Select", &Control::Select);
    Operation("SetInteractable", &Control::SetInteractable);
}

// Controls that can be reached now.
static std::vector<Ref<Control>> present;

// --- State

void Control::SetInteractable(bool value) {
    // Updates at once; a write to the field itself shows at the next late update.
    interactable = value;
    UpdateState();
}

bool Control::IsInteractable() const { return interactable && CanvasGroup::LetsInteract(*object); }

// Asks UI directly, while the look follows isSelected, which OnSelect and OnDeselect set.
bool Control::IsSelected() const { return UI::Selected() == Ref<SceneObject>(object); }
void Control::Select() { UI::Select(object); }

void Control::UpdateState() {
    // A held press stops showing when the pointer slides off, unless staysPressed is set, and
    // shows again when it returns.
    bool looksPressed = (isPressed && (isInside || staysPressed)) || Time::Real() < flashUntil;
    // The order decides when several apply: a selected control under the pointer shows Selected,
    // not Highlighted.
    ControlState now = !IsInteractable() ? ControlState::Disabled
                       : looksPressed    ? ControlState::Pressed
                       : isSelected      ? ControlState::Selected
                       : isInside        ? ControlState::Highlighted
                                         : ControlState::Normal;
    if (now == state) return;
    state = now;
    onStateChanged(now);
}

void Control::Flash() {
    constexpr double seconds = 0.1;
    // No timer ends the flash; the UpdateState of a later OnLateUpdate finds the time passed.
    flashUntil = Time::Real() + seconds;
    UpdateState();
}

// Copying a control asks for its texts, and original and copy have to be alike by then.
void Control::OnRead() { NeedParts(); }
void Control::OnCreate() { NeedParts(); }

// Off and on again begins without a press or a pointer.
void Control::OnEnable() {
    isInside = isPressed = false;
    flashUntil = 0;
    present.push_back(this);
    UpdateState();
}

void Control::OnDisable() {
    std::erase(present, Ref<Control>(this));
    if (IsSelected()) UI::Select(nullptr);
    isSelected = isInside = isPressed = false;
}

// Groups above may have changed.
void Control::OnLateUpdate() { UpdateState(); }

void Control::OnPointerEnter(const PointerEvent&) {
    isInside = true;
    UpdateState();
}

void Control::OnPointerExit(const PointerEvent&) {
    isInside = false;
    UpdateState();
}

void Control::OnPointerDown(const PointerEvent&) {
    isPressed = true;
    if (navigation != NavigationMode::None && IsInteractable()) Select();
    UpdateState();
}

void Control::OnPointerUp(const PointerEvent&) {
    isPressed = false;
    UpdateState();
}

void Control::OnSelect() {
    isSelected = true;
    UpdateState();
}

void Control::OnDeselect() {
    isSelected = false;
    UpdateState();
}

// --- Navigation

void Control::OnMove(Direction direction) {
    Ref<Control> next = Neighbour(direction);
    if (!next) return;
    next->Select();
    if (Ref<Rect> rect = next->Get<Rect>()) ScrollView::RevealInAll(*rect);
}

Ref<Control> Control::Neighbour(Direction direction) const {
    const Ref<Control>& named = direction == Direction::Left    ? left
                                : direction == Direction::Right ? right
                                : direction == Direction::Up    ? up
                                                                : down;
    // A named neighbour counts in all modes, even None. When it cannot be used now, the search
    // below takes over if the mode allows one.
    if (named && named->IsRunning() && named->IsInteractable()) return named;
    bool horizontal = direction == Direction::Left || direction == Direction::Right;
    bool searches = navigation == NavigationMode::Automatic ||
                    navigation == (horizontal ? NavigationMode::Horizontal : NavigationMode::Vertical);
    if (!searches) return nullptr;

    Ref<Rect> own = Get<Rect>();
    if (!own) return nullptr;
    const int along = horizontal ? 0 : 1, across = 1 - along;
    // Up counts as forward because y grows upward on the screen.
    const bool forward = direction == Direction::Right || direction == Direction::Up;
    Box box = own->ScreenBox();
    const Ref<ScrollView> list = object->GetAbove<ScrollView>();
    Ref<Control> best;
    float bestScore = 0;
    bool isBestInList = false;
    for (const Ref<Control>& other : present) {
        if (!other || other.Get() == this || other->navigation == NavigationMode::None ||
            !other->IsInteractable()) {
            continue;
        }
        Ref<Rect> rect = other->Get<Rect>();
        if (!rect) continue;
        Box place = rect->ScreenBox();
        // Distance between the facing edges, negative when they overlap: going right from 0..100
        // to 120..200 gives 20, and so does the way back.
        const float gap = forward ? place.low[along] - box.high[along] : box.low[along] - place.high[along];
        // A list is left at its end only, and entered where it is seen.
        const Ref<ScrollView> otherList = other->object->GetAbove<ScrollView>();
        // The list has to scroll along the direction of the move. An overlap of less than one unit
        // is tolerated between its entries.
        const bool isInList =
            list && otherList == list && gap > -1 && (horizontal ? list->horizontal : list->vertical);
        // Once an entry of the own list is found, nothing outside it can win, whatever its score.
        if (isBestInList && !isInList) continue;
        if (otherList && otherList != list && !otherList->Viewport().ScreenBox().Contains(place.Center()))
            continue;
        Vec2 offset = place.Center() - box.Center();
        // The other's centre has to lie more than one unit ahead, which rules out controls at the
        // same place.
        if ((forward ? offset[along] : -offset[along]) <= 1) continue;
        // What lies straight ahead wins over nearer ones aside: those whose sides do not overlap.
        float ahead = std::max(gap, 1.0f);
        float aside =
            std::max({place.low[across] - box.high[across], box.low[across] - place.high[across], 0.0f});
        // Zero overlap costs triple, while the distance between the centres only separates
        // otherwise equal ones.
        aside = 3 * aside + 0.1f * std::abs(offset[across]);
        // Straight ahead at 20 scores 20 / 400 = 0.05. One at 10 with a sideways gap of 10,
        // centres aside, has 30 there and scores 10 / 1000 = 0.01, so the farther one wins.
        float score = ahead / (ahead * ahead + aside * aside);
        // The first entry of the own list replaces a better score from outside; the opposite case
        // has been skipped above.
        if (score <= bestScore && isInList == isBestInList) continue;
        bestScore = score;
        isBestInList = isInList;
        best = other;
    }
    return best;
}

// --- Parts

void Control::NeedParts() {
    // Set before the work starts, so that calls coming back here while parts are copied return at
    // once. The question is settled the first time: an object that had children then never gets
    // the template's later.
    if (std::exchange(hasParts, true)) return;
    if (object->ChildCount() > 0 || Get<Graphic>() || !Templates::Has(GetType().Name())) return;
    Ref<SceneObject> look = Templates::Find(GetType().Name());
    Ref<Rect> rect = object->GetOrAdd<Rect>(), lookRect = look->Get<Rect>();
    // The object has a Rect by now, so the template's is not copied below; its size is taken over
    // here instead.
    if (lookRect && !rect->hasSize) rect->SetSizeBeyondAnchors(lookRect->SizeBeyondAnchors());
    for (Component* component : std::vector<Component*>(look->Components())) {
        bool hasSuch = false;
        for (Component* own : object->Components())
            hasSuch = hasSuch || &own->GetType() == &component->GetType();
        // One component of each type is enough, and what the object brought itself keeps its
        // values.
        if (!hasSuch) CopyComponent(component, object);
    }
    for (const Ref<SceneObject>& child : look->Children()) Instantiate(child, object);
}

Ref<Label> Control::Caption() {
    // The label may come from the template, so the parts have to be there before the search.
    NeedParts();
    return object->GetBelow<Label>(Which::All);
}

std::string Control::CaptionText() {
    Ref<Label> label = Caption();
    return label ? label->Text() : "";
}

void Control::SetCaptionText(const std::string& text) {
    if (Ref<Label> label = Caption()) label->SetText(text);
}

std::string Control::CaptionKey() {
    Ref<Label> label = Caption();
    return label ? label->Key() : "";
}

void Control::SetCaptionKey(const std::string& key) {
    if (Ref<Label> label = Caption()) label->SetKey(key);
}
