#pragma once

#include "engine/Component.h"
#include "engine/ui/sprites/Sprite.h"

enum class MapType { MiniMap = 0, LargeMap = 1 };

// A marker on a map of the rest room, for something that stays where it is.
class MapHintItem : public Component {
public:
    MapType m_MapType = MapType::MiniMap;

    void InitData(MapType mapType, Ref<SceneObject> target, const Sprite& icon);
    virtual Ref<SceneObject> GetTargetTransform() { return m_TargetTransform; }
    virtual void RefreshStatus();

    void OnStart() override { RefreshStatus(); }

private:
    Ref<SceneObject> m_TargetTransform;
};

// For something that moves.
class MapMovableHintItem : public MapHintItem {
public:
    void OnUpdate() override;

private:
    Vec3 m_PreviousTargetPosition{0};
};

// The goal of the story stays at the edge of the minimap while it lies beyond.
class MapMainPlotHintItemInMinimap : public MapMovableHintItem {
public:
    void RefreshStatus() override;
    void OnEnable() override;
    void OnDisable() override;
};

// Also shows where the player and the camera look.
class MapPlayerHintItem : public MapMovableHintItem {
public:
    Ref<SceneObject> m_ViewDirection;

    Ref<SceneObject> GetTargetTransform() override;
    void RefreshStatus() override;
    void OnCreate() override;

private:
    void Turn();
};
