#pragma once

#include "engine/input/Input.h"
#include "ui/framework/BaseUIForm.h"

#include <any>
#include <functional>

class Label;
enum class PlayerEventType;

// Base of the guides that name some actions and close a second after the player has done them.
class ActionGuideForm : public BaseUIForm {
public:
    std::string showAudio;

    void SetInputMatchMode(bool shouldMatchAllButton) { m_ShouldMatchAllButton = shouldMatchAllButton; }
    void SetOnHideCallBack(std::function<void()> action) { m_OnHideCallBack = std::move(action); }
    int AskedAction() const;   // the first that is still to be done, or -1

    void OnAwake() override;
    void OnHide() override;
    void OnUpdate() override;

protected:
    struct ActionButton {
        int actionID = 0;
        Input::Pole pole = Input::Pole::Positive;
        Ref<Label> text;                // turns green when it is done
        Ref<SceneObject> pressedLook;   // shown while its button is held
        bool isSpecialAction = false;   // the move counts, not the button: a jump attack, an aimed dash
        bool hasHappened = false;       // the player's unit has reported it
        bool isDone = false;
    };
    void Ask(const ActionButton& action);

    std::vector<ActionButton> m_ActionButtonList;

private:
    void OnPlayerEvent(PlayerEventType event, const std::any&, const std::any&);
    void ShowPresses();
    void CompleteOne();

    std::function<void()> m_OnHideCallBack;
    bool m_ShouldMatchAllButton = true;
    bool m_HasAllActionDone = false;
    bool waitsForPerformance = false;
    float m_Timer = 0;
};
