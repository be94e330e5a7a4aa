#include "battle/BattleManager.h"
#include "bosses/BossControllerBase.h"
#include "devtools/console/BossDebugGUI.h"
#include "devtools/console/CheatCommandRegister.h"
#include "devtools/console/CheatCommandsRepository.h"
#include "devtools/console/ConsoleWindow.h"
#include "engine/animation/Animator.h"
#include "engine/input/Feed.h"
#include "engine/input/Input.h"
#include "engine/runtime/DataFile.h"
#include "player/PlayerUnit.h"
#include "swordcasting/BackpackData.h"
#include "tests/support/ArenaTest.h"

namespace {

class ConsoleTest : public ArenaTest {
public:
    ConsoleTest() { CheatCommandRegister::Register(); }

    static CheatCommandsRepository& Commands() { return CheatCommandsRepository::Instance(); }
    static std::string Reply(const std::string& name, const std::vector<std::string>& arguments = {}) {
        return Commands().ExecuteCommand(name, arguments);
    }
};

std::string Greet(const std::string& whom, int times) { return whom + std::to_string(times); }

}   // namespace

TEST_F(ConsoleTest, AWrongLineGetsItsMessage) {
    Commands().RegisterCommand(
        {"Greet", "", Greet, {{"whom"}, {.name = "times", .depends = {{0, {"all", "crowd"}}}}}});
    struct {
        std::string name;
        std::vector<std::string> arguments;
        std::string reply;
    } lines[] = {
        {"Dance", {}, "Command not found"},
        {"toggleview", {"mobile"}, CheatCommand::Done},
        {"ToggleView", {"1", "more"}, CheatCommand::Done},
        {"ToggleView", {"7"}, "Failed Convert\"7\" to EConsoleView."},
        {"ToggleView", {"abc"}, "Value \"abc\" is not an valid property."},
        {"SA_AddItem", {"1001"}, "missing parameter <count>, type:<Int32>"},
        {"SA_AddGold", {"99999999999"}, "parameter [gold]=\"99999999999\" can not convert to Int32"},
        {"Greet", {"Bob"}, "Bob0"},
        {"Greet", {"ALL"}, "you must provide parameter <times>, because <whom>=\"ALL\""},
        {"Greet", {"crowd", "x"}, "can't convert to Int32"},
        {"SA_SwitchBossAI", {}, "当前场景没有Boss"},
    };
    for (const auto& [name, arguments, reply] : lines) {
        EXPECT_NE(Reply(name, arguments).find(reply), std::string::npos) << Reply(name, arguments);
    }
    EXPECT_EQ(Commands().FindCommand("sa_additem")->Description(), "SA_AddItem <id|Int32> <count|Int32>");
    EXPECT_EQ(Commands().Repositories().ChildrenGroups.end()[-1].first, "Gernal");
}

TEST_F(ConsoleTest, TheFifthFingerOpensItWhereItIsAllowedAndTheGameWaits) {
    Ref<ConsoleWindow> console = ConsoleWindow::Instance();
    auto touchWith = [](int fingers) {
        for (int finger = 0; finger < fingers; ++finger) Input::Feed::Touch(finger, {100 + 50 * finger, 100});
        Frames(2);
        for (int finger = 0; finger < fingers; ++finger) Input::Feed::LiftFinger(finger);
        Frames(2);
    };
    touchWith(5);
    console->bEnableCheatConsole = true;
    touchWith(4);
    EXPECT_FALSE(console->IsVisible());
    touchWith(5);
    EXPECT_TRUE(console->IsVisible());
    EXPECT_EQ(Time::Delta(), 0);
    Reply("Exit");
    Frames(1);
    EXPECT_GT(Time::Delta(), 0);
}

TEST_F(ConsoleTest, CheatsActInABattle) {
    Ref<PlayerUnit> player = LoadBattle(1);
    Ref<BossControllerBase> boss = BattleManager::instance->GetRandomBoss();
    const int gold = BackpackData::Instance().Gold();
    Reply("SA_AddGold", {"5"});
    EXPECT_EQ(BackpackData::Instance().Gold(), gold + 5);
    EXPECT_EQ(Reply("SA_AddItem", {"7", "1"}), "物品添加失败");
    EXPECT_EQ(Reply("SA_AddSkill", {"3"}), "技能Sinper添加成功");
    EXPECT_TRUE(player->HasBossItemSkill());
    EXPECT_EQ(Reply("SA_ToggleDisplayFPS"), "显示FPS");
    Reply("SA_SetSupportFans", {"-1", "-1", "-1", "-1"});
    Reply("SA_GenerateFullOfArenaAudiences", {"50"});
    Reply("SA_RandomDropEasterEggItem");

    EXPECT_EQ(Reply("SA_SwitchBossAI"), "Boss AI是否激活：否");
    Run(6);
    ASSERT_TRUE(boss->BaseAnimator->Current().HasTag("Rest"));
    Input::Feed::Press(Input::Key::Digit1);
    Run(0.5f);
    EXPECT_FALSE(boss->BaseAnimator->Current().HasTag("Rest"));

    Reply("SA_WinMatch");
    EXPECT_TRUE(RunUntil([] { return BattleManager::instance->hasEnd; }));
}

TEST_F(ConsoleTest, AKeyOfTheBossOverlayMovesOneOfTwoAndNoneWhileItIsTyped) {
    LoadBattle(3);
    Reply("SA_SwitchBossAI");
    Run(6);
    const auto& bosses = BattleManager::instance->BossControllerList;
    auto isMoving = [](auto& boss) { return !boss->BaseAnimator->Current().HasTag("Rest"); };
    for (int moved : {0, 1}) {
        Input::SetTyping(moved == 0);
        Input::Feed::Press(Input::Key::Digit1);
        Run(0.5f);
        Input::Feed::Release(Input::Key::Digit1);
        EXPECT_EQ(std::ranges::count_if(bosses, isMoving), moved);
    }
}

TEST_F(ConsoleTest, EveryKeyOfTheBossOverlayFitsAnOperation) {
    const Value all = LoadData("BossDebugActions.json");
    for (const auto& [controller, entries] : all.AsMap()) {
        const Type* type = Type::Find(controller);
        ASSERT_TRUE(type) << controller;
        for (const BossDebugGUI::DebugMethodInfo& action : BossDebugGUI::ActionsOf(controller)) {
            const OperationInfo* operation = type->FindOperation(action.operation);
            EXPECT_EQ(operation ? operation->arguments : -1, std::ssize(action.parameters))
                << controller << "." << action.operation;
        }
    }
}
