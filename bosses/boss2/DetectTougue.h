#pragma once

#include "engine/Component.h"

// On the tip of the lizard's tongue: catches the player and holds him until the bite.
class DetectTougue : public Component {
public:
    Ref<SceneObject> Follower;   // where he is held
    bool startPrey = false;      // a touch catches
    bool getPreyed = false;

    void StartPrey() { startPrey = true; }
    void ReleasePlayer();

    void OnStart() override;
    void OnUpdate() override;
    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;

private:
    Quat normalRotation = NoRotation;
};
