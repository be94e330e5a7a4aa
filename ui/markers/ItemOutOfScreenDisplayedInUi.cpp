#include "ui/markers/ItemOutOfScreenDisplayedInUi.h"

#include "engine/Templates.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UI.h"
#include "player/PlayerUnit.h"
#include "ui/battlehud/BossStatusPanel.h"
#include "ui/markers/DirectionHintPanel.h"
#include "ui/markers/HudCorners.h"
#include "units/addons/TriggerHelpers.h"

REGISTER_COMPONENT(ItemOutOfScreenDisplayedInUi) {
    Field("uiPrefab", &ItemOutOfScreenDisplayedInUi::uiPrefab);
    Operation("OnReachPoint", &ItemOutOfScreenDisplayedInUi::OnReachPoint);
}

void ItemOutOfScreenDisplayedInUi::OnCreate() {
    panel = DirectionHintPanel::Instance();
    if (!panel) return;
    m_UiObject = panel->AddUiObject(uiPrefab ? uiPrefab : Templates::Find("EdgeArrow"));
    m_UiObject->SetActive(false);
}

void ItemOutOfScreenDisplayedInUi::OnStart() {
    if (auto goal = object->Root()->Get<SetActiveOnTriggerEnter>()) {
        goal->onTriggerEnter.Add(this, &ItemOutOfScreenDisplayedInUi::OnReachPoint);
    }
}

void ItemOutOfScreenDisplayedInUi::OnReachPoint() {
    if (panel && m_UiObject) panel->RemoveUiObject(m_UiObject);
}

void ItemOutOfScreenDisplayedInUi::OnDisable() {
    if (m_UiObject) m_UiObject->SetActive(false);
}

void ItemOutOfScreenDisplayedInUi::OnLateUpdate() {
    Ref<Camera> camera = Camera::Main();
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (!m_UiObject || !camera || !player) return;
    Vec3 seen = camera->ToViewport(Position());
    Vec2 point(seen);
    // What is behind the camera is projected to the wrong side, and maybe onto the screen.
    if (seen.z <= 0) point = 0.5f + glm::normalize(Vec2(0.5f, 0.499f) - point);
    Vec2 onEdge = glm::clamp(point, Vec2(0), Vec2(1));
    m_UiObject->SetActive(onEdge != point);
    if (onEdge == point) return;

    Vec2 pixels = UI::FromViewport(onEdge);
    Ref<Rect> screen = panel->Get<Rect>();
    Vec2 place = HudCorners::Beside(screen->FromScreen(pixels), *screen);
    place.y = std::min(place.y, BossStatusPanel::Ceiling(*screen));
    m_UiObject->Get<Rect>()->SetAnchoredPosition(place);
    Vec2 toPlayer = Vec2(camera->ToScreen(player->Position())) - pixels;
    m_UiObject->SetLocalEuler({0, 0, glm::degrees(std::atan2(-toPlayer.x, toPlayer.y))});
}
