#include "devtools/fighter/Gifts.h"
#include "devtools/fighter/StandstillWatch.h"
#include "devtools/fighter/StrayWatch.h"
#include "player/PlayerUnit.h"
#include "tests/support/ArenaTest.h"

namespace {

struct Fight {
    int boss;
    const char* gift;         // what the player uses on the boss again and again
    int framesASecond = 50;   // as on slow phones
};

class EndlessFightTest : public ArenaTest, public testing::WithParamInterface<Fight> {};

}   // namespace

// Whatever throws, holds or jolts a boss in the middle of a move: the fight goes on. The watch logs an error otherwise.
TEST_P(EndlessFightTest, NobodyGetsLost) {
    LoadBattle(GetParam().boss);
    Ref<Gifts> gifts = MakeObject<Gifts>();
    gifts->thing = GetParam().gift;
    gifts->isEndless = true;
    MakeObject<StrayWatch>();
    MakeObject<StandstillWatch>();
    Instantiate("showman");
    Engine::SetFixedFrameTime(1.0 / GetParam().framesASecond);
    Frames(90 * GetParam().framesASecond);
}

INSTANTIATE_TEST_SUITE_P(
    , EndlessFightTest,
    testing::Values(Fight{1, "JetBagSkill"}, Fight{2, ""}, Fight{4, "PropNetSkill"}, Fight{6, "JetBagSkill"},
                    Fight{7, "LandminePlacerSkill"}, Fight{8, "LandminePlacerSkill"},
                    Fight{10, "PropNetSkill"}, Fight{10, "Boss1HammerAttackSkill"}, Fight{12, "PropNetSkill"},
                    Fight{14, "Boss1HammerAttackSkill"}, Fight{14, "JetBagSkill"}, Fight{15, "JetBagSkill"},
                    Fight{6, "Prop_Apple"}, Fight{13, "Prop_Apple"}, Fight{5, "", 15}, Fight{10, "", 15}),
    [](const auto& info) { return "Boss" + std::to_string(info.param.boss) + info.param.gift; });
