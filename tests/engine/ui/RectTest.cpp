#include "tests/engine/ui/UITest.h"

#include "engine/ui/layouts/LineLayout.h"
#include "engine/ui/text/Label.h"

namespace {

class RectTest : public UITest {
public:
    static void ExpectBox(const Box& box, float left, float bottom, float right, float top,
                          const std::string& what) {
        EXPECT_NEAR(box.low.x, left, 0.01f) << what;
        EXPECT_NEAR(box.low.y, bottom, 0.01f) << what;
        EXPECT_NEAR(box.high.x, right, 0.01f) << what;
        EXPECT_NEAR(box.high.y, top, 0.01f) << what;
    }
};

}   // namespace

TEST_F(RectTest, WordsAnchorsAndMarginsGiveThePlaceOnTheScreen) {
    struct {
        const char* rect;
        float left, bottom, right, top;
    } cases[] = {
        {R"({ "size": [400, 80] })", 760, 500, 1160, 580},
        {R"({ "at": "top right", "position": [-40, -40], "size": [400, 80] })", 1480, 960, 1880, 1040},
        {R"({ "at": "fill", "margins": [10, 20, 30, 40] })", 10, 40, 1890, 1060},
        {R"({ "at": "fill top", "height": 90, "margins": 15 })", 15, 990, 1905, 1080},
        {R"({ "at": "fill left", "width": 300 })", 0, 0, 300, 1080},
        {R"({ "anchors": [0.5, 0, 1, 1], "size": [-100, 0] })", 1010, 0, 1870, 1080},
    };
    for (auto& [rect, left, bottom, right, top] : cases) {
        Ref<SceneObject> made = Make(Log::Join("{ \"Rect\": ", rect, " }"));
        ExpectBox(made->Get<Rect>()->ScreenBox(), left, bottom, right, top, rect);
        // A copy of a living one lies in the same place.
        Ref<SceneObject> copy = Instantiate(made, canvas);
        ExpectBox(copy->Get<Rect>()->ScreenBox(), left, bottom, right, top, Log::Join("copy of ", rect));
    }
}

TEST_F(RectTest, ObjectPositionAndAnchoredPositionFollowEachOther) {
    Ref<SceneObject> parent =
        Make(R"({ "Rect": { "at": "bottom left", "position": [100, 200], "size": [600, 400] },
        "children": [{ "name": "Child", "Rect": { "at": "top left", "size": [50, 50] } }] })");
    Ref<Rect> rect = parent->FindChild("Child")->Get<Rect>();
    EXPECT_EQ(Vec2(rect->Position()), Vec2(100, 600));   // world places are pixels
    rect->object->SetPosition({300, 500, 0});
    EXPECT_EQ(rect->AnchoredPosition(), Vec2(200, -100));
    parent->Get<Rect>()->SetSize({600, 500});   // its top goes up, and the child with it
    EXPECT_EQ(Vec2(rect->Position()), Vec2(300, 600));
    rect->object->SetParent(canvas);   // stays where it is
    EXPECT_EQ(Vec2(rect->Position()), Vec2(300, 600));
    EXPECT_EQ(rect->AnchoredPosition(), Vec2(300, -480));
}

TEST_F(RectTest, PlacesConvertThroughScaleAndTurn) {
    Ref<Rect> rect =
        Make(R"({ "Rect": { "size": [200, 100] }, "scale": 2, "rotation": [0, 0, 90] })")->Get<Rect>();
    ExpectBox(rect->ScreenBox(), 860, 340, 1060, 740, "turned");
    Vec2 back = rect->FromScreen(rect->ToScreen({30, -20}));
    EXPECT_NEAR(back.x, 30, 1e-3f);
    EXPECT_NEAR(back.y, -20, 1e-3f);
    EXPECT_TRUE(rect->Contains({960, 730}));
    EXPECT_FALSE(rect->Contains({1070, 540}));
}

TEST_F(RectTest, AColumnGrowsWithTheTextsThatBreakInIt) {
    Ref<SceneObject> column = Make(R"({ "Rect": { "at": "top", "size": [300, 10] },
        "ColumnLayout": { "spacing": 10, "padding": 5, "stretch": true, "fit": "Height" },
        "children": [
            { "name": "Text", "Label": { "text": "这一行文字太长了所以必须分成两行", "size": 30, "fit": "Height" } },
            { "name": "Gone", "active": false, "Rect": {} },
            { "name": "Free", "Rect": { "outsideLayout": true } },
            { "name": "Last", "Rect": { "height": 50 } } ] })");
    float line = std::ceil(2 * 30 * 1.3f);
    EXPECT_NEAR(column->Get<Rect>()->Size().y, 5 + line + 10 + 50 + 5, 0.1f);
    ExpectBox(column->FindChild("Last")->Get<Rect>()->BoxIn(*column->Get<Rect>()), -145, -(5 + line + 60),
              145, -(5 + line + 10), "last");
    column->Get<ColumnLayout>()->spacing = -20;   // as a tween would
    Frames(1);
    EXPECT_NEAR(column->Get<Rect>()->Size().y, 5 + line - 20 + 50 + 5, 0.1f);
}
