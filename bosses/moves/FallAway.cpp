#include "engine/tween/Tween.h"
#include "player/PlayerManager.h"
#include "units/UnitBase.h"
#include "units/actions/behaviours/TempStateBehaviour.h"

// A state in which a boss goes down away from the player, who then stands before it and not in the middle of it; on the
// sand, also out of a leap.
class FallAway : public UnitStateBehaviour {
public:
    float room = 3.5f;   // units between the player and where the boss has stood up
    float time = 0.6f;   // seconds until it has turned and is there

    void OnEnter(const StateInfo&) override {
        constexpr float ToFence = 16;   // units from the arena's middle
        Ref<UnitBase> boss = Master();
        if (!boss || !PlayerManager::instance || !PlayerManager::instance->PlayerObject()) return;
        Vec3 player = Flat(PlayerManager::instance->PlayerObject()->Position()),
             place = Flat(boss->Position());
        Vec3 way = place == player ? -boss->object->Forward() : Normalized(place - player);
        if (Distance(place, player) < room) place = player + way * room;
        if (Length(place) > ToFence) place = Normalized(place) * ToFence;
        Tween::Kill(boss->object);   // a leap or a dash ends here
        Tween::MoveTo(boss->object, place, time);
        Tween::LookAlong(boss->object, -way, time);
    }
};

REGISTER_RECORD(FallAway) {
    Field("room", &FallAway::room);
    Field("time", &FallAway::time);
}
