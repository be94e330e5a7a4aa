#include "core/config/BattleFieldSize.h"
#include "engine/Component.h"
#include "engine/physics/Body.h"
#include "player/PlayerUnit.h"

// A boss that cannot be stopped may squeeze the player through the fence or the floor, where he would fall for ever.
// This puts him back. Who is set down far outside, or carried there, is left alone until he falls.
class FenceGuard : public Component {
public:
    void OnStep() override {
        constexpr float Thickness = 1.5f, Depth = 0.7f;
        Ref<PlayerUnit> player = PlayerUnit::Current();
        if (!player) return;
        const Vec3 place = player->Position();
        const float beyond = Length(Flat(place)) - BattleFieldSize::MAX_RADIUS;
        if (place.y < -Depth) {
            player->object->SetPosition(Inside(Flat(place) + Up * 0.5f));
            player->Rigidbody()->velocity = Zero;
        } else if (wasInside && beyond > 0 && beyond < Thickness && !player->object->Parent()) {
            player->object->SetPosition(Inside(place));
        } else {
            wasInside = beyond <= 0;
        }
    }

private:
    static Vec3 Inside(const Vec3& place) {
        constexpr float Radius = BattleFieldSize::MAX_RADIUS - 0.4f;
        return Normalized(Flat(place)) * std::min(Length(Flat(place)), Radius) + Up * place.y;
    }

    bool wasInside = false;
};

REGISTER_COMPONENT(FenceGuard) {}
