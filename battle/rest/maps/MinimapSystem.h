#pragma once

#include "battle/rest/maps/MapHintItem.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"
#include "engine/data/OrderedMap.h"

#include <array>

class Button;
class MapNpcObject;
class Rect;

// The two maps of the rest room: a small one that follows the player, and a large one that it opens. Both have
// the world's origin in their middle and its +z at the top.
class MinimapSystem : public Component {
public:
    static constexpr float ORIGINAL_MAP_WIDTH = 425, ORIGINAL_MAP_HEIGHT = 575;   // of the picture
    static constexpr float ORIGINAL_MAP_TO_WORLD_SCALE = 4;

    // The signs for one thing on both maps.
    struct NpcObjectInfo {
        Ref<MapHintItem> minimapHintItem, largemapHintItem;
    };

    static inline Ref<MinimapSystem> instance;
    static inline Event<> OnPlayerChangePositionAction, OnPlayerChangeDirectionAction,
        OnCameraViewChangeDirectionAction;
    static inline const ResetAtStop reset{OnPlayerChangePositionAction, OnPlayerChangeDirectionAction,
                                          OnCameraViewChangeDirectionAction};

    Ref<Rect> m_Minimap, m_LargeMap;   // the pictures; the small one moves below its parent's mask
    Ref<SceneObject> largeMapRoot;     // all that shows with the large one
    Ref<Button> m_OpenLargemapButton, m_CloseLargemapButton;
    Ref<MapHintItem> m_MainPlotHintMinimap, m_MainPlotHintLargemap;
    Sprite m_MainPlotHintSprite, m_SidePlotHintSprite;
    Ref<SceneObject> m_MapHintItemPrefab, m_MinimapHintItemContainer, m_LargemapHintItemContainer;

    Quat playerForward = NoRotation, cameraViewForward = NoRotation;   // about the screen's axis

    bool IsLargeMapOpen() const { return largeMapRoot->IsActive(); }
    Vec2 CalculatePositionInMinimap(const Vec3& world) const;
    Vec2 CalculatePositionInLargemap(const Vec3& world) const;
    Vec2 GetPlayerHintPositionInMinimap() const;
    float GetHalfOfMinimapRectSize() const;

    void ResetMainPlotHintItem(Ref<SceneObject> target);
    void HideMainPlotHintItem();
    void CreateSidePlotHintItem(Ref<SceneObject> target, int sidePlotIndex);
    void DestroySidePlotHintItem(int sidePlotIndex);
    void CreateNpcHintItem(MapNpcObject& npc, const Sprite& icon);

    void OnCreate() override;
    void OnUpdate() override;

private:
    NpcObjectInfo CreateMarkers(Ref<SceneObject> target, const Sprite& icon, bool isMovable);

    OrderedMap<int, NpcObjectInfo> sidePlotMarkers;
    Vec3 m_PreviousPlayerPosition{1e9f}, m_PreviousPlayerForward{0}, m_PreviousCameraViewForward{0};
};
