#include "devtools/fighter/FairnessProbe.h"
#include "tests/support/ArenaTest.h"

namespace {

struct WatchedFight {
    int boss;
    std::set<std::string> excused;   // attacks that are answered in another way than by running
};

const WatchedFight WatchedFights[] = {
    {1, {}},

    {2, {}}, {3, {}}, {4, {}}, {5, {}}, {6, {}},

    // 7 to 10, 13
    {7, {}},
    {8, {}},
    {9, {}},
    {10, {}},
    {13, {}},

    // 11, 12, 14, 15
    {11, {}},
    {12, {}},
    {14, {"GroundPieceAttack", "AudienceUnit"}},   // jumped over; struck down when they come
    {15, {"HurricaneField"}},                      // the storm spares whoever stays near him
};

class FairFightTest : public ArenaTest, public testing::WithParamInterface<WatchedFight> {};

}   // namespace

TEST_P(FairFightTest, EveryBlowShotAndBeamLeavesTimeToEvade) {
    LoadBattle(GetParam().boss);
    Ref<FairnessProbe> probe = MakeObject<FairnessProbe>();
    probe->seconds = 80;
    probe->endsGame = false;
    ASSERT_TRUE(RunUntil([&] { return probe->IsDone(); }, probe->seconds + 20));

    EXPECT_FALSE(probe->Attacks().empty());
    for (const std::string& attack : probe->UnfairAttacks()) {
        EXPECT_TRUE(GetParam().excused.contains(attack)) << attack << "\n" << probe->Report();
    }
}

INSTANTIATE_TEST_SUITE_P(, FairFightTest, testing::ValuesIn(WatchedFights),
                         [](const auto& info) { return "Boss" + std::to_string(info.param.boss); });
