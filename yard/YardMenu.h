#pragma once

#include "engine/Component.h"

// The yard's pause menu.
class YardMenu : public Component {
public:
    Ref<SceneObject> panel;
    Ref<SceneObject> first;   // selected when the menu opens

    void Open();
    void Close();
    void StartAgain();
    void Leave();

    void OnStart() override;
    void OnUpdate() override;
};
