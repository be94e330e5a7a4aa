#include "engine/Component.h"
#include "engine/Log.h"
#include "engine/physics/Body.h"
#include "player/PlayerUnit.h"

// A boss that pins the player against the fence can press him through the floor. This puts him back on it.
class SafetyNet : public Component {
public:
    float depth = 4;     // below the object
    float radius = 17;   // he comes back within it

    void OnUpdate() override {
        Ref<PlayerUnit> player = PlayerUnit::Current();
        if (!player || player->Position().y > Position().y - depth) return;
        const Vec3 away = Flat(player->Position() - Position());
        player->object->SetPosition(Position() + Normalized(away) * std::min(Length(away), radius) +
                                    Up * 0.5f);
        player->Rigidbody()->velocity = Zero;
        Log::Info("The safety net has caught the player.");
    }
};

REGISTER_COMPONENT(SafetyNet) {
    Field("depth", &SafetyNet::depth);
    Field("radius", &SafetyNet::radius);
}
