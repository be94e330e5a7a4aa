#include "tests/support/EngineTest.h"

#include "arena/commentary/AveragePool.h"
#include "core/config/BattleFieldSize.h"
#include "core/config/ConfigValues.h"
#include "core/config/IllegalWordDetection.h"
#include "core/config/PropertyMonitor.h"
#include "core/config/TagLayerConfig.h"
#include "core/config/widgets/FPSCounter.h"
#include "core/config/widgets/HintPartBase.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerManager.h"
#include "skills/SkillManager.h"

namespace {

class HelpersTest : public EngineTest {};

class Purse : public PropertyMonitorClass<Purse> {
public:
    void SetGold(int value) { SetValue("gold", gold, value); }
    int gold = 0;
};

class Fighter : public UnitBase {
public:
    Fighter() { StatusData.HpData = 200; }
};
REGISTER_COMPONENT(Fighter) {}

class Skill_Somersault : public SkillBase {};
REGISTER_COMPONENT(Skill_Somersault) {}

}   // namespace

TEST_F(HelpersTest, BannedWordsAreCoveredWithAllThatStandsInThem) {
    IllegalWordDetection::Init({"abc", "ab-x", "de", "def", "坏蛋", "ghijklmnop", ""});
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},
        {"harmless", "harmless"},
        {"xAbCx", "x***x"},
        {"a b-c", "*****"},
        {"def", "**f"},   // the shorter word
        {"abc坏 蛋abc", "*********"},
        {"ab-x", "ab-x"},   // a word with a sign in it is never found
        {"ghijklmnop!", "**********!"},
        {"ghijklmno", "ghijklmno"},
        {"ab\xEF\xBF\xBF"
         "c",
         "ab\xEF\xBF\xBF"
         "c"},   // the last character there is
        {"😀abc", "😀***"},
    };
    for (auto& [text, filtered] : cases) EXPECT_EQ(IllegalWordDetection::Filter(text, "*"), filtered) << text;
    EXPECT_EQ(IllegalWordDetection::DetectIllegalWords("xabcx de"), (std::map<int, int>{{1, 3}, {6, 2}}));
}

TEST_F(HelpersTest, RandomPlacesLieInTheArena) {
    for (int i = 0; i < 200; ++i) {
        Vec3 near = BattleFieldSize::GetRandomValidPositionInRange({0, 0, 30}, 2, 5);
        EXPECT_LE(glm::distance(near, BattleFieldSize::CENTER), 21);
        EXPECT_NEAR(glm::distance(near, Vec3(0, 0, 20)), 3.5f, 1.51f);
        EXPECT_LE(glm::length(BattleFieldSize::GetRandomPosition()), 21);
    }
    EXPECT_EQ(BattleFieldSize::GetRandomValidPositionInRange({1, 5, 2}, 90, 91), Vec3(1, 0, 2));
}

TEST_F(HelpersTest, WhoeverWalksReachesAPlayerAlongTheFence) {
    const Vec3 player{7, 0, -19.5f};
    Vec3 boss{-1.5f, 0, -18.9f};
    for (int i = 0; i < 100; ++i) {
        boss = BattleFieldSize::WalkInside(boss, Normalized(player - boss) * 0.1f);
        EXPECT_LT(Length(boss), 19.01f);
    }
    EXPECT_LT(Distance(boss, player), 2);
}

TEST_F(HelpersTest, APoolGivesEachItemBeforeAnyComesAgain) {
    AveragePool<int> pool;
    EXPECT_FALSE(pool.GetRandomObj(true));
    pool.Init({1, 2, 3});
    for (int round = 0; round < 5; ++round) {
        int sum = 0;
        for (int draw = 0; draw < 3; ++draw) sum += 1 << *pool.GetRandomObj(true);
        EXPECT_EQ(sum, 2 + 4 + 8);
    }
}

TEST_F(HelpersTest, AValueIsAnnouncedOnlyWhenItChanges) {
    Purse purse;
    std::string announced;
    purse.PropertyChanged.Add([&](Purse& sender, const std::string& name) {
        announced += name + std::to_string(sender.gold) + " ";
    });
    purse.SetGold(0);
    purse.SetGold(5);
    purse.SetGold(5);
    EXPECT_EQ(announced, "gold5 ");
}

TEST_F(HelpersTest, NothingLiesOnALayerThatDoesNotExist) {
    Ref<SceneObject> object = SceneObject::New("Object");
    EXPECT_TRUE(TagLayerConfig::IsLayer(object, "Default"));
    EXPECT_FALSE(TagLayerConfig::IsLayer(object, "Nowhere"));
}

TEST_F(HelpersTest, NumbersInDataFollowTheTablesAndTheUnit) {
    FloatSetConfig number{2, true, "SWORD"};
    EXPECT_EQ(number.UpdateFloatValue(), 0.25f);
    EXPECT_EQ((FloatSetConfig{2, false, "SWORD"}).UpdateFloatValue(), 2);

    RefBossHpFactorFloat damage;
    damage.Factor.StringKey = "SWORD";
    EXPECT_EQ(damage.GetUpdatedValue(), 1250) << "of the boss";
    EXPECT_EQ(damage.FloatValue, 1250);
    MakeObject<PlayerManager>();
    Ref<Fighter> player = MakeObject<Fighter>();
    player->object->SetTag("Player");
    damage.isBaseOnPlayer = true;
    EXPECT_EQ(damage.GetUpdatedValue(), 50);
    damage.UseUpdated = false;
    damage.FloatValue = 7;
    EXPECT_EQ(damage.GetUpdatedValue(), 7);

    SkillConditionFloat length{1, 3, "Skill_Somersault"};
    EXPECT_EQ(length.GetValue(player), 1);
    player->SkillManager()->AddSkill<Skill_Somersault>(false);
    EXPECT_EQ(length.GetValue(player), 3);
    EXPECT_EQ(length.GetValue(), 1);
}

TEST_F(HelpersTest, AHintShowsWhatThePlayerHoldsInHand) {
    Ref<MovementHint> hint = MakeObject<MovementHint>();
    hint->KyeboardMouseHint = SceneObject::New("WASD", hint->object);
    hint->GamePad = SceneObject::New("Stick", hint->object);
    hint->Hide();
    hint->Show();
    EXPECT_TRUE(hint->object->IsActive());
    EXPECT_EQ(hint->ShowedTypeNode(), hint->KyeboardMouseHint);
    EXPECT_FALSE(hint->GamePad->IsActive());
}

TEST_F(HelpersTest, TheFrameRateIsShownOnRequest) {
    Ref<Label> label = MakeObject<Label>();
    label->object->Add<FPSCounter>();
    EXPECT_FALSE(FPSCounter::instance->IsShow());
    FPSCounter::instance->ToggleActive();
    Run(0.6f);
    EXPECT_EQ(label->Text(), "FPS:50");
}
