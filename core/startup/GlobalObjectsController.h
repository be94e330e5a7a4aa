#pragma once

#include "engine/Component.h"

// Makes the object that carries the game-wide services. It stays for the whole run, and controllers in later
// scenes make no other.
class GlobalObjectsController : public Component {
public:
    Ref<SceneObject> GlobalObjects;   // its template, then the object itself

    static bool IsExist() { return bool(root); }

    void OnCreate() override;

private:
    static inline Ref<SceneObject> root;
};
