#include "ui/framework/BaseUIForm.h"

#include "core/util/CommonUtil.h"
#include "engine/animation/Animator.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UI.h"
#include "engine/ui/drawing/Image.h"
#include "player/effects/PostEffectManager.h"
#include "player/input/PlayerInputManager.h"
#include "player/input/TouchControllerManager.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(BaseUIForm) {
    Field("firstSelectObject", &BaseUIForm::firstSelectObject);
    Field("willHideTouchController", &BaseUIForm::willHideTouchController);
    Operation("Close", &BaseUIForm::Close);
}

void BaseUIForm::OnCreate() {
    canvasGroup = object->GetOrAdd<CanvasGroup>();
    animator = Get<Animator>();
    OnAwake();
    if (animator) animator->realTime = true;   // also while the game is paused
    Ref<SceneObject> background = object->FindChild("Background");
    Ref<Image> image = background ? background->Get<Image>() : nullptr;
    if (image) image->color = Black.WithAlpha(0.9f);
    hasBackground = bool(image);
}

void BaseUIForm::OnStart() { OnFormStart(); }

void BaseUIForm::Close() { UIManager::Instance()->CloseUIForm(GetType().Name()); }

// --- Showing and hiding

static void RequestTouchControls(bool show) {
    if (TouchControllerManager::instance) TouchControllerManager::instance->ShowTouchController(show, false);
}

void BaseUIForm::OnShow() {
    isShow = true;
    canvasGroup->interactable = true;
    if (willHideTouchController) RequestTouchControls(false);
    OnShowAnimationStart();
    if (hasBackground) PostEffectManager::SetBlurEnabled(true);
}

void BaseUIForm::OnHide() {
    isShow = false;
    canvasGroup->interactable = false;   // it is still seen for a moment
    if (willHideTouchController) RequestTouchControls(true);
    if (hasBackground) PostEffectManager::SetBlurEnabled(false);
    OnHideAnimationStart();
}

void BaseUIForm::PlayAnimation(const char* state, void (BaseUIForm::*end)()) {
    UI::SetNavigation(false);
    isPlayingAnimation = true;
    object->SetActive(true);
    if (animator) {
        animator->Play(state);
    } else {
        (this->*end)();
    }
}

void BaseUIForm::OnShowAnimationStart() { PlayAnimation("Show", &BaseUIForm::OnShowAnimationEnd); }
void BaseUIForm::OnHideAnimationStart() { PlayAnimation("Hide", &BaseUIForm::OnHideAnimationEnd); }

void BaseUIForm::OnShowAnimationEnd() {
    UI::SetNavigation(true);
    isPlayingAnimation = false;
    if (firstSelectObject && PlayerInputManager::UseGamepad()) {
        CommonUtil::DelayFrameDoAction(0, [first = firstSelectObject] { UI::Select(first); });
    }
    if (!lastSelectObject) lastSelectObject = firstSelectObject;
}

void BaseUIForm::OnHideAnimationEnd() {
    isPlayingAnimation = false;
    object->SetActive(false);
    UI::SetNavigation(true);
}

// A form that is shown again while it vanishes leaves the state "Hide", which reports its end all the same.
void BaseUIForm::OnReceivedAnimaitonEvent(const std::string& eventName) {
    if (eventName == "Show") OnShowAnimationEnd();
    if (eventName == "Hide" && !isShow) OnHideAnimationEnd();
}

// --- Input

bool BaseUIForm::HasFocus() const {
    Ref<const BaseUIForm> self(this);
    return self == UIManager::CurrentFocusPanel() && self == UIManager::FocusAtFrameStart();
}

void BaseUIForm::OnUpdate() {
    if (HasFocus() && PlayerInputManager::GetButtonDown(InputConsts::UISubmit)) OnSubmit();
    if (HasFocus() && PlayerInputManager::GetButtonDown(InputConsts::UICancel)) OnCancel();
}

void BaseUIForm::OnSubmit() {
    if (!UI::Selected()) UIManager::SelectFirst();
}

void BaseUIForm::OnCancel() {
    if (uiType.UIForms_Type == UIFormType::PopUp && isShow && !isPlayingAnimation) Close();
}
