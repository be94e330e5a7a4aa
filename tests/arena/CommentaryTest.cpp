#include "tests/bosses/BossTest.h"
#include "tests/ui/FormTest.h"

#include "arena/CommentatorManager.h"
#include "arena/commentary/CommentaryDesk.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "arena/commentary/CommentaryLines.h"
#include "arena/commentary/forms/CommentatorSelectPanel.h"
#include "arena/commentary/forms/CommentatorUnlockPanel.h"
#include "arena/commentary/forms/CommentatorUnlockedPanel.h"
#include "battle/BattleManager.h"
#include "bosses/BossControllerBase.h"
#include "bosses/UnitPart.h"
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/Scenes.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/data/Language.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundData.h"
#include "player/PlayerUnit.h"
#include "player/camera/CameraController.h"
#include "player/input/PlayerInputManager.h"
#include "ui/battlehud/BattleResultPanel.h"
#include "units/damage/DamageManager.h"

#include <set>

namespace {

class CommentaryTest : public ArenaTest {
public:
    void AddDesk() {
        desk = Instantiate<CommentaryDeskControl>("CommentaryDesk");
        Run(0.1f);
    }
    // All lines so far, without what their events have in common.
    static std::string Said() {
        std::string lines;
        for (const Sound::Posted& sound : Sound::PostedSounds()) {
            if (sound.event.starts_with(CommentaryLines::EventPrefix))
                lines += sound.event.substr(16, sound.event.rfind('_') - 16) + " ";
        }
        return lines;
    }

    Ref<CommentaryDeskControl> desk;
};

class CommentatorTest : public FormTest {
public:
    CommentatorTest() {
        Instantiate("GlobalObjects");
        GameSaveDataManager::Instance().AutoGenerateTempSaveData();
        Saved().commentatorId = Saved().commentatorSubId = 0;
    }
    static GamePlotData& Saved() { return CurrentPlot(); }
};

}   // namespace

TEST_F(CommentaryTest, OneLineAtATimeAndNoneTooOften) {
    AddDesk();
    desk->OnPlayerLimitedDodgeComment();
    int first = Sound::PostedSounds().back().playing;
    desk->OnAudienceEnterArenaComment();
    Run(0.5f);
    Sound::Post("Pause");   // time stands still in the middle of the line
    Run(10);
    desk->OnAudienceEnterArenaComment();
    Sound::Post("Resume");
    EXPECT_EQ(Said(), "Evasion ") << "it is still talking";
    desk->OnAttackCommentaryDeskComment();
    EXPECT_FALSE(Sound::IsPlaying(first));
    Run(10);
    desk->OnPlayerLimitedDodgeComment();
    desk->OnAttackCommentaryDeskComment();
    EXPECT_EQ(Said(), "Evasion AttackCommentary ") << "both have to cool down";

    desk->OnAudienceDespairComment();
    desk->OnAudienceEnterArenaComment();
    Run(25);
    desk->OnPlayerLimitedDodgeComment();
    EXPECT_EQ(Said(), "Evasion AttackCommentary Inactive Evasion ") << "a line that waits keeps its place";
}

TEST_F(CommentaryTest, NumberedLinesRunOut) {
    AddDesk();
    for (int i = 0; i < 3; ++i) {
        desk->OnPlayerUseBossItemComment("Hammer");
        Run(10);
    }
    EXPECT_EQ(Said(), "UseProp_Hammer_1 UseProp_Hammer_2 ");
}

TEST_F(CommentaryTest, TheDeskFollowsAlongTheFarRimOnly) {
    Ref<PlayerUnit> player = AddPlayer();
    AddDesk();
    for (auto [direction, expected] : {std::pair(90.0f, 90.0f), {170, 135}, {-100, -45}, {-150, 135}}) {
        player->object->SetPosition(AngleAxis(direction, Up) * Forward * 10.0f);
        Run(6);
        EXPECT_NEAR(SignedAngle(Forward, Flat(desk->CommentaryDesk->ActualPosition())), expected, 1);
    }
}

TEST_F(CommentaryTest, WhoeverAimsWithTheDeskBehindHimDoesNotLookFromInsideIt) {
    Ref<PlayerUnit> player = LoadBattle(1);
    BattleManager::instance->SetBossAIActive(false);
    player->object->SetPosition({14.3f, 0.05f, 14.3f});
    Run(4);
    auto isSeen = [desk = CommentaryDeskControl::Current()->CommentaryDesk->object] {
        return desk->GetBelow<MeshRenderer>()->IsShown();
    };
    CameraController::instance->SetTpsCamera();
    for (bool looksAtIt : {false, true}) {
        player->FacePosition(player->Position() * (looksAtIt ? 2.0f : 0.0f));
        Run(0.5f);
        EXPECT_EQ(isSeen(), looksAtIt);
    }
    player->FacePosition(Zero);
    Run(0.5f);
    CameraController::instance->SetNormalCamera();
    Run(0.5f);
    player->object->SetPosition({0, 0.05f, 0});
    CameraController::instance->SetTpsCamera();
    Frames(1);
    EXPECT_TRUE(isSeen()) << "though the camera has yet to come from where he aimed before";
}

TEST_F(CommentaryTest, AKnockedOutDeskIsSilentAndComesBackForTheResult) {
    Ref<PlayerUnit> player = LoadBattle(1);
    BattleManager::instance->SetBossAIActive(false);
    Ref<CommentaryDesk> body = CommentaryDeskControl::Current()->CommentaryDesk;
    EXPECT_EQ(body->commentators.size(), 1u);
    auto strike = [&](Ref<UnitBase> source) {
        for (int i = 0; i < 15; ++i) DamageManager::DoDamage(Blow(body->Unit(), 600, source));
    };
    Ref<UnitBase> boss = BattleManager::instance->BossUnitList[0];
    strike(boss);
    UnitDamageInfo cut = Blow(boss, 1, player);
    cut.AtkType = AtkType::WeaponAtk;
    DamageManager::DoDamage(cut);
    strike(player);
    EXPECT_TRUE(body->Unit()->IsAlive()) << "not by a boss, nor in passing";
    Run(4);
    strike(player);
    Run(6);
    EXPECT_GT(body->ActualPosition().y, 40);
    BattleManager::instance->gameWinWaitDuration = 3;
    BattleManager::instance->BossUnitList[0]->SetDead();
    ASSERT_TRUE(RunUntil([&] { return body->BattleResultPanel->battleResultGO->IsActive(); }));
    EXPECT_LT(Length(body->ActualPosition()), 21);
    EXPECT_EQ(Said(), "Opening_1 AttackCommentary ");
}

TEST_F(CommentaryTest, MovesReportThemselvesAndNobodyFallsSilent) {
    LoadBattle(1);
    BattleManager::instance->SetBossAIActive(false);
    Run(12);
    BattleManager::instance->BossControllerList[0]->BaseAnimator->Play("Slap");
    Run(1);
    EXPECT_EQ(Said(), "Opening_1 BOSS1_Slap ");
    EXPECT_TRUE(RunUntil([] { return Said().ends_with("BOSS1_Talk "); }, 60)) << Said();
}

TEST_F(CommentaryTest, AWinIsCalled) {
    LoadBattle(1);
    BattleManager::instance->BossUnitList[0]->SetDead();
    EXPECT_EQ(Said(), "Opening_1 Win_Boss1 ");
}

TEST_F(CommentaryTest, EverybodyHasWordsForEveryLineThatAnybodyHas) {
    std::vector<int> ids = CommentatorManager::GetAllCommentatorsId();
    for (int id : ids) CommentaryLines::Load(CommentatorManager::GetCommentatorInfoById(id).audioNameSuffix);
    std::map<std::string, size_t> speakers;
    for (const std::string& event : SoundData::Names()) {
        if (event.starts_with(CommentaryLines::EventPrefix)) ++speakers[event.substr(0, event.rfind('_'))];
    }
    EXPECT_GT(speakers.size(), 20u);
    for (auto& [line, count] : speakers) EXPECT_EQ(count, ids.size()) << line;
}

// A line that no moment asks for is never heard, and a part that breaks without one would hold up what follows.
TEST_F(CommentaryTest, AllThatIsKnownAboutABossHasItsMoment) {
    const std::string reported =
        " BackToCockpit Dance DestructiveLaser DoubleGun Duel FireBreath FirstDie FlyDisk Funnel Heat Jump"
        " Missile Rampage Rampage_20s Refight Roll Step SwordAttack Talk ThrowBody ThrowOut TooManyRobots"
        " UnexplodedGrenade UseDimensionDoor UseDoubleSword UseFlySword UseGatlin UseHeavySword UseMagic"
        " UseSkill Whirling ";
    constexpr int Ironhoof = 4, Skybastion = 7, Desk = 14;   // two have their parts counted, one is silent
    const std::string prefix = CommentaryLines::EventPrefix, voice = "_EN";
    CommentaryLines::Load("EN");
    for (int boss : BossTest::BossNumbers()) {
        if (boss == Desk) continue;
        LoadBattle(boss);
        std::set<std::string> moves;
        auto learnMoves = [&](const std::string& controller) {
            for (const AnimatorLayer& layer : AnimatorController::Find(controller)->layers) {
                for (const AnimatorState& state : layer.states) moves.insert(state.name);
            }
        };
        for (const Ref<Animator>& animator : Scenes::FindAll<Animator>())
            learnMoves(animator->ControllerName());
        learnMoves("boss13_cab");   // comes out of the wreck
        const std::string own = prefix + "BOSS" + std::to_string(boss) + "_";
        for (const std::string& event : SoundData::Names()) {
            if (!event.starts_with(own) || !event.ends_with(voice)) continue;
            const std::string word = event.substr(own.size(), event.size() - own.size() - voice.size());
            EXPECT_TRUE(moves.contains(word) || reported.find(" " + word + " ") != std::string::npos)
                << event;
        }
        if (boss == Ironhoof || boss == Skybastion) continue;
        for (const Ref<UnitPart>& part : Scenes::FindAll<UnitPart>()) {
            const std::string& name = part->UnitNameKey;
            if (!part->Destructible || name.empty()) continue;
            EXPECT_TRUE(SoundData::Find(prefix + "Break_" + name + voice)) << name;
        }
    }
}

TEST_F(CommentaryTest, WordsAreSpokenToFitTheirTime) {
    constexpr int Rate = 8000;
    for (auto [words, language] : {std::pair("-v is no option, and $(this) no command!", "en-us"),
                                   {"打得好！再来！", "cmn-latn-pinyin"}}) {
        SpeechVoice voice{.language = language, .variant = "m3"};
        double part =
            static_cast<double>(Speech::Say(words, voice, Rate).size()) / Rate / Speech::Length(words, voice);
        EXPECT_TRUE(part > 0.7 && part < 0.999) << words << ": " << part;
    }
}

TEST_F(CommentatorTest, ChanceDrawsAmongTheUnlockedAndTheOwnDefault) {
    Saved().UnlockCommentator(2);
    std::set<int> drawn;
    for (int i = 0; i < 30; ++i) {
        CommentatorManager::SetCurrentCommentator(CommentatorManager::RANDOM_ID);
        drawn.insert(CommentatorManager::CurrentCommentatorId());
    }
    EXPECT_EQ(drawn, (std::set{0, 2}));

    Saved().commentatorId = 99;
    GameSaveDataManager::OnSaveDataLoaded(*GameSaveDataManager::Instance().currentGameSaveData);
    EXPECT_EQ(Saved().commentatorId, 0);
}

TEST_F(CommentatorTest, TheFeedTellsTheCodeOfEachGuest) {
    for (int id : CommentatorManager::GetAllCommentatorsId()) {
        const std::string& code = CommentatorManager::GetCommentatorInfoById(id).unlockCode;
        for (const char* language : {"en", "zh-CN", "zh-TW"}) {
            EXPECT_TRUE(std::ranges::any_of(Language::All(language),
                                            [&](const auto& text) {
                                                return text.first.starts_with("Blog.") &&
                                                       text.second.find(code) != std::string::npos;
                                            }))
                << code << " in " << language;
        }
    }
}

TEST_F(CommentatorTest, VideosUnlockEverybodyWhateverElseTheSaveNames) {
    Saved().UnlockCommentator(99);
    for (int i = 0; i < 4; ++i) {
        EXPECT_TRUE(CommentatorManager::CheckHasLockedCommentator());
        CommentatorManager::UnlockRamdomCommentator();
    }
    EXPECT_FALSE(CommentatorManager::CheckHasLockedCommentator());
    CommentatorManager::UnlockRamdomCommentator();
    EXPECT_FALSE(CommentatorManager::UnlockCommentatorByCode("1024"));
}

TEST_F(CommentatorTest, APadUnlocksChoosesAndSwitchesTheLanguage) {
    using Pad = Input::PadElement;
    auto press = [](std::initializer_list<Pad> buttons) {
        for (Pad button : buttons) {
            PressPad(button);
            Run(0.3f);
        }
    };
    press({Pad::X});
    PlayerInputManager::SetIsABRevert(false);
    Ref<CommentatorSelectPanel> list = Show<CommentatorSelectPanel>();
    press({Pad::Right, Pad::A});
    Ref<CommentatorUnlockPanel> pad = Forms()->GetUIForm<CommentatorUnlockPanel>();
    ASSERT_TRUE(pad && pad->IsShow());
    for (int digit : {1, 1, 1, 1, 1}) pad->AddDigit(digit);
    Run(0.3f);
    // From the 5: 1, 0, 2, 4.
    press({Pad::Up, Pad::Left, Pad::A, Pad::Right, Pad::Down, Pad::Down, Pad::Down, Pad::A});
    press({Pad::Up, Pad::Up, Pad::Up, Pad::A, Pad::Left, Pad::Down, Pad::A});
    EXPECT_TRUE(Forms()->IsPanelShow<CommentatorUnlockedPanel>());
    Run(1);
    press({Pad::A, Pad::B, Pad::Left, Pad::A});
    EXPECT_EQ(CommentatorManager::CurrentCommentatorId(), 2);
    press({Pad::Left, Pad::Down, Pad::B});
    EXPECT_FALSE(list->IsShow());
    EXPECT_EQ(Saved().commentatorId, 2);
    EXPECT_EQ(Saved().commentatorSubId, 6);
}
