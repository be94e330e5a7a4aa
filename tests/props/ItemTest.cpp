// What items do, in the real arena against a boss who stands still. That none of them traps the player is in
// NeverATrapTest.
#include "battle/BattleManager.h"
#include "core/config/L10NManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/time/TimeManager.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Feed.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui/drawing/Image.h"
#include "player/PlayerUnit.h"
#include "player/camera/CameraController.h"
#include "player/camera/TpsCamera.h"
#include "player/input/InputConsts.h"
#include "player/input/TouchControllerManager.h"
#include "props/PickablePropManager.h"
#include "props/PlayerThrowActionController.h"
#include "props/actions/PropAction_AddSkill.h"
#include "props/items/weapons/BossPartItemSkillBase.h"
#include "skills/SkillManager.h"
#include "social/fans/FansCarriedPropInfoPanel.h"
#include "tests/support/ArenaTest.h"
#include "ui/framework/UIManager.h"
#include "units/damage/DamageManager.h"

#include <set>

namespace {

class ItemTest : public ArenaTest {
protected:
    void SetUp() override {
        player = LoadBattle(1);
        BattleManager::instance->SetBossAIActive(false);
        boss = BattleManager::FirstBoss();
        hpOfRealBoss = boss->HpCurrent();
        boss->ResetDefaultStatus(1000000, 0);
        StandAt(6);
    }

    void StandAt(float distance) {
        boss->object->SetPosition(Zero);
        player->object->SetPosition({0, 0.05f, -distance});
        player->FacePosition(Zero);
        Run(0.5f);
    }
    static Ref<PickableProp> Drop(const std::string& prop, const Vec3& place) {
        return PickablePropManager::instance->CreatePickableProp(prop, place + Up * 0.6f);
    }
    // Takes it from the ground and presses the prop button.
    void Use(const std::string& name) {
        Ref<PickableProp> prop = Drop(name, player->Position());
        ASSERT_TRUE(RunUntil([&] {
            if (prop) prop->object->SetPosition(player->Position());
            return player->HasBossItemSkill();
        })) << name;
        Tap(InputConsts::Prop);
    }
    void Finish() {
        Run(0.4f);
        if (Time::Scale() < 1) Tap(InputConsts::Prop);   // it is being aimed
        ASSERT_TRUE(RunUntil([&] { return !player->HasBossItemSkill(); }));
    }

    Ref<PlayerUnit> player;
    Ref<UnitBase> boss;
    int hpOfRealBoss = 0;
};

class WeaponTest : public ItemTest, public testing::WithParamInterface<const char*> {};

// Against each boss in his own battle.
class AimTest : public ArenaTest, public testing::WithParamInterface<int> {};

}   // namespace

TEST_P(AimTest, WhoeverJustFiresARifleHits) {
    Ref<PlayerUnit> player = LoadBattle(GetParam());
    BattleManager::instance->SetBossAIActive(false);
    Ref<UnitBase> boss = BattleManager::FirstBoss();
    bool hasHit = false;
    DamageManager::OnAnyUnitReceiveDamageEvent.Add([&](const UnitDamageInfo& info) {
        bool isOfDrone = info.DamageSource && info.DamageSource->object->Name().starts_with("Rena");
        if (info.DamagedUnit && !info.DamagedUnit->IsPlayerUnit() && !isOfDrone) hasHit = true;
    });
    Run(1);
    for (float distance : {4.5f, 9.0f, 14.0f}) {
        player->object->SetPosition(Flat(boss->Position()) + Vec3(0, 0.05f, -distance));
        player->SkillManager()->AddSkill(*Type::Find("SinperSkill"), true);
        Run(0.5f);
        hasHit = false;
        Tap(InputConsts::Prop);
        Run(0.5f);
        Tap(InputConsts::Attack);
        ASSERT_TRUE(RunUntil([&] { return !player->HasBossItemSkill(); }, 8));
        EXPECT_TRUE(hasHit) << distance;
    }
}

INSTANTIATE_TEST_SUITE_P(Bosses, AimTest, testing::Range(0, 16));

TEST_P(WeaponTest, TakenFromTheGroundItHurtsTheBossButDecidesNoFight) {
    boss->ResetDefaultStatus(hpOfRealBoss, 0);
    BattleManager::TempResourceManager().AddTempPickedGold(60);   // the attack of the middle of a fight
    StandAt(4.5f);
    int own = 0;   // the drone shoots too
    DamageManager::OnAnyUnitReceiveDamageEvent.Add([&](const UnitDamageInfo& info) {
        bool isOfDrone = info.DamageSource && info.DamageSource->object->Name().starts_with("Rena");
        if (info.DamagedUnit == boss && !isOfDrone) own += info.Damage;
    });
    Use(std::string("Prop_") + GetParam());
    Finish();
    Run(6);
    bool isToy = GetParam() == std::string("BubbleGun");
    EXPECT_GE(own, isToy ? 20 : hpOfRealBoss / 120);
    EXPECT_LT(own, hpOfRealBoss / 4);
    if (GetParam() == std::string("Drill")) {
        EXPECT_NEAR(own, hpOfRealBoss / 10, hpOfRealBoss / 50) << "as its description says";
    }
    EXPECT_EQ(player->HpPercent(), 1);
}

INSTANTIATE_TEST_SUITE_P(Items, WeaponTest,
                         testing::Values("EnergyGun", "Hammer", "Tail", "SubMachine", "Sniper", "Gatlin",
                                         "Cannon", "Missile", "BillGatlin", "MarbleLauncher",
                                         "AddBoss6FlyDisk", "LaserGun", "Plasma", "ThermalHole",
                                         "ShoulderMissile", "LightSword", "LightSwordRed", "FloatCannon",
                                         "HeavySword", "LongSword", "ShotGun", "JetBag", "LazerGun",
                                         "Boss13Sword", "Boss13FloatCannon", "Pike", "Grenade", "GiantRock",
                                         "Drill", "BubbleGun", "Antenna", "LandminePlacer"),
                         [](const auto& test) { return test.param; });

TEST_F(ItemTest, EveryItemLiesSomewhereWithItsNameAndPicture) {
    std::set<std::string> given{"Prop_AddBossCubeSwordSkill", "Prop_AddBossCubeRecoverSkill",
                                "Prop_AddBossCubeLightBallGunSkill", "Prop_AddBossCubeExplodeSkill",
                                "SummonFloatCannonSkill"};   // drawn by lot; a base
    for (const std::string& name : Templates::Names()) {
        Ref<PropAction_AddSkill> action = Templates::Find(name)->Get<PropAction_AddSkill>();
        if (!action) continue;
        given.insert(action->RewardSkill);
        Ref<PickableProp> prop = action->Get<PickableProp>();
        EXPECT_TRUE(prop->icon) << name;
        for (const std::string& key : {prop->nameKey, prop->descKey})
            EXPECT_NE(L10NManager::GetCurrentL10NContentByKey(key), "") << name;
    }
    for (const Type* type : Type::DerivedFrom(Type::Of<ItemSkillBase>())) {
        EXPECT_TRUE(given.contains(type->Name()) || type->Name().ends_with("Base")) << type->Name();
    }
}

TEST_F(ItemTest, AimingSlowsAllButThePlayerAndEndsByItself) {
    Use("Prop_Sniper");
    Ref<SkillBase> gun = player->SkillManager()->CurrentCastingSkill();
    Tap(InputConsts::Attack);   // too early
    EngineExtendAPI::SlowDown("a part breaks", 0.08f, 0.7f);
    Run(5.3f);
    EXPECT_EQ(gun->State, SkillBase::SkillRunningState::Starting);
    EXPECT_FLOAT_EQ(Time::Scale(), 0.2f);
    EXPECT_FLOAT_EQ(TimeManager::instance->GetTimeGroupByName("Boss").RealTimeScale(), 0.2f);
    EXPECT_FLOAT_EQ(TimeManager::instance->GetTimeGroupByName("Player").RealTimeScale(), 1);
    EXPECT_TRUE(player->InvincibleState.IsActive());
    Run(0.45f);
    EXPECT_TRUE(gun->HasAffected);
}

TEST_F(ItemTest, WhoFiresAGunWhileHeIsCheeredIsSeenAsTheWinnerAgain) {
    BattleManager::instance->Win();
    Run(1);
    Ref<VirtualCamera> ofWinner = CameraController::instance->CurrentVirtualCam();
    Use("Prop_Sniper");
    EXPECT_TRUE(CameraController::instance->IsTpsCamera());
    Finish();
    Frames(2);
    EXPECT_EQ(CameraController::instance->CurrentVirtualCam(), ofWinner);
}

TEST_F(ItemTest, TheFansMarkersComeBackAfterAShotButNotOverAVictory) {
    for (bool isWon : {false, true}) {
        UIManager::Instance()->ShowUIForm<FansCarriedPropInfoPanel>();
        Use("Prop_Sniper");
        if (isWon) BattleManager::instance->Win();
        Run(1);
        EXPECT_FALSE(UIManager::Instance()->IsPanelShow<FansCarriedPropInfoPanel>());
        Finish();
        EXPECT_EQ(UIManager::Instance()->IsPanelShow<FansCarriedPropInfoPanel>(), !isWon);
    }
}

TEST_F(ItemTest, TheChickenIsWorthAPostUntilOneHasBeenOffered) {
    BattleTempResourceManager& gains = BattleManager::TempResourceManager();
    auto scream = [&] {
        gains.ClearData(false);   // as a battle does that begins
        Use("Prop_ScreamChicken");
        Finish();
        return gains.shouldPostScreamChickenMicroblog;
    };
    EXPECT_TRUE(scream());
    EXPECT_TRUE(scream()) << "in a battle that is begun anew";
    gains.Book();
    EXPECT_FALSE(scream());
}

TEST_F(ItemTest, AimingWaitsInThePauseMenu) {
    Use("Prop_Sniper");
    Ref<SkillBase> gun = player->SkillManager()->CurrentCastingSkill();
    Run(5);
    Tap(InputConsts::Menu);
    Run(3);
    ASSERT_TRUE(Time::IsPaused());
    Tap(InputConsts::Attack);
    EXPECT_FALSE(gun->HasAffected);
    Tap(InputConsts::Menu);
    Run(0.5f);
    EXPECT_FALSE(gun->HasAffected);
    Run(0.5f);
    EXPECT_TRUE(gun->HasAffected);
}

TEST_F(ItemTest, TheTouchControlsHaveAButtonForUsingAndOneForFiring) {
    Ref<TouchControllerManager> controls = TouchControllerManager::instance;
    EXPECT_FALSE(controls->m_PropButton->IsActive());
    Use("Prop_Sniper");
    EXPECT_TRUE(controls->m_PropButton->IsActive());
    EXPECT_TRUE(controls->m_TpsButton->IsActive());
    Finish();
    EXPECT_FALSE(controls->m_PropButton->IsActive() || controls->m_TpsButton->IsActive());
    EXPECT_EQ(controls->m_QteTimeBar->Fill(), 0);
}

TEST_F(ItemTest, WhoeverStartsAgainWhileHeAimsHasNoRingOfThatInTheNewFight) {
    Use("Prop_Sniper");
    Run(1);
    LoadBattle(1);
    EXPECT_EQ(TouchControllerManager::instance->m_QteTimeBar->Fill(), 0);
}

TEST_F(ItemTest, AGunTurnsThePlayerWithItsAim) {
    Use("Prop_Gatlin");
    Input::SetVirtualAxis(InputConsts::Move_Horizontal, 1);
    Run(1);
    EXPECT_GT(AngleBetween(0, player->object->Euler().y), 20);
    EXPECT_NEAR(player->Position().x, 0, 0.01f);
}

TEST_F(ItemTest, TheMouseAimsOnlyWhileItsRightButtonIsHeld) {
    Use("Prop_Gatlin");
    auto turnBySweep = [&](float from) {
        float before = player->object->Euler().y;
        for (float step = 0; step < 20; ++step) {
            Input::Feed::MoveMouse({from + step * 15, 300});
            Frames(1);
        }
        return AngleBetween(before, player->object->Euler().y);
    };
    Run(0.5f);
    EXPECT_NEAR(turnBySweep(200), 0, 1);
    Input::Feed::Press(Input::MouseElement::Right);
    EXPECT_GT(turnBySweep(500), 5);
}

TEST_F(ItemTest, AFingersDragAims) {
    Use("Prop_Gatlin");
    Vec2 middle = Input::ScreenSize() * 0.5f;
    for (float step = 0; step < 20; ++step) {
        Input::Feed::Touch(1, middle + Vec2(step * 10, 0));
        Frames(1);
    }
    Input::Feed::LiftFinger(1);
    Run(0.3f);
    constexpr float DegreesAScreenHeight = 72;
    EXPECT_NEAR(player->object->Euler().y, 190 / Input::ScreenSize().y * DegreesAScreenHeight, 4);
}

TEST_F(ItemTest, AGrenadeLandsOnTheMarkThatTheStickHasMoved) {
    StandAt(12);
    Use("Prop_Grenade");
    Input::SetVirtualAxis(InputConsts::Move_Horizontal, 1);
    Run(0.8f);
    Input::SetVirtualAxis(InputConsts::Move_Horizontal, 0);
    Vec3 mark = player->ThrowActionController()->GetTargetPosition();
    EXPECT_GT(Length(mark), 5);
    Ref<UnitBase> robot = MakeUnit("Target", 1000, mark);
    robot->object->Add<BoxCollider>()->SetTrigger(true);
    Finish();
    EXPECT_TRUE(RunUntil([&] { return robot->HpPercent() < 1; }, 4));
}

TEST_F(ItemTest, AThrowIsAimedInAViewOfItsOwnWhichAVictoryEnds) {
    const CameraController& cameras = *CameraController::instance;
    auto isAimed = [&] { return cameras.CurrentVirtualCam() == cameras.CloseUpCameras.at(2); };
    Use("Prop_Grenade");
    EXPECT_TRUE(isAimed());
    Finish();
    EXPECT_FALSE(isAimed());

    Use("Prop_Grenade");
    BattleManager::instance->Win();
    Run(0.5f);
    EXPECT_FALSE(isAimed());
}

TEST_F(ItemTest, WhoeverThrowsSeesBothBosses) {
    player = LoadBattle(3);
    BattleManager::instance->SetBossAIActive(false);
    const std::vector<Ref<UnitBase>>& bosses = BattleManager::instance->BossUnitList;
    player->object->SetPosition({5, 0.05f, 5});
    bosses.at(0)->object->SetPosition({8, 0, 8});
    bosses.at(1)->object->SetPosition({-9, 0, -9});
    Use("Prop_Grenade");
    Run(0.5f);
    for (const Ref<UnitBase>& shown : bosses) {
        float height = Camera::Main()->ToViewport(shown->Position()).y;
        EXPECT_TRUE(height > 0 && height < 1) << shown->object->Name();
    }
}

TEST_F(ItemTest, TheMarkOfAThrowStaysInThePicture) {
    player->object->SetPosition({-3, 0.05f, -3});
    boss->object->SetPosition({-1, 0, -5});
    Use("Prop_Grenade");
    Run(0.5f);
    float lowest = 1;
    Input::SetVirtualAxis(InputConsts::Move_Vertical, -1);
    for (int frame = 0; frame < 75; ++frame) {
        Frames(1);
        Vec3 mark = player->ThrowActionController()->GetTargetPosition();
        lowest = std::min(lowest, Camera::Main()->ToViewport(mark).y);
    }
    EXPECT_GT(lowest, 0);
}

TEST_F(ItemTest, AThrowDoesNotCutOffTheFallOfABoss) {
    Use("Prop_Grenade");
    Run(0.3f);
    boss->SetDead();
    Run(0.3f);
    Tap(InputConsts::Prop);
    const CameraController& cameras = *CameraController::instance;
    EXPECT_EQ(cameras.CurrentVirtualCam(), cameras.CloseUpCameras.at(0));
}

TEST_F(ItemTest, AHeldWeaponHalvesThePaceAndKeepsFacingTheBoss) {
    Use("Prop_SubMachine");
    Input::SetVirtualAxis(InputConsts::Move_Horizontal, 1);
    Run(1);
    Tap(InputConsts::Dodge);
    Run(0.2f);
    EXPECT_EQ(player->MoveSpeed(), 4);
    EXPECT_LT(Angle(player->object->Forward(), Flat(-player->Position())), 10);
    Finish();
    EXPECT_EQ(player->MoveSpeed(), 8);
}

TEST_F(ItemTest, TheHammerPoundsTenTimesAndNeverThrowsABossOutOfReach) {
    std::set<int> blows;
    DamageManager::OnAnyUnitReceiveDamageEvent.Add([&](const UnitDamageInfo& info) {
        if (info.damageName == "HammerAttack") blows.insert(info.damageID);
    });
    Use("Prop_Hammer");
    boss->object->SetPosition({17, 0, 0});
    float farthest = 0;
    ASSERT_TRUE(RunUntil([&] {
        // Always behind him, and along the fence.
        Vec3 along = Cross(Normalized(Flat(boss->Position())), Up);
        player->object->SetPosition(Flat(boss->Position()) - along * 3.0f);
        player->FacePosition(boss->Position());
        farthest = std::max(farthest, Length(Flat(boss->Position())));
        return !player->HasBossItemSkill();
    }));
    EXPECT_EQ(blows.size(), 10u);
    EXPECT_LT(farthest, 18.05f);
}

TEST_F(ItemTest, TheRapierStaysInsideTheFence) {
    boss->object->SetPosition({0, 0, 17});
    player->object->SetPosition({0, 0.05f, 13.5f});
    Use("Prop_LongSword");
    ASSERT_TRUE(RunUntil([&] {
        EXPECT_LT(Length(Flat(player->Position())), 21.5f);
        return !player->HasBossItemSkill();
    }));
}

TEST_F(ItemTest, AHatTakesOneBlow) {
    for (const std::string hat :
         {"Prop_BillHat", "Prop_BillHatBrown", "Prop_BillHatGreen", "Prop_GreenHat"}) {
        player->SetHpPercent(1);
        Use(hat);
        if (hat == "Prop_BillHat") EngineExtendAPI::SlowDown("a part breaks as he puts it on", 0.08f, 0.7f);
        Finish();
        DamageManager::DoDamage(Blow(player, 10));
        EXPECT_EQ(player->HpPercent(), 1) << hat;
        DamageManager::DoDamage(Blow(player, 10));
        EXPECT_LT(player->HpPercent(), 1) << hat;
        Run(1);
    }
}

TEST_F(ItemTest, FishAndGiantSwordStayWithThePlayer) {
    int attack = player->UnitStatus().AttackMax;
    Use("Prop_Fish");
    Finish();
    EXPECT_EQ(player->UnitStatus().AttackMax, attack + attack / 5);

    Ref<BoxCollider> reach = player->object->FindBelow("A2Air")->GetBelow<BoxCollider>(Which::All);
    Vec3 size = reach->Size();
    Use("Prop_Boss13Sword");
    Finish();
    EXPECT_EQ(reach->Size(), size * 1.5f);
    EXPECT_FALSE(player->HasPlayerSword());
}

// Or his mind, which the clock drives, would strike before his body has shown it.
TEST_F(ItemTest, WhoShowsAHatSlowsTheBossDownAltogether) {
    Use("Prop_BillHat");
    EXPECT_FLOAT_EQ(TimeManager::instance->GetTimeGroupByName("Boss").RealTimeScale(), 0.3f);
    EXPECT_FLOAT_EQ(Time::Scale(), 0.3f);
    Run(0.7f);
    EXPECT_FALSE(player->HasBossItemSkill());
    EXPECT_EQ(Time::Scale(), 1);

    Use("Prop_BillHat");
    Time::SetPaused(true);   // the menu opens in the frame in which it ends
    player->SkillManager()->InterruptCurrentSkill();
    Time::SetPaused(false);
    EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(ItemTest, TheBoxSpillsGoldAndTheMagnetFetchesIt) {
    Ref<PickableProp> far = Drop("Prop_Gold1", {15, 0, 10});
    Use("Prop_ExploseBox");
    EXPECT_TRUE(RunUntil([] { return PickablePropManager::instance->GoldPropCount() >= 21; }, 1));
    Finish();
    Use("Prop_Magnet");
    EXPECT_TRUE(RunUntil([&] { return !far; }, 2));
}

TEST_F(ItemTest, ChestAndSurpriseEachLeaveSomething) {
    for (const char* item : {"Prop_Chest", "Prop_RandomItem"}) {
        Use(item);
        EXPECT_TRUE(RunUntil([] { return !PickablePropManager::instance->AllProps.empty(); }, 1)) << item;
        Finish();
        PickablePropManager::instance->RemoveAllProp();
    }
}

TEST_F(ItemTest, TheNetHoldsABossForFiveSeconds) {
    Use("Prop_Net");
    Finish();
    Run(1.5f);
    boss->object->SetPosition({5, 0, 5});
    Frames(2);
    EXPECT_LT(Length(boss->Position()), 0.1f);
    Run(5);
    boss->object->SetPosition({5, 0, 5});
    Frames(2);
    EXPECT_GT(Length(boss->Position()), 5);
}

TEST_F(ItemTest, ThePilotIsAPropAgainWhereHeLands) {
    StandAt(12);
    Use("Prop_Tavrek");
    Finish();
    EXPECT_TRUE(RunUntil([] { return PickablePropManager::instance->BossItemPropCount() == 1; }, 4));
}

TEST_F(ItemTest, EachCubePowerDoesItsWorkAndVanishes) {
    for (const char* power : {"Sword", "LightBallGun", "Explode", "Recover"}) {
        SCOPED_TRACE(power);
        StandAt(7);
        player->SetHpPercent(0.5f);
        int before = boss->HpCurrent();
        player->SkillManager()->AddSkill(*Type::Find(std::string("Prop_AddBossCube") + power + "Skill"),
                                         true);
        Tap(InputConsts::Prop);
        Finish();
        Run(7.5f);
        EXPECT_TRUE(std::string(power) == "Recover" ? player->HpPercent() == 1
                                                    : before - boss->HpCurrent() > 150)
            << before - boss->HpCurrent();
        EXPECT_FALSE(Scenes::FindByName("Arm"));
    }
}

TEST_F(ItemTest, AWeaponWithoutItsUnitOnlyFreesTheHands) {
    ExpectError("there is no template 'SkillUnit/BossPartShootItemSkillBaseUnit'");
    ExpectError("Unit Not Load");
    player->SkillManager()->AddSkill(*Type::Find("BossPartShootItemSkillBase"), true);
    Tap(InputConsts::Prop);
    EXPECT_FALSE(player->HasBossItemSkill());
    EXPECT_FALSE(player->SkillManager()->IsCasting());
    EXPECT_EQ(Time::Scale(), 1);
}

// --- What acts by itself

TEST_F(ItemTest, HealingRobotsHealWhoStandsByAndThenGo) {
    StandAt(12);
    for (const char* name : {"Prop_FixRobot", "Prop_BlackRobot", "Prop_Douwa"}) {
        player->SetHpPercent(0.1f);
        Ref<PickableProp> robot = Drop(name, player->Position() + Right);
        Run(1.8f);
        EXPECT_NEAR(player->HpPercent(), 0.4f, 0.01f) << name;
        EXPECT_TRUE(RunUntil([&] { return !robot; }, 21)) << name;
    }
}

TEST_F(ItemTest, TheCleanerSwallowsRubbishAndNothingElse) {
    Vec3 place{10, 0, 0};
    Drop("Prop_CleanRobot", place);
    Ref<PickableProp> rubbish = Drop("Prop_Rubbish_Can", place + Right),
                      gold = Drop("Prop_Gold1", place - Right);
    Run(1);
    EXPECT_FALSE(rubbish);
    EXPECT_TRUE(gold);
    EXPECT_TRUE(PickablePropManager::instance->rubbishList.empty());
}

TEST_F(ItemTest, ThrownInExplosivesHurtBothSides) {
    for (const char* name : {"Prop_LiveGrenade", "Prop_Landmine"}) {
        StandAt(3.5f);
        player->SetHpPercent(1);
        int before = boss->HpCurrent();
        Ref<PickableProp> bomb = Drop(name, {0, 0, -2.6f});
        EXPECT_TRUE(RunUntil([&] { return !bomb; }, 5)) << name;
        EXPECT_LT(player->HpPercent(), 1) << name;
        EXPECT_GT(before - boss->HpCurrent(), 80) << name;
        Run(2);
    }
}

TEST_F(ItemTest, TheHolyHenGrowsThriceAndDiesOfTheFourthBlow) {
    Ref<UnitBase> hen = Drop("Prop_ChickenGod", {10, 0, 0})->Get<UnitBase>();
    Run(1);
    for (int i = 0; i < 3; ++i) DamageManager::DoDamage(Blow(hen, 50, player));
    EXPECT_FLOAT_EQ(hen->object->FindPath("Model/Offset")->LocalScale().x, 3.375f);
    EXPECT_TRUE(RunUntil([] { return PickablePropManager::instance->rubbishList.size() >= 20; }, 3));
    DamageManager::DoDamage(Blow(hen, 50, player));
    Frames(1);
    EXPECT_FALSE(hen);
}

TEST_F(ItemTest, AHurledRockFindsThePlayer) {
    StandAt(10);
    player->ResetDefaultStatus(1000, 20);
    Instantiate("GiantRockAttack", Vec3(12, 5, -10));
    EXPECT_TRUE(RunUntil([&] { return player->HpPercent() < 1; }, 3));
    EXPECT_EQ(player->HpCurrent(), 1000 - 444);
}
