#include "ui/framework/UIManager.h"

#include "engine/Scenes.h"
#include "ui/framework/UICameraEffectController.h"

REGISTER_COMPONENT(UIManager) {}

Ref<UIManager> UIManager::Instance() {
    Ref<UIManager> found = Scenes::Find<UIManager>();
    return found ? found : SceneObject::New("UIManager")->Add<UIManager>();
}
Ref<BaseUIForm> UIManager::ShowUIForm(const std::string&) { return nullptr; }
void UIManager::CloseUIForm(const std::string&) {}
void UIManager::CloseAllUIForms() {}
Ref<BaseUIForm> UIManager::GetUIForm(const std::string&) { return nullptr; }
Ref<BaseUIForm> UIManager::PreloadUIForm(const std::string&) { return nullptr; }
Ref<BaseUIForm> UIManager::CurrentFocusPanel() { return nullptr; }
void UIManager::ForceFocusPanel(Ref<BaseUIForm>) {}
void UIManager::FadeIn(float, std::function<void()>) {}
void UIManager::FadeOut(float, std::function<void()>) {}
Ref<SceneObject> UIManager::RootCanvas() { return nullptr; }
Ref<UICameraEffectController> UIManager::CameraEffectController() { return nullptr; }
