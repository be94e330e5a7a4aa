#pragma once

#include "engine/Component.h"

class DirectionHintPanel;

// While its object is out of sight, an arrow at the edge of the screen shows where it is.
class ItemOutOfScreenDisplayedInUi : public Component {
public:
    Ref<SceneObject> uiPrefab;   // its top is turned to the player; "EdgeArrow" unless set

    void OnReachPoint();   // no arrow from now on

    void OnCreate() override;
    void OnStart() override;
    void OnLateUpdate() override;
    void OnDisable() override;
    void OnDestroy() override { OnReachPoint(); }

private:
    Ref<DirectionHintPanel> panel;
    Ref<SceneObject> m_UiObject;
};
