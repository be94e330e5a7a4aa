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
    bool follows = false;     // a lasting blow that the unit goes on aiming

    // How far it would be carried forward from here.
    float Way() const;

    // How much of the warning time is over. Until 1 the mark goes with the unit. From then on the blow falls: the
    // mark stays where it is, and so does the hit box, though the unit may turn or be pushed. One that is carried
    // forward keeps to its lane.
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
    void LayLevel();
    void TakeHitBox();
    void GiveBackHitBox();
    void End();

    Ref<SceneObject> mark;
    Ref<MeshRenderer> area, filling, rim;
    Color danger, warning;
    struct Pose {
        Vec3 position{0};
        Quat rotation = NoRotation;
    };

    bool isLeaving = false;
    bool isFalling = false;    // the blow
    float length = 0;          // of the way that the blow is carried
    Vec3 middle{0};            // of its shape, from the hit box
    Vec3 place{0};             // where that lies on the ground
    Pose aim;                  // of the hit box as the blow began to fall
    std::optional<Pose> own;   // how that lies on its unit, while it stays behind
};
