#include "battle/BattleManager.h"
#include "core/config/L10NManager.h"
#include "core/config/SettingManager.h"
#include "core/save/GameSaveDataManager.h"
#include "core/startup/SceneStartSetting.h"
#include "core/time/TimeManager.h"
#include "engine/data/Files.h"
#include "engine/input/Feed.h"
#include "engine/input/Gamepads.h"
#include "engine/runtime/World.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/sound/Sound.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/DropDown.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "frontend/ApplicationManager.h"
#include "frontend/ConfirmPanel.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "frontend/EscMenu.h"
#include "frontend/HomePanel.h"
#include "frontend/SplashPlayer.h"
#include "frontend/hints/RestroomViewControlHintPanel.h"
#include "frontend/settings/GameSettingsPanel.h"
#include "player/input/PlayerInputManager.h"
#include "tests/engine/ui/UITest.h"
#include "ui/framework/UIManager.h"
#include "ui/panels/PrivacyPolicyPanel.h"

using Input::Key;

namespace {

// The game's services and forms, and no save.
class FrontendTest : public UITest {
public:
    FrontendTest() {
        Instantiate("GlobalObjects");
        Frames(1);
        PlayerInputManager::SetPlayerActionEnabled(true);
    }

    template <class T>
    static Ref<T> Show() {
        Ref<T> form = UIManager::Instance()->ShowUIForm<T>();
        Run(0.3f);
        return form;
    }
    static bool IsOffered(const Ref<Button>& button) { return button->object->IsActiveInHierarchy(); }
};

}   // namespace

// --- Splash clips

TEST_F(FrontendTest, AClipCanBeSkippedOnceItsTimeHasCome) {
    Ref<SceneObject> clips = Make(R"({ "Rect": {}, "children": [
        { "name": "First", "SplashPlayer": { "duration": 9, "nextPlayer": "Second" } },
        { "name": "Second", "active": false, "SplashPlayer": { "duration": 1, "skipableTiming": 0 } } ] })");
    Ref<SceneObject> first = clips->FindChild("First"), second = clips->FindChild("Second");
    Time::SetScale(0.5f);   // clips keep to real time
    Run(1.9f);
    Press(Key::Space);
    Time::SetScale(1);
    Run(0.6f);
    EXPECT_TRUE(first->IsActive());
    Press(Key::Space);
    Run(0.3f);
    Press(Key::Space);   // while it fades
    EXPECT_FALSE(second->IsActive());
    Run(0.25f);
    EXPECT_FALSE(first->IsActive());
    EXPECT_TRUE(second->IsActive());
    Run(0.9f);
    EXPECT_TRUE(second->IsActive());
    Run(0.7f);
    EXPECT_FALSE(second->IsActive());
}

// --- Questions

TEST_F(FrontendTest, AnEarlyAnswerCountsOnceAndClosesTheDialog) {
    std::string answers;
    Ref<ConfirmPanel> panel = ConfirmPanel::Ask({.title = "Forms.Back",
                                                 .content = "Forms.Back",
                                                 .onConfirm = [&] { answers += "yes "; },
                                                 .onCancel = [&] { answers += "no "; },
                                                 .onHidden = [&] { answers += "hidden"; }});
    EXPECT_FALSE(PlayerInputManager::PlayerActionEnabled());
    panel->confirmButton->Click();   // it has only begun to appear
    panel->confirmButton->Click();
    panel->cancelButton->Click();
    Run(0.5f);
    EXPECT_EQ(answers, "yes hidden");
    EXPECT_FALSE(panel->IsShow());
    EXPECT_TRUE(PlayerInputManager::PlayerActionEnabled());
}

TEST_F(FrontendTest, WhatOneQuestionLeftIsNoneOfTheNext) {
    std::string answers;
    Ref<ConfirmPanel> panel =
        ConfirmPanel::Ask({.content = "Forms.Back", .onCancel = [&] { answers += "old "; }});
    Run(0.3f);
    panel->confirmButton->Click();
    Run(0.3f);
    ConfirmPanel::Ask({.title = "Forms.Back", .content = "Forms.Back"});
    EXPECT_TRUE(panel->titleLabel->object->IsActive());
    Run(0.3f);
    Press(Key::Escape);
    Run(0.3f);
    EXPECT_EQ(answers, "");
    EXPECT_FALSE(panel->IsShow());

    // Stored for those who set it themselves: only a confirmation runs it.
    panel = Show<ConfirmPanel>();
    panel->SetHideCallback([&] { answers += "bought "; }, true);
    Press(Key::Escape);
    Run(0.3f);
    EXPECT_EQ(answers, "");
}

TEST_F(FrontendTest, ThePressThatAsksIsNoAnswer) {
    Ref<Button> button = Make(R"({ "Rect": { "size": [200, 80] }, "Button": {} })")->Get<Button>();
    button->onClick.Add([] { ConfirmPanel::Ask({.content = "Forms.Back"}); });
    UIManager::Instance();
    for (int time = 0; time < 2; ++time) {
        button->Select();
        Press(Key::Return);
        Run(0.3f);
        EXPECT_TRUE(UIManager::Instance()->IsPanelShow<ConfirmPanel>());
        Press(Key::Escape);
        Run(0.3f);
    }
}

// The button follows the state of the video, and a reward needs one that was watched to the end.
TEST_F(FrontendTest, AVideoIsOfferedAsSoonAsThereIsOne) {
    RewardedVideos& videos = Service<RewardedVideos>();
    videos.videoLength = 1;
    std::string answers;
    auto offer = [&] {
        Ref<ConfirmWatchAdPanel> panel =
            ConfirmWatchAdPanel::Offer(AdVideoType::Revive, [&] { answers += "reward "; },
                                       {.content = "Forms.Back", .onCancel = [&] { answers += "no "; }});
        Run(0.6f);
        return panel;
    };
    videos.SetState(AdVideoLoadStatus::IsLoading);
    Ref<ConfirmWatchAdPanel> panel = offer();
    for (const auto& [state, key, canConfirm] :
         {std::tuple(AdVideoLoadStatus::IsLoading, "Loading", false),
          {AdVideoLoadStatus::IsLoadingAndWaitForReloadManully, "Reload", true},
          {AdVideoLoadStatus::IsLoading, "Loading", false},
          {AdVideoLoadStatus::HasLoaded, "Confirm", true}}) {
        videos.SetState(state);
        std::string text =
            L10NManager::GetCurrentL10NContentByKey(std::string("ConfirmPanel.WatchAd.") + key);
        EXPECT_EQ(panel->confirmButton->CaptionText(), text);
        EXPECT_EQ(panel->confirmButton->IsInteractable(), canConfirm) << key;
    }

    videos.isWatchedToTheEnd = false;
    panel->confirmButton->Click();
    Run(0.5f);
    Press(Key::Escape);   // the video is running
    Run(1);
    EXPECT_TRUE(panel->IsShow());
    EXPECT_EQ(answers, "");
    videos.SetState(AdVideoLoadStatus::IsLoading);
    videos.FailLoading();
    EXPECT_TRUE(panel->confirmButton->IsInteractable());
    videos.isWatchedToTheEnd = true;
    videos.SetState(AdVideoLoadStatus::HasLoaded);
    panel->confirmButton->Click();
    Run(1.5f);
    EXPECT_FALSE(panel->IsShow());
    EXPECT_EQ(answers, "reward ");

    // The close button can't take a reward away that is on its way.
    videos.SetState(AdVideoLoadStatus::InvalidPositionId);
    videos.waitWithoutProvider = 1;
    panel = offer();
    panel->SetShowCloseButton();
    panel->confirmButton->Click();
    panel->closeButton->Click();
    Run(1.5f);
    EXPECT_EQ(answers, "reward reward ");

    // Closed by the game meanwhile: the next offer is neither taken nor locked.
    panel = offer();
    panel->confirmButton->Click();
    panel->Close();
    Run(0.1f);
    offer();
    Run(1);
    EXPECT_TRUE(panel->IsShow());
    panel->cancelButton->Click();
    Run(0.3f);
    EXPECT_EQ(answers, "reward reward no ");
}

// --- Home menu

TEST_F(FrontendTest, TheHomeMenuOffersWhatThereIs) {
    BattleManager::nextBossLevel = 5;
    Ref<HomePanel> home = Show<HomePanel>();
    EXPECT_EQ(BattleManager::nextBossLevel, 1) << "what was chosen in another game";
    EXPECT_FALSE(IsOffered(home->continueGameButton));
    EXPECT_EQ(home->firstSelectObject, Ref(home->newGameButton->object));
    EXPECT_FALSE(home->privacyPolicyToggle->IsOn());
    home->privacyPolicyToggle->SetOn(true);
    EXPECT_TRUE(PrivacyPolicyPanel::PrivacyPolicyAgreed());

    Press(Key::Escape);
    Run(0.3f);
    EXPECT_TRUE(UIManager::Instance()->IsPanelShow<ConfirmPanel>());
    Press(Key::Escape);   // cancels, and doesn't ask again
    Run(0.3f);
    EXPECT_FALSE(UIManager::Instance()->IsPanelShow<ConfirmPanel>());
    Ref<GameSettingsPanel> settings = Show<GameSettingsPanel>();
    Press(Key::Escape);
    Run(0.3f);
    EXPECT_FALSE(settings->IsShow());
    EXPECT_FALSE(UIManager::Instance()->IsPanelShow<ConfirmPanel>())
        << "the press that closed them asks to quit";
    home->Close();
    Run(0.3f);
    home->object->Destroy();

    std::string slot = GameSaveDataManager::GetSaveRootPathWithIndex(1);
    ASSERT_TRUE(Files::MakeFolder(slot) && Files::Write(slot + "GameSaveData.sav", "{}"));
    Frames(1);
    home = Show<HomePanel>();
    EXPECT_TRUE(IsOffered(home->continueGameButton));
    EXPECT_EQ(home->firstSelectObject, Ref(home->continueGameButton->object));
    EXPECT_TRUE(home->privacyPolicyToggle->IsOn());
}

// --- Pause menu

TEST_F(FrontendTest, AFormThatClosesTakesNoTaps) {
    Ref<EscMenu> menu = Show<EscMenu>();
    menu->Close();
    Click(MiddleOf(menu->gameSettingsButton->object));
    EXPECT_FALSE(UIManager::Instance()->IsPanelShow<GameSettingsPanel>());
}

TEST_F(FrontendTest, TheAgeNoteKeepsKeysFromTheMenuBehindIt) {
    Ref<HomePanel> home = Show<HomePanel>();
    home->agePanel->SetActive(true);
    Press(Key::Down);
    EXPECT_EQ(UI::Selected(), home->agePanel->FindChild("Close"));
    EXPECT_FALSE(home->gameSettingsButton->IsInteractable());
    Press(Key::Escape);
    EXPECT_FALSE(home->agePanel->IsActive());
    EXPECT_FALSE(UIManager::Instance()->IsPanelShow<ConfirmPanel>()) << "the same press asks to quit";
    EXPECT_TRUE(home->gameSettingsButton->IsInteractable());
}

TEST_F(FrontendTest, ThePauseMenuFitsTheScene) {
    using BattleType = BossChallengeDataBase::BattleType;
    struct Case {
        const char* what;
        SceneType scene;
        int winPlot;
        BattleType type;
        bool isDaily, isOver;
        const char* offered;
    };
    const Case cases[] = {
        {"first battle", SceneType::BattleScene, 10, BattleType::Normal, false, false, "home "},
        {"tutorial again", SceneType::BattleScene, 10, BattleType::Challenge, false, false, "retry rest "},
        {"story battle", SceneType::BattleScene, 20, BattleType::Normal, false, false, "retry rest "},
        {"won already", SceneType::BattleScene, 20, BattleType::Normal, false, true, "rest "},
        {"boss rush", SceneType::BattleScene, 20, BattleType::BossRush, false, false, "rest "},
        {"daily challenge", SceneType::BattleScene, 20, BattleType::Challenge, true, false, "rest "},
        {"rest room", SceneType::RestScene, 20, BattleType::Normal, false, false, ""},
        {"match", SceneType::PerformanceMatch, 20, BattleType::Normal, false, false, "rest "},
    };
    Ref<BattleManager> battle = MakeObject<BattleManager>();
    Ref<SceneObject> start = SceneObject::New("Start");
    start->SetActive(false);   // tells the kind of scene, and begins nothing
    SceneStartSetting::instance = start->Add<SceneStartSetting>();
    Ref<EscMenu> menu;
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        SceneStartSetting::instance->sceneType = c.scene;
        BattleManager::nextWinPlotID = c.winPlot;
        BattleManager::nextLosePlotID = c.type == BattleType::Challenge ? c.winPlot : 0;
        BattleManager::battleType = c.type;
        BattleManager::isDailyChallengeBattle = c.isDaily;
        battle->hasEnd = c.isOver;
        menu = Show<EscMenu>();
        std::string offered;
        if (IsOffered(menu->retryBattleButton)) offered += "retry ";
        if (IsOffered(menu->backToRestRoomButton)) offered += "rest ";
        if (IsOffered(menu->backHomeButton)) offered += "home ";
        EXPECT_EQ(offered, c.offered);
        Press(Key::Escape);
        Run(0.3f);
        EXPECT_FALSE(menu->IsShow());
    }
    BattleManager::isDailyChallengeBattle = false;
}

TEST_F(FrontendTest, NothingMovesBehindThePauseMenu) {
    Ref<EscMenu> menu = Show<EscMenu>();
    Time::SetScale(1);   // a slow motion ends
    double now = Time::Now();
    ConfirmPanel::Ask({.content = "Forms.Back"});   // and a dialog, which gives the player back the controls
    Run(0.3f);
    Press(Key::Escape);
    Run(0.3f);
    EXPECT_TRUE(menu->IsShow());
    EXPECT_EQ(Time::Now(), now);
    EXPECT_EQ(TimeManager::instance->GetTimeGroupByName("Boss").RealTimeScale(), 0);
    EXPECT_FALSE(PlayerInputManager::PlayerActionEnabled());
    Press(Key::Escape);
    Run(0.3f);
    EXPECT_GT(Time::Now(), now);
    EXPECT_EQ(TimeManager::instance->GetTimeGroupByName("Boss").RealTimeScale(), 1);
    std::string last;
    for (const Sound::Posted& posted : Sound::PostedSounds()) {
        if (posted.event == "Pause" || posted.event == "Resume") last = posted.event;
    }
    EXPECT_EQ(last, "Resume") << "or nothing is heard any more";
    EXPECT_TRUE(PlayerInputManager::PlayerActionEnabled());
}

// --- Settings

TEST_F(FrontendTest, SettingsTakeEffectAtOnceAndAreKept) {
    ::Settings& settings = SettingManager::GetSettings();
    settings.language = "xx";   // of a later version
    Ref<GameSettingsPanel> panel = Show<GameSettingsPanel>();
    EXPECT_EQ(panel->languageSelector->Index(), 0);
    EXPECT_EQ(settings.language.Value(), "xx") << "until the player chooses";
    auto slider = [&](const char* row) { return Scenes::FindByName(row)->GetBelow<Slider>(); };
    slider("BGMSlider")->whole = false;
    slider("BGMSlider")->SetValue(55.9f);
    EXPECT_EQ(settings.BGM.Value(), 55);
    panel->languageSelector->SetIndex(1);
    EXPECT_EQ(settings.language.Value(), L10NManager::instance->LanguageCodeList()[1]);
    panel->qualityToggles[0]->SetOn(true);
    EXPECT_EQ(settings.quality.Value(), 0);
    EXPECT_EQ(panel->qualityDesc->Key(), "GameSettings.Quality.Desc.VeryLow");
    Ref<Toggle> skipTutorial = Scenes::FindByName("skipTutorial")->Get<Toggle>();
    skipTutorial->SetOn(true);
    EXPECT_TRUE(settings.skipTutorial);

    // The defaults, after a question.
    Press(Key::Y);
    Run(0.6f);
    Press(Key::Return);
    Run(0.3f);
    EXPECT_EQ(settings.BGM.Value(), 70);
    EXPECT_EQ(slider("BGMSlider")->Value(), 70);
    EXPECT_FALSE(skipTutorial->IsOn());
    slider("SFXSlider")->SetValue(35);
    panel->Close();
    std::string file;
    Files::Read(Files::UserFolder() + "/settings.ini", file);
    EXPECT_NE(file.find("BGM=70\nSFX=35\n"), std::string::npos) << file;
}

TEST_F(FrontendTest, SettingsAreKeptWhenTheGameEndsOverThem) {
    Show<GameSettingsPanel>();
    auto keptAfter = [](int volume, auto end) {
        Scenes::FindByName("BGMSlider")->GetBelow<Slider>()->SetValue(static_cast<float>(volume));
        end();
        std::string file;
        Files::Read(Files::UserFolder() + "/settings.ini", file);
        return file.find("BGM=" + std::to_string(volume) + "\n") != std::string::npos;
    };
    EXPECT_TRUE(keptAfter(35, [] { World::RunQuitHooks(); })) << "the window is closed";
    EXPECT_TRUE(keptAfter(45, [] { Service<Device>().WentToBackground(); })) << "the phone rings";
}

TEST_F(FrontendTest, TheCamerasHintShowsTheMouseButtonThatTurnsIt) {
    const Sprite shown = Show<RestroomViewControlHintPanel>()->mouseIcon->Get<Image>()->sprite;
    using Input::MouseElement, Input::Feed::MoveMouse;
    const auto button = shown == Sprite("pad/mouse_right") ? MouseElement::Right : MouseElement::Left;
    MoveMouse({100, 100});
    Input::Feed::Press(button);
    Frames(1);
    MoveMouse({200, 100});
    Frames(1);
    EXPECT_GT(PlayerInputManager::GetAxis(InputConsts::Look_Horizontal), 0);
}

TEST_F(FrontendTest, TheCamerasHintKeepsAwayFromAnOpenForm) {
    Ref<ConfirmPanel> form = Show<ConfirmPanel>();
    EXPECT_FALSE(Show<RestroomViewControlHintPanel>()->IsShow());
    EXPECT_TRUE(form->HasFocus());
    EXPECT_TRUE(form->canvasGroup->interactable);
}
