#include "engine/Templates.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/text/Label.h"
#include "engine/ui/text/WorldLabel.h"
#include "tests/support/EngineTest.h"
#include "ui/hud/GiftSenderInfoFollowing3DText.h"

#include <algorithm>

namespace {

class GiftLabelTest : public EngineTest {
public:
    GiftLabelTest() : EngineTest(GameSettings()) {}
};

}   // namespace

TEST_F(GiftLabelTest, OnlyGreatGiftsNameTheirSender) {
    using GiftType = TencentEGameGift::GiftType;
    Instantiate("LiveGifts");
    for (auto [type, isNamed] :
         {std::pair(GiftType::Small, false), {GiftType::Large, true}, {GiftType::BulletComment, false}}) {
        Ref<GiftSenderInfoFollowing3DText> info = MakeObject<GiftSenderInfoFollowing3DText>("Gift");
        info->SetGiftInfo({.type = type, .m_SenderName = "Ann"});
        Frames(1);
        std::vector<Ref<WorldLabel>> labels = Scenes::FindAll<WorldLabel>();
        ASSERT_EQ(labels.size(), isNamed ? 1u : 0u);
        if (isNamed) {
            EXPECT_EQ(labels[0]->GetLabel().Text(), "Ann");
            EXPECT_EQ(std::ranges::count(Canvas::All(), labels[0]->Get<Canvas>().Get()), 1)
                << "nobody sees it";
        }
        info->object->Destroy();
        Frames(1);
        EXPECT_TRUE(Scenes::FindAll<WorldLabel>().empty());
    }
}
