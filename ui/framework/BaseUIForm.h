#pragma once

#include "engine/Component.h"
#include "ui/framework/UIType.h"

#include <string>

class Animator;
class CanvasGroup;

// Base of every form. The form manager shows and hides it; a class overrides the hooks it needs and calls the
// base's.
//
// Its template begins as a "Form" or a "Dialog" and so has an animator with the states "Show" and "Hide". A
// form without an animator appears and vanishes at once.
class BaseUIForm : public Component {
public:
    Ref<SceneObject> firstSelectObject;     // selected after the show animation when a gamepad is in use
    Ref<SceneObject> lastSelectObject;      // for when the form gets the focus back
    bool willHideTouchController = false;   // while the form is shown
    UIType uiType;
    Ref<BaseUIForm> parentForm;   // the form under this one
    Ref<CanvasGroup> canvasGroup;
    Ref<Animator> animator;   // may be missing

    bool IsShow() const { return isShow; }
    bool IsPlayingAnimation() const { return isPlayingAnimation; }
    // Has it and had it when the frame began, so that a press is read by one form only.
    bool HasFocus() const;
    void Close();

    virtual void OnAwake() {}       // when it is created: sets its uiType and listens to its controls
    virtual void OnFormStart() {}   // in its first frame
    virtual void OnShow();
    virtual void OnHide();
    virtual void OnShowAnimationStart();
    virtual void OnShowAnimationEnd();
    virtual void OnHideAnimationStart();
    virtual void OnHideAnimationEnd();
    virtual void OnReceivedAnimaitonEvent(const std::string& eventName);
    // The actions of that name, while the form has the focus.
    virtual void OnSubmit();   // with nothing selected, selects what an arrow key would
    virtual void OnCancel();   // closes a pop-up

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;

protected:
    bool isShow = false;
    bool isPlayingAnimation = false;

private:
    void PlayAnimation(const char* state, void (BaseUIForm::*end)());

    bool hasBackground = false;   // which dims what lies below
};
