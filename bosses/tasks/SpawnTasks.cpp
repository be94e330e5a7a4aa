#include "arena/commentary/CommentaryDesk.h"
#include "core/config/BattleFieldSize.h"
#include "engine/Layers.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/trees/TreeTask.h"
#include "engine/tween/Tween.h"
#include "player/PlayerUnit.h"
#include "units/enemies/EnemyBase.h"
#include "units/enemies/EnemyFactory.h"

// Lets some come at even intervals until they are enough; the last wave is whole, too.
class SpawnInWaves : public TreeTask {
public:
    std::vector<std::string> templates;   // one is drawn each time
    float interval = 1;                   // seconds
    int countEachTime = 2;
    int limitCount = 10;

    void OnStart() override { m_Timer = m_SpawnedCount = 0; }
    TreeStatus OnUpdate() override {
        if (templates.empty() || !HasSource()) return Failure;
        m_Timer += Time::Delta();
        if (m_Timer >= interval) {
            for (int i = 0; i < countEachTime; ++i) SpawnOne(Random::Pick(templates));
            m_SpawnedCount += countEachTime;
            m_Timer = 0;
        }
        return m_SpawnedCount < limitCount ? Running : Success;
    }

protected:
    virtual bool HasSource() const = 0;
    virtual void SpawnOne(const std::string& name) = 0;

    static Vec3 PlayerPlace() { return PlayerUnit::Current() ? PlayerUnit::Current()->Position() : Zero; }

private:
    int m_SpawnedCount = 0;
    float m_Timer = 0;
};

REGISTER_RECORD(SpawnInWaves) {
    Field("templates", &SpawnInWaves::templates);
    Field("interval", &SpawnInWaves::interval);
    Field("each", &SpawnInWaves::countEachTime);
    Field("count", &SpawnInWaves::limitCount);
}

// Small enemies from the pool, at the children of an object.
//
//     { "SpawnEnemy": { "places": "gates", "templates": ["ScrapRobot"], "each": 3, "count": 9 } }
class SpawnEnemy : public SpawnInWaves {
public:
    Ref<SceneObject> spawnPositionRoot;

protected:
    bool HasSource() const override { return spawnPositionRoot && spawnPositionRoot->ChildCount() > 0; }
    void SpawnOne(const std::string& name) override {
        Vec3 place = Random::Pick(spawnPositionRoot->Children())->Position();
        Ref<SceneObject> made = EnemyFactory::SpawnEnemy(name, place, PlayerPlace() - place);
        if (!made) return;
        made->Get<EnemyBase>()->Revive(1);
        made->Get<EnemyBase>()->Spawn();
    }
};

REGISTER_RECORD(SpawnEnemy) { Field("places", &SpawnEnemy::spawnPositionRoot); }

// Robots that the commentary desk throws near the player. They touch nobody until they have landed.
class SpawnRobot : public SpawnInWaves {
protected:
    bool HasSource() const override { return bool(Scenes::Find<CommentaryDesk>()); }
    void SpawnOne(const std::string& name) override {
        constexpr float Nearest = 2, Farthest = 10, Height = 5, FlightTime = 0.9f;
        Ref<SceneObject> robot = Instantiate(name, Scenes::Find<CommentaryDesk>()->ActualPosition());
        if (!robot) return;
        robot->SetLayerIncludeChildren(Layers::Number("Prop"));
        Vec3 landing = BattleFieldSize::GetRandomValidPositionInRange(PlayerPlace(), Nearest, Farthest);
        Tween::JumpTo(robot, landing, Height, FlightTime).OnComplete([robot] {
            robot->SetLayerIncludeChildren(Layers::Number("Unit"));
        });
    }
};

REGISTER_RECORD(SpawnRobot) {}
