#include "ui/panels/ConfirmOption.h"

#include "core/util/CommonUtil.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(ConfirmOption) { Field("confirmButton", &ConfirmOption::confirmButton); }

void ConfirmOption::OnCreate() { confirmButton->onClick.Add(this, &ConfirmOption::Confirm); }

// At the frame's end, since the page's option lets go of the selection after this.
void ConfirmOption::OnEnable() {
    openedIn = Time::Frame();
    CommonUtil::DelayFrameDoAction(0, [self = Ref(this)] {
        if (self && self->object->IsActiveInHierarchy()) self->SafeAnswer()->Select();
    });
}

// A tap beside it may have taken the selection away. The press that has opened the page is no answer yet.
void ConfirmOption::OnUpdate() {
    if (Time::Frame() == openedIn || UI::Selected() || UIManager::FocusAtFrameStart()) return;
    if (PlayerInputManager::GetButtonDown(InputConsts::UISubmit)) SafeAnswer()->Click();
}
