#include "tests/units/UnitTest.h"

#include "core/util/MessageBus.h"
#include "units/bullets/Bullet_SingleTarget.h"
#include "units/bullets/PathBullets.h"
#include "units/damage/DamageManager.h"

namespace {

// A part that breaks, or only passes on what it feels.
class Part : public UnitBase {
public:
    float share = 1;
    bool breaks = true;
    bool IsUnitPart() const override { return true; }
    float DamageShare() const override { return share; }
    bool IsDestructible() const override { return breaks; }
};
REGISTER_COMPONENT(Part) {}

std::string heard;

class Chronicle : public Component, public IUnitSkillListener {
public:
    UnitEventReturnInfo OnUnitBeingHit(const UnitDamageInfo&) override { return Note("hit? "); }
    UnitEventReturnInfo OnUnitHit(const UnitDamageInfo&) override { return Note("hit "); }
    UnitEventReturnInfo OnUnitBeingDamage(const UnitDamageInfo&) override { return Note("damage? "); }
    UnitEventReturnInfo OnUnitDamage(const UnitDamageInfo&) override { return Note("damage "); }
    UnitEventReturnInfo OnUnitBeingDead() override { return Note("dying "); }
    UnitEventReturnInfo OnUnitDead() override { return Note("dead "); }
    UnitEventReturnInfo OnUnitDeadOver() override { return Note("over "); }

private:
    static UnitEventReturnInfo Note(const char* what) {
        heard += what;
        return {};
    }
};
REGISTER_COMPONENT(Chronicle) {}

class DamageTest : public UnitTest {
public:
    DamageTest() { heard.clear(); }

    std::string Strike(int damage) {
        heard.clear();
        DamageManager::DoDamage(Blow(target, damage), [] { heard += "done"; });
        return heard;
    }

    Ref<UnitBase> attacker = MakeUnit("Attacker", 100, {0, 0, -5});
    Ref<Part> target = MakeUnit<Part>("Target");
};

}   // namespace

TEST_F(DamageTest, EachBonusTruncatesOnItsOwn) {
    struct {
        const char* what;
        int damage;
        DamageType type;
        AtkType attack;
        bool isCritical;
        const char* name;
        float bonus;   // the attacker's factors
        int defence;
        float share;
        int expected;
    } cases[] = {
        {"fixed", 50, DamageType::Fixed, AtkType::WeaponAtk, true, "A1Air", 0.5f, 100, 1, 50},
        {"critical", 100, DamageType::Physical, AtkType::SkillAtk, true, "", 0.5f, 0, 1, 250},
        {"all bonuses", 10, DamageType::Physical, AtkType::WeaponAtk, false, "A1Air", 0.15f, 0, 1, 14},
        {"not in the air", 10, DamageType::Physical, AtkType::WeaponAtk, false, "A10Air", 0.15f, 0, 0.5f, 12},
        {"the drone", 10, DamageType::Physical, AtkType::WeaponAtk, false, "LaserRena", 0.15f, 0, 0.5f, 11},
        {"bullets", 10, DamageType::Physical, AtkType::BulletAtk, false, "A1Air", 0.5f, 0, 1, 10},
        {"defence 100", 7, DamageType::Magic, AtkType::SkillAtk, false, "", 0, 100, 1, 3},
        {"defence 300", 100, DamageType::Physical, AtkType::SkillAtk, false, "", 0, 300, 1, 25},
        {"endless weakness", 2, DamageType::Physical, AtkType::SkillAtk, false, "", 0, -500, 1, 200},
    };
    for (auto& test : cases) {
        UnitAttributeRoot& factors = attacker->statusBase;
        factors.CriExtraDamageFactor = factors.ExtraDamageFactor = factors.ExtraDamageExcludeRenaFactor =
            factors.ExtraAirDamageFactor = factors.ExtraWeaknessDamageFactor = test.bonus;
        factors.Calculate();
        target->statusBase.Defend = test.defence;
        target->statusBase.Calculate();
        target->share = test.share;
        UnitDamageInfo info = Blow(target, test.damage, attacker);
        info.DamageType = test.type;
        info.AtkType = test.attack;
        info.IsCriDamage = test.isCritical;
        info.damageName = test.name;
        DamageManager::DamageCorrect(info);
        EXPECT_EQ(info.Damage, test.expected) << test.what;
    }
    UnitDamageInfo fromNobody = Blow(target, 3);
    fromNobody.IsCriDamage = true;
    target->statusBase.Defend = 0;
    target->statusBase.Calculate();
    DamageManager::DamageCorrect(fromNobody);
    EXPECT_EQ(fromNobody.Damage, 6);
}

TEST_F(DamageTest, SomeBonusesLeaveOutTheDrones) {
    attacker->statusBase.ExtraDamageExcludeRenaFactor = 1;
    attacker->statusBase.Calculate();
    std::pair<Ref<BulletBase>, int> cases[] = {{MakeObject<Bullet_SingleTarget>(), 20},
                                               {MakeObject<Bullet_CleanRobotRena>(), 10},
                                               {MakeObject<Bullet_FollowTargetRena>(), 10}};
    for (auto& [bullet, expected] : cases) {
        bullet->MasterUnit = attacker;
        UnitDamageInfo info = Blow(target, 10, bullet);
        info.AtkType = AtkType::WeaponAtk;
        DamageManager::DamageCorrect(info);
        EXPECT_EQ(info.Damage, expected) << bullet->GetType().Name();
    }
}

TEST_F(DamageTest, NumbersGrowWithTheDamage) {
    std::pair<float, int> sizes[] = {{80, 30}, {100, 33}, {179, 43}, {180, 46}, {1000, 79}, {1300, 90}};
    for (auto& [damage, size] : sizes) EXPECT_EQ(DamageManager::GetFontSize(damage), size) << damage;
}

TEST_F(DamageTest, ARecordTakesCopiesOfItsTemplate) {
    DamageData bullet;
    bullet.Damage = 15;
    UnitDamageInfo info(1);
    EXPECT_TRUE(info.IsCriDamage);
    info.SetBaseData(bullet);
    EXPECT_FALSE(info.IsCriDamage) << "only weapons strike critically";
    info.CalculateTotalDamageUseFactor(15, 1.5f);
    EXPECT_EQ(info.Damage, 22);
    UnitDamageInfo passedOn = info.Clone();
    passedOn.HitPushData->UseIt = true;
    EXPECT_FALSE(info.HitPushData->UseIt);
    EXPECT_TRUE(passedOn.isUsedDamage);
    EXPECT_FALSE(info.isUsedDamage);
}

TEST_F(DamageTest, AHitComesBeforeItsDamageAndADeathWithinIt) {
    target->AddUnitEventListener(MakeObject<Chronicle>());
    int global = 0;
    int id = DamageManager::OnAnyUnitReceiveDamageEvent.Add([&](const UnitDamageInfo&) { ++global; });
    MessageBus::Of<Ref<UnitBase>, Ref<DamagebleGameObj>>("UnitEvent_AnyUnitBeKilled")
        .Add(target, [](Ref<UnitBase>, Ref<DamagebleGameObj>) { heard += "news "; });

    EXPECT_EQ(Strike(30), "hit? hit damage? damage done");
    EXPECT_EQ(target->HpCurrent(), 70);
    EXPECT_EQ(Strike(70), "hit? hit damage? dying over news dead damage done");
    EXPECT_EQ(Strike(70), "") << "it is dead";
    EXPECT_EQ(global, 3);
    DamageManager::DoDamage(Blow(nullptr, 5));
    EXPECT_EQ(global, 3);
    DamageManager::OnAnyUnitReceiveDamageEvent.Remove(id);
}

TEST_F(DamageTest, GatesRefuseHitsAndDamageApart) {
    target->AddUnitEventListener(MakeObject<Chronicle>());
    target->BlockNextHitState.SetState(true);
    target->BlockNextHitState.SetState(true);
    target->InvincibleState.SetState(true);
    EXPECT_EQ(Strike(10), "hit? damage? done") << "this uses up no block";
    target->InvincibleState.SetState(false);
    EXPECT_EQ(Strike(10), "hit? damage? damage done");
    EXPECT_EQ(Strike(10), "hit? damage? damage done");
    target->BlockNextDamageState.SetState(true);
    EXPECT_EQ(Strike(10), "hit? hit damage? done");
    EXPECT_EQ(target->HpCurrent(), 80);
}

TEST_F(DamageTest, WhatCannotBreakIsSoonWholeAgain) {
    target->breaks = false;
    Strike(60);
    EXPECT_EQ(target->HpCurrent(), 100);
}

TEST_F(DamageTest, DeathTakesItsTimeAndMayBeUndone) {
    int over = 0;
    Ref<UnitBase> unit = MakeUnit("Slow");
    unit->DeathTime = 0.5f;
    unit->OnDeadOver.Add([&](Ref<UnitBase>) { ++over; });
    unit->KillSelf();
    EXPECT_TRUE(unit->SelfKilled);
    EXPECT_TRUE(unit->IsDead());
    Run(0.4f);
    unit->Revive(0.5f);
    EXPECT_EQ(unit->HpCurrent(), 50);
    EXPECT_FALSE(unit->SelfKilled) << "somebody else may do it next";
    Run(1);
    EXPECT_EQ(over, 0);
    unit->SetDead();
    Run(0.6f);
    EXPECT_EQ(over, 1);
}

TEST_F(DamageTest, WhoWaitsForItsRebirthLiesStill) {
    Ref<UnitBase> unit = MakeUnit("Phoenix");
    unit->ReBirthOnWaitBirth(1);
    int over = 0;
    unit->OnDeadOver.Add([&](Ref<UnitBase>) { ++over; });
    unit->WaitReBirthState.SetState(true);
    unit->SetDead();
    EXPECT_EQ(over, 0);
    unit->ReBirthOnWaitBirth(0.25f);
    EXPECT_EQ(unit->HpCurrent(), 25);
    EXPECT_FALSE(unit->WaitReBirthState.IsActive());
}

TEST_F(DamageTest, HealingStopsAtTheMaximumAndWakesNoDeadPlayer) {
    Ref<UnitBase> unit = MakeUnit("Player");
    unit->SetHpCurrent(50);
    unit->Heal(0.25f, false);
    EXPECT_EQ(unit->HpCurrent(), 75);
    unit->Heal(500);
    EXPECT_EQ(unit->HpCurrent(), 100);
    unit->object->SetTag("Player");
    unit->Heal(-500);
    EXPECT_TRUE(unit->m_HasDead);
    unit->Heal(50);
    unit->Heal(0.5f, true);
    EXPECT_EQ(unit->HpCurrent(), 0);
    unit->SetHpPercent(0.5f);   // by a reset
    unit->Revive(1);
    EXPECT_EQ(unit->HpCurrent(), 100);
    EXPECT_FALSE(unit->m_HasDead);
}
