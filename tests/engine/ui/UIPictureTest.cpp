#include "tests/engine/ui/UITest.h"

#include "engine/graphics/Graphics.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/drawing/RawImage.h"
#include "engine/ui/drawing/UIPainter.h"

namespace {

// Drawn for real, half as large as the canvas.
class UIPictureTest : public UITest {
public:
    static EngineSettings Settings() {
        EngineSettings settings = UITest::Settings();
        settings.draw = true;
        settings.width = 960;
        settings.height = 540;
        return settings;
    }
    UIPictureTest() : UITest(Settings()) {}

    // The colour at a place of the canvas, from its upper left corner.
    static std::string At(const Picture& picture, int x, int y) {
        const uint8_t* pixel = &picture.pixels[4 * static_cast<size_t>(y / 2 * picture.width + x / 2)];
        return Color{pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f, 1}.ToHex();
    }
};

}   // namespace

TEST_F(UIPictureTest, PicturesMasksFillsAndAlphaComeOutRight) {
    const std::string red = "#FF0000", green = "#00FF00", blue = "#0000FF", white = "#FFFFFF",
                      black = "#000000";
    Make(R"({ "Rect": { "at": "fill" }, "Image": { "color": "black" } })");
    // Four quarters of a picture, as an image and as a raw one
    Picture four{2, 2, {255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 255, 255, 255, 255}};
    auto square = [&](int x, const char* parts) {
        return Make(Log::Join(R"({ "Rect": { "at": "top left", "size": [200, 200], "position": [)", x,
                              ", 0] } ", parts, " }"));
    };
    square(0, "")->Add<Image>()->sprite = Sprite(four);
    square(200, "")->Add<RawImage>()->SetPicture(four);
    // A quarter turn from the top, a mask that is a circle, and half of half
    square(400, R"(, "Image": { "fill": 0.25, "fillFrom": "Clockwise" })");
    square(600,
           R"(, "Mask": { "radius": 100 }, "children": [{ "Rect": { "size": [400, 400] }, "Image": {} }])");
    square(800, R"(, "CanvasGroup": { "alpha": 0.5 }, "Image": { "color": "#FFFFFF80" })");
    square(1000, R"(, "Image": { "sprite": "ui/panel" })");
    Frames(1);
    Picture picture = Graphics::TakePicture();
    struct {
        int x, y;
        std::string color;
        const char* what;
    } cases[] = {
        {10, 10, red, "image, top left"},        {190, 10, green, "image, top right"},
        {10, 190, blue, "image, bottom left"},   {190, 190, white, "image, bottom right"},
        {210, 10, red, "raw image, top left"},   {210, 190, blue, "raw image, bottom left"},
        {550, 50, white, "in the wedge"},        {450, 50, black, "left of the wedge"},
        {550, 150, black, "below the wedge"},    {700, 100, white, "in the circle"},
        {610, 10, black, "the circle's corner"}, {900, 100, "#404040", "quarter alpha"},
        {1500, 500, black, "nothing"},
    };
    for (auto& [x, y, color, what] : cases) EXPECT_EQ(At(picture, x, y), color) << what;
    EXPECT_NE(At(picture, 1100, 100), black);
    EXPECT_EQ(UIPainter::DrawCalls(), 1);
}
