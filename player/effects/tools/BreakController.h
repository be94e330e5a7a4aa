#pragma once

#include "engine/Component.h"

class Body;

// For trying things: A blows the bodies below it apart, after which they sink; D puts them together again.
class BreakController : public Component {
public:
    Ref<SceneObject> ExplodePoint;
    float LastTime = 1;   // seconds that they fly
    float SinkTime = 2;

    void Explode();
    void Reassemble();

    void OnCreate() override;
    void OnUpdate() override;

private:
    struct Piece {
        Ref<Body> body;
        Vec3 position, angles;
    };

    void SetLoose(bool isLoose);
    Routine Sink();

    std::vector<Piece> pieces;
};
