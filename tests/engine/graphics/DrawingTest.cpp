/*
 * Draws small scenes and compares the colours of single places in the picture. Most scenes consist
 * of unlit boxes before a fixed orthographic camera, so a place in the world leads straight to a
 * pixel. The usual course is to build the scene, let a frame pass and read it with At, which sees
 * only what was drawn last. VisibilityTest does without the drawing settings, and GalleryTest runs
 * a whole scene of the game and looks only for OpenGL errors.
 */
#include "tests/support/EngineTest.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/light/Environment.h"
#include "engine/graphics/light/Light.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/graphics/models/Models.h"
#include "engine/graphics/models/Outline.h"
#include "engine/graphics/models/SpriteRenderer.h"
#include "engine/graphics/screen/PostEffects.h"
#include "tests/support/ScratchFolder.h"

#include <epoxy/gl.h>

namespace {

EngineSettings Drawing(const char* assets, int width, int height) {
    EngineSettings settings = TestSettings();
    settings.draw = true;
    settings.assetFolder = assets;
    settings.width = width;
    settings.height = height;
    return settings;
}

constexpr Color Red{1, 0, 0, 1}, Blue{0, 0, 1, 1}, Cyan{0, 1, 1, 1}, Magenta{1, 0, 1, 1};

// A camera at (0, 0, -10) that looks at the origin and sees 10 units from bottom to top.
class DrawingTest : public EngineTest {
public:
    // 100 pixels for 10 units make each unit 10 pixels wide.
    DrawingTest() : EngineTest(Drawing("tests/assets", 100, 100)) {
        camera = MakeObject<Camera>("Camera");
        camera->object->SetTag("MainCamera");
        camera->object->SetPosition({0, 0, -10});
        camera->orthographic = true;
        camera->showsSky = false;
        camera->background = Black;
    }

    static Ref<MeshRenderer> MakeBox(const Vec3& place, const Vec3& size, const Color& color) {
        Ref<MeshRenderer> box = MakeObject<MeshRenderer>("Box");
        box->object->SetPosition(place);
        box->SetSize(size);
        box->SetColor(color);
        // Unlit, so that the picture shows exactly the given colour whatever the sun does. The
        // material is the box's own, so other renderers keep theirs.
        box->OwnMaterial().shading = Shading::Unlit;
        return box;
    }

    // What the last frame shows at a place of the x-y plane, in steps of 1/50: the glow of bright things
    // reaches far, but is hardly there.
    static Color At(float x, float y) { return At(Graphics::TakePicture(), x, y); }
    static Color At(const Picture& picture, float x, float y) {
        // With 100 pixels, x = 2 gives (0.2 + 0.5) * 100 = column 70, and y = 1 gives (0.5 - 0.1)
        // * 100 = row 40, because rows count from the top. Nothing checks the range: x must lie
        // from -5 to below 5, and y from above -5 to 5.
        int column = static_cast<int>((x / 10 + 0.5f) * static_cast<float>(picture.width));
        int row = static_cast<int>((0.5f - y / 10) * static_cast<float>(picture.height));
        const uint8_t* pixel = &picture.pixels[4 * (static_cast<size_t>(row) * picture.width + column)];
        // Rounding lets tests compare with EXPECT_EQ: 253 of 255 is 49.6 steps, so it counts as a
        // full 1.
        auto part = [&](int i) { return std::round(static_cast<float>(pixel[i]) / 255 * 50) / 50; };
        return {part(0), part(1), part(2), part(3)};
    }

    Ref<Camera> camera;
};

class VisibilityTest : public EngineTest {};

// Notes each message as a sign, so that a repeated or missing one shows in the string.
class Watcher : public Component {
public:
    std::string seen;
    void OnBecameVisible() override { seen += "+"; }
    void OnBecameInvisible() override { seen += "-"; }
};
REGISTER_COMPONENT(Watcher) {}

}   // namespace

TEST_F(VisibilityTest, IsToldAlsoWhenNothingIsDrawn) {
    Ref<Camera> camera = MakeObject<Camera>("Camera");
    Ref<MeshRenderer> box = MakeObject<MeshRenderer>("Box");
    Ref<Watcher> watcher = box->object->Add<Watcher>();
    box->object->SetPosition({0, 0, 10});
    Frames(2);
    // One plus after two frames: the message comes when the state changes, not in each frame.
    EXPECT_EQ(watcher->seen, "+");
    EXPECT_TRUE(box->IsVisible());
    box->object->SetPosition({0, 0, -10});
    Frames(2);
    EXPECT_EQ(watcher->seen, "+-");
    box->object->SetPosition({0, 0, 10});
    Frames(1);
    // The box stays in front of the camera, but a camera that sees no layers makes it invisible
    // too.
    camera->mask = LayerMask{0};
    Frames(1);
    EXPECT_EQ(watcher->seen, "+-+-");
    camera->UseTexture(8, 8);
    camera->DrawNow();
    EXPECT_EQ(camera->Target()->Read().width, 8) << "empty, but there";
}

TEST_F(DrawingTest, ThingsLieWhereTheWorldSaysAndNearOnesHideFarOnes) {
    // Red reaches from x = 1 to 3, and blue, further away, from 0 to 4. At (2, 1) they overlap and
    // the nearer red wins; at 0.5 only blue is left.
    MakeBox({2, 1, 0}, Vec3(2), Red);
    MakeBox({2, 1, 5}, Vec3(4), Blue);
    Frames(1);
    EXPECT_EQ(At(2, 1), Red);
    EXPECT_EQ(At(0.5f, 1), Blue);
    EXPECT_EQ(At(-2, 1), Black);
    EXPECT_EQ(At(2, -2), Black);
}

TEST_F(DrawingTest, ASunlitGroundHasTheColourOfThePalette) {
    Ref<MeshRenderer> ground = MakeObject<MeshRenderer>("Ground");
    ground->SetMesh("plane");
    ground->SetSize(Vec3(20));
    const Color sand{0.8f, 0.6f, 0.4f, 1};
    ground->SetColor(sand);
    Ref<MeshRenderer> roof = MakeObject<MeshRenderer>("Roof");
    roof->object->SetPosition({0, 2, 0});
    roof->SetSize({3, 0.2f, 3});
    camera->object->SetPosition({0, 10, 0});
    // Looking straight down, the picture's upward direction is the world's z, so At takes x and z
    // in this test.
    camera->object->SetEuler({90, 0, 0});
    Frames(1);
    // A place beside the roof.
    Color lit = At(4, -4);
    EXPECT_NEAR(lit.r, sand.r, 0.05);
    EXPECT_NEAR(lit.g, sand.g, 0.05);
    EXPECT_NEAR(lit.b, sand.b, 0.05);
    // The sun's light goes 2 units sideways on its way down from the roof.
    Vec3 sun = Environment::Settings().SunDirection();
    // The first part follows the light until it has dropped by 2: with sun.y = -0.5 the factor is
    // 4. The second moves on in the same direction, since the camera looks from above and the roof
    // itself covers the ground below it.
    Vec3 shaded = sun * (2 / -sun.y) + Vec3(sun.x, 0, sun.z) * 1.2f;
    EXPECT_LT(At(shaded.x, shaded.z).r, sand.r * 0.85f);
}

TEST_F(DrawingTest, EachOfEightLampsMakesItBrighter) {
    Ref<Environment> night = MakeObject<Environment>();
    // Without sky, ground light and sun the lamps are the only light, so any gain comes from them.
    night->ambientSky = night->ambientGround = Black;
    night->sunIntensity = 0;
    MakeBox({0, 0, 0}, {4, 4, 1}, White)->OwnMaterial().shading = Shading::Lit;
    // Below black, so that the first round, without a lamp, passes as well.
    float before = -1;
    // Each round measures first and adds a lamp afterwards, so the counts from 0 to MostAtOnce are
    // all compared. The lamp of the last round is never measured.
    for (int lamps = 0; lamps <= Light::MostAtOnce; ++lamps) {
        Frames(1);
        float now = At(0, 0).r;
        EXPECT_GT(now, before) << lamps << " lamps";
        before = now;
        Ref<Light> lamp = MakeObject<Light>();
        lamp->object->SetPosition({0, 0, -4});
        // Weak enough that the sum stays below full brightness, where one more lamp would make no
        // difference, but strong enough to move At by a step of 1/50.
        lamp->intensity = 0.12f;
        lamp->range = 100;
    }
}

TEST_F(DrawingTest, APictureCanBeTakenAtAMomentThatIsNotDrawn) {
    MakeBox(Zero, Vec3(4), Red);
    camera->UseTexture(60, 60);
    Engine::SetFixedFrameTime(0.08);
    Picture picture;
    // Runs inside the next frame, which the fixed frame time makes one that isn't shown. The
    // picture is read there as well, straight after the camera has caught up on its drawing.
    Timers::AfterFrames(0, [&] {
        EXPECT_FALSE(Engine::IsShown());
        camera->DrawIfMissed();
        picture = camera->Target()->Read();
    });
    Frames(1);
    EXPECT_EQ(At(picture, 0, 0), Red);
}

TEST_F(DrawingTest, AModelAloneBecomesAPictureWithATransparentBackground) {
    // A sphere has a round edge, and so pixels that it covers only in part.
    MakeBox(Zero, Vec3(4), Red)->SetMesh("sphere");
    // Lies inside the view, but on a layer that the camera leaves out, so its place must stay
    // transparent.
    MakeBox({3, 3, 0}, Vec3(4), Blue)->object->SetLayer(5);
    camera->background = Clear;
    camera->mask.Remove(5);
    camera->UseTexture(60, 60);
    camera->DrawNow();
    const ScratchFolder folder;
    const std::string path = folder.path / "model.png";
    // Saving and loading again shows that transparency survives the file.
    ASSERT_TRUE(camera->Target()->Read().Save(path));
    Picture picture = Picture::Load(path);
    EXPECT_EQ(At(picture, 0, 0), Red);
    EXPECT_EQ(At(picture, 3, 3).a, 0);
    int softPixels = 0;
    for (size_t i = 0; i < picture.pixels.size(); i += 4) {
        uint8_t red = picture.pixels[i], alpha = picture.pixels[i + 3];
        softPixels += alpha > 0 && alpha < 255;
        // At the edge only alpha may fall while red stays full; a colour mixed with the background
        // would show as a dark line on other pictures.
        EXPECT_TRUE(alpha == 0 || red > 250) << "a dark rim";
    }
    EXPECT_GT(softPixels, 20);
}

TEST_F(DrawingTest, WallsLeaveTheShapeOfAModelAndItsOutlineGoesAround) {
    // The body covers x from -2 to 2, and the wall before it from 0 to 4. So -1 shows the body, 1
    // its shape through the wall, 3 the wall alone, -2.2 the outline, which is 0.4 wide, and -3
    // nothing.
    Ref<MeshRenderer> body = MakeBox({0, 0, 3}, {4, 4, 1}, Red);
    MakeBox({2, 0, 0}, {4, 6, 1}, Blue);
    Ref<Outline> outline = body->object->Add<Outline>();
    outline->throughWalls = Cyan;
    outline->color = White;
    outline->width = 0.4f;
    Frames(1);
    EXPECT_EQ(At(-1, 0), Red);
    EXPECT_EQ(At(1, 0), Cyan);
    EXPECT_EQ(At(3, 0), Blue);
    EXPECT_EQ(At(-2.2f, 0), White);
    EXPECT_EQ(At(-3, 0), Black);
}

TEST_F(DrawingTest, WhateverModelHidesWhoMustBeSeenHasAWindow) {
    // The camera looks from z = -10, so the boss at 0 covers the player at 4.
    Ref<MeshRenderer> player = MakeBox({0, 0, 4}, Vec3(2), Blue), boss = MakeBox(Zero, {8, 8, 1}, Red);
    Ref<Outline> outline = player->object->Add<Outline>();
    outline->throughWalls = Cyan;
    outline->inFront = true;
    // An outline, even an invisible one, marks the boss as a model. Without it the boss counts as
    // a wall, as the test shows further down when it is destroyed.
    boss->object->Add<Outline>()->color = Clear;
    Frames(1);
    EXPECT_EQ(At(0, 0), Red) << "no wall, and so no shape through it";
    camera->inSight = player->object;
    camera->sightRadius = 3;
    Frames(1);
    // Bounds instead of equality: the window need not be perfectly clear. At 3.5 the place lies
    // outside the radius of 3 and stays red.
    EXPECT_GT(At(0, 0).b, 0.8f);
    EXPECT_LT(At(0, 0).r, 0.3f);
    EXPECT_EQ(At(3.5f, 0), Red);
    boss->object->SetPosition({0, 0, 8});
    Frames(1);
    // This place lies within the radius but beside the player, whose box ends at x = 1. A boss
    // that stands behind gets no window.
    EXPECT_EQ(At(1.8f, 0), Red) << "behind";
    boss->object->SetPosition(Zero);
    boss->object->Get<Outline>()->Destroy();
    Frames(2);
    EXPECT_EQ(At(0, 0), Cyan) << "a wall";
    // Gives a thing without an outline a window too, instead of the shape through a wall.
    boss->object->Add<HidesNobody>();
    Frames(1);
    EXPECT_GT(At(0, 0).b, 0.8f) << "gold before the camera";
    // The boss shrinks from 8 to 0.8 units and stands just before the player, whose front is at z
    // = 3. So near, it gets no window.
    boss->object->SetLocalScale(Vec3(0.1f));
    boss->object->SetPosition({0, 0, 2});
    Frames(1);
    EXPECT_EQ(At(0, 0), Red) << "gold at the feet";
}

TEST_F(DrawingTest, AFlashLeavesTheFeaturesThatItLightsUp) {
    Ref<MeshRenderer> face = MakeBox({-2, 0, 0}, Vec3(2), Red), eye = MakeBox({2, 0, 0}, Vec3(2), Black);
    auto flash = std::make_shared<Material>();
    flash->shading = Shading::Flash;
    flash->glow = 0.3f;
    // Kept from before the flash, because asking for them later would return the flash material.
    std::vector<MaterialPointer> own = face->Materials();
    for (int i = 0; i < 2; ++i) {   // the second blow comes before the first flash is over
        face->SetMaterials({flash});
        eye->SetMaterials({flash});
    }
    Frames(1);
    // The flash brightens the face but keeps it redder than green, and the black eye stays dark,
    // so the features can still be told apart.
    EXPECT_GT(At(-2, 0).r, At(-2, 0).g + 0.4f);
    EXPECT_GT(At(-2, 0).g, 0.2f);
    EXPECT_LT(At(2, 0).r, 0.5f);
    face->SetMaterials(own);
    Frames(1);
    EXPECT_EQ(At(-2, 0), Red);
}

TEST_F(DrawingTest, EffectsOverThePictureAreOfItsSceneAndFade) {
    MakeBox(Zero, Vec3(4), Red);
    Ref<PostEffects> effects = PostEffects::Current();
    EXPECT_EQ(PostEffects::Current(), effects);
    effects->Fade("grey", 1, 0.1f);
    // The fades must go on while the game is paused.
    Time::SetPaused(true);
    Run(0.1f);
    Color grey = At(0, 0);
    // Equal parts mean no colour is left, and the check below rules out plain black.
    EXPECT_EQ(grey.r, grey.g);
    EXPECT_GT(grey.r, 0.1f);
    effects->Fade("grey", 0, 0.1f);
    Run(0.1f);
    EXPECT_EQ(At(0, 0), Red);
    EXPECT_FALSE(effects->grey.active) << "costs nothing any more";
}

TEST_F(DrawingTest, MaterialsAreSharedUntilARendererAsksForItsOwn) {
    auto shared = std::make_shared<Material>();
    shared->shading = Shading::Unlit;
    Ref<MeshRenderer> left = MakeBox({-2, 0, 0}, Vec3(2), White), right = MakeBox({2, 0, 0}, Vec3(2), White);
    left->SetMaterial(shared);
    right->SetMaterial(shared);
    // Copied while right still uses the shared material, so the copy must turn red with it.
    Instantiate(right->object, Vec3(2, 3, 0));
    // Changed after it was handed out, and so seen by all renderers that share it.
    shared->SetColor("_BaseColor", Red);
    std::vector<MaterialPointer> before = left->Materials();
    // Gives left a material of its own first; otherwise the blue glow would appear on right and on
    // the copy as well. Red with blue glow makes magenta.
    left->SetColorProperty("_EmissionColor", Blue);
    Frames(1);
    EXPECT_EQ(At(-2, 0), Magenta);
    EXPECT_EQ(At(2, 0), Red);
    EXPECT_EQ(At(2, 3), Red) << "a copy shares what was shared";
    left->SetMaterials(before);
    Frames(1);
    EXPECT_EQ(At(-2, 0), Red);
    ExpectError("materials have no colour '_Taste'");
    right->SetColorProperty("_Taste", Red);
}

TEST_F(DrawingTest, ATreeIsMergedIntoOneMeshAndHiddenWithoutSwitchingItOff) {
    Ref<SceneObject> tree = SceneObject::New("Tree");
    tree->SetPosition({1, 0, 0});
    for (int i = 0; i < 4; ++i) {
        Ref<MeshRenderer> block = MakeBox(Zero, Vec3(1), i % 2 ? Red : Blue);
        block->object->SetParent(tree, Keep::Local);
        block->object->SetLocalPosition({static_cast<float>(i), 0, 0});
    }
    // The blocks stand at 1, 2, 3 and 4 in the world, so the middle is 2.5. The merged center
    // below is relative to the tree at x = 1, hence 1.5.
    EXPECT_EQ(Models::BoundsOf(*tree).center, Vec3(2.5f, 0, 0));
    Models::Merged merged = Models::Merge(*tree);
    // Four blocks in two colours: equal ones are joined, with one part of the mesh for each
    // material.
    EXPECT_EQ(merged.materials.size(), 2u);
    EXPECT_EQ(merged.mesh->Parts().size(), 2u);
    EXPECT_EQ(merged.center, Vec3(1.5f, 0, 0));
    Models::Show(*tree, false);
    Ref<MeshRenderer> whole = MakeObject<MeshRenderer>("Whole");
    whole->object->SetPosition({0, 3, 0});
    whole->SetMesh(merged.mesh);
    whole->SetMaterials(merged.materials);
    Frames(1);
    EXPECT_EQ(At(1.0f, 0), Black);
    // The merged mesh lies around its own middle, so block i stands at i - 1.5: the first, blue,
    // at -1.5 and the last, red, at 1.5.
    EXPECT_EQ(At(-1.5f, 3), Blue);
    EXPECT_EQ(At(1.5f, 3), Red);
    EXPECT_TRUE(tree->IsActive());
}

TEST_F(DrawingTest, APictureStandsUprightOnItsPivot) {
    // Red above, blue below.
    Picture picture{1, 2, {255, 0, 0, 255, 0, 0, 255, 255}};
    Ref<SpriteRenderer> sprite = MakeObject<SpriteRenderer>("Sprite");
    sprite->SetTexture(std::make_shared<Texture>(picture, Texture::Filter::Sharp));
    // The picture is twice as high as wide, so a height of 4 gives a width of 2. With the pivot in
    // the lower left corner it covers x from 0 to 2 and y from 0 to 4, and red begins at y = 2.
    sprite->height = 4;
    sprite->pivot = {0, 0};
    Frames(1);
    EXPECT_EQ(At(1, 3), Red);
    EXPECT_EQ(At(1, 1), Blue);
    EXPECT_EQ(At(-0.5f, 1), Black);
    EXPECT_EQ(At(1, -0.5f), Black);
}

// Every room of the gallery, and so nearly everything that is drawn in the game.
class GalleryTest : public EngineTest {
public:
    GalleryTest() : EngineTest(Drawing("assets", 160, 90)) {}
};

TEST_F(GalleryTest, DrawsWithoutErrors) {
    Scenes::Load("Gallery");
    Frames(1);
    // Empties the list of errors left from loading and the first frame, so that the checks below
    // speak only of their own round.
    while (glGetError() != GL_NO_ERROR) {
    }
    for (int second = 0; second < 6; ++second) {
        // Only one frame is wanted on the screen in each round; the scene runs on for 0.98 seconds
        // without it, which keeps the test short.
        Graphics::SetScreenWanted(false);
        Run(0.98f);
        Graphics::SetScreenWanted(true);
        Frames(1);
        EXPECT_EQ(glGetError(), static_cast<unsigned>(GL_NO_ERROR)) << "in room " << second;
    }
}
