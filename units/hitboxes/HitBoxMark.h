#pragma once

#include "engine/Color.h"
#include "engine/Component.h"

class MeshRenderer;

// Shows on the ground where a hit box is about to strike: exactly its shape, with a rim and a
// filling that grows until the blow falls. The state behaviour GroundMark switches it on; put it
// beside the AtkHelperObj only to change a field.
class HitBoxMark : public Component {
public:
    float ahead = 0;          // units that the hit box will be carried forward during the blow
    float wallDistance = 0;   // and how far it stops before a wall

    // How much of the warning time is over. From 1 on the blow falls: the mark stays where it is, and the hit box
    // keeps its direction.
    void Show(float filled);
    void Hide();

private:
    void Make();
    void Shape();
    Ref<MeshRenderer> AddLayer(const char* name, float alpha);

    Ref<SceneObject> mark;
    Ref<MeshRenderer> area, filling, rim;
    Color danger, warning;
    Vec3 place{0};   // where the blow falls
    Quat rotation = NoRotation, aim = NoRotation;
    Quat own = NoRotation;   // of the hit box, on its unit
};
