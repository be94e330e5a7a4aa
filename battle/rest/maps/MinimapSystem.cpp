#include "battle/rest/maps/MinimapSystem.h"

#include "battle/rest/RestRoomManager.h"
#include "battle/rest/maps/MapNpcObject.h"
#include "engine/Templates.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Bindings.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/Button.h"
#include "player/PlayerUnit.h"
#include "player/input/PlayerInputManager.h"
#include "social/KorvaleSystem.h"

#include <algorithm>

REGISTER_COMPONENT(MinimapSystem) {
    Order(-75);   // before the first markers are asked for
    Field("minimap", &MinimapSystem::m_Minimap);
    Field("largeMap", &MinimapSystem::m_LargeMap);
    Field("largeMapRoot", &MinimapSystem::largeMapRoot);
    Field("openButton", &MinimapSystem::m_OpenLargemapButton);
    Field("closeButton", &MinimapSystem::m_CloseLargemapButton);
    Field("smallGoal", &MinimapSystem::m_MainPlotHintMinimap);
    Field("largeGoal", &MinimapSystem::m_MainPlotHintLargemap);
    Field("goalSprite", &MinimapSystem::m_MainPlotHintSprite);
    Field("sideSprite", &MinimapSystem::m_SidePlotHintSprite);
    Field("marker", &MinimapSystem::m_MapHintItemPrefab);
    Field("smallMarkers", &MinimapSystem::m_MinimapHintItemContainer);
    Field("largeMarkers", &MinimapSystem::m_LargemapHintItemContainer);
}

void MinimapSystem::OnCreate() {
    instance = this;
    largeMapRoot->SetActive(false);
    HideMainPlotHintItem();
    m_OpenLargemapButton->onClick.Add(this, [this] { largeMapRoot->SetActive(!largeMapRoot->IsActive()); });
    m_CloseLargemapButton->onClick.Add(this, [this] { largeMapRoot->SetActive(false); });
    // The app's pages with a stage have nothing behind them that would cover the map.
    auto followApp = [this] { CanvasGroup::Of(*object).alpha = KorvaleSystem::IsShow() ? 0 : 1; };
    KorvaleSystem::OnOpened.Add(this, followApp);
    KorvaleSystem::OnClosed.Add(this, followApp);
}

// --- Places

static Vec2 PlaceOnMap(const Rect& map, const Vec3& world) {
    float scale =
        map.Size().x / MinimapSystem::ORIGINAL_MAP_WIDTH * MinimapSystem::ORIGINAL_MAP_TO_WORLD_SCALE;
    return Vec2(world.x, world.z) * scale;
}

Vec2 MinimapSystem::CalculatePositionInMinimap(const Vec3& world) const {
    return PlaceOnMap(*m_Minimap, world);
}
Vec2 MinimapSystem::CalculatePositionInLargemap(const Vec3& world) const {
    return PlaceOnMap(*m_LargeMap, world);
}
Vec2 MinimapSystem::GetPlayerHintPositionInMinimap() const { return -m_Minimap->AnchoredPosition(); }
float MinimapSystem::GetHalfOfMinimapRectSize() const { return m_Minimap->Above()->Size().x / 2; }

static bool TakeIfChanged(Vec3& previous, const Vec3& now) {
    constexpr float Noticeable = 0.001f;
    if (glm::all(glm::lessThan(glm::abs(now - previous), Vec3(Noticeable)))) return false;
    previous = now;
    return true;
}

static Quat MapRotation(const Vec3& direction) {
    const Vec3 restroomForwardDir =
        RestRoomManager::instance ? Flat(RestRoomManager::instance->object->Forward()) : Forward;
    return FromEuler({0, 0, SignedAngle(Flat(direction), restroomForwardDir)});
}

// Nothing else hears of the press then: the same button jumps.
static bool TakeCancel() {
    return std::ranges::any_of(Input::Bindings(InputConsts::UICancel), [](const Input::Binding& binding) {
        return binding.enabled && Input::Take(binding.element);
    });
}

void MinimapSystem::OnUpdate() {
    // The player may walk on below it, but talks and forms need the screen.
    bool isFree = PlayerInputManager::PlayerActionEnabled();
    if (largeMapRoot->IsActive() && (!isFree || TakeCancel())) largeMapRoot->SetActive(false);
    // A tap that is meant for the workout must not open what the buttons beside the map stand for.
    CanvasGroup::Of(*object).takesPointer = isFree;
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (!player) return;
    if (TakeIfChanged(m_PreviousPlayerPosition, player->Position())) {
        m_Minimap->SetAnchoredPosition(-CalculatePositionInMinimap(player->Position()));
        OnPlayerChangePositionAction();
    }
    if (TakeIfChanged(m_PreviousPlayerForward, player->object->Forward())) {
        playerForward = MapRotation(m_PreviousPlayerForward);
        OnPlayerChangeDirectionAction();
    }
    Ref<Camera> camera = Camera::Main();
    if (camera && TakeIfChanged(m_PreviousCameraViewForward, camera->object->Forward())) {
        cameraViewForward = MapRotation(m_PreviousCameraViewForward);
        OnCameraViewChangeDirectionAction();
    }
}

// --- Markers

void MinimapSystem::ResetMainPlotHintItem(Ref<SceneObject> target) {
    m_MainPlotHintMinimap->object->SetActive(true);
    m_MainPlotHintLargemap->object->SetActive(true);
    m_MainPlotHintMinimap->InitData(MapType::MiniMap, target, m_MainPlotHintSprite);
    m_MainPlotHintLargemap->InitData(MapType::LargeMap, target, m_MainPlotHintSprite);
}

void MinimapSystem::HideMainPlotHintItem() {
    m_MainPlotHintMinimap->object->SetActive(false);
    m_MainPlotHintLargemap->object->SetActive(false);
}

MinimapSystem::NpcObjectInfo MinimapSystem::CreateMarkers(Ref<SceneObject> target, const Sprite& icon,
                                                          bool isMovable) {
    auto create = [&](MapType map, Ref<SceneObject> container) {
        Ref<SceneObject> made = Instantiate(m_MapHintItemPrefab, container);
        Ref<MapHintItem> marker =
            isMovable ? Ref<MapHintItem>(made->Add<MapMovableHintItem>()) : made->Add<MapHintItem>();
        marker->InitData(map, target, icon);
        return marker;
    };
    return {create(MapType::MiniMap, m_MinimapHintItemContainer),
            create(MapType::LargeMap, m_LargemapHintItemContainer)};
}

void MinimapSystem::CreateSidePlotHintItem(Ref<SceneObject> target, int sidePlotIndex) {
    if (sidePlotMarkers.Has(sidePlotIndex)) return;
    sidePlotMarkers[sidePlotIndex] = CreateMarkers(target, m_SidePlotHintSprite, true);
}

void MinimapSystem::DestroySidePlotHintItem(int sidePlotIndex) {
    const NpcObjectInfo* markers = sidePlotMarkers.Find(sidePlotIndex);
    if (!markers) return;
    markers->minimapHintItem->object->Destroy();
    markers->largemapHintItem->object->Destroy();
    sidePlotMarkers.Remove(sidePlotIndex);
}

void MinimapSystem::CreateNpcHintItem(MapNpcObject& npc, const Sprite& icon) {
    const NpcObjectInfo markers = CreateMarkers(npc.object, icon, npc.isMovable);
    for (const Ref<MapHintItem>& marker : {markers.minimapHintItem, markers.largemapHintItem})
        marker->object->MoveToFront();   // below those of side stories
    npc.SetHintItem(markers.minimapHintItem, markers.largemapHintItem);
}
