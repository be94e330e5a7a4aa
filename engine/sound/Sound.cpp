#include "engine/sound/Sound.h"

#include "engine/Component.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/runtime/DataFile.h"
#include "engine/runtime/Guard.h"
#include "engine/runtime/Systems.h"
#include "engine/sound/SoundLibrary.h"
#include "engine/sound/SoundListener.h"
#include "engine/sound/Speaker.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace Sound {
namespace {

constexpr float MusicFade = 1000;   // milliseconds from one music to the next
constexpr float SkipFade = 150;     // milliseconds within one music
constexpr float NearPart = 0.2f;    // of its range, in which a sound is at its loudest
constexpr float Usual = 2;   // with the usual settings, 70 of 100 each, sounds are as loud as their gain
// While somebody speaks, all else is quieter by 8 dB. Seconds until it has stepped back, and has returned.
constexpr float Background = 0.4f, SteppingBack = 0.15f, Returning = 0.5f;
constexpr double AtOnce = 0.04;   // two of the same within a few frames are heard as one, only too loud

// Something that plays. All times are real seconds.
struct Voice {
    int id = 0;   // 0: the rest of a music that another has followed
    std::string name;
    const SoundEvent* posted = nullptr;
    const SoundEvent* event = nullptr;   // what is heard; absent while the state has no sound for it
    int variant = 0;
    Ref<SceneObject> object;
    bool isOnObject = false;
    Vec3 place{0};
    double start = 0;
    double from = 0;   // how far into the sound it began
    bool isPaused = false;
    float loudness = 1;
    double fadeStart = -1, fadeLength = 0;   // to silence; no fade before 0
    std::function<void(float)> onDuration;

    bool isOver = false;
    bool isSent = false;   // to the speaker
    int heard = 0;         // its number there; 0 when it isn't heard
};

std::vector<std::unique_ptr<Voice>> voices;
std::map<std::string, std::string> states;
std::map<std::string, float> volumes;
std::map<const SoundEvent*, int> turns;   // of spoken ones: which words come next
std::vector<Posted> posted;

// Not all of a long run: whoever looks at them looks at the latest.
void Remember(Posted sound) {
    constexpr size_t Most = 1000;
    if (posted.size() >= Most) posted.erase(posted.begin(), posted.begin() + Most / 2);
    posted.push_back(std::move(sound));
}
float background = 1;    // loudness of all that isn't spoken
RandomStream variants;   // of its own: what is heard must not change the game
int lastId = 0;

template <class Use>
void ForEach(Use use) {
    // A callback may post more, which have to wait.
    for (size_t i = 0, count = voices.size(); i < count; ++i) {
        if (!voices[i]->isOver) use(*voices[i]);
    }
}

Voice* Find(int id) {
    for (auto& voice : voices) {
        if (id != 0 && voice->id == id && !voice->isOver) return voice.get();
    }
    return nullptr;
}

// Follows states to an event with a sound of its own. One that is named after a state and its value, such as
// "BGM_BOSS7", comes before the choices: so a boss brings its music in its own file.
const SoundEvent* Resolve(const SoundEvent* event) {
    for (int depth = 0; event && !event->state.empty() && depth < 8; ++depth) {
        const std::string& value = states[event->state];
        if (const SoundEvent* own = SoundData::Find(event->state + "_" + value)) return own;
        const std::string* chosen = nullptr;
        size_t longest = 0;
        for (auto& [beginning, name] : event->choices) {
            if (value.compare(0, beginning.size(), beginning) != 0 || (chosen && beginning.size() < longest))
                continue;
            chosen = &name;
            longest = beginning.size();
        }
        event = chosen ? SoundData::Find(*chosen) : nullptr;
    }
    return event;
}

// Music takes seconds to make on a weak machine, and will soon be wanted.
void PrepareChoices(const std::string& state) {
    if (!Speaker::IsOpen()) return;
    for (const std::string& name : SoundData::Names()) {
        const SoundEvent* event = SoundData::Find(name);
        if (event->state != state) continue;
        if (const SoundEvent* chosen = Resolve(event)) SoundLibrary::Find(*chosen, 0);
    }
}

double LengthOf(const Voice& voice) { return SoundLibrary::Length(*voice.event, voice.variant); }

// Hearing the same words twice in a row would be noticed.
int NextWords(const SoundEvent& event) {
    int count = static_cast<int>(event.words.size());
    auto [turn, isFirst] = turns.try_emplace(&event, variants.Range(0, count));
    return turn->second++ % count;
}

void Begin(Voice& voice, const SoundEvent* event, double from = 0) {
    voice.event = event;
    voice.start = Time::Real();
    voice.from = from;
    voice.isSent = false;
    voice.heard = 0;
    if (event && event->variants > 1) voice.variant = variants.Range(0, event->variants);
    if (event && !event->words.empty()) voice.variant = NextWords(*event);
}

void End(Voice& voice) {
    voice.isOver = true;
    Speaker::Stop(voice.heard);
}

void Fade(Voice& voice, float milliseconds) {
    // What is paused is silent already, and might never be resumed.
    if (milliseconds <= 0 || voice.isPaused) {
        End(voice);
    } else if (voice.fadeStart < 0) {
        voice.fadeStart = Time::Real();
        voice.fadeLength = milliseconds / 1000;
    }
}

// Another event goes on in its place, while what was heard fades.
void Follow(Voice& voice, const SoundEvent* event, float fade, double from = 0) {
    auto rest = std::make_unique<Voice>(voice);
    rest->id = 0;
    rest->onDuration = nullptr;
    Fade(*rest, fade);
    Begin(voice, event, from);
    voices.push_back(std::move(rest));
}

void Control(const std::string& what) {
    bool pause = what == "pause";
    ForEach([&](Voice& voice) {
        voice.isPaused = pause;
        Speaker::SetPaused(voice.heard, pause);
    });
}

float Setting(const std::string& name) { return Volume(name) / 100; }

bool IsSpoken(const SoundEvent& event) { return !SoundData::Source(event).words.empty(); }

void MakeRoomForSpeech() {
    const bool speaks = std::ranges::any_of(voices, [](auto& voice) {
        return voice->heard != 0 && !voice->isOver && !voice->isPaused && IsSpoken(*voice->event);
    });
    const float change = (1 - Background) * Time::UnscaledDelta();
    background = Clamp(background + (speaks ? -change / SteppingBack : change / Returning), Background, 1);
}

void FindLoudness(const Voice& voice, float& left, float& right) {
    float loudness =
        Usual * voice.loudness * voice.event->gain * Setting("Main") * Setting(voice.event->volume);
    if (!IsSpoken(*voice.event)) loudness *= background;
    if (voice.fadeStart >= 0) {
        loudness *= 1 - Clamp01(static_cast<float>((Time::Real() - voice.fadeStart) / voice.fadeLength));
    }
    left = right = loudness;
    Ref<SceneObject> listener = SoundListener::Current();
    float range = voice.event->range;
    if (range <= 0 || !voice.isOnObject || !listener) return;
    Vec3 way = voice.place - listener->Position();
    float far = Clamp01((Length(way) / range - NearPart) / (1 - NearPart));
    float side = Dot(Normalized(way), listener->Right());
    loudness *= (1 - far) * (1 - far);
    left = loudness * (1 - 0.7f * std::max(side, 0.0f));
    right = loudness * (1 + 0.7f * std::min(side, 0.0f));
}

bool IsOneTooMany(const Voice& voice) {
    if (voice.event->loop) return false;
    return std::ranges::any_of(voices, [&](auto& other) {
        return other->event == voice.event && other->heard != 0 && !other->isOver &&
               Time::Real() - other->start < AtOnce;
    });
}

void Send(Voice& voice) {
    if (!voice.event || !Speaker::IsOpen()) return;
    float left = 0, right = 0;
    FindLoudness(voice, left, right);
    if (voice.isSent) {
        Speaker::SetLoudness(voice.heard, left, right);
        return;
    }
    std::shared_ptr<const Samples> samples = SoundLibrary::Find(*voice.event, voice.variant);
    if (!samples) return;
    voice.isSent = true;
    voice.start = Time::Real();
    if (IsOneTooMany(voice)) return;
    voice.heard = Speaker::Play(samples, voice.event->loop, left, right, voice.from);
    if (voice.isPaused) Speaker::SetPaused(voice.heard, true);
}

void Update(Voice& voice) {
    if (voice.isPaused) {
        voice.start += Time::UnscaledDelta();
        if (voice.fadeStart >= 0) voice.fadeStart += Time::UnscaledDelta();
    }
    if (voice.object) voice.place = voice.object->Position();
    bool hasFaded = voice.fadeStart >= 0 && Time::HasCome(Time::Real(), voice.fadeStart + voice.fadeLength);
    // One that is still being made has not begun.
    bool hasBegun = voice.isSent || !Speaker::IsOpen();
    bool hasEnded = voice.event && !voice.event->loop && hasBegun &&
                    Time::HasCome(Time::Real(), voice.start + LengthOf(voice));
    if (hasFaded || hasEnded) return End(voice);
    Send(voice);
    if (!voice.onDuration || !voice.event) return;
    auto onDuration = std::exchange(voice.onDuration, nullptr);
    auto milliseconds = static_cast<float>(LengthOf(voice) * 1000);
    Guard::Run("a sound's duration", [&] { onDuration(milliseconds); });
}

}   // namespace

void Start(const EngineSettings& settings) {
    variants.Seed(1);
    for (const std::string& file : ListAssets("sounds", ".json")) {
        if (file.find("/banks/") == std::string::npos) SoundData::Load(file);
    }
    if (settings.window) Speaker::Open();
}

void Update() {
    MakeRoomForSpeech();
    ForEach([](Voice& voice) { Update(voice); });
    std::erase_if(voices, [](auto& voice) { return voice->isOver; });
    Speaker::Advance(Time::UnscaledDelta());
}

void Stop() {
    Speaker::Close();
    voices.clear();
    SoundLibrary::Clear();
    SoundData::Clear();
    states.clear();
    volumes.clear();
    turns.clear();
    posted.clear();
    lastId = 0;
    background = 1;
}

int Post(const std::string& event, Ref<SceneObject> object) { return Post(event, object, nullptr); }

int Post(const std::string& event, Ref<SceneObject> object, std::function<void(float)> onDuration) {
    if (event.empty()) return 0;
    const SoundEvent* found = SoundData::Find(event);
    if (!found) {
        Log::WarningOnce("there is no sound " + event);
        return 0;
    }
    int id = ++lastId;
    if (!Engine::Settings().window) Remember({Time::Real(), event, object ? object->Path() : "", id});
    if (!found->control.empty()) {
        Control(found->control);
        return id;
    }
    auto voice = std::make_unique<Voice>();
    voice->id = id;
    voice->name = event;
    voice->posted = found;
    voice->object = object;
    voice->isOnObject = bool(object);
    if (object) voice->place = object->Position();
    voice->onDuration = std::move(onDuration);
    Begin(*voice, Resolve(found));
    voices.push_back(std::move(voice));
    return id;
}

bool IsPlaying(int playing) { return Find(playing) != nullptr; }

void Stop(int playing, float fadeMilliseconds) {
    if (Voice* voice = Find(playing)) Fade(*voice, fadeMilliseconds);
}

void Stop(const std::string& event, Ref<SceneObject> object, float fadeMilliseconds) {
    ForEach([&](Voice& voice) {
        if (voice.name == event && voice.object == object) Fade(voice, fadeMilliseconds);
    });
}

void StopAll(float fadeMilliseconds) {
    ForEach([&](Voice& voice) { Fade(voice, fadeMilliseconds); });
}

void SetLoudness(int playing, float loudness) {
    if (Voice* voice = Find(playing)) voice->loudness = loudness;
}

bool LoadBank(const std::string& name) {
    if (SoundData::Load("sounds/banks/" + name + ".json")) return true;
    Log::WarningOnce("there is no sound bank " + name);
    return false;
}

void SetState(const std::string& state, const std::string& value) {
    states[state] = value;
    PrepareChoices(state);
    ForEach([](Voice& voice) {
        const SoundEvent* event = Resolve(voice.posted);
        if (voice.id == 0 || event == voice.event) return;
        Follow(voice, event, MusicFade);
    });
}

void SkipToTune() {
    ForEach([](Voice& voice) {
        if (voice.id == 0 || !voice.event) return;
        const SoundEvent& music = SoundData::Source(*voice.event);
        if (music.tune <= 0) return;
        const double beat = 60 / music.tempo, played = voice.from + Time::Real() - voice.start;
        Follow(voice, voice.event, SkipFade, music.tune * beat + std::fmod(played, 4 * beat));
    });
}

void SetVolume(const std::string& name, float value) { volumes[name] = Clamp(value, 0, 100); }

float Volume(const std::string& name) {
    auto found = volumes.find(name);
    return found == volumes.end() ? 100 : found->second;
}

const std::vector<Posted>& PostedSounds() { return posted; }

}   // namespace Sound
