#pragma once

#include "engine/Layers.h"
#include "engine/physics/BoxCollider.h"
#include "tests/support/EngineTest.h"

// With the layers of the game.
class PhysicsTest : public EngineTest {
public:
    PhysicsTest() : EngineTest(Settings()) {}

protected:
    explicit PhysicsTest(const EngineSettings& settings) : EngineTest(settings) {}
    static EngineSettings Settings() { return GameSettings(); }
};

// An object with a collider of its own at a place.
inline Ref<BoxCollider> MakeBox(const std::string& name, const Vec3& position, const Vec3& size = One) {
    Ref<BoxCollider> box = MakeObject<BoxCollider>(name);
    box->SetSize(size);
    box->object->SetPosition(position);
    return box;
}
