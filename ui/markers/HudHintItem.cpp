#include "ui/markers/HudHintItem.h"

#include "engine/graphics/Camera.h"
#include "engine/input/Bindings.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"

using IconType = HudHintItem::IconType;

REGISTER_ENUM(IconType) {
    Member("Button", IconType::Button);
    Member("Charging", IconType::Charging);
    Member("Fight", IconType::Fight);
    Member("Fish", IconType::Fish);
    Member("Performance", IconType::Performance);
    Member("Talk", IconType::Talk);
    Member("Weibo", IconType::Weibo);
    Member("Gift", IconType::Gift);
    Member("SidePlotTalk", IconType::SidePlotTalk);
    Member("PerformanceAction", IconType::PerformanceAction);
}

REGISTER_COMPONENT(HudHintItem) {
    Order(100);   // after the camera has moved
    Field("hintIcon", &HudHintItem::hintIcon);
    Field("keyIcon", &HudHintItem::keyIcon);
    Field("keyLabel", &HudHintItem::keyLabel);
    Field("buttonIcon", &HudHintItem::buttonIcon);
    Field("sprites", &HudHintItem::typeSpriteList);
    Field("edgeSign", &HudHintItem::edgeSign);
    Field("edgePin", &HudHintItem::edgePin);
}

void HudHintItem::OnCreate() {
    Input::ControllerChanged.Add(this, [this](Input::Controller) { ShowButton(); });
    Input::BindingsChanged.Add(this, &HudHintItem::ShowButton);
}

HudHintItem& HudHintItem::SetTarget(Ref<SceneObject> target) {
    m_Target = target;
    object->SetActive(bool(target));
    UpdateHintPos();
    return *this;
}

HudHintItem& HudHintItem::SetIcon(IconType type) {
    icon = type;
    action = -1;
    size_t index = type == IconType::Button              ? 9
                   : type == IconType::PerformanceAction ? 10
                                                         : static_cast<size_t>(type);
    if (index < typeSpriteList.size()) keyIcon->sprite = typeSpriteList[index];
    keyIcon->UseOwnSize();
    ShowButton();
    return *this;
}

HudHintItem& HudHintItem::SetPlayerAction(int actionID) {
    SetIcon(actionID == InputConsts::Perform ? IconType::PerformanceAction : IconType::Button);
    action = actionID;
    ShowButton();
    return *this;
}

void HudHintItem::ShowButton() {
    ButtonDescription button;
    if (action != -1) button = PlayerInputManager::GetActionButtonDescription(action);
    if (button.isFound && action == InputConsts::Prop &&
        Input::LastController() == Input::Controller::Touch) {
        button.sprite = Sprite("icons/check");   // in the rest room its button says "yes, this one"
    }
    buttonIcon->sprite = button.sprite;
    buttonIcon->object->SetActive(bool(button.sprite));
    keyLabel->SetText(button.isFound && !button.sprite ? button.description : "");
}

void HudHintItem::UpdateHintPos() {
    Ref<Camera> camera = Camera::Main();
    if (!m_Target || !camera) return;
    Vec3 point = camera->ToScreen(m_Target->Position());
    hintIcon->object->SetActive(point.z > 0);
    const Vec2 place = Get<Rect>()->FromScreen(Vec2(point));
    hintIcon->SetAnchoredPosition(place);
    if (edgeSign) PointBeyondEdge(place, point.z <= 0);
}

// The sign goes round on an ellipse, which leaves the corners to the thumbs, and the right side to the map.
void HudHintItem::PointBeyondEdge(Vec2 place, bool isBehind) {
    constexpr float Left = 180, Right = 380, Rim = 130;
    const Vec2 half = Get<Rect>()->Size() / 2.0f, beyond = glm::abs(place) - half;
    const bool isOutside = leadsOn && (isBehind || beyond.x > 0 || beyond.y > 0);
    edgeSign->object->SetActive(isOutside);
    if (!isOutside || place == Vec2(0)) return;
    // What is behind the camera is projected to the wrong side.
    const Vec2 way = glm::normalize(isBehind ? -place : place);
    edgeSign->SetAnchoredPosition(way * (half - Vec2(way.x < 0 ? Left : Right, Rim)));
    edgePin->object->SetLocalEuler({0, 0, glm::degrees(std::atan2(way.x, -way.y))});
}
