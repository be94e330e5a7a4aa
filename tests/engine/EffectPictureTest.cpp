/*
 * Draws effects into a small picture and measures the red at chosen places of the scene. The
 * fixture starts the engine with drawing on and sets up a main camera over black; a test then
 * makes red effects, runs frames so that they are drawn, and asks RednessAt. What it reads is the
 * last picture, so a change to the scene shows up there after another frame.
 */
#include "tests/support/EngineTest.h"

#include "engine/effects/HintCube.h"
#include "engine/effects/lines/DebugLines.h"
#include "engine/effects/lines/Line.h"
#include "engine/effects/lines/Trail.h"
#include "engine/effects/particles/ParticleSystem.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/models/MeshRenderer.h"

namespace {

constexpr Color Red{1, 0, 0, 1};

EngineSettings DrawingSettings() {
    EngineSettings settings = TestSettings();
    settings.draw = true;
    settings.width = 320;
    settings.height = 160;
    return settings;
}

class EffectPictureTest : public EngineTest {
public:
    EffectPictureTest() : EngineTest(DrawingSettings()) {
        camera = MakeObject<Camera>("Main Camera");
        camera->object->SetTag("MainCamera");
        camera->object->SetPosition({0, 0, -10});
        camera->orthographic = true;
        camera->orthographicSize = 4;
        camera->background = Black;
        // Without the sky and on black, a redness of 0 means that nothing red was drawn there.
        camera->showsSky = false;
    }

    // How red the last picture is at a place of the scene.
    int RednessAt(const Vec3& place) {
        Picture picture = Graphics::TakePicture();
        Vec3 pixel = camera->ToScreen(place);
        // The screen counts y from the bottom and the picture its rows from the top: with a height
        // of 160, y = 0 is row 159. The place has to lie within the view, since the index below is
        // built straight from its pixel.
        int x = static_cast<int>(pixel.x), y = picture.height - 1 - static_cast<int>(pixel.y);
        // Four bytes make a pixel and red is the first of them.
        return picture.pixels[4 * static_cast<size_t>(y * picture.width + x)];
    }

    Ref<Camera> camera;
};

}   // namespace

TEST_F(EffectPictureTest, EachKindIsSeenWhereItIs) {
    auto burst = [](const Vec3& place) {
        Ref<ParticleSystem> system = MakeObject<ParticleSystem>();
        system->object->SetPosition(place);
        // A single particle at time 0, so there is something to see from the start.
        system->bursts = {{0, 1}};
        system->color = Red;
        return system;
    };
    burst({-6, 0, 0})->size = 1;
    Ref<ParticleSystem> cube = burst({-4, 0, 0});
    cube->size = 1;
    cube->sprite = ParticleSprite::Cube;
    Ref<Line> line = MakeObject<Line>();
    line->object->SetPosition({-2, 0, 0});
    line->points = {{0, -1, 0}, {0, 1, 0}};
    line->width = 0.5f;
    line->color = Red;
    Ref<HintCube> hint = MakeObject<HintCube>();
    hint->color = Red;
    Frames(2);
    // The boxes are added right before the frame that is measured, because they last for one
    // picture.
    DebugLines::AddBox({2, 0, 0}, Vec3(1), Red);
    // Meant for another camera, so the main camera must not show it.
    DebugLines::AddBox({5, 0, 0}, Vec3(1), Red, MakeObject<Camera>("Another"));
    camera->order = 1;   // drawn last, over the other's picture
    Frames(1);
    for (float x : {-6.0f, -4.0f, -2.0f, 0.45f}) EXPECT_GT(RednessAt({x, 0, 0}), 120) << "at x = " << x;
    // The gaps between the effects stay black, so none is drawn wider than it should be or in a
    // neighbour's place.
    for (float x : {-5.0f, -3.0f, -1.0f}) EXPECT_EQ(RednessAt({x, 0, 0}), 0) << "at x = " << x;
    // The box has its left edge at 2 - 0.5 = 1.5. The line there is thin, so a place on either
    // side of it is tried and the redder one counts.
    EXPECT_GT(std::max(RednessAt({1.49f, 0, 0}), RednessAt({1.53f, 0, 0})), 50);
    EXPECT_EQ(std::max(RednessAt({4.49f, 0, 0}), RednessAt({4.53f, 0, 0})), 0);
    Frames(1);
    EXPECT_EQ(std::max(RednessAt({1.49f, 0, 0}), RednessAt({1.53f, 0, 0})), 0);   // one picture only
}

TEST_F(EffectPictureTest, ASparkBehindABodyIsSeenIfItMayBe) {
    Ref<MeshRenderer> body = MakeObject<MeshRenderer>();
    body->SetSize({10, 4, 1});
    body->SetColor(Black);
    for (float ahead : {0.0f, 4.0f}) {
        Ref<ParticleSystem> spark = MakeObject<ParticleSystem>();
        // Both sparks are 2 behind the middle of the body as the camera looks at it. An ahead of 4
        // is more than that and brings the spark into view, 0 leaves it hidden; as ahead is also
        // used for x, the two don't overlap.
        spark->object->SetPosition({ahead, 0, 2});
        spark->bursts = {{0, 1}};
        spark->size = 1;
        spark->color = Red;
        spark->ahead = ahead;
    }
    Frames(2);
    EXPECT_LT(RednessAt({0, 0, 2}), 50);
    EXPECT_GT(RednessAt({4, 0, 2}), 200);
}

TEST_F(EffectPictureTest, ConfettiBeforeTheLensHidesNothing) {
    camera->orthographic = false;
    for (float x : {-0.5f, 0.5f}) {
        Ref<ParticleSystem> piece = MakeObject<ParticleSystem>();
        piece->object->SetPosition({x, 0, -9});
        piece->bursts = {{0, 1}};
        piece->size = 0.6f;
        piece->color = Red;
        // 0 sets no limit, so the left piece still covers a place 0.2 above its middle (0.6 / 2 =
        // 0.3). The right one is cut down to a size that no longer reaches there.
        piece->largest = x > 0 ? 0.1f : 0;
    }
    Frames(2);
    EXPECT_GT(RednessAt({-0.5f, 0.2f, -9}), 200);
    EXPECT_GT(RednessAt({0.5f, 0, -9}), 200);
    EXPECT_EQ(RednessAt({0.5f, 0.2f, -9}), 0);
}

TEST_F(EffectPictureTest, ATrailHasAGapWhereItWasSwitchedOff) {
    Ref<Trail> trail = MakeObject<Trail>();
    trail->time = 5;
    trail->width = 1;
    trail->color = Red;
    for (int x = -6; x <= 6; ++x) {
        // Off at -1, 0 and 1, so the trail ends at -2 and begins again at 2; the gap must not be
        // bridged.
        trail->emitting = x < -1 || x > 1;
        trail->object->SetPosition({x, 0, 0});
        Frames(1);
    }
    // Between the stops at -5 and -4, so it is the band joining them that is seen.
    EXPECT_GT(RednessAt({-4.5f, 0, 0}), 200);
    EXPECT_EQ(RednessAt({0, 0, 0}), 0);
    EXPECT_GT(RednessAt({4.5f, 0, 0}), 200);
    trail->Clear();
    Frames(1);
    EXPECT_EQ(RednessAt({-4.5f, 0, 0}), 0);
}
