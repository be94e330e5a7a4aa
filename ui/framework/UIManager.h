#pragma once

#include "engine/Component.h"
#include "ui/framework/BaseUIForm.h"

#include <string>

class UICameraEffectController;

// Loads, shows and closes the forms of a scene by their class names, and decides which has the focus.
class UIManager : public Component {
public:
    static Ref<UIManager> Instance();   // made on first use in each scene

    // None for a form that can't be loaded.
    Ref<BaseUIForm> ShowUIForm(const std::string& uiFormName);
    void CloseUIForm(const std::string& uiFormName);
    void CloseAllUIForms();
    Ref<BaseUIForm> GetUIForm(const std::string& uiFormName);   // loaded already, or none
    Ref<BaseUIForm> PreloadUIForm(const std::string& formName);

    template <class T>
    Ref<T> ShowUIForm() { return As<T>(ShowUIForm(Type::Of<T>().Name())); }
    template <class T>
    void CloseUIForm() { CloseUIForm(Type::Of<T>().Name()); }
    template <class T>
    Ref<T> GetUIForm() { return As<T>(GetUIForm(Type::Of<T>().Name())); }
    template <class T>
    Ref<T> PreloadUIForm() { return As<T>(PreloadUIForm(Type::Of<T>().Name())); }
    template <class T>
    bool IsPanelShow() {
        Ref<T> form = GetUIForm<T>();
        return form && form->IsShow();
    }

    static Ref<BaseUIForm> CurrentFocusPanel();
    static void ForceFocusPanel(Ref<BaseUIForm> panel);

    // The whole UI, on game time.
    void FadeIn(float duration, std::function<void()> onEnd = {});
    void FadeOut(float duration, std::function<void()> onEnd = {});

    Ref<SceneObject> RootCanvas();
    Ref<UICameraEffectController> CameraEffectController();

private:
    template <class T>
    static Ref<T> As(const Ref<BaseUIForm>& form) { return dynamic_cast<T*>(form.Get()); }
};
