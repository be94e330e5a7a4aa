#include "tests/ui/FormTest.h"

#include "core/config/L10NManager.h"
#include "core/config/SettingManager.h"
#include "core/config/Settings.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "player/input/TouchControllerManager.h"
#include "ui/framework/UICameraEffectController.h"
#include "ui/panels/TipsOnLanguageChangedPanel.h"

REGISTER_COMPONENT(LowerForm) {}
REGISTER_COMPONENT(UpperForm) {}
REGISTER_COMPONENT(NoticeForm) {}

using Input::Key;
using Input::PadElement;

TEST_F(FormTest, FormsHandTheFocusDownOneAtAPress) {
    Ref<LowerForm> lower = Show<LowerForm>();
    Ref<UpperForm> upper = Show<UpperForm>();
    EXPECT_EQ(UIManager::CurrentFocusPanel(), upper);
    EXPECT_FALSE(lower->canvasGroup->interactable);

    Press(Key::Escape);
    Run(0.3f);
    EXPECT_EQ(upper->diary, "show hide ");
    EXPECT_FALSE(upper->object->IsActive());
    EXPECT_EQ(lower->diary, "show ");
    EXPECT_EQ(UIManager::CurrentFocusPanel(), lower);
    EXPECT_TRUE(lower->canvasGroup->interactable);

    Press(Key::Escape);
    EXPECT_EQ(lower->diary, "show hide ");
    EXPECT_FALSE(UIManager::CurrentFocusPanel());
}

TEST_F(FormTest, WhoeverTakesTheFocusCanBeUsed) {
    Ref<LowerForm> lower = Show<LowerForm>();
    Ref<UpperForm> upper = Show<UpperForm>();
    lower = Show<LowerForm>();   // comes to the front, without a second show
    EXPECT_EQ(lower->diary, "show ");
    EXPECT_TRUE(lower->canvasGroup->interactable);
    EXPECT_FALSE(upper->canvasGroup->interactable);
    EXPECT_GT(lower->object->SiblingIndex(), upper->object->SiblingIndex());

    // One that closes below leaves the focus where it is.
    upper->Close();
    EXPECT_EQ(UIManager::CurrentFocusPanel(), lower);
    Run(0.3f);
    lower->Close();
    EXPECT_FALSE(UIManager::CurrentFocusPanel());
}

TEST_F(FormTest, AFormShownAgainWhileItVanishesStays) {
    Ref<LowerForm> form = Show<LowerForm>();
    form->Close();
    Run(0.06f);
    EXPECT_TRUE(form->IsPlayingAnimation());
    Show<LowerForm>();
    EXPECT_TRUE(form->object->IsActive());
    EXPECT_FALSE(form->IsPlayingAnimation());
    EXPECT_EQ(form->canvasGroup->alpha, 1);
    form->Close();
    Run(0.3f);
    EXPECT_FALSE(form->object->IsActive());
}

TEST_F(FormTest, AFormRefusesToCloseWhileItAppears) {
    Time::SetScale(0);   // forms have their own time
    Ref<LowerForm> form = Forms()->ShowUIForm<LowerForm>();
    Ref<NoticeForm> notice = Forms()->ShowUIForm<NoticeForm>();   // without an animation
    Forms()->CloseAllUIForms();
    EXPECT_TRUE(form->IsShow());
    EXPECT_FALSE(notice->IsShow());
    EXPECT_FALSE(notice->object->IsActive());
    Run(0.3f);
    Forms()->CloseAllUIForms();
    EXPECT_FALSE(form->IsShow());
}

TEST_F(FormTest, AClosingNoticeLeavesTheFocusToANewerForm) {
    Ref<LowerForm> lower = Show<LowerForm>();
    Ref<NoticeForm> notice = Show<NoticeForm>();
    EXPECT_EQ(UIManager::CurrentFocusPanel(), lower);
    Ref<UpperForm> upper = Show<UpperForm>();
    for (int i = 0; i < 2; ++i) {   // its time may be up after the player has closed it
        notice->Close();
        EXPECT_EQ(UIManager::CurrentFocusPanel(), upper);
        EXPECT_FALSE(lower->canvasGroup->interactable);
    }
}

TEST_F(FormTest, AFormThatHasGoneIsNotClosedAgain) {
    Ref<LowerForm> form = Show<LowerForm>();
    form->Close();
    Run(0.3f);
    UI::Select(Forms()->RootCanvas());
    form->Close();
    EXPECT_TRUE(UI::Selected()) << "whatever the player has marked since then";
}

TEST_F(FormTest, AFormThatCannotBeLoadedIsNoForm) {
    ExpectError("TResource 提取的资源找不到，请检查。 path=UIPrefabs/Nowhere");
    ExpectError("LoadAsset()/克隆资源不成功，请检查。 path=UIPrefabs/Nowhere");
    EXPECT_FALSE(Forms()->ShowUIForm("Nowhere"));
    EXPECT_FALSE(Forms()->ShowUIForm("EmptyForm"));
    EXPECT_FALSE(Forms()->ShowUIForm(""));
    EXPECT_FALSE(Forms()->GetUIForm<LowerForm>());
    EXPECT_FALSE(Forms()->IsPanelShow<LowerForm>());
    Ref<LowerForm> loaded = Forms()->PreloadUIForm<LowerForm>();
    EXPECT_FALSE(loaded->object->IsActive());
}

TEST_F(FormTest, EachSceneBeginsWithoutForms) {
    Scenes::Load("NextRoom");
    Frames(3);
    Ref<UIManager> before = Forms();
    Forms()->ShowUIForm<LowerForm>();   // still appears when the scene goes
    Scenes::Load("NextRoom");
    Frames(3);
    EXPECT_FALSE(UIManager::CurrentFocusPanel());
    EXPECT_FALSE(Forms()->GetUIForm<LowerForm>());
    EXPECT_FALSE(before);
    EXPECT_TRUE(UI::IsNavigationOn());
}

TEST_F(FormTest, AGamepadFindsItsPlaceAgain) {
    PressPad(PadElement::Up);
    Ref<LowerForm> lower = Show<LowerForm>();
    Ref<SceneObject> frame = Forms()->RootCanvas()->FindChild("SelectFrame");
    EXPECT_EQ(UI::Selected(), lower->object->FindChild("A"));
    EXPECT_TRUE(frame->IsActive());
    EXPECT_EQ(MiddleOf(frame), MiddleOf(UI::Selected()));

    PressPad(PadElement::Down);
    Run(0.2f);
    EXPECT_EQ(MiddleOf(frame), MiddleOf(lower->object->FindChild("B")));
    Ref<Rect> moved = UI::Selected()->Get<Rect>();
    moved->SetAnchoredPosition(moved->AnchoredPosition() - Vec2(0, 40));
    Run(0.3f);
    EXPECT_EQ(MiddleOf(frame), MiddleOf(moved->object));
    Ref<UpperForm> upper = Show<UpperForm>();
    EXPECT_EQ(UI::Selected(), upper->object->FindChild("C"));
    upper->Close();
    Run(0.3f);
    EXPECT_EQ(UI::Selected(), lower->object->FindChild("B"));
    UI::Select(MakeObject<Control>()->object);   // shows it in its own way
    Frames(2);
    EXPECT_FALSE(frame->IsActive());
    UI::Select(lower->object->FindChild("B"));
    Frames(2);
    EXPECT_TRUE(frame->IsActive());
    lower->Close();
    EXPECT_FALSE(frame->IsActive());
}

TEST_F(FormTest, TheKeyboardAloneWillDo) {
    Ref<LowerForm> form = Show<LowerForm>();
    int clicks = 0;
    form->object->FindChild("B")->Get<Button>()->onClick.Add([&] { ++clicks; });
    EXPECT_FALSE(UI::Selected());
    Press(Key::Down);
    EXPECT_EQ(UI::Selected(), form->object->FindChild("A"));
    Press(Key::Down);
    Press(Key::Return);
    EXPECT_EQ(clicks, 1);
    EXPECT_FALSE(Forms()->RootCanvas()->FindChild("SelectFrame")->IsActive());
    // Each form begins at its first entry, wherever the one below it was left.
    Ref<UpperForm> upper = Show<UpperForm>();
    Press(Key::Down);
    EXPECT_EQ(UI::Selected(), upper->object->FindChild("C"));
    upper->Close();
    Run(0.3f);
    Press(Key::Return);
    EXPECT_EQ(UI::Selected(), form->object->FindChild("B"));
    EXPECT_EQ(clicks, 1) << "nothing was marked yet";
    Press(Key::Return);
    EXPECT_EQ(clicks, 2);
}

TEST_F(FormTest, TouchControlsAwaitTheLastForm) {
    Ref<TouchControllerManager> controls = Instantiate<TouchControllerManager>("TouchControllerCanvas");
    auto areShown = [&] { return controls->m_AttackButton->IsActiveInHierarchy(); };
    controls->ShowTouchController(true, true);
    EXPECT_FALSE(areShown());   // nobody has touched the screen yet
    Input::Feed::Touch(1, {900, 500});
    Input::Feed::LiftFinger(1);
    Frames(2);
    EXPECT_TRUE(areShown());

    Ref<LowerForm> lower = Forms()->PreloadUIForm<LowerForm>();
    lower->willHideTouchController = true;
    Show<LowerForm>();
    controls->ShowTouchController(false, false);
    EXPECT_FALSE(areShown());
    lower->Close();
    EXPECT_FALSE(areShown());
    controls->ShowTouchController(true, false);
    EXPECT_TRUE(areShown());
    // A scene without controls takes no requests, and allowing them begins anew.
    controls->ShowTouchController(false, true);
    controls->ShowTouchController(true, false);
    EXPECT_FALSE(areShown());
    controls->ShowTouchController(true, true);
    EXPECT_TRUE(areShown());
}

TEST_F(FormTest, TheDarkScreenWorksInAPause) {
    Ref<UICameraEffectController> effects = Forms()->CameraEffectController();
    Time::SetScale(0);
    effects->FadeInAndOutDarkScreen(0, 0.5f, 0.2f);
    EXPECT_EQ(effects->DarkScreen->alpha, 1);
    Run(0.16f);
    EXPECT_EQ(effects->DarkScreen->alpha, 1);
    Run(0.3f);
    EXPECT_LT(effects->DarkScreen->alpha, 0.9f);
    Run(0.4f);
    EXPECT_EQ(effects->DarkScreen->alpha, 0);
}

TEST_F(FormTest, AnotherLanguageBeginsAtTheTitle) {
    MakeObject<L10NManager>();
    MakeObject<SettingManager>();
    Frames(1);
    const std::string before = SettingManager::GetSettings().language;
    Show<LowerForm>();
    Ref<TipsOnLanguageChangedPanel> tips = Show<TipsOnLanguageChangedPanel>();
    tips->currentIndex = before == "en" ? 0 : 1;
    Click(MiddleOf(tips->confirmButton->object));
    SettingManager::GetSettings().Load();   // as the next start does
    EXPECT_EQ(SettingManager::GetSettings().language.Value(), before == "en" ? "zh-CN" : "en");
    EXPECT_FALSE(tips->IsShow());
    EXPECT_FALSE(Forms()->IsPanelShow<LowerForm>());
}

// Whatever a form holds, it must come to the end of both animations, and have texts.
TEST_F(FormTest, EveryFormOfTheGameOpensAndCloses) {
    Instantiate("GlobalObjects");
    const std::string folder = "UIPrefabs/";
    for (const std::string& name : Templates::Names()) {
        if (!name.starts_with(folder) || !Templates::Find(name)->Get<BaseUIForm>()) continue;
        SCOPED_TRACE(name);
        Ref<BaseUIForm> form = Forms()->ShowUIForm(name.substr(folder.size()));
        ASSERT_TRUE(form);
        EXPECT_EQ(form->GetType().Name(), name.substr(folder.size()));
        for (const Ref<Label>& label : form->object->GetAllBelow<Label>(Which::All)) {
            EXPECT_TRUE(label->Key().empty() || label->Text() != label->Key())
                << "no text for " << label->Key();
        }
        Run(1);
        form->Close();
        Run(1);
        EXPECT_FALSE(form->IsShow());
        EXPECT_FALSE(form->object->IsActive());
    }
}
