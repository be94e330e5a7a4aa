#include "tests/engine/ui/UITest.h"

#include "engine/data/Language.h"
#include "engine/data/Text.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/text/Font.h"
#include "engine/ui/text/Label.h"
#include "engine/ui/text/Typesetter.h"
#include "engine/ui/text/WorldLabel.h"

namespace {

class LabelTest : public UITest {};

// "ab[red c]" for characters with a tag's colour, "ab(40 c)" for another size.
std::string Describe(const std::string& text) {
    std::string described;
    for (const TextCharacter& character : ReadTags(text, 20)) {
        std::string shown = Text::FromCharacters(std::u32string(1, character.code));
        if (character.size != 20) shown = Log::Join("(", static_cast<int>(character.size), " ", shown, ")");
        if (character.isTinted) shown = Log::Join("[", character.color.ToHex(), " ", shown, "]");
        described += shown;
    }
    return described;
}

std::string Lines(const std::string& text, float characters) {
    std::vector<TextCharacter> read = ReadTags(text, 10);
    Typesetter set(read, Font::Regular(), characters * 10, 1);
    std::string joined;
    for (const Typesetter::Line& line : set.Lines()) {
        if (&line != &set.Lines().front()) joined += "|";
        for (size_t i = line.first; i < line.end; ++i)
            joined += Text::FromCharacters(std::u32string(1, read[i].code));
    }
    return joined;
}

}   // namespace

TEST_F(LabelTest, TagsApplyAndWhatIsNoWholeTagIsText) {
    struct {
        const char* text;
        const char* shown;
    } cases[] = {
        {"a<color=#FF0000>b<size=40>c</size></color>d", "a[#FF0000 b][#FF0000 (40 c)]d"},
        {"<color=white>剑</color>", "[#FFFFFF 剑]"},
        {"a<color=#FF0000>b<color=#00FF00>c</color>d", "a[#FF0000 b][#00FF00 c][#FF0000 d]"},
        {"<b><color=#FF0000>a</color></b>b", "[#FF0000 a]b"},
        {"1 < 2 > 0", "1 < 2 > 0"},
        {"a<color=nocolour>b</color>", "a<color=nocolour>b</color>"},
        {"a<color=#FF0000", "a<color=#FF0000"},
        {"</size>a<size=0>b", "</size>a<size=0>b"},
        {"don’t “ok”…", "don’t “ok”..."},
        {"他说…", "他说…"},
    };
    for (auto& [text, shown] : cases) EXPECT_EQ(Describe(text), shown);
}

TEST_F(LabelTest, LinesBreakAsBothLanguagesWant) {
    EXPECT_EQ(Lines("一二三四五六", 4), "一二三四|五六");
    EXPECT_EQ(Lines("一二三四，五六", 4), "一二三|四，五六");   // no comma at a line's start
    EXPECT_EQ(Lines("一二三（四五）", 4), "一二三|（四五）");   // no bracket opens at its end
    EXPECT_EQ(Lines("the quick fox", 5), "the quick |fox");
    EXPECT_EQ(Lines("unbreakable", 3), "unbre|akabl|e");
    EXPECT_EQ(Lines("一\n\n二", 4), "一||二");
}

TEST_F(LabelTest, ALabelFollowsTheLanguageAndShrinksToItsBox) {
    Language::Add("zh", "Home.Start", "开始");
    Language::Add("en", "Home.Start", "Start the fight");
    Language::Choose("zh");
    Ref<SceneObject> made = Make(R"({ "Rect": { "size": [100, 40] },
        "Label": { "key": "Home.Start", "size": 30, "wrap": false } })");
    Ref<Label> label = made->Get<Label>();
    EXPECT_EQ(label->Text(), "开始");
    Ref<Label> copy = Instantiate(label->object, canvas)->Get<Label>();
    Language::Choose("en");
    EXPECT_EQ(label->Text(), "Start the fight");
    EXPECT_EQ(copy->Text(), "Start the fight");
    float width = label->TextWidth();
    EXPECT_GT(width, 150);
    label->size = 15;
    EXPECT_NEAR(label->TextWidth(), width / 2, 0.1f);
    label->SetForeignText("<size=90>一\n二三", 10);
    EXPECT_EQ(label->Text(), "<size=90>一");
    EXPECT_EQ(label->CountCharacters(), 10);
}

TEST_F(LabelTest, ATextInTheWorldFollowsItsTargetAndTheCamera) {
    Ref<Camera> camera = MakeObject<Camera>();
    camera->object->SetTag("MainCamera");
    camera->object->SetEuler({0, 70, 0});
    Ref<SceneObject> target = SceneObject::New("Gift");
    Ref<WorldLabel> text = Instantiate<WorldLabel>("WorldLabel");
    text->target = target;
    text->offset = {0, 2, 0};
    target->SetPosition({5, 0, 3});
    Frames(1);
    EXPECT_EQ(text->Position(), Vec3(5, 2, 3));
    EXPECT_NEAR(text->object->Euler().y, 70, 0.01f);
    target->Destroy();
    Frames(2);
    EXPECT_EQ(text->Position(), Vec3(5, 2, 3));
}

TEST_F(LabelTest, CharactersAreTypedAtTheirPace) {
    Ref<Label> label = Make(R"({ "Label": {} })")->Get<Label>();
    std::u32string typed;
    TypingPace pace;
    pace.character = 0.1f;
    pace.onTyped = [&](char32_t character) { typed += character; };
    label->StartRoutine(label->Type("剑ab<color=red>士", pace));
    EXPECT_EQ(typed, U"");
    Run(0.1f);
    EXPECT_EQ(typed, U"剑");
    Run(0.1f);
    EXPECT_EQ(typed, U"剑ab");
    Run(0.1f);
    EXPECT_EQ(typed, U"剑ab士");
}
