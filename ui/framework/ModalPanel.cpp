#include "ui/framework/ModalPanel.h"

#include "core/util/CommonUtil.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UI.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UIManager.h"
#include "ui/selection/SelectableFrame.h"

REGISTER_COMPONENT(ModalPanel) {}

void ModalPanel::SetMenuInteractable(bool value) {
    for (const Ref<SceneObject>& sibling : object->Parent()->Children()) {
        if (sibling.Get() != object) CanvasGroup::Of(*sibling).interactable = value;
    }
}

void ModalPanel::OnEnable() {
    isShow = true;
    parentForm = UIManager::CurrentFocusPanel();
    selectedBefore = UI::Selected();
    UIManager::ForceFocusPanel(this);
    SetMenuInteractable(false);
    SelectableFrame::Clear();
    if (!selectedBefore && !PlayerInputManager::UseGamepad()) return;
    // Its controls come on after it and can't be selected before.
    CommonUtil::DelayFrameDoAction(0, [self = Ref(this)] {
        if (self && self->IsShow() && self->firstSelectObject) UI::Select(self->firstSelectObject);
    });
}

void ModalPanel::OnDisable() {
    isShow = false;
    if (object->IsDestroyed()) return;
    if (UIManager::CurrentFocusPanel() == Ref<BaseUIForm>(this)) UIManager::ForceFocusPanel(parentForm);
    SetMenuInteractable(true);
    UI::Select(selectedBefore);
}
