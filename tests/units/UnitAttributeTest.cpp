#include "units/attributes/UnitAttributeRoot.h"

#include <gtest/gtest.h>

namespace {

class UnitAttributeTest : public testing::Test {
public:
    void Begin(int hp) {
        UnitAttributeData data;
        data.HpData = hp;
        root.SetData(data);
        root.Calculate(true);
        Listen();
    }
    void Listen() {
        root.OnUnitStatusChanged.Add(
            [this](StatusChangeType type) { heard.push_back(static_cast<int>(type)); });
    }

    UnitAttributeRoot root;
    std::vector<int> heard;
};

}   // namespace

TEST_F(UnitAttributeTest, TheFirstCalculationTellsOfAllAtOnceThenFills) {
    Listen();
    UnitAttributeData data;
    data.HpData = 100;
    root.SetData(data);
    root.Calculate(true);
    EXPECT_EQ(heard, (std::vector<int>{76, 1, 2}));
    EXPECT_EQ(root.HpCur(), 100);
    root.Calculate();
    EXPECT_EQ(heard.size(), 3u) << "nothing has changed";
}

TEST_F(UnitAttributeTest, CurrentPointsKeepTheirShareOfTheMaximum) {
    struct {
        int before, current, after, left;
    } cases[] = {{100, 80, 150, 120}, {150, 120, 100, 80}, {100, 80, 50, 40}, {3, 1, 4, 2}, {100, 0, 200, 0}};
    for (auto& [before, current, after, left] : cases) {
        UnitAttributeRoot unit;
        unit.Hp = before;
        unit.Calculate(true);
        unit.SetHpCur(current);
        unit.Hp = after;
        unit.Calculate();
        EXPECT_EQ(unit.HpCur(), left) << current << " of " << before << ", then of " << after;
    }
}

TEST_F(UnitAttributeTest, WritingTooMuchIsHeardAndCutOff) {
    Begin(100);
    root.SetHpCur(150);
    EXPECT_EQ(root.HpCur(), 100);
    EXPECT_EQ(heard, std::vector<int>{1});
    root.SetHpCur(100);
    EXPECT_EQ(heard.size(), 1u);
    root.SetHpPercent(-1);
    EXPECT_EQ(root.HpCur(), 0);
    root.SetHpPercent(1.5f);
    EXPECT_EQ(root.HpCur(), 100);
    EXPECT_EQ(root.HitDefPercent(), 0) << "of nothing";
}

TEST_F(UnitAttributeTest, EachNodeCountsOnceInEveryPlaceItHangs) {
    Begin(100);
    auto buffs = std::make_shared<UnitAttributeNode>(), sword = std::make_shared<UnitAttributeNode>();
    sword->Attack = 5;
    sword->MoveSpd = 0.5f;
    buffs->AddNode(sword);
    buffs->AddNode(sword);
    root.AddNode(buffs);
    root.Calculate();
    EXPECT_EQ(root.AttackMax, 15);
    EXPECT_EQ(heard, std::vector<int>{64});
    root.AddNode(sword);
    root.Calculate();
    EXPECT_EQ(root.AttackMax, 20);
    root.RemoveNode(buffs);
    root.RemoveNode(buffs);
    root.Calculate();
    EXPECT_EQ(root.AttackMax, 15);
}
