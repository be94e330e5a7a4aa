#pragma once

#include "engine/Color.h"
#include "engine/Component.h"

#include <optional>

class MeshRenderer;

// Shows on the ground where a hit box is about to strike: exactly its shape, with a rim and a
// filling that grows until the blow falls. The state behaviour GroundMark switches it on; put it
// beside the AtkHelperObj only to change a field.
class HitBoxMark : public Component {
public:
    float ahead = 0;          // units that the hit box will be carried forward during the blow
    float wallDistance = 0;   // and how far it stops before a wall

    // How much of the warning time is over. Until 1 the mark goes with the unit. From then on the blow falls: the
    // mark stays where it is, and the hit box keeps its direction, though the unit may turn.
    void Show(float filled);
    // At once, unless the hit box still strikes: a charge takes its mark along.
    void Hide();

    void OnLateUpdate() override;

private:
    void Make();
    void Shape();
    Ref<MeshRenderer> AddLayer(const char* name, float alpha);
    void FollowUnit();
    void KeepAim();
    void Lay();
    void GiveBackHitBox();
    void End();

    Ref<SceneObject> mark;
    Ref<MeshRenderer> area, filling, rim;
    Color danger, warning;
    bool isLeaving = false;
    Vec3 middle{0};            // of its shape, from the hit box
    Vec3 place{0};             // where the blow falls
    Quat aim = NoRotation;     // and how its hit box lies
    std::optional<Quat> own;   // how that lies on its unit, while it keeps its direction
};
