#include "ui/guide/GuideTouchHintPanel.h"

#include "engine/input/Bindings.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"
#include "player/input/TouchControllerManager.h"
#include "ui/guide/GuidePointer.h"

REGISTER_COMPONENT(GuideTouchHintPanel) {
    using Panel = GuideTouchHintPanel;
    Field("buttonImage", &Panel::m_ButtonImage);
    Field("keyLabel", &Panel::keyLabel);
    Field("pressed", &Panel::m_PressedBg);
    Field("window", &Panel::m_Window);
    Field("firstHint", &Panel::m_ActionHint1);
    Field("secondHint", &Panel::m_ActionHint2);
    Field("pointer", &Panel::pointer);
    Field("touchSprites", &Panel::touchSprites);
}

GuideTouchHintPanel::GuideTouchHintPanel()
    : playerInput(PlayerInputManager::SetPlayerActionEnabled),
      menuInput(PlayerInputManager::SetUIActionEnabled) {}

GuideTouchHintPanel& GuideTouchHintPanel::AddActionHint(int actionID, const std::string& actionDesc,
                                                        bool needToDisplay, Input::Pole pole,
                                                        bool isSpecialAction) {
    Ref<Label> text = m_ActionHint2->object->IsActive() ? m_ActionHint2 : m_ActionHint1;
    if (needToDisplay) {
        text = m_ActionHint1->object->IsActive() ? m_ActionHint2 : m_ActionHint1;
        text->object->SetActive(true);
        text->SetText(actionDesc);
    }
    Ask({actionID, pole, text, m_PressedBg, isSpecialAction});
    ShowControl();
    return *this;
}

GuideTouchHintPanel& GuideTouchHintPanel::AddSpecialActionHint(int actionID, const std::string& actionDesc) {
    return AddActionHint(actionID, actionDesc, true, Input::Pole::Positive, true);
}

GuideTouchHintPanel& GuideTouchHintPanel::SetMaskTarget(Ref<Rect> target, Vec2 startLinePoint,
                                                        Vec2 secondLinePoint, Vec2 thirdLinePoint,
                                                        float zoomInTime, float effectTime) {
    pointer->target = {target,
                       {startLinePoint, secondLinePoint, thirdLinePoint},
                       zoomInTime,
                       effectTime,
                       m_Window->Get<Rect>()};
    return *this;
}

GuideTouchHintPanel& GuideTouchHintPanel::SetOnShowCallBack(std::function<void()> action) {
    m_OnShowCallBack = std::move(action);
    return *this;
}

// As it is bound now, on the device that was used last.
void GuideTouchHintPanel::ShowControl() {
    Sprite picture;
    std::string keys;
    for (const ActionButton& action : m_ActionButtonList) {
        ButtonDescription button =
            PlayerInputManager::GetActionButtonDescription(action.actionID, action.pole);
        auto onScreen = touchSprites.find(button.actionName);
        bool isTouch = Input::LastController() == Input::Controller::Touch && onScreen != touchSprites.end();
        picture = isTouch ? onScreen->second : button.sprite;
        keys += (keys.empty() ? "" : " ") + button.description;
    }
    m_ButtonImage->sprite = picture;
    m_ButtonImage->object->SetActive(bool(picture));
    keyLabel->SetText(picture ? "" : keys);
}

void GuideTouchHintPanel::ShowMaskAndLine(bool show) { pointer->object->SetActive(show); }

void GuideTouchHintPanel::ShowWindow(bool show) {
    m_Window->SetActive(show);
    if (!show) return;
    Sound::Post(showAudio);
    Tween::ScaleTo(m_Window, 1, 0.25f).From(Vec3(0.6f)).Ease(Ease::OutBack);
}

void GuideTouchHintPanel::OnAwake() {
    ActionGuideForm::OnAwake();
    Input::ControllerChanged.Add(this, [this](Input::Controller) { ShowControl(); });
    Input::BindingsChanged.Add(this, &GuideTouchHintPanel::ShowControl);
}

void GuideTouchHintPanel::OnShow() {
    ActionGuideForm::OnShow();
    for (const Ref<Label>& text : {m_ActionHint1, m_ActionHint2}) {
        text->object->SetActive(false);
        text->color = White;
    }
    m_PressedBg->SetActive(false);
    pointer->Darken();
    ShowWindow(false);
    StartRoutine(Intro());
}

Routine GuideTouchHintPanel::Intro() {
    playerInput.Take();
    menuInput.Take();
    co_await EndOfFrame();
    playerInput.Take();   // a card that has closed in this frame has switched it on
    if (auto action = std::exchange(m_OnShowCallBack, nullptr)) action();
    co_await pointer->Point();
    menuInput.Take();
    ShowWindow(true);
    co_await Seconds(1);
    ShowMaskAndLine(false);
    if (TouchControllerManager::instance) TouchControllerManager::instance->CanTouch(true);
    GiveInputBack();
}

void GuideTouchHintPanel::GiveInputBack() {
    playerInput.GiveBack();
    menuInput.GiveBack();
}

void GuideTouchHintPanel::OnHide() {
    GiveInputBack();
    pointer->target = {};
    ActionGuideForm::OnHide();
}
