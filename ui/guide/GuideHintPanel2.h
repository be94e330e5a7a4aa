#pragma once

#include "engine/ui/sprites/Sprite.h"
#include "ui/framework/BaseUIForm.h"
#include "ui/guide/InputHold.h"

#include <functional>

class GuidePointer;
class Image;
class Label;
class Rect;

// A card that explains something and waits for any key. In a battle everybody stands still meanwhile.
//
//     UIManager::Instance()->ShowUIForm<GuideHintPanel2>()->SetContent(icon, "GuideSystem.Stage.Prop");
class GuideHintPanel2 : public BaseUIForm {
public:
    Ref<Rect> m_Content;
    Ref<Image> m_Icon;
    Ref<Label> m_TitleText, m_DescriptionText, m_ContinueHint;
    Ref<GuidePointer> pointer;
    std::string showAudio;
    float m_CharactersInterval = 0.04f, m_LinesInterval = 0.2f;

    GuideHintPanel2();

    // All of these in the frame in which it is shown.
    GuideHintPanel2& SetContent(const Sprite& icon, const std::string& hintKey);   // its ".Title" and ".Desc"
    GuideHintPanel2& SetContent(const Sprite& icon, const std::string& title, const std::string& desc);
    GuideHintPanel2& SetMaskTarget(Ref<Rect> target, Vec2 startLinePoint, Vec2 secondLinePoint,
                                   Vec2 thirdLinePoint, float zoomInTime, float effectTime);
    GuideHintPanel2& SetOnShowCallBack(std::function<void()> action);
    GuideHintPanel2& SetOnHideCallBack(std::function<void()> action);
    // Off: it doesn't hand the player's actions back, for cards over a form that keeps them off.
    GuideHintPanel2& SetChangePlayerActionEnabled(bool change);

    bool CanSkip() const { return m_CanSkip; }   // all is typed

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void OnHideAnimationEnd() override;
    void OnCancel() override {}
    void OnUpdate() override;
    void OnDestroy() override;

private:
    Routine Intro();
    void PlaceContent();

    Vec2 m_ContentOriginalPosition{0};
    std::string m_Description;
    std::function<void()> m_OnShowCallBack, m_OnHideCallBack;
    bool m_CanSkip = false;
    bool m_ChangePlayerActionEnabled = true;
    bool holdsTime = false;
    InputHold menuInput;
};
