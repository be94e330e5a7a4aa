/*
 * Shows the chosen option as its caption and offers the others in a copy of an inactive child,
 * made on opening and destroyed on closing. Whether that copy exists is what counts as open. Small
 * components on the items and on a cover behind them hold a reference back and report clicks,
 * submits and cancels. The index and the options may be set in either order, so the caption is
 * worked out anew after each.
 */
#include "engine/ui/controls/DropDown.h"

#include "engine/Templates.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UI.h"
#include "engine/ui/UITree.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/drawing/InFront.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(DropDown) {
    Property("options", &DropDown::Options, &DropDown::SetOptions);
    // Reading data goes through the silent setter and so calls no listeners.
    Property("index", &DropDown::Index, &DropDown::SetIndexSilently);
    Operation("SetIndex", &DropDown::SetIndex);
    Operation("Close", &DropDown::Close);
}

namespace {

// Covers the screen behind an open list and closes it.
class DropDownBlocker : public Component, public PointerHandler, public SelectionHandler {
public:
    Ref<DropDown> owner;
    void OnPointerClick(const PointerEvent&) override {
        if (owner) owner->Close();
    }
};
REGISTER_COMPONENT(DropDownBlocker) {}

// On each option, beside its toggle.
class DropDownItem : public Component, public PointerHandler, public SelectionHandler {
public:
    Ref<DropDown> owner;
    int number = 0;
    void Choose() {
        if (!owner) return;
        // Closes first, so that listeners of the change find the list shut.
        owner->Close();
        owner->SetIndex(number);
    }
    void OnPointerClick(const PointerEvent&) override { Choose(); }
    void OnSubmit() override { Choose(); }
    void OnCancel() override {
        if (owner) owner->Close();
    }
};
REGISTER_COMPONENT(DropDownItem) {}

}   // namespace

void DropDown::SetOptions(const std::vector<std::string>& value) {
    options = value;
    // An open list would still offer the old options.
    Close();
    ShowOption();
}

void DropDown::SetIndex(int value) {
    int before = index;
    SetIndexSilently(value);
    // Compared after clamping: with three options and index 2, setting 9 gives 2 again and calls
    // nobody.
    if (index != before) onChanged(index);
}

// Kept as it was set while there are no options yet.
void DropDown::SetIndexSilently(int value) {
    index = options.empty() ? value : std::clamp(value, 0, static_cast<int>(options.size()) - 1);
    ShowOption();
}

void DropDown::ShowOption() {
    bool isThere = index >= 0 && index < static_cast<int>(options.size());
    SetCaptionText(isThere ? options[static_cast<size_t>(index)] : "");
}

// --- The list

void DropDown::Open() {
    Ref<SceneObject> original = object->FindBelow("List");
    // A second opening would lose the reference to the first copy.
    if (list || !original || options.empty() || !IsInteractable()) return;
    list = Instantiate(original, original->Parent());
    // With another name, a search for "List" still means the original.
    list->SetName("Open List");
    list->SetSiblingIndex(original->SiblingIndex() + 1);
    // Collected after the rest of the canvas and without the clip of masks above, so the list can
    // reach beyond them.
    list->GetOrAdd<InFront>();
    list->SetActive(true);
    AddItems();
    // Comes after AddItems, which may move the list: the cover is a child of it and would move
    // along.
    AddBlocker();
}

void DropDown::AddBlocker() {
    Ref<SceneObject> blocker = SceneObject::New("Blocker", list);
    blocker->MoveToFront();
    // Invisible, but a graphic is needed for the pointer to find the object at all.
    blocker->Add<Image>()->color = Clear;
    blocker->Add<DropDownBlocker>()->owner = this;
    Ref<Rect> cover = blocker->GetOrAdd<Rect>();
    cover->outsideLayout = true;
    // From pixels to canvas units: 1920 pixels at a factor of 2 are 960.
    cover->SetSize(Canvas::ScreenSize() / Canvas::ScaleFactor());
    cover->SetScreenPosition(Canvas::ScreenSize() * 0.5f);
}

void DropDown::AddItems() {
    Ref<SceneObject> original = list->FindBelow("Item");
    if (!original) return;
    Ref<Toggle> chosen;
    for (int i = 0; i < static_cast<int>(options.size()); ++i) {
        Ref<SceneObject> item = Instantiate(original, original->Parent());
        item->SetName("Item " + std::to_string(i));
        item->SetActive(true);
        Ref<DropDownItem> choice = item->Add<DropDownItem>();
        choice->owner = this;
        choice->number = i;
        if (Ref<Label> label = item->GetBelow<Label>(Which::All))
            label->SetText(options[static_cast<size_t>(i)]);
        if (Ref<Toggle> toggle = item->Get<Toggle>()) {
            toggle->navigation = NavigationMode::Vertical;
            toggle->SetOnSilently(i == index);
            if (i == index) chosen = toggle;
        }
    }
    // Destroyed before the list is measured; the layout passes over destroyed objects, so the
    // pattern takes up no room.
    original->Destroy();
    PlaceList();
    if (!chosen) return;
    chosen->Select();
    if (Ref<Rect> rect = chosen->Get<Rect>()) ScrollView::RevealInAll(*rect);
}

// No higher than its options need, and above the control when there is no room below.
void DropDown::PlaceList() {
    Ref<Rect> own = Get<Rect>(), rect = list->Get<Rect>();
    Canvas* canvas = own ? own->FindCanvas() : nullptr;
    if (!canvas || !rect) return;
    // The new items have no places until a layout has run, and the sizes below depend on them.
    canvas->Tree().Layout(*canvas);
    if (Ref<ScrollView> view = list->GetBelow<ScrollView>()) {
        // What the list has around its viewport: with a height of 200, a viewport of 190 and
        // content of 90, the frame is 10 and the list shrinks to 100.
        float frame = rect->Size().y - view->Viewport().Size().y;
        rect->SetHeight(std::min(rect->Size().y, view->Content().Size().y + frame));
    }
    // Screen y starts at the bottom, so a negative low edge sticks out there. The list then hangs
    // from the top edge by its own bottom, and an offset of -4 becomes 4.
    if (rect->ScreenBox().low.y >= 0) return;
    Vec2 position = rect->AnchoredPosition();
    rect->SetAnchors({rect->AnchorMin().x, 1}, {rect->AnchorMax().x, 1});
    rect->SetPivot({rect->Pivot().x, 0});
    rect->SetAnchoredPosition({position.x, -position.y});
}

void DropDown::Close() {
    if (!list) return;
    // Asked before the list goes. The control takes the selection back only if it was inside, so
    // one that has moved elsewhere stays there.
    bool hadSelection = UI::Selected() && UI::Selected()->IsBelow(list.Get());
    list->Destroy();
    list = nullptr;
    if (hadSelection) Select();
}

void DropDown::OnCreate() {
    Control::OnCreate();
    ShowOption();
}

void DropDown::OnDisable() {
    // Close may select this control, so it has to come before the base gives the selection up.
    Close();
    Control::OnDisable();
}

void DropDown::OnPointerClick(const PointerEvent&) { IsOpen() ? Close() : Open(); }

void DropDown::OnSubmit() {
    if (!IsInteractable()) return;
    Flash();
    Open();
}
