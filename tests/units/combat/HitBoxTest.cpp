#include "bosses/UnitCore.h"
#include "bosses/lancer/BossHurricaneActionManager.h"
#include "bosses/lancer/HurricaneSafeZoneZeroDamageToTarget.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/SphereCollider.h"
#include "player/PlayerManager.h"
#include "tests/units/combat/CombatTest.h"
#include "units/actions/ActionManagerBase.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"
#include "units/hitboxes/GroundShape.h"
#include "units/hitboxes/HitBoxAddOns.h"
#include "units/hitboxes/HitBoxMark.h"
#include "units/selectors/UnitSelector.h"

#include <algorithm>
#include <map>

namespace {

class HitBoxTest : public CombatTest {
public:
    HitBoxTest() {
        fighter = MakeUnit({0, 0, 0}, "TestFighter");
        attacks = fighter->object->GetBelow<AtkActionController>(Which::All);
        attacks->SetIn(fighter);
    }
    Ref<AtkHelperObj> HitBox(const char* name) { return attacks->FindAtkObjWithName(name); }

    Ref<UnitBase> fighter;
    Ref<AtkActionController> attacks;
};

// A big unit and its parts.
class TestCore : public UnitBase {
public:
    bool IsUnitCore() const override { return true; }
};
class TestPart : public UnitBase {
public:
    Ref<UnitBase> core;
    bool canBreak = true;
    bool IsUnitPart() const override { return true; }
    bool IsDestructible() const override { return canBreak; }
    Ref<UnitBase> GetOwner() override { return core; }
};

class TestStorm : public BossHurricaneActionManager {
public:
    float GetCurrentSafeZoneRadius() const override { return 5; }
};

}   // namespace

REGISTER_COMPONENT(TestCore) {}
REGISTER_COMPONENT(TestPart) {}
REGISTER_COMPONENT(TestStorm) {}

TEST_F(HitBoxTest, EachBlowStrikesEnemiesInReachOnce) {
    Ref<UnitBase> near = MakeUnit({0, 0, 2}), far = MakeUnit({0, 0, 6}), friendly = MakeUnit({0.5f, 0, 2});
    friendly->SetUnitForce(UnitForce::Player);
    Frames(3);
    Ref<SceneObject> dust = SceneObject::New("Dust");
    dust->SetActive(false);
    HitBox("Once")->OneShotEffect = dust;
    attacks->DoAtk("Once");
    EXPECT_TRUE(dust->IsActive());
    attacks->DoAtk("Nothing");
    Run(0.3f);
    EXPECT_FALSE(HitBox("Once")->IsSelecting());
    EXPECT_EQ(Lost(near), 50);   // half the attack
    EXPECT_EQ(Lost(far) + Lost(friendly) + Lost(fighter), 0);
    attacks->DoAtk("Once");
    Run(0.3f);
    EXPECT_EQ(Lost(near), 100);

    HitBox("Once")->LimitIdBuffSet.AutoSetId = true;
    HitBox("Once")->LimitIdBuffSet.LastTime = 0.5f;
    HitBox("Once")->LimitIdBuffSet.Complete("a hit box");
    for (int blow = 0; blow < 2; ++blow) {   // the second one comes too soon
        attacks->DoAtk("Once");
        Run(0.2f);
    }
    EXPECT_EQ(Lost(near), 150);
}

TEST_F(HitBoxTest, SomeBlowsSlowTheWorldDownButNotForVictims) {
    Ref<UnitBase> target = MakeUnit({0, 0, 2});
    HitBox("Once")->zoomOnHitTarget.active = true;
    Frames(3);
    for (auto [force, pace] : {std::pair(UnitForce::Victim, 1.0f), {UnitForce::Enemy, 0.1f}}) {
        target->SetUnitForce(force);
        attacks->DoAtk("Once");
        Frames(4);
        EXPECT_EQ(Time::Scale(), pace);
        Run(0.6f);
        EXPECT_EQ(Time::Scale(), 1);
    }
}

TEST_F(HitBoxTest, AFallenPlayerStrikesNobody) {
    Ref<UnitBase> target = MakeUnit({0, 0, 2});
    fighter->object->SetTag("Player");
    Frames(3);
    fighter->SetHpCurrent(0);
    attacks->DoAtk("Once");
    Run(0.3f);
    EXPECT_EQ(Lost(target), 0);
}

TEST_F(HitBoxTest, ItsShapeOnTheGroundTellsWhomItStrikes) {
    constexpr float UnitRadius = 0.5f, TooCloseToCall = 0.1f;
    Ref<SceneObject> selector = HitBox("Once")->Selector()->object;
    selector->SetLocalEuler({0, 30, 0});
    for (bool isHalfDisc : {false, true}) {
        if (isHalfDisc) {
            selector->Get<SphereCollider>()->Destroy();
            selector->Add<MeshCollider>()->SetMesh("halfCylinder");
            selector->Get<MeshCollider>()->SetTrigger(true);
            selector->SetLocalScale({6, 2, 3});
        }
        GroundShape shape(GroundShape::PointsOf(*HitBox("Once")->object));
        std::vector<Ref<UnitBase>> targets;
        for (int i = 0; i < 49; ++i) targets.push_back(MakeUnit({i % 7 - 3, 0, i / 7 - 1}));
        Frames(3);
        attacks->DoAtk("Once");
        Run(0.3f);
        int struck = 0;
        for (const Ref<UnitBase>& target : targets) {
            float depth = shape.Depth(target->Position()) + UnitRadius;
            bool isClear = std::abs(depth) > TooCloseToCall;
            EXPECT_TRUE(!isClear || (Lost(target) > 0) == (depth > 0))
                << target->Position().x << " " << target->Position().z;
            struck += Lost(target) > 0;
            target->object->Destroy();
        }
        EXPECT_GT(struck, 3);
        Frames(2);
    }
}

TEST_F(HitBoxTest, ABlowDealsAShareOfAnAttackOrOfTheBossOrAFixedDamage) {
    Ref<UnitBase> target = MakeUnit({0, 0, 2});
    Ref<AtkHelperObj> hitBox = HitBox("Once");
    hitBox->DamageSet.Damage = 7;
    Frames(3);
    struct {
        bool usesFactor, isOfBoss;
        float factor;
        const char* key;
        int damage;
    } cases[] = {
        {true, false, 0.5f, "", 50},
        {true, false, 0.5f, "SWORD", 25},
        {true, true, 0.05f, "", 250},
        {false, false, 0.5f, "", 7},
    };
    for (auto& [usesFactor, isOfBoss, factor, key, damage] : cases) {
        hitBox->UseAtkDamageFacotr = usesFactor;
        hitBox->FactorRefBossHpLevel = isOfBoss;
        hitBox->AtkDamageFactor = factor;
        hitBox->AtkDamFactorKey = key;
        hitBox->UpdateAtkDamFactorByStringKey();
        target->SetHpPercent(1);
        attacks->DoAtk("Once");
        Run(0.3f);
        EXPECT_EQ(Lost(target), damage);
    }
    fighter->statusBase.CriChance = 1;
    fighter->statusBase.Calculate();
    target->SetHpPercent(1);
    attacks->DoAtk("Once");
    Run(0.3f);
    EXPECT_EQ(Lost(target), 14) << "critical";
}

TEST_F(HitBoxTest, TheGroundWarnsOfABlowThatAKeyEventStrikes) {
    Ref<UnitBase> target = MakeUnit({0, 0, 2});
    fighter->object->Add<Animator>()->SetController("Behaviours");
    fighter->ActionManager();
    auto isMarked = [&] {
        Ref<SceneObject> mark = HitBox("Once")->object->FindChild("Mark");
        return mark && mark->IsActive();
    };
    for (float end : {1.0f, 0.3f}) {   // also when the blow never falls
        fighter->Animator()->Play("Threat");
        for (float time = 0.05f; time < 0.95f; time += 0.1f) {
            Run(0.1f);
            if (time > end) fighter->Animator()->Play("Stand"), Frames(1);
            EXPECT_EQ(isMarked(), time > 0.15f && time < std::min(0.6f, end)) << time;
            if (time < 0.4f) {
                EXPECT_EQ(Lost(target), end == 1 ? 0 : 50);
            }
        }
        EXPECT_EQ(Lost(target), 50);
    }
}

// It follows until the blow falls; then the unit may go elsewhere, and the next warning begins there.
TEST_F(HitBoxTest, TheMarkCoversTheHitBoxAndItsWayWhereverTheUnitTurns) {
    Ref<SceneObject> hitBox = HitBox("Once")->object;
    Ref<SceneObject> selector = HitBox("Once")->Selector()->object;
    selector->Get<SphereCollider>()->Destroy();
    selector->Add<BoxCollider>()->SetSize({3, 2, 5});
    Ref<HitBoxMark> mark = hitBox->Add<HitBoxMark>();
    mark->ahead = 9;
    for (float yaw = 0; yaw < 360; yaw += 25) {
        fighter->object->SetRotation(AngleAxis(yaw, Up));
        mark->Show(0.5f);
        Ref<MeshRenderer> area = hitBox->FindPath("Mark/Area")->Get<MeshRenderer>();
        std::vector<Vec3> corners;
        for (const Mesh::Vertex& vertex : area->GetMesh()->Vertices())
            corners.push_back(area->object->ToWorld(vertex.position));
        GroundShape shown(std::move(corners));
        for (const Vec3& point : GroundShape::PointsOf(*selector)) {
            EXPECT_GT(shown.Depth(point), -0.01f) << yaw;
            EXPECT_GT(shown.Depth(point + hitBox->Forward() * mark->ahead), -0.01f) << yaw;
        }
        const Vec3 rest = hitBox->LocalPosition();
        mark->Show(1);
        // It turns, is pushed aside and goes too far.
        fighter->object->SetPosition(fighter->Position() + hitBox->Forward() * 10.0f +
                                     hitBox->Right() * 3.0f);
        fighter->object->SetRotation(AngleAxis(yaw + 15, Up));
        mark->Show(1);
        for (const Vec3& point : GroundShape::PointsOf(*selector))
            EXPECT_GT(shown.Depth(point), -0.01f) << yaw;
        mark->Hide();
        EXPECT_NEAR(Angle(hitBox->Forward(), fighter->object->Forward()), 0, 0.1f) << yaw;
        EXPECT_NEAR(Distance(hitBox->LocalPosition(), rest), 0, 0.01f) << yaw;
    }
}

TEST_F(HitBoxTest, ALastingBlowTakesItsMarkAlong) {
    Ref<SceneObject> hitBox = HitBox("Once")->object;
    Ref<HitBoxMark> mark = hitBox->Add<HitBoxMark>();
    mark->Show(0.5f);
    Ref<SceneObject> shown = hitBox->FindChild("Mark");
    const Vec3 start = shown->Position();
    attacks->DoAtk("Once");
    mark->Hide();   // its state is over
    fighter->object->SetPosition({4, 0, 0});
    Frames(2);
    EXPECT_TRUE(shown->IsActive());
    EXPECT_NEAR(shown->Position().x - start.x, 4, 0.01f);
    Run(0.3f);
    EXPECT_FALSE(shown->IsActive());
}

TEST_F(HitBoxTest, TheNextWarningWaitsUntilTheBlowHasFallen) {
    Ref<HitBoxMark> mark = HitBox("Once")->object->Add<HitBoxMark>();
    auto filled = [&] { return mark->object->FindPath("Mark/Filling")->LocalScale().x; };
    mark->Show(1);
    attacks->DoAtk("Once");
    mark->Hide();
    Frames(2);
    mark->Show(0.1f);
    EXPECT_EQ(filled(), 1);
    Run(0.3f);
    mark->Show(0.2f);
    EXPECT_EQ(filled(), 0.2f);
}

TEST_F(HitBoxTest, IntervalsStrikeWhoeverIsStillInRange) {
    Ref<UnitBase> stays = MakeUnit({0, 0, 2}), dodges = MakeUnit({0.5f, 0, 2});
    Frames(3);
    attacks->DoAtk("Storm");
    Run(0.5f);   // three reports: at 0, 0.2 and 0.4 s
    EXPECT_EQ(Lost(stays), 30);
    EXPECT_EQ(Lost(dodges), 30);
    // Who has left is safe, even if no filter lets it pass at that moment.
    dodges->InvincibleState.SetState(true);
    dodges->object->SetPosition({20, 0, 0});
    Frames(2);
    dodges->InvincibleState.SetState(false);
    Run(1);
    EXPECT_EQ(Lost(stays), 50);
    EXPECT_EQ(Lost(dodges), 30);
}

TEST_F(HitBoxTest, ABigUnitFeelsOneBlowOnce) {
    Ref<TestCore> core = MakeObject<TestCore>("Core");
    core->object->SetPosition({0, 50, 0});
    std::vector<bool> used;
    DamageManager::OnAnyUnitReceiveDamageEvent.Add(
        core, [&](const UnitDamageInfo& info) { used.push_back(info.isUsedDamage); });
    for (float x : {-0.4f, 0.4f}) {
        Ref<TestPart> part = MakeObject<SphereCollider>("Part")->object->Add<TestPart>();
        part->object->SetPosition({x, 0, 2});
        part->ResetDefaultStatus(1000, 0);
        part->core = core;
    }
    Frames(3);
    attacks->DoAtk("Once");
    Run(0.2f);
    attacks->DoAtk("Once");
    Run(0.2f);
    EXPECT_EQ(used, (std::vector<bool>{false, true, false, true}));

    // A lasting one doesn't go on striking what it has broken off, in the place of what is left.
    used.clear();
    Scenes::Find<TestPart>()->SetHpCurrent(1);
    attacks->DoAtk("Storm");
    Run(1.2f);
    EXPECT_EQ(used, (std::vector<bool>{false, true, false, false, false, false}));
}

TEST_F(HitBoxTest, WhatComesBackIsStruckAnewAlsoWhenAPartHasBrokenOff) {
    Ref<UnitCore> boss = MakeObject<SphereCollider>("Boss")->object->Add<UnitCore>();
    Ref<TestPart> part = MakeObject<SphereCollider>("Part")->object->Add<TestPart>();
    part->object->SetPosition({0, 0, 2});
    part->core = boss;
    boss->object->SetPosition({0, 50, 0});
    boss->ResetDefaultStatus(1000, 0);
    Frames(3);
    attacks->DoAtk("Disk");
    ASSERT_TRUE(RunUntil([&] { return !part->IsAlive(); }, 0.2f));
    // The first time it is still the pass that has broken the part off.
    for (int pass = 0; pass <= 3; ++pass) {
        boss->object->SetPosition({0, 0, 2});
        Run(0.1f);
        EXPECT_EQ(Lost(boss), 100 * pass);
        boss->object->SetPosition({0, 50, 0});
        Run(0.3f);
    }
}

TEST_F(HitBoxTest, OneBlowIsFeltByTwoBigUnits) {
    std::vector<Ref<UnitCore>> twins;
    for (float x : {-0.4f, 0.4f}) {
        twins.push_back(MakeObject<SphereCollider>("Twin")->object->Add<UnitCore>());
        twins.back()->object->SetPosition({x, 0, 2});
        twins.back()->ResetDefaultStatus(1000, 0);
    }
    Frames(3);
    attacks->DoAtk("Once");
    Run(0.2f);
    for (const Ref<UnitCore>& twin : twins) EXPECT_LT(twin->HpCurrent(), 1000);
}

TEST_F(HitBoxTest, SparksFlyWhereTheBladeFacesItsTarget) {
    Ref<UnitBase> target = MakeUnit({0, 0, 2});
    Ref<SceneObject> blade = SceneObject::New("Blade", fighter->object);
    HitBox("Once")->HitPointHelperTran = blade;
    for (float yaw : {0.0f, 180.0f}) {
        blade->SetEuler({0, yaw, 0});
        Frames(3);
        attacks->DoAtk("Once");
        Run(0.3f);
        Vec3 place = target->LastReceiveDamageInfo.HitPosition;
        EXPECT_EQ(place == Zero, yaw != 0) << yaw;
    }
}

TEST_F(HitBoxTest, AddOnsChangeTheBlow) {
    HitBox("Once")->object->Add<ExtraDamToTargetPart>()->ExtraDamFactor = 0.5f;
    UnitDamageInfo info;
    info.Damage = 101;
    info.DamagedUnit = MakeObject<TestPart>("Part");
    EXPECT_EQ(HitBox("Once")->Get<ExtraDamToTargetPart>()->ExtraProgressDamageInfo(info).Damage, 151);
    info.DamagedUnit = fighter;
    EXPECT_EQ(HitBox("Once")->Get<ExtraDamToTargetPart>()->ExtraProgressDamageInfo(info).Damage, 101);
}

TEST_F(HitBoxTest, ABlowBreaksOneOfThePartsThatCanBreak) {
    HitBox("Once")->object->Add<DestroyTargetPart>();
    std::vector<Ref<TestPart>> parts;
    for (float x : {-0.4f, 0.0f, 0.4f}) {
        parts.push_back(MakeObject<SphereCollider>("Part")->object->Add<TestPart>());
        parts.back()->object->SetPosition({x, 0, 2});
        parts.back()->ResetDefaultStatus(1000, 0);
    }
    parts[1]->canBreak = false;
    Frames(3);
    for (int broken : {1, 2, 2}) {
        attacks->DoAtk("Once");
        Run(0.3f);
        EXPECT_EQ(std::ranges::count_if(parts, [](auto& part) { return part->IsDead(); }), broken);
    }
    EXPECT_TRUE(parts[1]->IsAlive());
}

TEST_F(HitBoxTest, EverybodyHearsOfThePlayersHitsAndOfTheirEnd) {
    Ref<PlayerManager> player = MakeObject<PlayerManager>();
    std::map<PlayerEventType, int> heard;
    player->PlayerEvent.Add([&](PlayerEventType type, const std::any&, const std::any&) { ++heard[type]; });
    HitBox("Once")->object->Add<TriggerPlayerAttackEvent>();
    for (float x : {-0.4f, 0.0f, 0.4f}) MakeUnit({x, 0, 2});
    Frames(3);
    attacks->DoAtk("Once");
    Run(0.3f);
    EXPECT_EQ(heard[PlayerEventType::AttackDamage], 3);
    EXPECT_EQ(heard[PlayerEventType::AttackEnd], 1);
}

TEST_F(HitBoxTest, TheStormSparesWhoeverStandsInItsSafeZone) {
    Ref<SceneObject> storm = SceneObject::New("Storm");
    storm->Add<Animator>();
    storm->Add<TestStorm>();
    Ref<UnitBase> boss = storm->Add<UnitBase>();
    auto safeZone = MakeObject<HurricaneSafeZoneZeroDamageToTarget>();
    struct Case {
        Ref<UnitBase> attacker;
        float distance;
        bool isStruck;
    };
    for (const Case& one : {Case{boss, 4, false}, {boss, 6, true}, {fighter, 4, true}}) {
        UnitDamageInfo info;
        info.SetUnits(MakeUnit({one.distance, 0, 0}), one.attacker);
        EXPECT_EQ(safeZone->ExtraProgressDamageInfo(info).shouldBeDone, one.isStruck);
    }
}
