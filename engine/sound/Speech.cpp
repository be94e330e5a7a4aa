/*
 * Turns words into samples by running espeak-ng and reading the WAV file that it writes to its
 * output. Length estimates the time from the text alone; Say has the words recorded at a speed
 * that suits this estimate, cuts what still runs over and converts the rest to the wanted rate.
 * When the program yields nothing, the recording stays empty, and so does the result.
 */
#include "engine/sound/Speech.h"

#include "engine/Log.h"
#include "engine/Type.h"
#include "engine/data/Text.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cmath>
#include <cstring>

REGISTER_RECORD(SpeechVoice) {
    Field("language", &SpeechVoice::language);
    Field("variant", &SpeechVoice::variant);
    Field("pitch", &SpeechVoice::pitch);
    Field("pace", &SpeechVoice::pace);
}

namespace Speech {
namespace {

struct Recording {
    std::vector<int16_t> values;
    // Not 0, so that an empty recording lasts 0 seconds instead of dividing by zero.
    uint32_t rate = 1;

    double Seconds() const { return static_cast<double>(values.size()) / rate; }
};

// What a program writes. No shell is involved, so no argument can be taken for a command.
std::string OutputOf(std::vector<std::string> command) {
    int ends[2];
    // Closed on exec, so that programs started meanwhile by other threads don't inherit the pipe.
    // The copy that dup2 makes for the child lacks this mark and stays open as its output.
    if (pipe2(ends, O_CLOEXEC) != 0) return {};
    std::vector<char*> arguments;
    for (std::string& argument : command) arguments.push_back(argument.data());
    arguments.push_back(nullptr);

    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
    pid_t child = 0;
    bool runs = posix_spawnp(&child, arguments[0], &actions, nullptr, arguments.data(), environ) == 0;
    posix_spawn_file_actions_destroy(&actions);
    // While this side still holds the writing end, read would never come to the end of the output.
    close(ends[1]);

    std::string output;
    char piece[16384];
    for (ssize_t count; (count = read(ends[0], piece, sizeof piece)) != 0;) {
        // An interrupted read is tried again; another error ends the output with what has come so
        // far.
        if (count < 0 && errno != EINTR) break;
        if (count > 0) output.append(piece, static_cast<size_t>(count));
    }
    close(ends[0]);
    // Only after reading: a child that writes more than the pipe holds waits for its reader, and
    // both would wait forever.
    if (runs) waitpid(child, nullptr, 0);
    return output;
}

Recording Record(const std::string& words, const SpeechVoice& voice, int wordsAMinute) {
    constexpr size_t Header = 44, RateAt = 24;   // bytes of a WAV file
    std::string name = voice.variant.empty() ? voice.language : voice.language + "+" + voice.variant;
    // The words stand behind "--", so a text that begins with a dash isn't taken for an option.
    std::string wave =
        OutputOf({"espeak-ng", "--stdout", "-z", "-b", "1", "-v", name, "-p", std::to_string(voice.pitch),
                  "-s", std::to_string(wordsAMinute), "--", words});
    Recording recording;
    if (wave.size() <= Header) return recording;
    std::memcpy(&recording.rate, wave.data() + RateAt, sizeof recording.rate);
    recording.values.resize((wave.size() - Header) / sizeof(int16_t));
    std::memcpy(recording.values.data(), wave.data() + Header, recording.values.size() * sizeof(int16_t));
    return recording;
}

// Asks again, faster or slower, until it ends a little before the time is up.
Recording RecordToFit(const std::string& words, const SpeechVoice& voice, double seconds) {
    constexpr int Usual = 175, Slowest = 130, Fastest = 400, Tries = 4;
    constexpr double Aim = 0.96, Shortest = 0.85;   // parts of the time
    int speed = Usual;
    Recording recording = Record(words, voice, speed);
    for (int tries = 1; tries < Tries && !recording.values.empty(); ++tries) {
        double part = recording.Seconds() / seconds;
        // Speech of 2.4 s for a time of 2 s is a part of 1.2, and 175 * 1.2 / 0.96 = 218.75
        // becomes 219 words a minute.
        int better = std::clamp(static_cast<int>(std::ceil(speed * part / Aim)), Slowest, Fastest);
        // Also ends where the limits leave nothing to change: at 400 a part of 1.3 asks for 542
        // and gets 400 again.
        if ((part >= Shortest && part <= 1) || better == speed) break;
        speed = better;
        recording = Record(words, voice, speed);
    }
    return recording;
}

}   // namespace

// "Hi, 5!" has 0.5 + 2 * 0.3 + 1.2 + 1 + 1.2 = 4.5 syllables, which is 0.9 s at a pace of 5. The
// space adds nothing.
double Length(const std::string& words, const SpeechVoice& voice) {
    constexpr double PerLetter = 0.3, PerDigit = 1, PerPause = 1.2, Breath = 0.5;   // in syllables
    constexpr std::u32string_view Pauses = U",.!?:;，。！？：；、";
    constexpr char32_t FirstChinese = 0x3400;
    double syllables = Breath;
    for (char32_t character : Text::Characters(words)) {
        // Asked first, because full-width marks such as the comma at 0xFF0C also lie above
        // FirstChinese.
        if (Pauses.find(character) != Pauses.npos) {
            syllables += PerPause;
        } else if (character >= FirstChinese) {
            syllables += 1;
        } else if (character < 128 && std::isalnum(static_cast<int>(character))) {
            syllables += character <= '9' ? PerDigit : PerLetter;
        }
    }
    return syllables / voice.pace;
}

std::vector<float> Say(const std::string& words, const SpeechVoice& voice, int rate) {
    double seconds = Length(words, voice);
    Recording recording = RecordToFit(words, voice, seconds);
    if (recording.values.empty()) {
        static std::atomic<bool> isTold = false;
        if (!isTold.exchange(true)) Log::Warning("nobody speaks: espeak-ng is missing or lacks a voice");
        return {};
    }
    // Late words are cut at the estimated time; early ones aren't filled up with silence.
    std::vector<float> sound(static_cast<size_t>(std::min(seconds, recording.Seconds()) * rate));
    size_t last = recording.values.size() - 1;
    for (size_t i = 0; i < sound.size(); ++i) {
        // From 22050 to 44100 Hz, i = 3 lies at 1.5, halfway between the values 1 and 2. Behind
        // the last value, that value is held.
        double at = static_cast<double>(i) * recording.rate / rate;
        size_t before = std::min(static_cast<size_t>(at), last);
        float from = recording.values[before], to = recording.values[std::min(before + 1, last)];
        sound[i] = (from + (to - from) * static_cast<float>(at - static_cast<double>(before))) / 32768;
    }
    return sound;
}

}   // namespace Speech
