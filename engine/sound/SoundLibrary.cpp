/*
 * Keeps the length and the samples of each event and variant that was asked for. Lengths come from
 * the score alone, at once, while samples are rendered by a job that Find starts on the first
 * request.
 */
#include "engine/sound/SoundLibrary.h"

#include "engine/runtime/Workers.h"

#include <map>
#include <utility>

namespace SoundLibrary {
namespace {

struct Sound {
    std::shared_ptr<Workers::Job> job;
    std::shared_ptr<Samples> samples;
};

std::map<std::pair<const SoundEvent*, int>, double> lengths;
std::map<std::pair<const SoundEvent*, int>, Sound> sounds;

}   // namespace

double Length(const SoundEvent& event, int variant) {
    auto [length, isNew] = lengths.try_emplace({&event, variant}, 0);
    if (isNew) length->second = SoundScore(event, variant).length;
    return length->second;
}

std::shared_ptr<const Samples> Find(const SoundEvent& event, int variant) {
    Sound& sound = sounds[{&event, variant}];
    if (!sound.job) {
        sound.samples = std::make_shared<Samples>();
        // The score is a copy: the event may be gone before the work is done.
        sound.job = Workers::Start([samples = sound.samples, score = SoundScore(event, variant)] {
            *samples = Synth::Render(score);
        });
    }
    // The job writes into these same samples, so nobody may get them before it is done.
    return sound.job->IsDone() ? sound.samples : nullptr;
}

void Clear() {
    lengths.clear();
    sounds.clear();
}

}   // namespace SoundLibrary
