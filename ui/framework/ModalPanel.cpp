#include "ui/framework/ModalPanel.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UI.h"
#include "ui/framework/UIManager.h"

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
    UI::Select(selectedBefore ? firstSelectObject : nullptr);
}

void ModalPanel::OnDisable() {
    isShow = false;
    if (object->IsDestroyed()) return;
    if (UIManager::CurrentFocusPanel() == Ref<BaseUIForm>(this)) UIManager::ForceFocusPanel(parentForm);
    SetMenuInteractable(true);
    UI::Select(selectedBefore);
}
