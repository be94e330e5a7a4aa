#include "arena/stage/ArenaManager.h"
#include "devtools/fighter/Fighter.h"
#include "devtools/fighter/FighterHabit.h"
#include "engine/Engine.h"
#include "player/input/PlayerInputManager.h"

// When a piece of the ground has risen it lowers its sword, counts, and is in the air when the piece comes down.
class JumpsOverSlam : public FighterHabit {
public:
    bool DefiesDanger() const override { return true; }

    bool Act(Fighter& fighter) override {
        constexpr double Ready = 0.3, Jump = 0.95, JumpAgain = 1.25, Over = 1.7;   // seconds after it is up
        Watch(fighter);
        double time = Time::Now() - raisedAt;
        if (time < Ready || time > Over) return false;
        fighter.Steer(Zero);
        if (jumps < 2 && time >= (jumps == 0 ? Jump : JumpAgain)) {
            fighter.Press(InputConsts::Jump);
            ++jumps;
        }
        return true;
    }

private:
    void Watch(const Fighter& fighter) {
        if (arena == ArenaManager::instance) return;
        arena = ArenaManager::instance;
        chance.Seed(Engine::Settings().seed + 1400);
        arena->onGroundPieceRaised.Add(this, [this, carelessness = fighter.carelessness] {
            if (chance.Chance(carelessness)) return;   // as with any other danger
            raisedAt = Time::Now();
            jumps = 0;
        });
    }

    Ref<ArenaManager> arena;
    RandomStream chance;
    double raisedAt = -1000;
    int jumps = 0;
};

REGISTER_COMPONENT(JumpsOverSlam) {}
