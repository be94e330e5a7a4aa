/*
 * Turns an event and a variant into a score: parts with their tones, timed in seconds, and the
 * length of the whole. For each layer, Melody reads the notes in beats, ReadTones converts them to
 * seconds, and Scatter places them, with random offsets when the layer is repeated. The
 * constructor then adds the pitch shift and finds where the last tone or word ends.
 */
#include "engine/sound/SoundScore.h"

#include "engine/Log.h"
#include "engine/Random.h"

#include <algorithm>
#include <cmath>
#include <string_view>

namespace {

constexpr float LoudNote = 1.5f;
constexpr double RoomTail = 0.7;   // seconds in which the walls of a room fall silent

// "C4", "F#3", "Bb2" to Hz; 0 when it is no note.
float NoteToHertz(std::string_view note) {
    // The place of a letter is its semitone above C, with spaces standing for the black keys: C is
    // 0, E 4, F 5, B 11.
    constexpr std::string_view names = "C D EF G A B";
    size_t semitone = note.empty() || note[0] == ' ' ? std::string_view::npos : names.find(note[0]);
    if (semitone == std::string_view::npos) return 0;
    int number = static_cast<int>(semitone);
    size_t at = 1;
    if (at < note.size() && (note[at] == '#' || note[at] == 'b')) number += note[at++] == '#' ? 1 : -1;
    // Exactly one digit, the octave, must be left at the end.
    if (at + 1 != note.size() || note[at] < '0' || note[at] > '9') return 0;
    number += 12 * (note[at] - '0');
    // A4 is 9 + 12 * 4 = 57 and gives 440 Hz; C4 is 48, nine semitones lower, about 261.6 Hz.
    return 440 * std::exp2(static_cast<float>(number - 57) / 12);
}

// Reads a melody into tones, whose times are beats for now.
class Melody {
public:
    Melody(std::string_view text, float beat) : text(text), beat(beat) {}

    std::vector<Tone> Read() {
        ReadGroup();
        if (at < text.size()) Complain();
        return std::move(tones);
    }

private:
    void Complain() {
        Log::ErrorOnce(Log::Join("a melody can't be read from here: ", text.substr(at)));
        // Moving to the end lets all the nested loops run out. The tones read so far are kept.
        at = text.size();
    }

    bool Take(char wanted) {
        if (at >= text.size() || text[at] != wanted) return false;
        ++at;
        return true;
    }

    double TakeNumber() {
        size_t end = std::min(text.find_first_not_of("0123456789.", at), text.size());
        double number = std::atof(std::string(text.substr(at, end - at)).c_str());
        at = end;
        return number;
    }

    void ReadGroup() {
        // A closing bracket is left for ReadRepeated to take. Without an opening one it stays
        // unread, and Read complains.
        while (at < text.size() && text[at] != ')') {
            if (Take(' ')) continue;
            if (Take('(')) {
                ReadRepeated();
            } else {
                ReadNotes();
            }
        }
    }

    void ReadRepeated() {
        size_t first = tones.size();
        double begin = now;
        ReadGroup();
        if (!Take(')')) return Complain();
        // Fixed before copying, so that only the first pass is repeated. "(C4 D4)*3" with beats of
        // 1 has a length of 2: its copies start 2 and 4 beats later, and `now` ends 6 beats after
        // the beginning.
        size_t last = tones.size();
        double length = now - begin;
        int times = Take('*') ? static_cast<int>(TakeNumber()) : 1;
        for (int i = 1; i < times; ++i) {
            for (size_t tone = first; tone < last; ++tone) {
                tones.push_back(tones[tone]);
                tones.back().start += i * length;
            }
            now += length;
        }
    }

    void ReadNotes() {
        size_t first = tones.size();
        do {
            size_t end = std::min(text.find_first_of(" :!+()", at), text.size());
            std::string_view note = text.substr(at, end - at);
            Tone tone;
            tone.start = now;
            tone.hertz = NoteToHertz(note);
            // An empty note, as after a stray +, ends here too; otherwise ReadGroup would never
            // get past it.
            if (tone.hertz == 0 && note != "x" && note != "-") return Complain();
            at = end;
            if (Take('!')) tone.gain = LoudNote;
            if (note != "-") tones.push_back(tone);
        } while (Take('+'));
        double length = Take(':') ? TakeNumber() : beat;
        // The length stands after the whole chord, so it is set afterwards: "C4+E4:2" makes both
        // last 2 beats. A rest adds no tone but still moves `now` on.
        for (size_t tone = first; tone < tones.size(); ++tone) tones[tone].length = length;
        now += length;
    }

    std::string_view text;
    float beat;
    size_t at = 0;
    double now = 0;
    std::vector<Tone> tones;
};

std::vector<Tone> ReadTones(const SoundLayer& layer, float tempo) {
    // Already in seconds, unlike a melody, where at tempo 120 a beat becomes 0.5 seconds.
    if (layer.notes.empty()) return {Tone{0, layer.length}};
    std::vector<Tone> tones = Melody(layer.notes, layer.beat).Read();
    for (Tone& tone : tones) {
        tone.start *= 60 / tempo;
        tone.length *= 60 / tempo;
    }
    return tones;
}

// The tones of a layer, as often as it is there.
std::vector<Tone> Scatter(const SoundLayer& layer, const std::vector<Tone>& tones, RandomStream& random) {
    std::vector<Tone> all;
    for (int i = 0; i < layer.times; ++i) {
        Tone offset;
        // One offset serves a whole copy, so a scattered melody keeps its rhythm and intervals. A
        // layer that is there once draws no random numbers and keeps its own pan.
        if (layer.times > 1) {
            offset = {random.Range(0.0f, layer.over),
                      0,
                      0,
                      random.Range(-layer.spread, layer.spread),
                      random.Range(0.4f, 1.0f),
                      random.Range(-1.0f, 1.0f)};
        }
        for (Tone tone : tones) {
            tone.start += layer.start + offset.start;
            tone.shift += offset.shift;
            tone.gain *= offset.gain;
            tone.pan = layer.times > 1 ? offset.pan : layer.pan;
            all.push_back(tone);
        }
    }
    return all;
}

}   // namespace

SoundScore::SoundScore(const SoundEvent& event, int variant) : loop(event.loop) {
    const SoundEvent& source = SoundData::Source(event);
    room = source.room;
    // Seeded by the variant alone, so the same one always comes out alike. SoundLibrary relies on
    // it, as it builds one score for the length and another for the samples.
    RandomStream random(static_cast<uint64_t>(variant + 1));
    float shift = event.shift + (variant == 0 ? 0 : random.Range(-1.0f, 1.0f));
    double end = 0;
    for (const SoundLayer& layer : source.layers) {
        Part& part = parts.emplace_back();
        part.layer = layer;
        part.tones = Scatter(layer, ReadTones(layer, source.tempo), random);
        for (Tone& tone : part.tones) {
            tone.shift += shift;
            // A loop begins again on its beat, over the tails of the last tones.
            end = std::max(end, tone.start + tone.length + (loop ? 0 : layer.release));
        }
    }
    if (!source.words.empty()) {
        words = source.words[static_cast<size_t>(variant) % source.words.size()];
        voice = source.voice;
        end = std::max(end, Speech::Length(words, voice));
    }
    if (room > 0 && !loop) end += RoomTail;
    // A length given by the event comes first, then that of its source, then the calculated one: a
    // single tone of 0.1 seconds with a release of 0.03 lasts 0.13, or 0.83 in a room.
    length = event.length > 0 ? event.length : source.length > 0 ? source.length : end;
}
