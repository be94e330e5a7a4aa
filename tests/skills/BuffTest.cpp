#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/Buff_BlockHit.h"
#include "skills/buffs/Buff_FlashAttackTiming.h"
#include "skills/buffs/Buff_LimitDodge.h"
#include "skills/buffs/Buff_SuperArmor.h"
#include "skills/buffs/SpeedBuffs.h"
#include "skills/buffs/StateBuffs.h"
#include "swordcasting/buffs/MoveSwordBuffs.h"
#include "tests/support/ArenaTest.h"
#include "units/UnitBase.h"

namespace {

class BuffTest : public ArenaTest {
public:
    BuffTest() : ArenaTest(TestSettings()) {
        unit = MakeObject<UnitBase>("Fighter");
        UnitAttributeRoot& status = unit->statusBase;
        status.Hp = 1000;
        status.MoveSpd = 6;
        status.Attack = 40;
        status.Defend = 55;
        status.HitDefend = 10;
        status.CriChance = 0.2f;
        status.Calculate(true);
        buffs = unit->BuffManager();
    }

    // With its parameters, as most callers do it.
    template <class T>
    Ref<T> Activate(const std::function<void(T&)>& setUp = {}) {
        Ref<T> buff = buffs->AddBuff<T>(false);
        if (setUp) setUp(*buff);
        buff->ActiveBuff();
        return buff;
    }

    int Strike(AtkType type) {
        int before = unit->HpCurrent();
        UnitDamageInfo info;
        info.DamagedUnit = unit;
        info.Damage = 10;
        info.AtkType = type;
        unit->ReceiveDamage(info);
        return before - unit->HpCurrent();
    }

    Ref<UnitBase> unit;
    Ref<BuffMgrComponent> buffs;
};

}   // namespace

TEST_F(BuffTest, ABuffNeverOutlastsItsTime) {
    Ref<BuffBase> five = Activate<Buff_SpeedUpConst>();   // 5 s
    Ref<BuffBase> stun = Activate<Buff_Stun>();           // 2 s, as the next one
    Ref<BuffBase> invincible = Activate<Buff_Invincible>();
    Run(1.9f);
    EXPECT_TRUE(stun && invincible);
    Run(0.14f);
    EXPECT_FALSE(stun || invincible) << "both end with one tick";
    Run(2.9f);
    EXPECT_TRUE(five);
    Run(0.1f);
    EXPECT_FALSE(five);
    EXPECT_EQ(unit->UnitStatus().MoveSpdMax, 6);
}

TEST_F(BuffTest, ASecondBuffOfItsKind) {
    Ref<BuffBase> stun = Activate<Buff_Stun>();
    stun->ChangeLastTime(0.5f, true);
    EXPECT_EQ(Activate<Buff_Stun>(), stun) << "the held one gets the new time";
    EXPECT_EQ(stun->GetRemainTime(), 2);
    stun->Remove();
    stun->Remove();
    EXPECT_FALSE(unit->ForbidMoveOrderState.IsActive()) << "though the effect was applied twice";
    EXPECT_EQ(unit->ForbidMoveOrderState.StateCount(), 0);

    Ref<BuffBase> fast = Activate<Buff_SpeedUpPercent>();
    Activate<Buff_SpeedUpPercent>([](auto& buff) { buff.ChangePercent = 2; });
    EXPECT_FALSE(fast) << "the new one takes its place";
    EXPECT_EQ(unit->UnitStatus().MoveSpdMax, 18);
    EXPECT_EQ(buffs->BuffList().size(), 1u);
}

TEST_F(BuffTest, AUnitMayRefuseABuff) {
    unit->AddBlockFactor(BuffFactor::Slow);
    Ref<Buff_SlowMove> slow = buffs->AddBuff<Buff_SlowMove>(false);
    slow->ChangeLastTime(3, true);
    slow->ActiveBuff();
    EXPECT_FALSE(slow || buffs->ContainsBuff<Buff_SlowMove>());
    EXPECT_EQ(unit->UnitStatus().MoveSpdMax, 6);
    EXPECT_FALSE(buffs->AddBuff(Type::Find("NoSuchBuff"), true));
}

TEST_F(BuffTest, WhatBuffsChange) {
    auto prop = [](float value, bool isPercent) {
        return [=](BuffBase& buff) {
            static_cast<PropBuff&>(buff).ChangeValue = value;
            static_cast<PropBuff&>(buff).IsPercent = isPercent;
        };
    };
    UnitAttributeRoot& status = unit->UnitStatus();
    float& turning = unit->StatusData.TurnSpdData;
    struct {
        const char* buff;
        std::function<void(BuffBase&)> setUp;
        std::function<float()> value;
        float with;
    } cases[] = {
        {"Buff_PropSpd", prop(1.7f, false), [&] { return status.MoveSpdMax; }, 7},
        {"Buff_PropSpd", prop(-0.5f, true), [&] { return status.MoveSpdMax; }, 3},
        {"Buff_PropDef", prop(0.3f, true), [&] { return float(status.DefendMax); }, 71},
        {"Buff_PropAtk", prop(0.5f, true), [&] { return float(status.AttackMax); }, 60},
        {"Buff_PropCrit", prop(0.25f, true), [&] { return status.CriChanceMax; }, 0.25f},
        {"Buff_SlowMove", {}, [&] { return status.MoveSpdMax; }, 3.6f},
        {"Buff_SlowTurn", {}, [&] { return turning; }, 7.5f},
        {"Buff_AddHitDefend", {}, [&] { return float(status.HitDefendMax); }, 12},
        {"Buff_SuperArmor", {}, [&] { return float(status.DefendMax); }, 355},
        {"Buff_SuperArmor", {}, [&] { return float(unit->hasSuperArmor); }, 1},
        {"HaloBuff_Slow", {}, [&] { return status.MoveSpdMax; }, 5.1f},
    };
    for (auto& [name, setUp, value, with] : cases) {
        float without = value();
        Ref<BuffBase> buff = buffs->AddBuff(Type::Find(name), false, setUp);
        buff->ActiveBuff();
        buff->ActiveBuff();   // a held one that is added again
        EXPECT_FLOAT_EQ(value(), with) << name;
        buff->Remove();
        EXPECT_FLOAT_EQ(value(), without) << name;
    }
}

TEST_F(BuffTest, ADodgeAtTheLastMomentIsRewarded) {
    unit->object->SetTag("Player");
    int& dodges = BattleManager::TempResourceManager().tempLimitedDodgeCount;
    dodges = 0;
    Activate<Buff_LimitDodge>();
    EXPECT_EQ(Strike(AtkType::UnavoidableAtk), 0);
    EXPECT_FALSE(buffs->ContainsBuff<Buff_FlashAttackTiming>());
    EXPECT_EQ(Strike(AtkType::WeaponAtk), 0);
    EXPECT_EQ(Strike(AtkType::WeaponAtk), 0);
    EXPECT_EQ(dodges, 1) << "once";
    EXPECT_FLOAT_EQ(unit->UnitStatus().CriChanceMax, 1.2f);
    EXPECT_FLOAT_EQ(unit->UnitStatus().MoveSpdMax, 7.8f);

    Run(0.22f);
    EXPECT_EQ(Strike(AtkType::WeaponAtk), 10) << "the moment is over";
    EXPECT_FALSE(buffs->ContainsBuff<Buff_FlashAttackTiming>()) << "and who is hurt loses the reward";
}

TEST_F(BuffTest, SomeHitsAreBlocked) {
    Activate<Buff_BlockHit>([](Buff_BlockHit& buff) { buff.SetBlockTimes(2); });
    EXPECT_EQ(Strike(AtkType::WeaponAtk), 0);
    EXPECT_EQ(Strike(AtkType::WeaponAtk), 0);
    EXPECT_FALSE(buffs->ContainsBuff<Buff_BlockHit>());
    EXPECT_EQ(Strike(AtkType::WeaponAtk), 10);
}

TEST_F(BuffTest, TheBuffsOfASwordGoTogether) {
    buffs->AddBuff<SwordBuff304>(true);
    Activate<Buff_Stun>();
    buffs->RemoveBuff<SwordBuffBase>();
    EXPECT_TRUE(buffs->ContainsBuff<SwordBuff304>());
    buffs->RemoveAllSwordBuff();
    EXPECT_EQ(buffs->BuffList().size(), 1u);
}
