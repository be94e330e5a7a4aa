#pragma once

#include "engine/Component.h"

#include <string>

class Label;

// A text in the world that stays over something and looks at the main camera. The template "WorldLabel" has
// all that it needs.
class WorldLabel : public Component {
public:
    Ref<SceneObject> target;   // once it is gone the text stays where it was last
    Vec3 offset{0};            // in the world

    Label& GetLabel() const { return *label; }
    // Puts it in its place now instead of at the frame's end.
    void Follow();

    void OnCreate() override;
    void OnLateUpdate() override { Follow(); }

private:
    Ref<Label> label;
};
