#include "engine/animation/authoring/MotionMaker.h"

#include "engine/Log.h"
#include "engine/Type.h"

#include <glm/gtx/quaternion.hpp>

namespace {

constexpr std::string_view members[] = {"length", "loop", "pose", "keys", "ease", "add", "mirror", "wave", "steps"};
constexpr float posesPerSecond = 60;

// What an entry is in a pose of the whole body that leaves it out.
Vec3 AsBuilt(Entry kind) { return kind == Entry::Point ? -Up : kind == Entry::Aim ? Forward : Zero; }

Vec4 KeyValue(const Vec3& value) { return Vec4(value, Length(value)); }

}   // namespace

bool MotionMaker::IsMember(std::string_view name) {
    return std::find(std::begin(members), std::end(members), name) != std::end(members);
}

Clip MotionMaker::Make(const Pieces& motion) {
    tracks.clear();
    length = 0;
    loops = mirrored = false;
    auto read = [&](const char* name, auto& out) {
        const Piece* piece = Find(motion, name);
        Reader reader{piece ? piece->source : ""};
        return piece && Converter<std::decay_t<decltype(out)>>::Read(piece->value, out, reader);
    };
    read("loop", loops);
    read("mirror", mirrored);
    std::vector<Pose> poses = ReadPoses(motion);
    if (!read("length", length)) length = poses.empty() ? 0 : poses.back().time;
    if (length <= 0) length = 1;

    AddKeys(poses);
    if (const Piece* waves = Find(motion, "wave")) ReadWaves(*waves);
    if (const Piece* steps = Find(motion, "steps")) ReadSteps(*steps);
    return Bake();
}

// --- Reading

std::vector<MotionMaker::Pose> MotionMaker::ReadPoses(const Pieces& motion) {
    std::vector<Pose> poses;
    std::optional<Ease> commonEase;
    if (const Piece* ease = Find(motion, "ease")) {
        Reader reader{ease->source};
        commonEase.emplace();
        if (!Converter<Ease>::Read(ease->value, *commonEase, reader)) commonEase.reset();
    }
    if (const Piece* pose = Find(motion, "pose")) {
        Reader reader{pose->source};
        poses.push_back(ReadPose(0, pose->value, reader));
    }
    if (const Piece* keys = Find(motion, "keys")) {
        Reader reader{keys->source};
        if (!keys->value.IsMap()) reader.Expected("poses by seconds: { \"0\": ..., \"0.5\": ... }", keys->value);
        for (auto& [name, value] : keys->value.AsMap()) {
            Value moment(name);
            moment.line = value.line;
            float time = 0;
            if (!Converter<float>::Read(moment, time, reader)) continue;
            if (!poses.empty() && time < poses.back().time) reader.Mistake(value, "the keys are not in order");
            poses.push_back(ReadPose(time, value, reader));
        }
    }
    if (const Piece* add = Find(motion, "add")) {
        Reader reader{add->source};
        WrittenPose addition = book.Read(add->value, reader);
        for (Pose& pose : poses) AddPose(pose.entries, addition);
    }
    for (Pose& pose : poses) {
        if (mirrored) pose.entries = book.Mirrored(pose.entries);
        if (!pose.ease) pose.ease = commonEase;
    }
    return poses;
}

// "CutLeft, outCubic" or { "pose": "CutLeft", "Head": 20, "ease": "outCubic" }
MotionMaker::Pose MotionMaker::ReadPose(float time, const Value& value, Reader& reader) {
    Pose pose{time, {}, value.IsText() || value.Has("pose"), {}};
    Value sum = value, ease = value["ease"];
    size_t comma = value.AsText().find(',');
    if (comma != std::string::npos) {
        sum = Value(value.AsText().substr(0, comma));
        ease = Value(value.AsText().substr(value.AsText().find_first_not_of(' ', comma + 1)));
        sum.line = ease.line = value.line;
    }
    if (!ease.IsNone()) {
        pose.ease.emplace();
        if (!Converter<Ease>::Read(ease, *pose.ease, reader)) pose.ease.reset();
    }
    pose.entries = book.Read(sum, reader);
    return pose;
}

void MotionMaker::AddKeys(std::vector<Pose>& poses) {
    if (poses.empty()) return;
    poses.front().isWhole = true;
    for (const Pose& pose : poses) {
        for (auto& [entry, value] : pose.entries) TrackOf(entry);
    }
    for (Track& track : tracks) {
        for (const Pose& pose : poses) {
            auto entry = pose.entries.find(track.entry);
            bool isNamed = entry != pose.entries.end();
            if (!isNamed && !pose.isWhole) continue;
            track.keys.push_back({pose.time, KeyValue(isNamed ? entry->second : AsBuilt(track.kind)), pose.ease});
        }
        // A loop leads back to its first pose.
        if (loops && track.keys.size() > 1 && track.keys.back().time < length) {
            track.keys.push_back({length, track.keys.front().value, track.keys.front().ease});
        }
    }
}

void MotionMaker::ReadWaves(const Piece& piece) {
    Reader reader{piece.source};
    Value::List one{piece.value};
    for (const Value& wave : piece.value.IsList() ? piece.value.AsList() : one) {
        float times = static_cast<float>(wave["times"].AsNumber(1)), late = static_cast<float>(wave["late"].AsNumber());
        WrittenPose swings = book.ReadEntries(wave, reader, {"times", "late"});
        for (auto& [entry, swing] : mirrored ? book.Mirrored(swings) : swings) {
            TrackOf(entry).waves.push_back({swing, times, late});
        }
    }
}

void MotionMaker::ReadSteps(const Piece& piece) {
    const Value& steps = piece.value;
    Value::Map feet = steps["feet"].AsMap();
    if (feet.empty()) feet = {{"FootL", 0}, {"FootR", 0.5}};
    Reader reader{piece.source};
    for (auto& [foot, at] : feet) {
        if (book.KindOf(foot) != Entry::Point) reader.Mistake(steps, "there is no limb '" + foot + "' that could step");
        TrackOf(foot).steps = Steps{static_cast<float>(steps["stride"].AsNumber(0.8)),
                                    static_cast<float>(steps["lift"].AsNumber(0.2)),
                                    static_cast<float>(at.AsNumber())};
    }
}

MotionMaker::Track& MotionMaker::TrackOf(const std::string& entry) {
    for (Track& track : tracks) {
        if (track.entry == entry) return track;
    }
    Track& track = tracks.emplace_back();
    track.entry = entry;
    track.kind = book.KindOf(entry);
    return track;
}

const MotionMaker::Track* MotionMaker::FindTrack(const std::string& entry) const {
    for (const Track& track : tracks) {
        if (track.entry == entry) return &track;
    }
    return nullptr;
}

// --- Moving

Vec3 MotionMaker::At(const Track& track, float time) const {
    Vec3 value = AsBuilt(track.kind);
    if (!track.keys.empty()) {
        const std::vector<Key>& keys = track.keys;
        size_t next = 0;
        while (next < keys.size() && keys[next].time <= time) ++next;
        Vec4 mixed = next == 0 ? keys.front().value : keys.back().value;
        if (next > 0 && next < keys.size()) mixed = Between(track, next, time);
        value = Vec3(mixed);
        // The end of a limb goes round its root, not straight through it.
        if (track.kind == Entry::Point) value = Normalized(value) * mixed.w;
    }
    float pass = time / length;
    for (const Wave& wave : track.waves) value += wave.swing * std::sin(TwoPi * (wave.times * pass - wave.late));
    if (track.steps) value += Step(*track.steps, pass);
    return value;
}

Vec4 MotionMaker::Between(const Track& track, size_t next, float time) const {
    const Key &from = track.keys[next - 1], &to = track.keys[next];
    float seconds = to.time - from.time;
    float t = (time - from.time) / seconds;
    if (to.ease) return from.value + (to.value - from.value) * Eased(*to.ease, t);
    float rest = 1 - t;
    return rest * rest * ((1 + 2 * t) * from.value + t * seconds * Slope(track, next - 1)) +
           t * t * ((1 + 2 * rest) * to.value - rest * seconds * Slope(track, next));
}

// How fast the value passes a key. It rests at both ends, beside ways with an ease, and where it turns back.
Vec4 MotionMaker::Slope(const Track& track, size_t key) const {
    const std::vector<Key>& keys = track.keys;
    size_t last = keys.size() - 1;
    bool isSeam = key == 0 || key == last;
    if (isSeam && !(loops && keys[last].value == keys[0].value)) return Vec4(0);
    const Key& before = isSeam ? keys[last - 1] : keys[key - 1];
    const Key& after = isSeam ? keys[1] : keys[key + 1];
    const Key& here = keys[key];
    if (after.ease || (isSeam ? keys[last] : here).ease) return Vec4(0);
    float seconds = after.time - before.time + (isSeam ? length : 0);
    Vec4 slope = (after.value - before.value) / seconds;
    for (int i = 0; i < 4; ++i) {
        if ((here.value[i] - before.value[i]) * (after.value[i] - here.value[i]) <= 0) slope[i] = 0;
    }
    return slope;
}

// On the ground a foot goes back evenly, in the air it swings forward.
Vec3 MotionMaker::Step(const Steps& steps, float pass) const {
    float phase = pass + steps.at;
    phase -= std::floor(phase);
    if (phase < 0.5f) return {0, 0, steps.stride * (0.5f - 2 * phase)};
    float swing = 2 * phase - 1;
    return {0, steps.lift * std::sin(Pi * swing), steps.stride * (Eased(Ease::InOutSine, swing) - 0.5f)};
}

// --- Turning entries into channels

Clip MotionMaker::Bake() {
    Clip clip;
    clip.length = length;
    clip.loops = loops;
    bool moves = std::any_of(tracks.begin(), tracks.end(), [](const Track& track) {
        return track.keys.size() > 1 || !track.waves.empty() || track.steps;
    });
    if (tracks.empty()) return clip;
    clip.poses = moves ? std::max(2, static_cast<int>(std::ceil(length * posesPerSecond)) + 1) : 1;
    for (int pose = 0; pose < clip.poses; ++pose) {
        float time = length * static_cast<float>(pose) / static_cast<float>(std::max(1, clip.poses - 1));
        for (Track& track : tracks) track.now = At(track, time);
        ForEachChannel([&](const std::string& node, Channel::Kind kind, const Vec4& value) {
            if (pose == 0) {
                uint16_t number = NumberOf(node, kind);
                bool isTwice = std::find(clip.channels.begin(), clip.channels.end(), number) != clip.channels.end();
                if (isTwice) Log::ErrorOnce(book.PlaceOf(node) + ": '" + node + "' is turned here and by a limb too");
                clip.channels.push_back(number);
            }
            clip.samples.push_back(value);
        });
    }
    return clip;
}

void MotionMaker::ForEachChannel(const ChannelTaker& take) const {
    for (const Track& track : tracks) {
        std::string node = NodeOf(track.entry);
        switch (track.kind) {
            case Entry::Angles: take(node, Channel::Turn, ToVector(FromEuler(track.now))); break;
            case Entry::Move: take(node, Channel::Place, Vec4(track.now, 0)); break;
            case Entry::Scale: take(node, Channel::Size, Vec4(One + track.now, 0)); break;
            case Entry::Point: TakeLimb(track, take); break;
            case Entry::Aim:
                // What a moved limb ends in comes with the limb.
                if (!IsEndOfLimb(node)) take(node, Channel::Turn, ToVector(glm::rotation(Forward, Normalized(track.now))));
                break;
        }
    }
}

bool MotionMaker::IsEndOfLimb(const std::string& node) const {
    return std::any_of(tracks.begin(), tracks.end(), [&](const Track& track) {
        if (track.kind != Entry::Point) return false;
        const Limb& limb = book.limbs.at(track.entry);
        return limb.nodes.size() > 2 && limb.nodes[2] == node;
    });
}

void MotionMaker::TakeLimb(const Track& track, const ChannelTaker& take) const {
    const Limb& limb = book.limbs.at(track.entry);
    // Points and aims are those of the whole model: they stay when the body below them leans or twists.
    Quat body = NoRotation;
    for (const std::string& node : limb.on) {
        if (const Track* carrier = FindTrack(node)) body = body * FromEuler(carrier->now);
    }
    Quat upper, lower;
    limb.Reach(glm::conjugate(body) * track.now, upper, lower);
    take(limb.nodes[0], Channel::Turn, ToVector(upper));
    take(limb.nodes[1], Channel::Turn, ToVector(lower));
    // What the limb ends in keeps its direction, or is aimed; angles of its own count from the lower half.
    if (limb.nodes.size() < 3 || FindTrack(limb.nodes[2])) return;
    const Track* aim = FindTrack(limb.nodes[2] + ".aim");
    Quat end = aim ? glm::rotation(Forward, Normalized(aim->now)) : NoRotation;
    take(limb.nodes[2], Channel::Turn, ToVector(glm::conjugate(body * upper * lower) * end));
}

uint16_t MotionMaker::NumberOf(const std::string& node, Channel::Kind kind) {
    auto known = std::find_if(channels.begin(), channels.end(), [&](auto& channel) { return channel.Is(node, kind); });
    size_t number = static_cast<size_t>(known - channels.begin());
    if (known == channels.end()) channels.push_back({node, kind, book.PlaceOf(node)});
    return static_cast<uint16_t>(number);
}
