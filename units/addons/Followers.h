// Things that keep their place, or their sight, on something else.
#pragma once

#include "engine/Component.h"

// Lies where the middle of the screen meets something.
class LockToScreenCenter : public Component {
public:
    void OnUpdate() override;
};

class LookTarget : public Component {
public:
    Ref<SceneObject> Target;
    void OnUpdate() override;
};

class SimpleFollowTarget : public Component {
public:
    Ref<SceneObject> target;
    Vec3 offset{0, 7.5f, 0};
    void OnLateUpdate() override;
};

class SetWorldHeight : public Component {
public:
    float worldHeight = 0;
    void Set();
};

// Keeps two vectors for others.
class ScaleSelfOnStart : public Component {
public:
    Vec3 Position{0}, Rotation{0};
};
