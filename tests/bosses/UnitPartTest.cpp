#include "bosses/UnitPart.h"

#include "battle/BattleManager.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "tests/support/ArenaTest.h"
#include "tests/units/UnitTest.h"

namespace {

class UnitPartTest : public UnitTest {
public:
    Ref<UnitCore> core;
    std::vector<std::string> brokenNames;

    // A core with 100 hit points and one part with as many.
    template <class T = UnitPart>
    Ref<T> MakeBoss(float share, bool destructible, bool isBoss = true) {
        Ref<SceneObject> boss = SceneObject::New("Boss");
        boss->SetActive(false);
        core = boss->Add<UnitCore>();
        core->StatusData.HpData = 100;
        core->IsBossUnit = isBoss;
        Ref<T> part = SceneObject::New("Part", boss)->Add<T>();
        part->StatusData.HpData = 100;
        part->DamageTranslatePercent = share;
        part->Destructible = destructible;
        boss->SetActive(true);
        return part;
    }
    int Lost() const { return 100 - core->HpCurrent(); }
};

}   // namespace

TEST_F(UnitPartTest, TheCoreFeelsAShareOfEachBlow) {
    struct Case {
        float share;
        int damage;
        int felt;
    };
    for (const Case& one : {Case{1, 7, 7}, Case{0.5f, 7, 3}, Case{0, 7, 0}, Case{-1, 7, 0}}) {
        Ref<UnitPart> part = MakeBoss(one.share, true);
        part->ReceiveDamage(Blow(part, one.damage));
        EXPECT_EQ(Lost(), one.felt) << one.share;
        EXPECT_EQ(part->HpCurrent(), 93);
    }
}

TEST_F(UnitPartTest, TheCoreFeelsNeitherItsOwnBlowsNorUsedOnes) {
    Ref<UnitPart> part = MakeBoss(1, true);
    part->ReceiveDamage(Blow(part, 10, core));
    part->ReceiveDamage(Blow(part, 10, part));   // which the core answers for
    part->ReceiveDamage(Blow(part, 10).Clone());
    EXPECT_EQ(Lost(), 0);
    EXPECT_EQ(part->HpCurrent(), 70);
}

TEST_F(UnitPartTest, APartThatCannotBreakPassesOnEveryBlow) {
    Ref<UnitPart> part = MakeBoss(0.5f, false);
    int broken = 0;
    core->OnUnitPartDeadEvent.Add(core, [&](Ref<UnitPart>) { ++broken; });
    for (int i = 0; i < 3; ++i) part->ReceiveDamage(Blow(part, 40));
    EXPECT_EQ(part->HpCurrent(), 100);
    EXPECT_EQ(Lost(), 60);
    EXPECT_EQ(broken, 0);
}

TEST_F(UnitPartTest, ABrokenPartIsGoneAndTheBossFightsOn) {
    Ref<PlayerManager> manager = MakeObject<PlayerManager>();
    int told = 0;
    manager->PlayerEvent.Add(manager,
                             [&](PlayerEventType type, const std::any& reward, const std::any& name) {
                                 if (type != PlayerEventType::BreakBossPart) return;
                                 ++told;
                                 EXPECT_EQ(std::any_cast<int>(reward), 10);
                                 EXPECT_EQ(std::any_cast<std::string>(name), "");
                             });
    for (bool isBoss : {false, true}) {
        Ref<BossUnitPart> part = MakeBoss<BossUnitPart>(0.1f, true, isBoss);
        EXPECT_FALSE(core->IsAnyPartDestroyed());
        part->ReceiveDamage(Blow(part, 120));
        EXPECT_FALSE(part->object->IsActive());
        EXPECT_EQ(Lost(), 12);
        EXPECT_EQ(core->PartDestroyedCount(), 1);
        EXPECT_TRUE(core->IsAllPartDestroyed());
        EXPECT_EQ(told, isBoss ? 1 : 0);
    }
}

TEST_F(UnitPartTest, ACoreWithoutPartsHasLostAllOfThem) {
    Ref<UnitCore> alone = MakeUnit<UnitCore>("Alone");
    EXPECT_TRUE(alone->IsAllPartDestroyed());
    EXPECT_FALSE(alone->IsAnyPartDestroyed());
}

// A point of the grade. Some bosses have parts that stay, or that they shed by themselves.
class PartsOfEveryBoss : public ArenaTest, public testing::WithParamInterface<int> {};

TEST_P(PartsOfEveryBoss, CanAllBeBroken) {
    Ref<PlayerUnit> player = LoadBattle(GetParam());
    BattleManager::instance->SetBossAIActive(false);
    for (const Ref<UnitBase>& boss : std::vector(BattleManager::instance->BossUnitList)) {
        for (const Ref<UnitPart>& part : std::vector(boss->Get<UnitCore>()->UnitPartList())) {
            if (!part || part->object->GetAllBelow<Collider>(Which::All).empty()) continue;
            if (part->Destructible) {
                EXPECT_LE(part->HpMax() * part->DamageShare(), boss->HpMax()) << "the boss falls first";
            }
            part->SetHpCurrent(1);
            part->ReceiveDamage(Blow(part, 1000, player));
            boss->SetHpPercent(1);
        }
    }
    EXPECT_TRUE(BattleManager::instance->IsAllBossPartsDestroyed());
}
INSTANTIATE_TEST_SUITE_P(Battles, PartsOfEveryBoss,
                         testing::Values(0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 15, 111));
