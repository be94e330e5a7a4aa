#include "core/config/BattleFieldSize.h"
#include "engine/Component.h"
#include "player/PlayerUnit.h"

// A boss that cannot be stopped may squeeze the player through the fence, behind which he would fall for ever.
// This puts him back. Who is set down far outside, or carried there, is left alone.
class FenceGuard : public Component {
public:
    void OnStep() override {
        constexpr float Thickness = 1.5f, Inside = BattleFieldSize::MAX_RADIUS - 0.4f;
        Ref<PlayerUnit> player = PlayerUnit::Current();
        if (!player) return;
        Vec3 place = player->Position();
        float beyond = Length(Flat(place)) - BattleFieldSize::MAX_RADIUS;
        if (wasInside && beyond > 0 && beyond < Thickness && !player->object->Parent()) {
            player->object->SetPosition(Normalized(Flat(place)) * Inside + Up * place.y);
        } else {
            wasInside = beyond <= 0;
        }
    }

private:
    bool wasInside = false;
};

REGISTER_COMPONENT(FenceGuard) {}
