#include "core/config/L10NManager.h"

#include "tests/support/EngineTest.h"

#include "core/config/widgets/L10NLabel.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/ui/text/Label.h"

namespace {

class L10NTest : public EngineTest {
public:
    Ref<L10NManager> texts = MakeObject<L10NManager>();
};

}   // namespace

TEST_F(L10NTest, TheFirstTableSaysWhichLanguagesThereAre) {
    EXPECT_EQ(texts->LanguageCodeList(), (std::vector<std::string>{"zh-CN", "en", "eo-XX"}));
    EXPECT_EQ(texts->NativeNameList(), (std::vector<std::string>{"简体中文", "English", "eo-XX"}));
    EXPECT_EQ(texts->IndexOfLanguageCode("en"), 1);
    EXPECT_EQ(texts->IndexOfLanguageCode("fr"), 0);
}

TEST_F(L10NTest, TextsAreFoundInOneLanguageAfterTheOther) {
    const struct {
        const char *system, *language, *key, *text;
    } cases[] = {
        {"en-US", "en", "Both", "the two"},   // the later table
        {"en-US", "zh-CN-hexie", "Both", "别的"}, {"en-US", "fr", "Both", "the two"},
        {"zh-TW", "en", "OnlyChinese", "中文"},   {"en-US", "en", "OnlyChinese", "A\nB"},
        {"en-US", "en", "Missing", "A\nB"},       {"en-US", "en", "Lines", "one\ntwo"},
        {"en-US", "zh-CN", "Lines", "一\r\n二"},
    };
    for (auto& given : cases) {
        Service<Device>().language = given.system;
        EXPECT_EQ(texts->GetL10NContentByKey(given.language, given.key, "A\\nB"), given.text)
            << given.key << " in " << given.language << " on " << given.system;
    }
    EXPECT_THROW(texts->GetL10NContentByKey("en", "Missing", "\\q"), std::invalid_argument);
}

TEST_F(L10NTest, LabelsFollowTheLanguage) {
    std::vector<std::string> announced;
    L10NManager::OnLanguageChanged.Add(
        texts, [&](const std::string& code, L10NManager&) { announced.push_back(code); });
    Ref<Label> plain = MakeObject<Label>();
    plain->SetKey("Both");
    Ref<Label> label = MakeObject<Label>();
    Ref<L10NLabel> score = label->object->Add<L10NLabel>();
    score->SetKey("Score", {3, 5});
    EXPECT_EQ(label->Text(), "3 of 5");

    texts->SetCurrentLanguageCode("Default");
    texts->SetCurrentLanguageCode("en");
    texts->SetCurrentLanguageCode("zh-CN");
    EXPECT_EQ(announced, (std::vector<std::string>{"en", "zh-CN"}));
    EXPECT_TRUE(texts->IsChinese());
    EXPECT_EQ(label->Text(), "3/5");
    EXPECT_EQ(plain->Text(), "两样");

    ExpectError("{1}");
    score->SetKey("Score", {3});
    EXPECT_EQ(label->Text(), "{0}/{1}");
    score->defaultText = "-";
    score->SetKey("Missing");
    EXPECT_EQ(label->Text(), "-");
}
