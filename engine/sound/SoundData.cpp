/*
 * Keeps the sound events by name and finds them again. The registered names tie the fields of
 * events and layers to the data that Load reads into one shared map. Find and Source answer with
 * pointers and references into that map, which stay valid while others are added, since a map
 * doesn't move its elements, and end with Clear.
 */
#include "engine/sound/SoundData.h"

#include "engine/Log.h"
#include "engine/Type.h"
#include "engine/runtime/DataFile.h"

REGISTER_ENUM(SoundWave) {
    Member("sine", SoundWave::Sine);
    Member("triangle", SoundWave::Triangle);
    Member("saw", SoundWave::Saw);
    Member("square", SoundWave::Square);
    Member("noise", SoundWave::Noise);
    Member("pluck", SoundWave::Pluck);
}

REGISTER_RECORD(SoundLayer) {
    Field("wave", &SoundLayer::wave);
    Field("gain", &SoundLayer::gain);
    Field("pan", &SoundLayer::pan);
    Field("start", &SoundLayer::start);
    Field("length", &SoundLayer::length);
    Field("pitch", &SoundLayer::pitch);
    Field("notes", &SoundLayer::notes);
    Field("beat", &SoundLayer::beat);
    Field("attack", &SoundLayer::attack);
    Field("decay", &SoundLayer::decay);
    Field("sustain", &SoundLayer::sustain);
    Field("release", &SoundLayer::release);
    Field("low", &SoundLayer::low);
    Field("high", &SoundLayer::high);
    Field("bands", &SoundLayer::bands);
    Field("resonance", &SoundLayer::resonance);
    Field("fm", &SoundLayer::fm);
    Field("vibrato", &SoundLayer::vibrato);
    Field("tremolo", &SoundLayer::tremolo);
    Field("drive", &SoundLayer::drive);
    Field("click", &SoundLayer::click);
    Field("unison", &SoundLayer::unison);
    Field("detune", &SoundLayer::detune);
    Field("times", &SoundLayer::times);
    Field("over", &SoundLayer::over);
    Field("spread", &SoundLayer::spread);
}

REGISTER_RECORD(SoundEvent) {
    Field("volume", &SoundEvent::volume);
    Field("gain", &SoundEvent::gain);
    Field("range", &SoundEvent::range);
    Field("loop", &SoundEvent::loop);
    Field("length", &SoundEvent::length);
    Field("tempo", &SoundEvent::tempo);
    Field("room", &SoundEvent::room);
    Field("tune", &SoundEvent::tune);
    Field("variants", &SoundEvent::variants);
    Field("layers", &SoundEvent::layers);
    Field("words", &SoundEvent::words);
    Field("voice", &SoundEvent::voice);
    Field("like", &SoundEvent::like);
    Field("shift", &SoundEvent::shift);
    Field("state", &SoundEvent::state);
    Field("choices", &SoundEvent::choices);
    Field("control", &SoundEvent::control);
}

namespace SoundData {
namespace {
std::map<std::string, SoundEvent> events;
}

// False also when the file exists but LoadData gives nothing.
bool Load(const std::string& path) {
    if (!AssetExists(path)) return false;
    Reader reader;
    reader.source = path;
    Value data = LoadData(path);
    if (!data.IsNone()) Converter<std::map<std::string, SoundEvent>>::Read(data, events, reader);
    return !data.IsNone();
}

void Add(const std::string& name, SoundEvent event) { events.try_emplace(name, std::move(event)); }

// SoundLibrary keeps sounds by the address of their event, so it has to be cleared along with
// this, as Sound::Stop does: a later event could otherwise get the address, and the sound, of an
// old one.
void Clear() { events.clear(); }

const SoundEvent* Find(const std::string& name) {
    if (auto found = events.find(name); found != events.end()) return &found->second;
    // The longest beginning wins: "AB" is tried as "AB*", "A*" and at last "*". The length is
    // compared before it is lowered, so the loop ends although a size_t can't go below 0.
    for (size_t length = name.size() + 1; length-- > 0;) {
        auto found = events.find(name.substr(0, length) + "*");
        if (found != events.end()) return &found->second;
    }
    return nullptr;
}

std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (auto& [name, event] : events) names.push_back(name);
    return names;
}

// Goes one step only. If `like` names nothing, or an event that is itself like another, that is
// logged and the event stands for itself.
const SoundEvent& Source(const SoundEvent& event) {
    if (event.like.empty()) return event;
    const SoundEvent* source = Find(event.like);
    if (source && source->like.empty()) return *source;
    Log::ErrorOnce("no sound to be like: " + event.like);
    return event;
}

}   // namespace SoundData
