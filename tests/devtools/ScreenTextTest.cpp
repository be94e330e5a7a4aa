#include "devtools/screens/ScreenText.h"

#include "tests/support/EngineTest.h"

#include "engine/data/Language.h"

class ScreenTextTest : public EngineTest {
public:
    static std::string FaultsOf(const std::string& children) {
        Ref<SceneObject> canvas = MakeFromData(R"({ "Canvas": {}, "children": [)" + children + "] }");
        Frames(2);
        std::string faults;
        for (const ScreenText& text : ScreenText::All([](const Graphic&) { return true; })) {
            for (const std::string& fault : text.faults) faults += fault;
        }
        canvas->Destroy();
        return faults;
    }
};

TEST_F(ScreenTextTest, TellsWhatKeepsATextFromBeingRead) {
    const std::string plate = R"({ "name": "Plate", "Rect": { "size": [100, 60] }, "Image": {} })",
                      cover = R"({ "Rect": { "at": "fill" }, "Image": {} })",
                      word = R"({ "name": "Word", "Label": { "text": "Championship", "wrap": false } })";
    const std::pair<std::string, std::string> cases[] = {
        {word, ""},
        {plate + "," + word, "crosses the edge of Plate"},
        {word + "," + word, "overlaps the text Word"},
        {word + "," + cover + "," + word, ""},
        {R"({ "Rect": { "at": "right" }, "Label": { "text": "Championship", "wrap": false } })",
         "leaves the screen"},
        {R"({ "Rect": {}, "Mask": {}, "children": [)" + word + "] }", "is cut off"},
        {R"({ "Label": { "text": "Championship", "wrap": false, "shrinkTo": 20 } })", "is too small (20)"},
        {R"({ "Label": { "text": "One Two Three Four" } })", "has more lines than its box holds"},
        {R"({ "Label": { "text": "Shop.Title", "wrap": false } })", "is a key"},
        {R"({ "Label": { "text": "{0} s" } })", "shows a placeholder or a tag"},
        {R"({ "Label": { "text": "商店" } })", "is not translated"},
        {R"({ "Label": { "text": "🗡" } })", "has a character that the font lacks"},
    };
    Language::Choose("en");
    for (const auto& [children, fault] : cases) EXPECT_EQ(FaultsOf(children), fault) << children;
}
