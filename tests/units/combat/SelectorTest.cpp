#include "core/time/AdvanceTimeComponent.h"
#include "core/time/TimeManager.h"
#include "engine/physics/SphereCollider.h"
#include "tests/units/combat/CombatTest.h"
#include "units/damage/UnitExtraHitCollider.h"
#include "units/selectors/UnitSelectTool.h"
#include "units/selectors/UnitSelectorCircleChangeable.h"

namespace {

class SelectorTest : public CombatTest {
public:
    SelectorTest() { master->SetUnitForce(UnitForce::Player); }
    Ref<UnitBase> master = MakeUnit({0, 0, 0});
};

}   // namespace

TEST_F(SelectorTest, FindsUnitsAroundAPoint) {
    Ref<UnitBase> near = MakeUnit({0, 0, 3}), far = MakeUnit({0, 0, 5}), friendly = MakeUnit({0, 0, 2});
    friendly->SetUnitForce(UnitForce::Player);
    far->IsBossUnit = true;
    near->object->Add<SphereCollider>();   // has two shapes then
    Frames(1);
    LimitUnitForceSet enemies(master, LimitUnitForce::Enemy | LimitUnitForce::Neutral, false, false);
    auto find = [&](const LimitUnitForceSet* limits) {
        return UnitSelectTool::SelectAliveUnitInSphere(Zero, 10, limits).size();
    };
    EXPECT_EQ(find(nullptr), 4u);
    EXPECT_EQ(find(&enemies), 2u);
    EXPECT_EQ(UnitSelectTool::GetClosestUnitInSphere(Zero, 10, &enemies, true), near);
    EXPECT_EQ(UnitSelectTool::GetRandomBossUnitInSphere(Zero, 10, &enemies), far);
    near->SetUnitForce(UnitForce::Victim);
    EXPECT_EQ(UnitSelectTool::GetClosestUnitInSphere(Zero, 10, &enemies, false), far);
    far->InvincibleState.SetState(true);
    near->SetDead();
    EXPECT_EQ(find(&enemies), 0u);
}

TEST_F(SelectorTest, ARingReachesEachWhenItsFrontComes) {
    Ref<UnitBase> near = MakeUnit({2, 0, 0}), far = MakeUnit({0, 0, 5});
    std::vector<std::pair<Ref<UnitBase>, float>> met;
    auto ring = Instantiate<UnitSelectorCircleChangeable>("TestRing", Zero);
    ring->SetMastUnit(master).SetLimitCondition({master, LimitUnitForce::Enemy, false, false});
    ring->OnUnitFirstBeSelected.Add([&](Ref<UnitBase> unit, Vec3) {
        met.push_back({unit, ring->CurrentRadius});
    });
    ring->StartRun();
    Run(1.2f);
    ASSERT_EQ(met.size(), 2u);
    EXPECT_EQ(met[0].first, near);
    EXPECT_NEAR(met[0].second, 1.5f, 0.3f);   // their bodies reach half a unit inward
    EXPECT_EQ(met[1].first, far);
    EXPECT_NEAR(met[1].second, 4.5f, 0.3f);
    EXPECT_FALSE(ring);   // runs once
}

TEST_F(SelectorTest, ItsMasterIsReachedWhereverItStandsButNotBeforeTheDelay) {
    auto box = Instantiate<UnitSelector>("TestBox", Vec3(9, 0, 0));
    box->object->SetParent(master->object);
    box->SetMastUnit(master).SetLimitCondition({master, LimitUnitForce::Friendly, true, true});
    box->StartSelectDelayTime = 0.3f;
    std::vector<Ref<UnitBase>> met;
    box->OnUnitFirstBeSelected.Add([&](Ref<UnitBase> unit, Vec3) { met.push_back(unit); });
    box->StartRun();
    Run(0.24f);
    EXPECT_TRUE(met.empty());
    Run(0.1f);
    EXPECT_EQ(met, std::vector<Ref<UnitBase>>{master});
}

// The mark that warns of it is slower, too.
TEST_F(SelectorTest, InSlowMotionTheDelayIsLonger) {
    TimeManager::instance->GetTimeGroupByName("Boss").TimeGroupAddChangeTimeScale("test", 0.5f);
    master->TimeComponent()->ChangeTimeGroup("Boss");
    auto box = Instantiate<UnitSelector>("TestBox", Zero);
    box->SetMastUnit(master).StartSelectDelayTime = 0.3f;
    int started = 0;
    box->OnSelectorStartCallBack.Add([&](Ref<UnitSelector>) { ++started; });
    box->StartRun();
    Run(0.5f);
    EXPECT_EQ(started, 0);
    Run(0.2f);
    EXPECT_EQ(started, 1);
}

TEST_F(SelectorTest, WhoComesBackIsNotSelectedAnew) {
    Ref<UnitBase> unit = MakeUnit({0, 0, 0});
    auto box = Instantiate<UnitSelector>("TestBox", Zero);
    box->SetMastUnit(master).SetLimitCondition({master, LimitUnitForce::Enemy, false, false});
    int entered = 0, first = 0, left = 0;
    box->OnUnitEnter.Add([&](Ref<UnitBase>, Vec3) { ++entered; });
    box->OnUnitFirstBeSelected.Add([&](Ref<UnitBase>, Vec3) { ++first; });
    box->OnUnitExit.Add([&](Ref<UnitBase>) { ++left; });
    box->StartRun();
    box->SelectLastTime = 1;   // still counts
    for (float x : {0, 9, 0}) {
        unit->object->SetPosition({x, 0, 0});
        Run(0.2f);
    }
    EXPECT_EQ(entered, 2);
    EXPECT_EQ(first, 1);
    EXPECT_EQ(left, 1);
    Run(0.6f);
    EXPECT_FALSE(box);
}
