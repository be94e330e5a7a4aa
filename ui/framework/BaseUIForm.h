#pragma once

#include "engine/Component.h"
#include "ui/framework/UIType.h"

#include <string>

// Base of every form. The form manager shows and hides it; a class overrides the hooks it needs and
// calls the base's.
class BaseUIForm : public Component {
public:
    Ref<SceneObject> firstSelectObject;   // selected after the show animation when a gamepad is in use
    Ref<SceneObject> lastSelectObject;
    bool willHideTouchController = false;   // while the form is shown
    UIType uiType;
    Ref<BaseUIForm> parentForm;   // the form under this one

    bool IsShow() const { return isShow; }
    bool IsPlayingAnimation() const { return isPlayingAnimation; }
    void Close();

    virtual void OnAwake() {}
    virtual void OnFormStart() {}
    virtual void OnShow();
    virtual void OnHide();
    virtual void OnShowAnimationStart();
    virtual void OnShowAnimationEnd();
    virtual void OnHideAnimationStart();
    virtual void OnHideAnimationEnd();
    virtual void OnReceivedAnimaitonEvent(const std::string& eventName);
    virtual void OnSubmit() {}
    virtual void OnCancel();

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;

protected:
    bool isShow = false;
    bool isPlayingAnimation = false;
};
