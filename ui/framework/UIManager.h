#pragma once

#include "engine/Component.h"
#include "engine/data/OrderedMap.h"
#include "ui/framework/BaseUIForm.h"

#include <functional>
#include <string>

class CanvasGroup;
class Rect;
class UICameraEffectController;

// Where the forms hang.
namespace SystemDefine {

inline constexpr const char* SYS_PATH_CANVAS = "GlobalScreenUI";   // its template
inline constexpr const char* SYS_TAG_CANVAS = "_TagCanvas";
// Objects below it: the layers of the three types of forms, and the manager's place.
inline constexpr const char* SYS_NORMAL_NODE = "Normal";
inline constexpr const char* SYS_FIXED_NODE = "Fixed";
inline constexpr const char* SYS_POPUP_NODE = "PopUp";
inline constexpr const char* SYS_SCRIPTMANAGER_NODE = "_ScriptMgr";

}   // namespace SystemDefine

// Templates of the UI, each step with its line in the log when there is none.
namespace ResourcesMgr {

bool LoadResource(const std::string& path);
Ref<SceneObject> LoadAsset(const std::string& path, Ref<SceneObject> parent = nullptr);

}   // namespace ResourcesMgr

// Loads, shows and closes the forms of a scene by their class names, and decides which has the focus. The
// form HomePanel is the template "UIPrefabs/HomePanel", whose object has the component HomePanel.
//
// Forms that are opened over one another are a chain: each remembers the one below as its parent, which takes
// no input until it gets the focus back.
class UIManager : public Component {
public:
    static Ref<UIManager> Instance();   // made on first use in each scene

    // None for a form that can't be loaded.
    Ref<BaseUIForm> ShowUIForm(const std::string& uiFormName);
    // Does nothing while the form appears or vanishes.
    void CloseUIForm(const std::string& uiFormName);
    void CloseAllUIForms();
    Ref<BaseUIForm> GetUIForm(const std::string& uiFormName);   // loaded already, or none
    Ref<BaseUIForm> PreloadUIForm(const std::string& formName);

    template <class T>
    Ref<T> ShowUIForm() {
        return As<T>(ShowUIForm(Type::Of<T>().Name()));
    }
    template <class T>
    void CloseUIForm() {
        CloseUIForm(Type::Of<T>().Name());
    }
    // None while it isn't loaded; a form of another class under the name throws.
    template <class T>
    Ref<T> GetUIForm() {
        Ref<BaseUIForm> form = GetUIForm(Type::Of<T>().Name());
        return form ? &dynamic_cast<T&>(*form) : nullptr;
    }
    // None then, too.
    template <class T>
    Ref<T> TryGetUIForm() {
        return As<T>(GetUIForm(Type::Of<T>().Name()));
    }
    template <class T>
    Ref<T> PreloadUIForm() {
        return As<T>(PreloadUIForm(Type::Of<T>().Name()));
    }
    template <class T>
    bool IsPanelShow() {
        Ref<T> form = GetUIForm<T>();
        return form && form->IsShow();
    }

    // The form that gets submit and cancel.
    static Ref<BaseUIForm> CurrentFocusPanel();
    // Who had the focus when this frame began. Escape cancels and opens menus alike: whoever opens something
    // by that key makes sure that the press was not meant for a form.
    static Ref<BaseUIForm> FocusAtFrameStart();
    static void ForceFocusPanel(Ref<BaseUIForm> panel);
    static void SelectFirst();   // a control of the form that has the focus

    // The whole UI, on game time.
    void FadeIn(float duration, std::function<void()> onEnd = {});
    void FadeOut(float duration, std::function<void()> onEnd = {});

    Ref<SceneObject> RootCanvas();
    Ref<Rect> rootRectTransform();
    Ref<CanvasGroup> rootCanvasGroup();   // of all forms
    Ref<UICameraEffectController> CameraEffectController();

    void OnCreate() override;
    void OnUpdate() override;

private:
    template <class T>
    static Ref<T> As(const Ref<BaseUIForm>& form) {
        return dynamic_cast<T*>(form.Get());
    }

    Ref<BaseUIForm> LoadUIForm(const std::string& name);
    Ref<SceneObject> Layer(UIFormType type) const;
    void GiveFocusBack(BaseUIForm& closing);
    void TakeOutOfChain(BaseUIForm& form);
    void Fade(float alpha, float duration, std::function<void()> onEnd);

    Ref<SceneObject> canvas;
    Ref<UICameraEffectController> cameraEffects;
    OrderedMap<std::string, Ref<BaseUIForm>> allForms;   // by name: all that were loaded in this scene
    OrderedMap<std::string, Ref<BaseUIForm>> shownForms;
};
