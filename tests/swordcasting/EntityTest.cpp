#include "swordcasting/entities/EntityTemplate.h"

#include "tests/support/EngineTest.h"

namespace {

struct PartInfo {
    bool isUsing = false;
    int level = 0;
};
REGISTER_RECORD(PartInfo) {
    Field("isUsing", &PartInfo::isUsing);
    Field("level", &PartInfo::level);
}

class TestPart : public EntityTemplate<ItemConfigInfoBase, PartInfo> {};
REGISTER_COMPONENT(TestPart) {
    Field("configInfo", &TestPart::configInfo);
    Field("entityInfo", &TestPart::entityInfo);
}

class EntityTest : public EngineTest {
public:
};

}   // namespace

TEST_F(EntityTest, APieceLeavesTheBackpackAndComesBack) {
    Ref<TestPart> part = MakeObject<TestPart>();
    part->configInfo.id = 1001;
    part->entityInfo.level = 3;
    BackpackData& backpack = BackpackData::Instance();
    int changes = 0;
    int counting = BackpackData::OnItemInfosChanged.Add([&](const auto&) { ++changes; });

    part->PutBack();
    ASSERT_TRUE(backpack.HasItem(1001));
    EXPECT_EQ(backpack.Find(1001)->itemInfo["level"].AsInt(), 3);
    part->PutBack();
    part->Spawn();
    EXPECT_EQ(backpack.Find(1001)->count, 1);
    part->Spawn();
    EXPECT_FALSE(backpack.HasItem(1001));
    part->Spawn();   // nothing left to take
    EXPECT_EQ(changes, 4);
    BackpackData::OnItemInfosChanged.Remove(counting);

    EXPECT_EQ(part->GenerateModel()->Name(), "Copper block");

    EXPECT_EQ(backpack.Add(part->GetBackpackItemInfo(), 98), 98);
    EXPECT_EQ(backpack.Add(part->GetBackpackItemInfo(), 3), 1) << "there is room for 99";
}
