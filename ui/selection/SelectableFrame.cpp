#include "ui/selection/SelectableFrame.h"

#include "core/util/CommonUtil.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UI.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(SelectableFrame) {}

static constexpr float Margin = 5;             // between the control and the frame, in canvas units
static constexpr float GlideSeconds = 0.15f;   // real time, as menus also work while the game is paused

static Ref<Rect> frame;
static int lastMove = 0;   // only the newest one that waits for the frame's end takes place

void SelectableFrame::OnCreate() { parentForm = object->GetAbove<BaseUIForm>(); }

void SelectableFrame::OnSelect() {
    beforeSelectAction(object);
    CommonUtil::DelayFrameDoAction(0, [self = Ref(this), move = ++lastMove] {
        if (self && move == lastMove) self->TakeFrame();
    });
}

void SelectableFrame::TakeFrame() {
    if (parentForm) parentForm->lastSelectObject = object;
    if (!PlayerInputManager::UseGamepad()) return;
    Ref<SceneObject> root = UIManager::Instance()->RootCanvas();
    if (!frame) frame = root->FindChild("SelectFrame")->Get<Rect>();
    Box place = Get<Rect>()->BoxIn(*root->Get<Rect>()).Grown(Margin);
    if (frame->object->IsActive()) {
        Tween::Kill(frame);
        Tween::To(frame, &Rect::Size, &Rect::SetSize, place.Size(), GlideSeconds).RealTime();
        Tween::To(frame, &Rect::AnchoredPosition, &Rect::SetAnchoredPosition, place.Center(), GlideSeconds)
            .RealTime();
    } else {
        frame->object->SetActive(true);
        frame->SetSize(place.Size());
        frame->SetAnchoredPosition(place.Center());
    }
}

void SelectableFrame::Clear() {
    ++lastMove;
    if (frame) {
        Tween::Kill(frame);
        frame->object->SetActive(false);
    }
    UI::Select(nullptr);
}
