#include "tests/support/ArenaTest.h"

#include "battle/BattleManager.h"
#include "core/startup/SceneStartSetting.h"
#include "core/startup/SceneSwitchManager.h"
#include "core/time/TimeManager.h"
#include "devtools/PracticeBattle.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"

ArenaTest::ArenaTest(const EngineSettings& settings) : EngineTest(settings) {
    MakeFromData(
        R"({ "name": "Fight", "TimeManager": { "groupNames": ["Player", "Boss"] }, "DamageManager": {}, "BulletManager": {},
      "children": [
        { "name": "Effects", "Pool": { "poolName": "FX" } },
        { "name": "Bullets", "Pool": { "poolName": "Bullet" } },
        { "name": "Enemies", "Pool": { "poolName": "Enemy" } }] })");
}

// The game-wide services bring time groups of their own.
static void DropOwnTimeGroups() {
    if (TimeManager::instance && TimeManager::instance->object->Name() == "Fight")
        TimeManager::instance->Destroy();
}

Ref<SceneObject> ArenaTest::AddFloor() {
    return MakeFromData(R"({ "name": "Ground", "tag": "Wall", "layer": "Ground", "position": [0, -0.5, 0],
                      "BoxCollider": { "size": [200, 1, 200] } })");
}

Ref<PlayerUnit> ArenaTest::AddPlayer(const Vec3& place) {
    DropOwnTimeGroups();
    Instantiate("Services");
    if (!SceneStartSetting::instance) SetSceneType(SceneType::BattleScene);
    MakeObject<PlayerManager>("Players");
    MakeFromData(R"({ "name": "Camera", "tag": "MainCamera", "Camera": {} })");
    AddFloor();
    Ref<PlayerUnit> player = Instantiate<PlayerUnit>("Player", place);
    Run(0.3f);
    return player;
}

void ArenaTest::SetSceneType(SceneType type) {
    Ref<SceneObject> sleeping = SceneObject::New("Scene");
    sleeping->SetActive(false);
    SceneStartSetting::instance = sleeping->Add<SceneStartSetting>();
    SceneStartSetting::instance->sceneType = type;
}

Ref<PlayerUnit> ArenaTest::LoadBattle(int boss) {
    DropOwnTimeGroups();
    SceneSwitchManager::AutoInit();
    auto hasBegun = std::make_shared<bool>(false);
    BattleManager::OnBattleStarted.Add([hasBegun] { *hasBegun = true; });

    const PracticeBattle battle{.boss = boss, .variant = BattleManager::challengeBattleIndex};
    EXPECT_TRUE(battle.Load());
    // The boss of the tutorial enters a moment later.
    auto isFought = [&] { return *hasBegun && !BattleManager::instance->BossUnitList.empty(); };
    EXPECT_TRUE(RunUntil(isFought, 60)) << "the fight does not begin";
    return PlayerUnit::Current();
}

UnitDamageInfo ArenaTest::Blow(Ref<UnitBase> target, int damage, Ref<DamagebleGameObj> source) {
    UnitDamageInfo info;
    info.Damage = damage;
    info.SetUnits(target, source);
    return info;
}
