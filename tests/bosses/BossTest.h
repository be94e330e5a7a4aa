#pragma once

#include "core/time/TimeManager.h"
#include "engine/Layers.h"
#include "engine/Pool.h"
#include "engine/physics/BoxCollider.h"
#include "tests/support/ArenaTest.h"
#include "units/bullets/BulletManager.h"
#include "units/damage/DamageManager.h"

#include <functional>
#include <set>

// The game's own bosses, with what they need to fight.
class BossTest : public ArenaTest {
public:
    // At the origin, looking forward.
    template <class Controller>
    static Ref<Controller> MakeBoss(const std::string& name) {
        Ref<Controller> boss = Instantiate<Controller>(name, Zero);
        Frames(2);
        return boss;
    }
    // Of all that have a scene, but the tutorial's.
    static std::vector<int> BossNumbers();
    // Across the boss's way.
    static Ref<SceneObject> MakeWall(float distance) {
        Ref<SceneObject> wall = SceneObject::New("Wall");
        wall->SetLayer(Layers::Number("AirWall"));
        wall->Add<BoxCollider>()->SetSize({10, 10, 1});
        wall->SetPosition({0, 0, distance + 0.5f});
        return wall;
    }
    // Whoever sees a mark, takes a quarter of a second to notice it and then runs gets away from any place in
    // it. The moves are made one after another and have to strike with all these blows.
    static void ExpectTimeToEvade(Ref<SceneObject> boss, const std::vector<std::function<void()>>& moves,
                                  const std::set<std::string>& blows);
};
