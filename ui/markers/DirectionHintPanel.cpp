#include "ui/markers/DirectionHintPanel.h"

#include "engine/Templates.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(DirectionHintPanel) {}

Ref<DirectionHintPanel> DirectionHintPanel::Instance() {
    static Ref<DirectionHintPanel> shown;
    if (shown) return shown;
    // It is only to be looked at: who has the focus keeps it, and the menu still opens.
    Ref<BaseUIForm> focus = UIManager::CurrentFocusPanel();
    UIManager::ForceFocusPanel(nullptr);
    shown = UIManager::Instance()->ShowUIForm<DirectionHintPanel>();
    UIManager::ForceFocusPanel(focus);
    return shown;
}

Ref<SceneObject> DirectionHintPanel::AddUiObject(Ref<SceneObject> original) {
    return uiObjectsList.emplace_back(Instantiate(original, object));
}

void DirectionHintPanel::RemoveUiObject(Ref<SceneObject> indicator) {
    if (std::erase(uiObjectsList, indicator) && indicator) indicator->Destroy();
}
