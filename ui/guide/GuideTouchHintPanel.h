#pragma once

#include "engine/ui/sprites/Sprite.h"
#include "ui/guide/ActionGuideForm.h"
#include "ui/guide/InputHold.h"

#include <map>

class GuidePointer;
class Image;
class Rect;

// Teaches an action. It points at its control on a touch screen, and names its keys or buttons elsewhere.
class GuideTouchHintPanel : public ActionGuideForm {
public:
    Ref<Image> m_ButtonImage;
    Ref<Label> keyLabel;   // for what has no picture
    Ref<SceneObject> m_PressedBg, m_Window;
    Ref<Label> m_ActionHint1, m_ActionHint2;
    Ref<GuidePointer> pointer;
    std::map<std::string, Sprite> touchSprites;   // by the names of the actions

    GuideTouchHintPanel();

    // All of these in the frame in which it is shown.
    GuideTouchHintPanel& AddActionHint(int actionID, const std::string& actionDesc, bool needToDisplay = true,
                                       Input::Pole pole = Input::Pole::Positive,
                                       bool isSpecialAction = false);
    GuideTouchHintPanel& AddSpecialActionHint(int actionID, const std::string& actionDesc);
    GuideTouchHintPanel& SetMaskTarget(Ref<Rect> target, Vec2 startLinePoint, Vec2 secondLinePoint,
                                       Vec2 thirdLinePoint, float zoomInTime, float effectTime);
    GuideTouchHintPanel& SetOnShowCallBack(std::function<void()> action);

    void ShowMaskAndLine(bool show);
    void ShowWindow(bool show);

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void OnDestroy() override { menuInput.GiveBack(); }

private:
    Routine Intro();
    void ShowControl();
    void GiveInputBack();

    std::function<void()> m_OnShowCallBack;
    InputHold playerInput, menuInput;
};
