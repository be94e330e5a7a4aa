#include "ui/selection/SelectableFrame.h"

#include "core/util/CommonUtil.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UI.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(SelectableFrame) {}

static constexpr Vec2 FRAME_EXTEND{10,
                                   10};   // how much larger than the control the frame is, in canvas units
static constexpr float GlideSeconds = 0.15f;   // real time, as menus also work while the game is paused

static Ref<Rect> frame;
static int lastMove = 0;   // only the newest one takes place and is followed up

void SelectableFrame::OnCreate() { parentForm = object->GetAbove<BaseUIForm>(); }

void SelectableFrame::OnSelect() {
    beforeSelectAction(object);
    CommonUtil::DelayFrameDoAction(0, [self = Ref(this), move = ++lastMove] {
        if (self && move == lastMove) self->TakeFrame();
    });
}

static Box PlaceAround(const Rect& control) {
    return control.BoxIn(*UIManager::Instance()->rootRectTransform()).Grown(FRAME_EXTEND.x / 2);
}

static void GlideTo(const Box& place) {
    Tween::Kill(frame);
    Tween::To(frame, &Rect::Size, &Rect::SetSize, place.Size(), GlideSeconds).RealTime();
    Tween::To(frame, &Rect::AnchoredPosition, &Rect::SetAnchoredPosition, place.Center(), GlideSeconds)
        .RealTime();
}

static void Hide() {
    if (!frame) return;
    Tween::Kill(frame);
    frame->object->SetActive(false);
}

// Its form may have closed, or the selection gone to a control that shows it in its own way.
static bool IsLeft(const Ref<Rect>& control) {
    if (!control || !control->object->IsActiveInHierarchy()) return true;
    return UI::Selected() && UI::Selected() != Ref<SceneObject>(control->object);
}

// A control may move after it was selected: its list scrolls, or rows above it come and go. Whoever goes on with
// the keys or a finger sees by the look of the control where he is.
static void Follow(Ref<Rect> control, Box known) {
    CommonUtil::DelayFrameDoAction(1, [control, known, move = lastMove] {
        if (!frame || move != lastMove) return;
        if (IsLeft(control) || !PlayerInputManager::UseGamepad()) return Hide();
        Box place = PlaceAround(*control);
        if (place.low != known.low || place.high != known.high) GlideTo(place);
        Follow(control, place);
    });
}

void SelectableFrame::TakeFrame() {
    if (parentForm) parentForm->lastSelectObject = object;
    if (!PlayerInputManager::UseGamepad()) return Hide();
    if (!frame) frame = UIManager::Instance()->RootCanvas()->FindChild("SelectFrame")->Get<Rect>();
    Box place = PlaceAround(*Get<Rect>());
    if (frame->object->IsActive()) {
        GlideTo(place);
    } else {
        frame->object->SetActive(true);
        frame->SetSize(place.Size());
        frame->SetAnchoredPosition(place.Center());
    }
    Follow(Get<Rect>(), place);
}

void SelectableFrame::Clear() {
    ++lastMove;
    Hide();
    UI::Select(nullptr);
}
