#include "tests/units/UnitTest.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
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

class Desk : public Component {
public:
    int comments = 0;
    void OnAudienceDeadComment() { ++comments; }
};
REGISTER_COMPONENT(Desk) { Operation("OnAudienceDeadComment", &Desk::OnAudienceDeadComment); }

class AudienceUnitTest : public UnitTest {};

}   // namespace

TEST_F(AudienceUnitTest, ASpectatorOutlivesTheUnitThatItWas) {
    Ref<AudienceUnitBase> unit = MakeUnit<AudienceUnitBase>("Visitor");
    unit->Model = SceneObject::New("Model", unit->object);
    Ref<Fan> fan = MakeObject<Fan>();
    fan->object->SetPosition({9, 9, 9});
    unit->LoadAudienceAsModel(fan, AudienceUnitBase::AudienceUnitBaseType::Hugger);
    EXPECT_EQ(fan->object->Position(), unit->Position());
    Ref<Desk> desk = MakeObject<Desk>();
    MakeObject<AudienceManager>()->commentaryDesk = desk->object;
    unit->OnMoveToArenaEnd();
    unit->DeathTime = 0.2f;
    unit->SetDead();
    EXPECT_FALSE(unit->object->IsActive());
    EXPECT_EQ(desk->comments, 1);
    Run(0.3f);
    EXPECT_EQ(fan->returned, 1);
    EXPECT_TRUE(fan->object);
    EXPECT_FALSE(unit);
}
