#pragma once

#include <string>
#include <vector>

// How somebody speaks. `espeak-ng --voices` and `espeak-ng --voices=variant` list the names.
struct SpeechVoice {
    std::string language = "en-us";
    std::string variant;
    int pitch = 50;   // 0 to 99
    float pace = 5;   // syllables a second
};

// Words as sound, made by the program espeak-ng. How long they last is told from the text alone and they are
// spoken to fit, so a game runs the same with and without that program.
namespace Speech {

double Length(const std::string& words, const SpeechVoice& voice);   // seconds

// One side, from -1 to 1, at most `Length` long. Takes a while and may run on any thread. Without the program
// it is empty, and the log says so once.
std::vector<float> Say(const std::string& words, const SpeechVoice& voice, int rate);

}   // namespace Speech
