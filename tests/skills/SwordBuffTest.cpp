#include "engine/animation/Animator.h"
#include "player/PlayerManager.h"
#include "skills/player/Action_Dash.h"
#include "swordcasting/buffs/SwordBuffBase.h"
#include "tests/skills/ArsenalTest.h"

namespace {

class SwordBuffTest : public ArsenalTest {
protected:
    Ref<SwordBuffBase> Wield(int id, int parts) {
        Ref<SwordBuffBase> buff = SwordBuffBase::AddTo(*player, {id, parts});
        Frames(2);
        return buff;
    }
    const UnitAttributeRoot& status = player->UnitStatus();
};

TEST_F(SwordBuffTest, EachSetChangesItsNumberAndGivesItBack) {
    auto flag = [&](const char* name) { return [&, name] { return float(player->Animator()->Bool(name)); }; };
    auto dashCooldown = [&] { return skills->FindSkill<Action_Dash>()->SkillCd; };
    struct Case {
        int id, parts;
        std::function<float()> number;
        float change;
    } cases[] = {
        {302, 8, [&] { return status.ExtraWeaknessDamageFactorMax; }, 0.2f},
        {304, 4, flag("SwordBuff304"), 1},
        {307, 6, [&] { return player->HpMax(); }, 40},
        {307, 8, [&] { return player->object->FindBelow("Hips")->Scale().y; }, 0.3f},
        {308, 4, [&] { return status.ExtraAirDamageFactorMax; }, 0.1f},
        {312, 8, [&] { return status.MoveSpdMax; }, 2},
        {312, 8, flag("SwordBuff312Parts8"), 1},
        {313, 4, dashCooldown, -0.41f},
        {313, 8, dashCooldown, -0.82f},
        {314, 7, [&] { return status.CriExtraDamageFactorMax; }, 0.1f},
    };
    for (const Case& c : cases) {
        float before = c.number();
        Wield(c.id, c.parts);
        Wield(c.id, c.parts);   // takes the place of the first
        EXPECT_NEAR(c.number() - before, c.change, 1e-4f) << c.id;
        player->BuffManager()->RemoveAllSwordBuff();
        EXPECT_NEAR(c.number(), before, 1e-4f) << c.id;
    }
}

TEST_F(SwordBuffTest, NeitherACopyNorOneThatIsRemovedAtOnceActs) {
    float hp = player->HpMax();
    Ref<SwordBuffBase> copy = SwordBuffBase::MakeDisplayCopy(*player->object, {307, 6});
    SwordBuffBase::AddTo(*player, {307, 8})->Remove();
    Frames(3);
    EXPECT_EQ(player->HpMax(), hp);
    EXPECT_THAT(copy->GetTitle(), testing::EndsWith("×4"));
    EXPECT_THAT(copy->GetDescription(), testing::ContainsRegex("20%.*15%"));
    EXPECT_FALSE(SwordBuffBase::AddTo(*player, {315, 8}));
}

TEST_F(SwordBuffTest, TheLizardRisesOnce) {
    Ref<SwordBuffBase> buff = Wield(303, 8);
    Hurt(10000);
    EXPECT_FLOAT_EQ(player->HpPercent(), 0.5f);
    Hurt(10000);
    EXPECT_TRUE(player->IsAlive()) << "safe for a second";
    Run(1.1f);
    Hurt(10000);
    EXPECT_TRUE(player->IsDead());
    buff->Remove();
    EXPECT_EQ(player->WaitReBirthState.StateCount(), 0);
}

TEST_F(SwordBuffTest, TheLastStandBeginsWithAChangeOfHitPoints) {
    player->SetHpPercent(0.4f);
    Wield(306, 4);
    EXPECT_EQ(status.ExtraDamageFactorMax, 0);
    Hurt(1);
    EXPECT_FLOAT_EQ(status.ExtraDamageFactorMax, 0.15f);
    player->SetHpPercent(0.6f);
    EXPECT_EQ(status.ExtraDamageFactorMax, 0);
}

TEST_F(SwordBuffTest, PatienceChargesOnlyWithoutAttacks) {
    Wield(309, 4);
    for (float rest : {4.0f, 4.0f, 5.1f, 1.0f}) {
        Run(rest);
        EXPECT_EQ(status.ExtraDamageFactorExcludeRenaMax, rest > 5 ? 1.5f : 0);
        PlayerManager::TriggerPlayerEvent(PlayerEventType::AttackEnd);
    }
}

TEST_F(SwordBuffTest, SomeSetsBringDronesAndHurricanes) {
    Wield(310, 8);
    EXPECT_EQ(player->renaList.size(), 3u);
    Ref<SkillBase> volley = skills->GetSkillWithSkillHotButton(SkillHotButton::Rena);
    float cooldown = volley->SkillCd;
    Wield(305, 8);
    EXPECT_EQ(volley->SkillCd, cooldown - 23);

    Wield(316, 8);
    int hurricanes = 0;
    skills->OnBulletStartEvent.Add([&](Ref<BulletBase>) { ++hurricanes; });
    for (int i = 0; i < 100; ++i) PlayerManager::TriggerPlayerEvent(PlayerEventType::AttackEnd);
    EXPECT_NEAR(hurricanes, 80, 15);
    player->BuffManager()->RemoveAllSwordBuff();
    EXPECT_EQ(player->renaList.size(), 1u);
}

}   // namespace
