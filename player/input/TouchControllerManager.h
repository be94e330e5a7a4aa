#pragma once

#include "core/startup/SceneType.h"
#include "engine/input/Input.h"
#include "engine/ui/controls/Control.h"
#include "engine/ui/sprites/Sprite.h"

#include <array>
#include <map>

class Action_Dash;
class Button;
class Image;
class Label;
class MicroblogPrepostButton;
class Rect;
class TouchButton;
class TouchStick;

// The on-screen controls. They feed the same actions as a gamepad, so nobody else asks them anything; this
// says which of them are there, what they look like, and how the dash stick aims. All of them are below the
// first child; sticks and combat buttons show only to players who use the touch screen.
class TouchControllerManager : public Component {
public:
    enum class ButtonType {
        PropButton = 0,
        PerformButton,
        InteractButton,
        AttackButton,
        JumpButton,
        JumpAttackButton,
        TpsButton,
        MicroblogPrepostButton,
        FansGiftButton,
        EscButton,
    };
    // The moves that a button may stand for: a ground slam, a rising sword, a power rush, a spin attack, a
    // jump.
    enum class ButtonSpriteType { None = 0, 落地震击, 升龙剑, 强力突袭, 回旋攻击, 跳跃 };

    static inline Ref<TouchControllerManager> instance;

    // --- Set in data. What is missing is left out.
    Ref<SceneObject> thumbs;   // holds the sticks and combat buttons
    Ref<SceneObject> m_EscButton, m_AttackButton, m_PerformButton, m_InteractButton, m_PropButton,
        m_TpsButton, m_DroneButton;
    Ref<SceneObject> m_FansGiftButton, m_MinimapSystemGameObject, m_RaycastBlocker;
    Ref<Button> m_GameHudQiroButton;   // to the game's community, in the rest room
    Ref<TouchButton> m_JumpButton, m_JumpAttackButton;
    Ref<TouchStick> m_MoveJoystick, m_DashJoystick;
    Ref<Label> m_EscLabel;
    Ref<Image> m_EscButtonImage, m_AttackButtonImage, m_JumpButtonImage, m_JumpAttackButtonImage;
    Ref<Image> m_DashButtonCooldownImage, m_QteTimeBar;
    Sprite m_KorvaleSystemSprite, m_EscSprite, m_AttackSprite, m_JumpSprite, m_JumpAttackSprite;
    std::map<std::string, Sprite> moveSprites;   // by the names of ButtonSpriteType

    // By scene: sets the scene's default, and showing drops all requests. Otherwise one request more or less,
    // which a scene without controls ignores.
    void ShowTouchController(bool show, bool byScene);
    // Counted, a button is there while more was shown than hidden; otherwise the requests are forgotten.
    void ShowButton(ButtonType buttonType, bool show, ButtonSpriteType buttonSpriteType, bool needCounting);
    void ShowButton(ButtonType buttonType, bool show, const Sprite& sprite = {});
    // What the jump button looks like from its next request on. Whether that is something new.
    bool SetButtonDefaultSprite(ButtonType buttonType, ButtonSpriteType buttonSpriteType);
    void ResetAllButtons(SceneType sceneType);
    void CanTouch(bool canTouch);   // otherwise nothing on the screen can be touched
    // Gives the button; absent when the controls have none.
    Ref<MicroblogPrepostButton> ShowMicroblogPrepostButton(bool show);
    Ref<SceneObject> ShowFansGiftButton(bool show);
    void ShowMinimapSystem(bool show);
    void ShowPropButtonIcon(bool show);
    void SetQteTimeBar(float value);   // 0 to 1

    Ref<Action_Dash> actionDash();   // the player's

    // What tutorials point at; absent when the controls have none.
    Ref<Rect> GetMoveJoystickRectTransform() const;
    Ref<Rect> GetAttackButtonRectTransform() const;
    Ref<Rect> GetJumpButtonRectTransform() const;
    Ref<Rect> GetDashButtonRectTransform() const;
    Ref<Rect> GetPerformButtonRectTransform() const;
    Ref<Rect> GetPropButtonRectTransform() const;
    Ref<Rect> GetEscButtonRectTransform() const;
    float GetMinimapRectSize() const;   // its width

    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;

private:
    void Refresh();
    void OnControllerChanged(Input::Controller) { Refresh(); }
    void OnSceneLoaded(const std::string&);
    void ShowJump(bool isJumpAttack);
    void AskToVisitCommunity();
    const Sprite& SpriteOf(ButtonSpriteType type) const;

    // --- The dash stick
    void OnDashStateChanged(ControlState state);
    void OnDashMoved(const Vec2& value);
    void CastDash(bool hasAimed);
    void ShowDashDirection(bool show);
    void StopAiming();

    bool isShownByScene = false;
    int hideRequests = 0;   // below 0 when more was shown than hidden
    std::map<ButtonType, int> counting;
    Sprite m_DefaultJumpSprite;
    Ref<Action_Dash> m_ActionDash;
    ControlState m_PreviousDashTouchInteractionState = ControlState::Normal;
    bool m_UpdateDashDirection = false;   // the stick is held
    Vec2 m_DashDirection{0};
    bool m_HasShownDashDirectionHint = false;
    Ref<SceneObject> m_DashDirectionHint;   // an arrow on the ground
};
