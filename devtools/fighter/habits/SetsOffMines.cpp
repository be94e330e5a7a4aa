#include "battle/BattleManager.h"
#include "bosses/skybastion/I1BossLandmine.h"
#include "devtools/fighter/Fighter.h"
#include "devtools/fighter/FighterHabit.h"
#include "engine/Scenes.h"

// A mine that lies in its way to the boss it steps on: there is a second to get clear, and then the way is free.
class SetsOffMines : public FighterHabit {
public:
    bool DefiesDanger() const override { return true; }

    bool Act(Fighter& fighter) override {
        constexpr float Patience = 0.5f;   // seconds
        if (!mine || !mine->idleFX->IsActive() || fighter.Now() > givesUpAt) {
            mine = MineInTheWay(fighter);
            givesUpAt = fighter.Now() + Patience;
        }
        if (mine) fighter.Steer(mine->Position() - fighter.Here());
        return bool(mine);
    }

private:
    static Ref<I1BossLandmine> MineInTheWay(const Fighter& fighter) {
        constexpr float Near = 2.6f, Ahead = 40;   // units; degrees to either side
        Ref<UnitBase> foe = BattleManager::FirstBoss();
        if (!foe || !fighter.IsSafe(fighter.Here())) return nullptr;
        Vec3 way = Fighter::WayTo(*foe);
        if (Length(way) <= fighter.reach) return nullptr;
        for (const Ref<I1BossLandmine>& one : Scenes::FindAll<I1BossLandmine>()) {
            Vec3 toMine = Flat(one->Position() - fighter.Here());
            if (one->idleFX->IsActive() && Length(toMine) < Near && Angle(toMine, way) < Ahead) return one;
        }
        return nullptr;
    }

    Ref<I1BossLandmine> mine;   // that it goes for
    float givesUpAt = 0;
};

REGISTER_COMPONENT(SetsOffMines) {}
