#include "devtools/fighter/FairnessProbe.h"
#include "devtools/fighter/MarkWatch.h"
#include "tests/bosses/BossTest.h"

namespace {

// Attacks that are answered in another way than by running.
const std::set<std::pair<int, std::string>> Excused = {
    {14, "GroundPieceAttack"},   // jumped over
    {14, "AudienceUnit"},        // struck down when they come
    {15, "HurricaneField"},      // the storm spares whoever stays near him
};

class FairFightTest : public ArenaTest, public testing::WithParamInterface<int> {};

std::vector<int> AllBosses() {
    std::vector<int> numbers = BossTest::BossNumbers();
    numbers.insert(numbers.begin(), 0);
    return numbers;
}

}   // namespace

TEST_P(FairFightTest, EveryBlowShotAndBeamLeavesTimeToEvade) {
    LoadBattle(GetParam());
    Ref<FairnessProbe> probe = MakeObject<FairnessProbe>();
    probe->seconds = 80;
    probe->endsGame = false;
    MakeObject<MarkWatch>();   // logs an error when a blow falls beside its mark
    ASSERT_TRUE(
        RunUntil([&] { return probe->IsDone(); }, probe->seconds + FairnessProbe::SecondLifeSeconds + 30));

    EXPECT_FALSE(probe->Attacks().empty());
    for (const std::string& attack : probe->UnfairAttacks()) {
        EXPECT_TRUE(Excused.contains({GetParam(), attack})) << attack << "\n" << probe->Report();
    }
}

INSTANTIATE_TEST_SUITE_P(, FairFightTest, testing::ValuesIn(AllBosses()),
                         [](const auto& info) { return "Boss" + std::to_string(info.param); });
