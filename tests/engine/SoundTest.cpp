/*
 * Checks sounds from three sides: as posted and stopped by the game, as samples out of the mixer,
 * and as data of the real game. The first group posts events, lets time pass and asks by number
 * whether they still play; one test records the output and measures the file. The mixer is tested
 * by itself with steady tones. The last group loads the game's settings and goes through its
 * sounds, the names used in its files and its input actions.
 */
#include "tests/support/EngineTest.h"

#include "engine/input/Bindings.h"
#include "engine/runtime/DataFile.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundData.h"
#include "engine/sound/SoundListener.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Speaker.h"
#include "engine/sound/Synth.h"
#include "tests/support/ScratchFolder.h"

#include <cmath>
#include <regex>

// The sounds are those of tests/assets/sounds.
class SoundTest : public EngineTest {};

TEST_F(SoundTest, ASoundOutlivesItsObjectAndLastsForItsTimeAlsoInAPause) {
    Ref<SceneObject> drone = SceneObject::New("Drone", SceneObject::New("Arena"));
    Run(0.1f);
    int bang = Sound::Post("Bang", drone);   // 0.5 s
    drone->Destroy();
    Time::SetPaused(true);
    Run(0.48f);
    // 0.48 s of the 0.5 s are over. The sound goes on although its object is gone and the game is
    // paused.
    EXPECT_TRUE(Sound::IsPlaying(bang));
    Run(0.04f);
    EXPECT_FALSE(Sound::IsPlaying(bang));
    ASSERT_EQ(Sound::PostedSounds().size(), 1u);
    // The path is noted when the sound is posted, so it can still be read after the object's end.
    EXPECT_EQ(Sound::PostedSounds()[0].object, "Arena/Drone");
    EXPECT_NEAR(Sound::PostedSounds()[0].time, 0.1, 1e-6);
    // 0 means that nothing was started.
    EXPECT_EQ(Sound::Post("Nobody knows this"), 0);
    EXPECT_EQ(Sound::Post(""), 0);
}

TEST_F(SoundTest, StopsAtOnceOrWithAFade) {
    Ref<SceneObject> a = SceneObject::New("A"), b = SceneObject::New("B");
    int fading = Sound::Post("Hum"), ofA = Sound::Post("Hum", a), ofB = Sound::Post("Hum", b);
    Run(2);
    Sound::Stop(fading, 250);
    Sound::Stop("Hum", a);
    EXPECT_FALSE(Sound::IsPlaying(ofA));
    Run(0.2f);
    EXPECT_TRUE(Sound::IsPlaying(fading));
    // 0.28 s after the stop, past the fade of 250 ms.
    Run(0.08f);
    EXPECT_FALSE(Sound::IsPlaying(fading));
    EXPECT_TRUE(Sound::IsPlaying(ofB));
    Sound::Post("Pause");
    Sound::StopAll(250);
    EXPECT_FALSE(Sound::IsPlaying(ofB)) << "a paused one would never fade";
}

TEST_F(SoundTest, TheDurationComesOnlyForALineThatStillPlays) {
    EXPECT_TRUE(Sound::LoadBank("Anna"));
    std::vector<float> durations;
    auto note = [&](float milliseconds) { durations.push_back(milliseconds); };
    Sound::Post("Say_Hello", nullptr, note);   // nine beats of half a second
    Sound::Stop(Sound::Post("Say_Goodbye", nullptr, note));
    // The length is reported in a later frame and not from within Post. That leaves time to stop
    // the second line, which then never reports.
    EXPECT_TRUE(durations.empty());
    Run(1);
    EXPECT_EQ(durations, (std::vector<float>{4500}));
}

TEST_F(SoundTest, PauseHoldsWhatPlaysAndNothingThatComesLater) {
    int before = Sound::Post("Bang");
    Run(0.3f);
    Sound::Post("Pause");
    int later = Sound::Post("Bang");
    // Long enough for the later sound to end, while the earlier one is held with 0.2 s to go.
    Run(2);
    EXPECT_TRUE(Sound::IsPlaying(before));
    EXPECT_FALSE(Sound::IsPlaying(later));
    Sound::Post("Resume");
    Run(0.16f);
    EXPECT_TRUE(Sound::IsPlaying(before));
    // 0.3 + 0.16 + 0.06 = 0.52 s of playing time, just over its 0.5 s.
    Run(0.06f);
    EXPECT_FALSE(Sound::IsPlaying(before));
}

TEST_F(SoundTest, AStateChoosesTheMusicUnderOneNumber) {
    Ref<SoundSource> source = MakeObject<SoundSource>();
    source->event = "Music";
    source->Play();
    Sound::SetState("Mood", "Boss7");
    Run(3);
    EXPECT_TRUE(source->IsPlaying());
    Sound::SetState("Mood", "Boss13");   // has an event of its own name
    Run(3);
    EXPECT_TRUE(source->IsPlaying());
    Sound::SetState("Mood", "Boss12");   // the short one
    Run(0.3f);
    // The source follows each change of music, so it counts as over when the piece chosen last has
    // ended.
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SoundTest, AllElseStepsBackWhileSomebodySpeaksAndMusicSkipsToItsTune) {
    const ScratchFolder folder;
    const std::string file = folder.path / "heard.wav";
    // Recording begins before the first sound, and each Run(1) below adds one second to the file,
    // so the tests can speak of second 0 to 4.
    ASSERT_TRUE(Speaker::Record(file));
    // Silences the speech itself, so that the recording shows only how far the other sound steps
    // back for it.
    Sound::SetVolume("VO", 0);
    Sound::Post("Quiet");
    Run(1);
    Sound::Post("Speech");
    Run(1);
    Sound::StopAll();
    Sound::Post("March");
    Run(1);
    Sound::SkipToTune();
    Run(1);
    Sound::StopAll();
    MakeObject<SoundListener>();
    Ref<SceneObject> right = SceneObject::New("Right");
    right->SetPosition({5, 0, 0});
    Sound::Post("Beside", right);
    Run(1);
    // The file has to be closed before it is read, or its end might be missing.
    Speaker::Close();

    std::string bytes;
    ReadFile(file, bytes);
    // In the second half of a second, by the left ear (0) or the right one; the high byte is enough.
    auto loudest = [&](size_t second, size_t ear = 0) {
        int most = 0;
        // Four bytes hold one moment, two for each ear. Second 1 thus runs from byte 4 * Rate to 8
        // * Rate, and its later half, where fades have settled, begins at 6 * Rate.
        for (size_t i = (4 * second + 2) * Samples::Rate + 2 * ear; i < 4 * (second + 1) * Samples::Rate;
             i += 4)
            most = std::max(most, std::abs(static_cast<int8_t>(bytes.at(44 + i + 1))));
        return static_cast<float>(most);
    };
    EXPECT_NEAR(loudest(1) / loudest(0), 0.4f, 0.05f);
    // Before the skip the march is still silent. The limit is 1 and not 0 because the high byte of
    // a faint negative value is -1.
    EXPECT_LE(loudest(2), 1);
    EXPECT_GT(loudest(3), 10);
    EXPECT_GT(loudest(4, 1), 2 * loudest(4, 0));
}

namespace {

constexpr float Amplitude = 30000;

std::shared_ptr<const Samples> SteadyTone(float seconds) {
    auto samples = std::make_shared<Samples>();
    for (int i = 0; i < static_cast<int>(seconds * Samples::Rate); ++i) {
        auto value =
            static_cast<int16_t>(Amplitude * std::sin(TwoPi * 440 * static_cast<float>(i) / Samples::Rate));
        // Left and right get the same value, one after the other.
        samples->values.insert(samples->values.end(), {value, value});
    }
    return samples;
}

std::vector<int16_t> Heard(Mixer& mixer, float seconds) {
    std::vector<int16_t> values(2 * static_cast<size_t>(seconds * Samples::Rate));
    // The mixer counts moments, each of which takes two values.
    mixer.Mix(values.data(), values.size() / 2);
    return values;
}

}   // namespace

TEST(MixerTest, NothingIsCutOffHoweverLoudAndWheneverItEnds) {
    Mixer mixer;
    std::vector<int> playing;
    // Five tones in step add up to 150000, far above the 32767 that fit, so the mixer has to hold
    // them down.
    for (int i = 0; i < 5; ++i) playing.push_back(mixer.Play(SteadyTone(1), false, 1, 1));
    std::vector<int16_t> heard = Heard(mixer, 0.3f);
    for (int one : playing) mixer.Stop(one);
    // Appended to the same list, so that the seam at the moment of stopping is checked too.
    for (int16_t value : Heard(mixer, 0.1f)) heard.push_back(value);

    // The most a tone of 440 Hz at full loudness can change from one sample to the next. A tone
    // cut off in mid-wave would jump farther.
    constexpr float Steepest = TwoPi * 440 / Samples::Rate * 32767;
    for (size_t i = 2; i < heard.size(); ++i) {
        ASSERT_LT(std::abs(heard[i]), 0.95f * 32767) << i;
        // Two values back is the previous one for the same ear.
        ASSERT_LT(std::abs(heard[i] - heard[i - 2]), 1.1f * Steepest) << i;
    }
    EXPECT_EQ(heard.back(), 0);
}

TEST(MixerTest, WhatIsOverCantStopWhatCameLater) {
    Mixer mixer;
    int brief = mixer.Play(SteadyTone(0.05f), false, 1, 1);
    Heard(mixer, 0.1f);
    mixer.Play(SteadyTone(1), false, 1, 1);
    // The number belongs to a sound that has ended. Even if the mixer uses its place again, the
    // new tone must not be stopped.
    mixer.Stop(brief);
    // Thrown away, so that a wrongly stopped tone would have faded out before the measuring
    // begins.
    Heard(mixer, 0.1f);
    std::vector<int16_t> heard = Heard(mixer, 0.1f);
    EXPECT_GT(*std::ranges::max_element(heard), Amplitude / 2);
}

namespace {

// The game's own files, which must start without an error in the log.
class GameDataTest : public EngineTest {
public:
    GameDataTest() : EngineTest(GameSettings()) {}
};

}   // namespace

TEST_F(GameDataTest, EverySoundIsAudibleAndMusicFillsItsBars) {
    for (const std::string& name : SoundData::Names()) {
        const SoundEvent& event = *SoundData::Find(name);
        for (auto& [value, choice] : event.choices)
            EXPECT_TRUE(SoundData::Find(choice)) << name << ": " << choice;
        // Such an event has no notes of its own to measure but leads to others.
        if (!event.state.empty() || !event.control.empty()) continue;
        SoundScore score(event);
        if (event.loop && event.volume == "Music") {
            // A bar of four beats lasts 240 / tempo seconds: at tempo 120 that is 2 s, so 16 s
            // make 8 bars. A loop that ends within a bar would stumble at its seam.
            double bars = score.length * SoundData::Source(event).tempo / 240;
            EXPECT_NEAR(bars, std::round(bars), 0.001) << name;
            continue;
        }
        std::vector<int16_t> values = Synth::Render(score).values;
        int peak = 0;
        for (int value : values) peak = std::max(peak, std::abs(value));
        EXPECT_GT(peak, 32767 / 10) << name;
        // A peak at the very limit would mean that the sound may have been cut off there.
        EXPECT_LT(peak, 32767) << name;
    }
}

TEST_F(GameDataTest, AllThatIsNamedAsASoundIsThere) {
    // An underscore counts as part of a word, so a name that merely contains "_Play_" further in
    // isn't matched.
    const std::regex sound("\\b(Play|SFX)_\\w+");
    for (const char* folder : {"scenes", "templates", "animators", "ConfigFiles"}) {
        for (const std::string& file : ListAssets(folder, "")) {
            std::string text;
            ReadFile(AssetFolder() + "/" + file, text);
            for (std::sregex_iterator name(text.begin(), text.end(), sound), end; name != end; ++name) {
                EXPECT_TRUE(SoundData::Find(name->str())) << file << ": " << name->str();
            }
        }
    }
}

TEST_F(GameDataTest, EachActionHasItsNumberAndCategory) {
    struct {
        int category;
        std::vector<int> actions;
    } const cases[] = {
        {0, {16, 21, 42, 43, 44, 45}}, {2, {0, 3, 4, 5}}, {3, {6, 7, 8, 9, 10, 11, 12, 13, 14, 15}}};
    for (auto& [category, actions] : cases) {
        for (int action : actions) {
            const Input::ActionInfo* info = Input::FindAction(action);
            // Ends the test here, because the lines below read through the pointer.
            ASSERT_TRUE(info) << action;
            EXPECT_EQ(info->category, category) << info->name;
            EXPECT_FALSE(Input::Bindings(action).empty()) << info->name;
        }
    }
    EXPECT_EQ(Input::InputConfig::Current().layout, "ABRevert");
}
