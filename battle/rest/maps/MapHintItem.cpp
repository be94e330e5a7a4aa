#include "battle/rest/maps/MapHintItem.h"

#include "battle/rest/maps/MinimapSystem.h"
#include "engine/ui/drawing/Image.h"
#include "player/PlayerManager.h"

REGISTER_ENUM(MapType) {
    Member("MiniMap", MapType::MiniMap);
    Member("LargeMap", MapType::LargeMap);
}
REGISTER_COMPONENT(MapHintItem) { Field("map", &MapHintItem::m_MapType); }
REGISTER_COMPONENT(MapMovableHintItem) {}
REGISTER_COMPONENT(MapMainPlotHintItemInMinimap) {}
REGISTER_COMPONENT(MapPlayerHintItem) { Field("view", &MapPlayerHintItem::m_ViewDirection); }

void MapHintItem::InitData(MapType mapType, Ref<SceneObject> target, const Sprite& icon) {
    m_MapType = mapType;
    m_TargetTransform = target;
    if (icon) object->GetBelow<Image>(Which::All)->sprite = icon;
    RefreshStatus();
}

void MapHintItem::RefreshStatus() {
    Ref<SceneObject> target = GetTargetTransform();
    Ref<MinimapSystem> maps = MinimapSystem::instance;
    if (!target || !maps) return;
    Get<Rect>()->SetAnchoredPosition(m_MapType == MapType::MiniMap
                                         ? maps->CalculatePositionInMinimap(target->Position())
                                         : maps->CalculatePositionInLargemap(target->Position()));
}

void MapMovableHintItem::OnUpdate() {
    Ref<SceneObject> target = GetTargetTransform();
    if (!target || target->Position() == m_PreviousTargetPosition) return;
    m_PreviousTargetPosition = target->Position();
    RefreshStatus();
}

void MapMainPlotHintItemInMinimap::RefreshStatus() {
    MapMovableHintItem::RefreshStatus();
    Ref<MinimapSystem> maps = MinimapSystem::instance;
    if (!maps) return;
    Ref<Rect> rect = Get<Rect>();
    Vec2 player = maps->GetPlayerHintPositionInMinimap();
    float reach = maps->GetHalfOfMinimapRectSize() - rect->Size().x / 2;
    rect->SetAnchoredPosition(player + glm::clamp(rect->AnchoredPosition() - player, -reach, reach));
}

void MapMainPlotHintItemInMinimap::OnEnable() {
    MinimapSystem::OnPlayerChangePositionAction.Add(this, &MapMainPlotHintItemInMinimap::RefreshStatus);
}

void MapMainPlotHintItemInMinimap::OnDisable() {
    MinimapSystem::OnPlayerChangePositionAction.Remove(this, &MapMainPlotHintItemInMinimap::RefreshStatus);
}

Ref<SceneObject> MapPlayerHintItem::GetTargetTransform() {
    return PlayerManager::instance ? PlayerManager::instance->PlayerObject() : nullptr;
}

// On the minimap it stays in the middle, and the map moves.
void MapPlayerHintItem::RefreshStatus() {
    if (m_MapType == MapType::LargeMap) MapMovableHintItem::RefreshStatus();
    Turn();
}

void MapPlayerHintItem::OnCreate() {
    MinimapSystem::OnPlayerChangeDirectionAction.Add(this, &MapPlayerHintItem::Turn);
    MinimapSystem::OnCameraViewChangeDirectionAction.Add(this, &MapPlayerHintItem::Turn);
}

void MapPlayerHintItem::Turn() {
    if (!MinimapSystem::instance) return;
    object->SetRotation(MinimapSystem::instance->playerForward);
    m_ViewDirection->SetRotation(MinimapSystem::instance->cameraViewForward);
}
