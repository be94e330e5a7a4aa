#include "engine/Scenes.h"
#include "engine/input/Feed.h"
#include "engine/input/Input.h"
#include "player/input/InputConsts.h"
#include "tests/support/ArenaTest.h"
#include "yard/J3ActionControllerTest.h"

namespace {

using SteeredFigureTest = ArenaTest;

TEST_F(SteeredFigureTest, ItWalksDashesAndJumps) {
    Scenes::Load("FigureYard");
    Run(0.5f);
    Ref<SceneObject> figure = J3ActionControllerTest::Instance()->object;
    Input::Feed::Press(Input::MouseElement::Right);
    Run(1);
    EXPECT_NEAR(Length(Flat(figure->Position())), 5, 0.5f);

    Vec3 start = figure->Position();
    Input::SetVirtualAxis(InputConsts::Move_Vertical, 1);
    Input::Feed::Press(Input::Key::Space);
    Run(0.4f);
    EXPECT_GT(figure->Position().y, 2);
    EXPECT_NEAR(Length(Flat(figure->Position() - start)), 4, 0.5f);
}

}   // namespace
