#include "tests/bosses/BossTest.h"

#include "devtools/fighter/DangerSight.h"
#include "engine/runtime/DataFile.h"
#include "player/PlayerManager.h"
#include "units/hitboxes/AtkHelperObj.h"

#include <algorithm>
#include <map>

namespace {

constexpr float Reaction = 0.25f, RunSpeed = 8, OwnRadius = 0.35f;

// From the worst place around the boss.
float TimeToGetOut(const GroundShape& mark, const SceneObject& boss) {
    float farthest = 0;
    for (float angle = 0; angle < 360; angle += 15) {
        Vec3 out = AngleAxis(angle, Up) * Forward;
        Vec3 skin = boss.Get<Collider>()->ClosestPoint(boss.Position() + Up * 2.0f + out * 15.0f);
        for (float away = Length(Flat(skin - boss.Position())) + OwnRadius; away < 15; away += 0.5f) {
            farthest = std::max(farthest, mark.Depth(boss.Position() + out * away));
        }
    }
    return Reaction + (farthest + OwnRadius) / RunSpeed;
}

}   // namespace

std::vector<int> BossTest::BossNumbers() {
    std::vector<int> numbers;
    std::string scene;
    for (int boss = 1; boss < 100; ++boss) {   // there is no 16
        if (ReadFile("assets/scenes/BattleScene_" + std::to_string(boss) + ".json", scene))
            numbers.push_back(boss);
    }
    return numbers;
}

void BossTest::ExpectTimeToEvade(Ref<SceneObject> boss, const std::vector<std::function<void()>>& moves,
                                 const std::set<std::string>& blows) {
    constexpr float LongestMove = 6;   // seconds
    MakeObject<PlayerManager>();
    Instantiate("Player", Vec3(0, 0, -40));   // somebody has to be there to see it
    Frames(2);
    std::map<std::string, float> needed, seen;   // seconds
    std::set<std::string> struck;
    for (const Ref<AtkHelperObj>& blow : boss->GetAllBelow<AtkHelperObj>(Which::All)) {
        std::string name = blow->object->Name();
        blow->OnAtkHelperObjSelectedStartEvent.Add(blow, [&, name] {
            EXPECT_GE(seen[name], needed[name]) << name;
            seen[name] = needed[name] = 0;   // the same one may strike again
            struck.insert(name);
        });
    }
    for (const std::function<void()>& move : moves) {
        move();
        for (float time = 0; time < LongestMove; time += FrameTime) {
            Frames(1);
            for (const Danger& danger : SeeDangers()) {
                auto* mark = dynamic_cast<Component*>(danger.source.Get());
                Ref<AtkHelperObj> blow = mark->object->GetAbove<AtkHelperObj>();
                if (!blow || blow->IsSelecting()) continue;
                std::string name = blow->object->Name();
                seen[name] += FrameTime;
                needed[name] = std::max(needed[name], TimeToGetOut(danger.place, *boss));
            }
        }
    }
    EXPECT_EQ(struck, blows);
}
