#pragma once

#include "core/startup/SceneType.h"
#include "tests/support/EngineTest.h"
#include "units/UnitBase.h"

class PlayerUnit;

// What a fight needs around it: the time groups, the pools, and who deals damage and keeps bullets. A test adds the
// rest that it wants: a floor, a player, a judge, or the game's whole arena.
class ArenaTest : public EngineTest {
public:
    // With TestSettings() the tests' own data takes the place of the game's.
    explicit ArenaTest(const EngineSettings& settings = GameSettings());

    static Ref<SceneObject> AddFloor();   // wide, its top at height 0
    // The game's own, on a floor, with the game-wide services and a camera. Tap and Input steer it.
    static Ref<PlayerUnit> AddPlayer(const Vec3& place = {0, 0.05f, 0});
    // Lets the scene count as one of this kind, without the start that a real one would have.
    static void SetSceneType(SceneType type);
    // The real arena with this boss in place of all the above, in a new game; returns when the fight has begun.
    static Ref<PlayerUnit> LoadBattle(int boss);

    // Hangs in the air and has all it needs to be struck, pushed and killed.
    template <class T = UnitBase>
    static Ref<T> MakeUnit(const std::string& name, int hp = 100, const Vec3& place = Zero) {
        return MakePrepared<T>(name, [&](T& unit) {
            unit.object->SetPosition(place);
            unit.StatusData.HpData = hp;
        });
    }
    static UnitDamageInfo Blow(Ref<UnitBase> target, int damage, Ref<DamagebleGameObj> source = nullptr);
};
