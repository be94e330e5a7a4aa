#include "engine/data/Files.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "frontend/controls/ActionMapModifier.h"
#include "frontend/controls/ControlSettingsPanel.h"
#include "player/input/UserDataStore_File.h"
#include "tests/battle/career/CareerTest.h"

namespace {

class ControlSettingsTest : public CareerTest {
public:
    ControlSettingsTest() {
        Scenes::Load("HomeScene");
        Run(1);
    }
    static Ref<ControlSettingsPanel> Open() {
        Ref<ControlSettingsPanel> form = UIManager::Instance()->ShowUIForm<ControlSettingsPanel>();
        Run(0.3f);
        return form;
    }
    static void Press(Input::Element element) {
        Input::Feed::Press(element);
        Frames(1);
        Input::Feed::Release(element);
        Frames(2);
    }
    static Ref<ActionMapModifier> Choose(int action, Input::Pole pole = Input::Pole::Positive) {
        for (const auto& row : Scenes::FindAll<ActionMapModifier>()) {
            if (row->actionId != action || row->axisDirection != pole) continue;
            row->Get<Button>()->Click();
            Frames(1);
            if (!PlayerInputManager::UseGamepad()) Press(Input::MouseElement::Left);   // a double click
            EXPECT_FALSE(PlayerInputManager::UIActionEnabled());
            Run(0.5f);
            return row;
        }
        return nullptr;
    }
    static void UsePad() {
        Input::Feed::ConnectGamepad(1, "Xbox Pad", "00000000-0000-0000-0000-000000000001");
        Input::Feed::UseGamepad(1);
        Press(Input::PadElement::Guide);
    }
    static std::string Shown(int action, Input::Pole pole = Input::Pole::Positive) {
        return PlayerInputManager::GetActionButtonDescription(action, pole).description;
    }
};

}   // namespace

TEST_F(ControlSettingsTest, ANewKeyTakesOneSideOfAnAxisIsKeptAndCanBeRestored) {
    Ref<ControlSettingsPanel> form = Open();
    Ref<ActionMapModifier> row = Choose(InputConsts::Move_Horizontal, Input::Pole::Negative);
    Press(Input::Key::Y);   // which would also ask about the defaults
    EXPECT_EQ(row->keyNameLabel->Text(), "Y");
    EXPECT_EQ(Shown(InputConsts::Move_Horizontal), "D");
    EXPECT_TRUE(PlayerInputManager::UIActionEnabled());
    form->Close();
    Run(0.3f);

    Input::LoadDefaultBindings(Input::Controller::Keyboard);
    UserDataStore_File::instance->Load();
    EXPECT_EQ(Shown(InputConsts::Move_Horizontal, Input::Pole::Negative), "Y");

    Open();
    Press(Input::Key::Y);
    Run(0.6f);
    Press(Input::Key::Return);
    Run(0.3f);
    EXPECT_EQ(row->keyNameLabel->Text(), "A");
    EXPECT_TRUE(PlayerInputManager::UIActionEnabled());
}

TEST_F(ControlSettingsTest, ANewKeyIsKeptWhenThePhoneTakesOver) {
    Open();
    Choose(InputConsts::Jump);
    Press(Input::Key::Y);
    Service<Device>().WentToBackground();
    Input::LoadDefaultBindings(Input::Controller::Keyboard);
    UserDataStore_File::instance->Load();
    EXPECT_EQ(Shown(InputConsts::Jump), "Y");
}

TEST_F(ControlSettingsTest, APadRowTakesOnlyButtonsAndThePlayersSwapOutlastsAReconnection) {
    UsePad();
    Ref<ControlSettingsPanel> form = Open();
    Choose(InputConsts::Jump);
    Press(Input::PadElement::Up);
    EXPECT_FALSE(PlayerInputManager::UIActionEnabled());
    Press(Input::PadElement::B);   // which would also cancel
    EXPECT_EQ(Shown(InputConsts::Jump), "B");
    EXPECT_EQ(Shown(InputConsts::Dodge), "?");
    EXPECT_TRUE(form->IsShow());

    Choose(InputConsts::Jump);
    Press(Input::Key::H);
    EXPECT_TRUE(PlayerInputManager::UIActionEnabled());
    EXPECT_EQ(Shown(InputConsts::Jump), "Space");

    PlayerInputManager::SetIsABRevert(true);
    form->Close();
    Run(0.3f);
    Input::Feed::DisconnectGamepad(1);
    UsePad();
    EXPECT_TRUE(PlayerInputManager::IsABRevert());
    EXPECT_EQ(Shown(InputConsts::Jump), "B");
}

TEST_F(ControlSettingsTest, EscapeAndATouchEndTheWaitForAKey) {
    Ref<ControlSettingsPanel> form = Open();
    Choose(InputConsts::Jump);
    Press(Input::Key::Escape);
    EXPECT_TRUE(PlayerInputManager::UIActionEnabled());
    EXPECT_EQ(Shown(InputConsts::Jump), "Space");
    EXPECT_TRUE(form->IsShow());

    Choose(InputConsts::Attack);
    Input::Feed::Touch(1, {10, 10});
    Frames(2);
    EXPECT_TRUE(PlayerInputManager::UIActionEnabled());
}

TEST_F(ControlSettingsTest, AClickOnAnotherRowChoosesThatOneAndElsewhereBindsTheMouse) {
    Open();
    Ref<ActionMapModifier> perform = Choose(InputConsts::Perform), attack;
    for (const auto& row : Scenes::FindAll<ActionMapModifier>())
        if (row->actionId == InputConsts::Attack) attack = row;
    auto click = [](const Vec2& place) {
        Input::Feed::MoveMouse(place);
        Press(Input::MouseElement::Left);
        Run(0.5f);
    };
    click(attack->Get<Rect>()->ScreenBox().Center());
    EXPECT_EQ(Shown(InputConsts::Perform), "U");
    EXPECT_TRUE(attack->rebindLayer->IsActive());
    EXPECT_FALSE(perform->rebindLayer->IsActive());
    EXPECT_FALSE(PlayerInputManager::UIActionEnabled());

    Press(Input::Key::U);
    EXPECT_EQ(Shown(InputConsts::Attack), "U");
    EXPECT_TRUE(perform->SaysUnbound());
    Input::Feed::MoveMouse({10, 10});
    Choose(InputConsts::Perform);
    click({10, 10});
    EXPECT_FALSE(perform->SaysUnbound());
    EXPECT_FALSE(perform->rebindLayer->IsActive());
}

TEST_F(ControlSettingsTest, ADamagedFileGivesTheDefaultsAndOneMessage) {
    for (const char* text :
         {R"({ "keyboardData": )", R"({ "keyboardData": { "3": "Gameplay: Jump = Nonsense" } })"}) {
        Files::Write(UserDataStore_File::FilePath(), text);
        UserDataStore_File::instance->Load();
        EXPECT_EQ(Shown(InputConsts::Jump), "Space");
        EXPECT_EQ(errors.size(), 1u);
        errors.clear();
        UserDataStore_File::instance->Save();
        std::string kept;
        Files::Read(UserDataStore_File::FilePath() + ".damaged", kept);
        EXPECT_EQ(kept, text);
        Files::Delete(UserDataStore_File::FilePath() + ".damaged");
    }
}
