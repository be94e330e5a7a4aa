/*
 * Switches the on-screen buttons on and off and sets their pictures. Visibility works on three
 * levels: the first child for everything, thumbs for players who use touch, and the single buttons
 * below. Refresh derives the first two from stored state, which ShowTouchController changes;
 * ShowButton handles the third, with counts so that overlapping requests do not cancel one
 * another. OnCreate hooks up the events that drive this, and ResetAllButtons sets the starting
 * look for a kind of scene.
 */
#include "player/input/TouchControllerManager.h"

#include "engine/Scenes.h"
#include "engine/input/Keys.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TouchButton.h"
#include "engine/ui/controls/TouchStick.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "frontend/ConfirmPanel.h"
#include "social/MicroblogPrepostButton.h"

using ButtonType = TouchControllerManager::ButtonType;
using ButtonSpriteType = TouchControllerManager::ButtonSpriteType;

REGISTER_ENUM(ButtonType) {
    Member("PropButton", ButtonType::PropButton);
    Member("PerformButton", ButtonType::PerformButton);
    Member("InteractButton", ButtonType::InteractButton);
    Member("AttackButton", ButtonType::AttackButton);
    Member("JumpButton", ButtonType::JumpButton);
    Member("JumpAttackButton", ButtonType::JumpAttackButton);
    Member("TpsButton", ButtonType::TpsButton);
    Member("MicroblogPrepostButton", ButtonType::MicroblogPrepostButton);
    Member("FansGiftButton", ButtonType::FansGiftButton);
    Member("EscButton", ButtonType::EscButton);
}

// SpriteOf looks moves up in moveSprites by these names, so they have to agree with the keys in
// the data.
REGISTER_ENUM(ButtonSpriteType) {
    Member("None", ButtonSpriteType::None);
    Member("落地震击", ButtonSpriteType::落地震击);
    Member("升龙剑", ButtonSpriteType::升龙剑);
    Member("强力突袭", ButtonSpriteType::强力突袭);
    Member("回旋攻击", ButtonSpriteType::回旋攻击);
    Member("跳跃", ButtonSpriteType::跳跃);
}

REGISTER_COMPONENT(TouchControllerManager) {
    Field("thumbs", &TouchControllerManager::thumbs);
    Field("esc", &TouchControllerManager::m_EscButton);
    Field("attack", &TouchControllerManager::m_AttackButton);
    Field("perform", &TouchControllerManager::m_PerformButton);
    Field("interact", &TouchControllerManager::m_InteractButton);
    Field("prop", &TouchControllerManager::m_PropButton);
    Field("tps", &TouchControllerManager::m_TpsButton);
    Field("drone", &TouchControllerManager::m_DroneButton);
    Field("fansGift", &TouchControllerManager::m_FansGiftButton);
    Field("community", &TouchControllerManager::m_GameHudQiroButton);
    Field("minimap", &TouchControllerManager::m_MinimapSystemGameObject);
    Field("blocker", &TouchControllerManager::m_RaycastBlocker);
    Field("jump", &TouchControllerManager::m_JumpButton);
    Field("jumpAttack", &TouchControllerManager::m_JumpAttackButton);
    Field("move", &TouchControllerManager::m_MoveJoystick);
    Field("dash", &TouchControllerManager::m_DashJoystick);
    Field("escLabel", &TouchControllerManager::m_EscLabel);
    Field("escImage", &TouchControllerManager::m_EscButtonImage);
    Field("attackImage", &TouchControllerManager::m_AttackButtonImage);
    Field("jumpImage", &TouchControllerManager::m_JumpButtonImage);
    Field("jumpAttackImage", &TouchControllerManager::m_JumpAttackButtonImage);
    Field("dashCooldownImage", &TouchControllerManager::m_DashButtonCooldownImage);
    Field("qteTimeBar", &TouchControllerManager::m_QteTimeBar);
    Field("korvaleSystemSprite", &TouchControllerManager::m_KorvaleSystemSprite);
    Field("escSprite", &TouchControllerManager::m_EscSprite);
    Field("attackSprite", &TouchControllerManager::m_AttackSprite);
    Field("jumpSprite", &TouchControllerManager::m_JumpSprite);
    Field("jumpAttackSprite", &TouchControllerManager::m_JumpAttackSprite);
    Field("moveSprites", &TouchControllerManager::moveSprites);
    Operation("ShowTouchController", &TouchControllerManager::ShowTouchController);
    Operation("CanTouch", &TouchControllerManager::CanTouch);
}

static void Show(const Ref<SceneObject>& object, bool show) {
    if (object) object->SetActive(show);
}
static void Draw(const Ref<Image>& image, const Sprite& sprite) {
    if (image) image->sprite = sprite;
}

// Empty when this build has none.
static std::string CommunityPage() { return BuildSettings::Text("communityPage"); }

void TouchControllerManager::OnCreate() {
    instance = this;
    // SetButtonDefaultSprite may replace the default later, while m_JumpSprite stays as the
    // picture to return to.
    m_DefaultJumpSprite = m_JumpSprite;
    Input::ControllerChanged.Add(this, &TouchControllerManager::OnControllerChanged);
    Scenes::Loaded.Add(this, &TouchControllerManager::OnSceneLoaded);
    if (m_DashJoystick) {
        m_DashJoystick->onStateChanged.Add(this, &TouchControllerManager::OnDashStateChanged);
        m_DashJoystick->onMoved.Add(this, &TouchControllerManager::OnDashMoved);
    }
    if (m_GameHudQiroButton) {
        m_GameHudQiroButton->onClick.Add(this, &TouchControllerManager::AskToVisitCommunity);
    }
    CanTouch(true);
    // isShownByScene starts out false, so this hides the controls until a scene asks for them.
    Refresh();
}

// Another manager may already have taken over instance; clearing it then would cut off the new
// one.
void TouchControllerManager::OnDestroy() {
    if (instance.GetUntilFreed() == this) instance = nullptr;
}

// Counts must not outlive the scene. With 1 left over, the next show would make it 2 and the
// matching hide 1, and the button would stay.
void TouchControllerManager::OnSceneLoaded(const std::string&) {
    counting.clear();
    ShowMicroblogPrepostButton(false);
}

// --- All of them

void TouchControllerManager::ShowTouchController(bool show, bool byScene) {
    // Two panels that hide the controls bring hideRequests to 2. When one shows them again it is
    // 1, and they stay hidden until the second does so too.
    if (byScene) {
        isShownByScene = show;
        if (show) hideRequests = 0;
    } else if (isShownByScene) {
        hideRequests += show ? -1 : 1;
    }
    Refresh();
}

// Works from stored state alone, so calling it again changes nothing. thumbs needs both conditions
// to be seen, as it lies below the first child.
void TouchControllerManager::Refresh() {
    Show(object->Child(0), isShownByScene && hideRequests <= 0);
    Show(thumbs, Input::LastController() == Input::Controller::Touch);
}

// An active blocker stops touches, hence the reversed sense; the controls stay visible meanwhile.
void TouchControllerManager::CanTouch(bool canTouch) { Show(m_RaycastBlocker, !canTouch); }

// --- Single buttons

const Sprite& TouchControllerManager::SpriteOf(ButtonSpriteType type) const {
    // Static, because a reference is returned and has to outlive the call.
    static const Sprite none;
    if (type == ButtonSpriteType::跳跃) return m_JumpSprite;
    auto found = moveSprites.find(Type::Of<ButtonSpriteType>().EnumName(static_cast<int>(type)));
    return found == moveSprites.end() ? none : found->second;
}

void TouchControllerManager::ShowButton(ButtonType buttonType, bool show, ButtonSpriteType buttonSpriteType,
                                        bool needCounting) {
    int& count = counting[buttonType];
    // Suppose state A shows a button (1), B shows it too (2), A hides it (1, so nothing happens)
    // and B hides it (0, so it goes). Without the floor of 0, a stray hide would make a later pair
    // of requests end one too early. An uncounted call starts again from 0.
    count = needCounting ? std::max(0, count + (show ? 1 : -1)) : 0;
    if (needCounting && !show && count > 0) return;   // the picture is that of a request that still holds
    // The plain jump passes an empty sprite, so that the other overload picks m_DefaultJumpSprite,
    // which may show another move by now.
    bool isMove = buttonSpriteType != ButtonSpriteType::跳跃;
    ShowButton(buttonType, show, isMove ? SpriteOf(buttonSpriteType) : Sprite());
}

// An empty sprite means the button's usual picture. Counts are not touched here.
void TouchControllerManager::ShowButton(ButtonType buttonType, bool show, const Sprite& sprite) {
    auto given = [&sprite](const Sprite& usual) { return sprite ? sprite : usual; };
    switch (buttonType) {
        case ButtonType::PropButton:   // these two take the place of the attack
            Show(m_PropButton, show);
            Show(m_AttackButton, !show);
            break;
        case ButtonType::InteractButton:
            Show(m_InteractButton, show);
            Show(m_AttackButton, !show);
            break;
        case ButtonType::AttackButton:
            // The button is not hidden here: taking a request back puts the usual picture on it
            // again.
            Draw(m_AttackButtonImage, show ? given(m_AttackSprite) : m_AttackSprite);
            break;
        case ButtonType::JumpButton:
            Draw(m_JumpButtonImage, given(m_DefaultJumpSprite));
            if (m_JumpButton) {
                m_JumpButton->SetVisible(show);
                m_JumpButton->SetInteractable(show);
            }
            // MoveToBack makes it the last sibling, which puts it on top. Hiding the jump brings
            // the jump attack forward but does not make it visible.
            if (Ref<TouchButton> front = show ? m_JumpButton : m_JumpAttackButton)
                front->object->MoveToBack();
            break;
        case ButtonType::JumpAttackButton:
            Draw(m_JumpAttackButtonImage, given(m_JumpAttackSprite));
            // Unlike the case above, this swaps the pair: hiding the jump attack brings the jump
            // back.
            ShowJump(show);
            break;
        case ButtonType::PerformButton: Show(m_PerformButton, show); break;
        case ButtonType::TpsButton: Show(m_TpsButton, show); break;
        case ButtonType::FansGiftButton: Show(m_FansGiftButton, show); break;
        case ButtonType::EscButton: Show(m_EscButton, show); break;
        case ButtonType::MicroblogPrepostButton:
            if (auto button = object->GetBelow<MicroblogPrepostButton>(Which::All))
                Show(button->object, show);
            break;
    }
}

// The two lie on one another; the later sibling is drawn in front.
void TouchControllerManager::ShowJump(bool isJumpAttack) {
    // Exactly one of the two is to be visible and usable. Moving just that one leaves it in front.
    const std::pair<Ref<TouchButton>, bool> buttons[] = {{m_JumpButton, !isJumpAttack},
                                                         {m_JumpAttackButton, isJumpAttack}};
    for (const auto& [button, show] : buttons) {
        if (!button) continue;
        button->SetVisible(show);
        button->SetInteractable(show);
        if (show) button->object->MoveToBack();
    }
}

// True just when the jump button's default really changes: a second call with the same move gives
// false, as do other buttons and moves. Nothing is redrawn; ShowButton uses the new default the
// next time.
bool TouchControllerManager::SetButtonDefaultSprite(ButtonType buttonType,
                                                    ButtonSpriteType buttonSpriteType) {
    bool isKnown = buttonSpriteType == ButtonSpriteType::升龙剑 || buttonSpriteType == ButtonSpriteType::跳跃;
    if (buttonType != ButtonType::JumpButton || !isKnown) return false;
    const Sprite& wanted = SpriteOf(buttonSpriteType);
    if (m_DefaultJumpSprite == wanted) return false;
    m_DefaultJumpSprite = wanted;
    return true;
}

// First brings all kinds of scene to one state, then adds what differs. Counts survive this;
// OnSceneLoaded clears them.
void TouchControllerManager::ResetAllButtons(SceneType sceneType) {
    ShowButton(ButtonType::EscButton, true);
    Show(m_AttackButton, true);
    Draw(m_AttackButtonImage, m_AttackSprite);
    for (const Ref<SceneObject>& button : {m_InteractButton, m_PropButton, m_TpsButton}) Show(button, false);
    ShowJump(false);
    ShowMicroblogPrepostButton(false);
    ShowFansGiftButton(false);
    ShowMinimapSystem(false);
    if (m_GameHudQiroButton) m_GameHudQiroButton->object->SetActive(false);
    if (m_DashButtonCooldownImage) m_DashButtonCooldownImage->SetFill(0);
    SetQteTimeBar(0);

    // In the home scene m_EscButtonImage, m_EscLabel and m_PerformButton stay as they were.
    if (sceneType == SceneType::HomeScene) return;
    bool isRestRoom = sceneType == SceneType::RestScene;
    Draw(m_EscButtonImage, isRestRoom ? m_KorvaleSystemSprite : m_EscSprite);
    if (m_EscLabel) {
        m_EscLabel->SetKey(isRestRoom ? "TouchControllerCanvas.Button.Esc.Label.Restroom"
                                      : "TouchControllerCanvas.Button.Esc.Label.Battle");
    }
    Show(m_PerformButton, !isRestRoom);
    ShowMinimapSystem(isRestRoom);
    // Needs an address to open as well as the rest room.
    if (m_GameHudQiroButton) m_GameHudQiroButton->object->SetActive(isRestRoom && !CommunityPage().empty());
}

void TouchControllerManager::AskToVisitCommunity() {
    // The action captures nothing, so it does not depend on this manager still being there when
    // the player confirms.
    ConfirmPanel::Ask({.title = "ConfirmPanel.GameHub.Title",
                       .content = "ConfirmPanel.GameHub.Desc",
                       .onConfirm = [] { Service<Device>().OpenAddress(CommunityPage()); },
                       .confirm = "ConfirmPanel.GameHub.Confirm"});
}

Ref<MicroblogPrepostButton> TouchControllerManager::ShowMicroblogPrepostButton(bool show) {
    // Uncounted, so a hide takes effect at once, whatever was asked before; this button's case
    // ignores the sprite.
    ShowButton(ButtonType::MicroblogPrepostButton, show, ButtonSpriteType::None, false);
    return object->GetBelow<MicroblogPrepostButton>(Which::All);
}

Ref<SceneObject> TouchControllerManager::ShowFansGiftButton(bool show) {
    ShowButton(ButtonType::FansGiftButton, show, ButtonSpriteType::None, false);
    return m_FansGiftButton;
}

void TouchControllerManager::ShowMinimapSystem(bool show) { Show(m_MinimapSystemGameObject, show); }

void TouchControllerManager::ShowPropButtonIcon(bool show) {
    // Switches the picture inside the button, while the button itself stays as it is.
    if (m_PropButton) Show(m_PropButton->FindBelow("Icon"), show);
}

void TouchControllerManager::SetQteTimeBar(float value) {
    if (m_QteTimeBar) m_QteTimeBar->SetFill(value);
}

// --- What tutorials point at

static Ref<Rect> RectOf(const Ref<SceneObject>& object) { return object ? object->Get<Rect>() : nullptr; }
// Sticks and touch buttons are held as components, the rest as scene objects, hence two overloads.
static Ref<Rect> RectOf(const Ref<Component>& control) { return control ? control->Get<Rect>() : nullptr; }

Ref<Rect> TouchControllerManager::GetMoveJoystickRectTransform() const { return RectOf(m_MoveJoystick); }
Ref<Rect> TouchControllerManager::GetAttackButtonRectTransform() const { return RectOf(m_AttackButton); }
// The plain jump button, even while the jump attack lies over it.
Ref<Rect> TouchControllerManager::GetJumpButtonRectTransform() const { return RectOf(m_JumpButton); }
Ref<Rect> TouchControllerManager::GetDashButtonRectTransform() const { return RectOf(m_DashJoystick); }
Ref<Rect> TouchControllerManager::GetPerformButtonRectTransform() const { return RectOf(m_PerformButton); }
Ref<Rect> TouchControllerManager::GetPropButtonRectTransform() const { return RectOf(m_PropButton); }
Ref<Rect> TouchControllerManager::GetEscButtonRectTransform() const { return RectOf(m_EscButton); }

float TouchControllerManager::GetMinimapRectSize() const {
    Ref<Rect> minimap = RectOf(m_MinimapSystemGameObject);
    // 0 stands for controls without a minimap.
    return minimap ? minimap->Size().x : 0;
}
