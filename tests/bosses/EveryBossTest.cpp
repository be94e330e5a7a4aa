#include "battle/Battle14PlotController.h"
#include "battle/BattleManager.h"
#include "bosses/BossControllerBase.h"
#include "bosses/guns/GunBase.h"
#include "core/startup/SceneStartSetting.h"
#include "core/time/TimeManager.h"
#include "devtools/fighter/DangerSight.h"
#include "devtools/fighter/Fighter.h"
#include "engine/animation/AnimatorController.h"
#include "engine/navigation/Agent.h"
#include "player/PlayerUnit.h"
#include "player/camera/CameraController.h"
#include "tests/bosses/BossTest.h"
#include "units/hitboxes/AtkHelperObj.h"

namespace {

struct Moment {
    int boss;
    float bossHp;   // the share that it is down to, so that all its stages come
    float seconds;
};

// What holds for every boss that has a scene, but the tutorial's.
class EveryBossTest : public ArenaTest, public testing::WithParamInterface<Moment> {
public:
    // Somebody fights it for a while, until it is in the middle of a move.
    EveryBossTest() : player(LoadBattle(GetParam().boss)) {
        Ref<SceneObject> fighter = Instantiate("average");
        for (const Ref<UnitBase>& boss : Bosses()) {
            boss->ReceiveDamage(Blow(boss, Truncate(boss->HpMax() * (1 - GetParam().bossHp)), player));
        }
        const double end = Time::Real() + GetParam().seconds;
        std::ignore = RunUntil(
            [&] {
                KeepAlive();
                return Time::Real() > end && IsInMove();
            },
            GetParam().seconds + 10);
        fighter->Destroy();
    }

    static std::vector<Ref<UnitBase>> Bosses() {
        std::vector<Ref<UnitBase>> bosses = BattleManager::instance->BossUnitList;
        std::erase_if(bosses, [](const Ref<UnitBase>& boss) { return !boss || boss->IsDead(); });
        return bosses;
    }
    void KeepAlive() {
        player->SetHpPercent(1);
        for (const Ref<UnitBase>& boss : Bosses()) boss->SetHpPercent(std::max(boss->HpPercent(), 0.15f));
    }
    static bool IsInMove() {
        return std::ranges::any_of(Bosses(), [](const Ref<UnitBase>& boss) {
            return boss->Animator() && !boss->Animator()->Current().HasTag("Rest");
        });
    }
    static void ExpectTimeAndCameraAsUsual() {
        EXPECT_EQ(Time::Scale(), 1);
        for (const auto& group : TimeManager::instance->TimeGroups()) {
            EXPECT_EQ(group->RealTimeScale(), 1) << group->GroupName();
        }
        EXPECT_FALSE(CameraController::instance->IsTpsCamera());
    }

    Ref<PlayerUnit> player;
};

std::vector<Moment> Moments() {
    std::vector<Moment> moments;
    for (int boss : BossTest::BossNumbers()) {
        moments.insert(moments.end(), {{boss, 0.9f, 7}, {boss, 0.55f, 12}, {boss, 0.25f, 17}});
    }
    return moments;
}

}   // namespace

TEST_P(EveryBossTest, WhenItDiesInAMoveNothingOfItIsLeft) {
    for (const Ref<UnitBase>& boss : Bosses()) boss->SetDead();
    Run(4);
    for (const Ref<AtkHelperObj>& blow : Scenes::FindAll<AtkHelperObj>()) {
        Ref<UnitBase> master = blow->MasterUnit();
        bool isHostile = master && master->IsBossUnit && blow->IsSelecting();
        EXPECT_FALSE(isHostile) << blow->object->Path() << " still strikes";
    }
    ExpectTimeAndCameraAsUsual();
    // The fall of the last boss begins a movie.
    EXPECT_EQ(player->ForbidMoveOrderState.IsActive(), bool(SceneStartSetting::FlowchartPlotController()));
    EXPECT_FALSE(player->object->Parent()) << "something still holds the player";
}

// As its file says it: several may be drawn, and some bosses have none.
static std::string StaggerOf(const Ref<Animator>& animator) {
    auto controller = AnimatorController::Find(animator->ControllerName());
    for (const AnimatorState& state : controller->layers.front().states) {
        for (size_t i = state.firstBehaviour; i < state.endOfBehaviours; ++i) {
            if (controller->behaviours[i].type->Name() == "BossHitState") return state.name;
        }
    }
    return {};
}

TEST_P(EveryBossTest, WhenItStaggersInAMoveNothingOfThatGoesOn) {
    for (const Ref<UnitBase>& boss : Bosses()) {
        std::string stagger = StaggerOf(boss->Animator());
        if (stagger.empty()) return;
        boss->Get<BossControllerBase>()->PauseAI();   // or its next move would begin
        boss->Animator()->Play(stagger);
    }
    Run(0.5f);
    for (const Ref<UnitBase>& boss : Bosses()) {
        EXPECT_TRUE(boss->Agent()->IsRunning());
        for (const Danger& danger : SeeDangers()) {
            auto* source = dynamic_cast<Component*>(danger.source.Get());
            EXPECT_FALSE(source->object->IsBelow(boss->object)) << source->object->Path();
        }
        for (const Ref<GunBase>& gun : boss->object->GetAllBelow<GunBase>()) EXPECT_FALSE(gun->IsFiring());
    }
}

TEST_P(EveryBossTest, WhenThePlayerDiesInAMoveTheBattleEnds) {
    BattleManager::hasUsedFirstAidKitItem = true;
    player->WaitReBirthState.ClearState();   // some swords give a second life
    for (const Ref<UnitBase>& boss : Bosses()) boss->Animator()->SetBool("Moving", true);   // as its tree may
    player->SetDead();
    Run(3);
    EXPECT_TRUE(BattleManager::instance->hasEnd);
    ExpectTimeAndCameraAsUsual();
    for (const Ref<UnitBase>& boss : Bosses())
        EXPECT_FALSE(boss->Animator()->Bool("Moving")) << "on the spot";
}

INSTANTIATE_TEST_SUITE_P(, EveryBossTest, testing::ValuesIn(Moments()), [](const auto& info) {
    return "Boss" + std::to_string(info.param.boss) + "At" +
           std::to_string(Truncate(info.param.bossHp * 100 + 0.5f));
});
