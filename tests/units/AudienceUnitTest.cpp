#include "tests/support/ArenaTest.h"

#include "arena/audience/AudienceBase.h"
#include "engine/sound/Sound.h"
#include "units/AudienceUnitBase.h"

namespace {

class Fan : public AudienceBase {
public:
    int returned = 0;
    void OnAudienceUnitBaseDeadOver() override {
        ++returned;
        object->SetParent(nullptr);
    }
};
REGISTER_COMPONENT(Fan) {}

class AudienceUnitTest : public ArenaTest {};

}   // namespace

TEST_F(AudienceUnitTest, ASpectatorOutlivesTheUnitThatItWas) {
    Ref<AudienceUnitBase> unit = MakeUnit<AudienceUnitBase>("Visitor");
    unit->Model = SceneObject::New("Model", unit->object);
    Ref<Fan> fan = MakeObject<Fan>();
    fan->object->SetPosition({9, 9, 9});
    unit->LoadAudienceAsModel(fan, AudienceUnitBase::AudienceUnitBaseType::Hugger);
    EXPECT_EQ(fan->object->Position(), unit->Position());
    Instantiate("CommentaryDesk");
    Run(0.1f);
    unit->OnMoveToArenaEnd();
    unit->DeathTime = 0.2f;
    unit->SetDead();
    EXPECT_FALSE(unit->object->IsActive());
    EXPECT_EQ(Sound::PostedSounds().back().event, "Play_Commentary_AudienceDead_CN");
    Run(0.3f);
    EXPECT_EQ(fan->returned, 1);
    EXPECT_TRUE(fan->object);
    EXPECT_FALSE(unit);
}
