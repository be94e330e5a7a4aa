/*
 * Turns the written movement of a state into a Clip of evenly spaced samples. Make reads poses,
 * waves and steps into tracks, one for each entry, and Bake works out every track for each moment
 * and writes the values as channels of nodes. A limb is given by where its end is and becomes
 * angles only while baking, once the turns of its carriers are known. Tracks, length and flags are
 * shared by these steps, so Make resets them first and the order of its calls counts.
 */
#include "engine/animation/authoring/MotionMaker.h"

#include "engine/Log.h"
#include "engine/Type.h"

#include <glm/gtx/quaternion.hpp>

namespace {

// ControllerReader asks IsMember before it hands a member on to Make. One that is read here but
// not listed would be reported there as unknown and never arrive.
constexpr std::string_view members[] = {"length", "loop",   "pose", "keys", "ease",
                                        "add",    "mirror", "wave", "steps"};
constexpr float posesPerSecond = 60;
constexpr int mostPoses = 3600;

// What an entry is in a pose of the whole body that leaves it out.
Vec3 AsBuilt(Entry kind) { return kind == Entry::Point ? -Up : kind == Entry::Aim ? Forward : Zero; }

// Turned on the shortest way from `rest` until forward points in the direction.
Quat Aimed(const Vec3& direction, const Quat& rest) {
    Vec3 way = Normalized(direction);
    // The turn is laid over `rest`, so the twist that rest has about its forward axis is carried
    // along.
    return way == Zero ? rest : glm::rotation(rest * Forward, way) * rest;
}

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
        Reader reader = ReaderOf(piece ? piece->source : "");
        return piece && Converter<std::decay_t<decltype(out)>>::Read(piece->value, out, reader);
    };
    read("loop", loops);
    read("mirror", mirrored);
    std::vector<Pose> poses = ReadPoses(motion);
    // Without a length the last key sets it: keys at 0 and 0.6 give 0.6. A single pose gives 0,
    // which becomes 1 because At divides by the length.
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
        Reader reader = ReaderOf(ease->source);
        commonEase.emplace();
        if (!Converter<Ease>::Read(ease->value, *commonEase, reader)) commonEase.reset();
    }
    if (const Piece* pose = Find(motion, "pose")) {
        Reader reader = ReaderOf(pose->source);
        poses.push_back(ReadPose(0, pose->value, reader));
    }
    if (const Piece* keys = Find(motion, "keys")) {
        Reader reader = ReaderOf(keys->source);
        if (!keys->value.IsMap()) reader.Expected("poses { \"0\": ..., \"0.5\": ... }", keys->value);
        for (auto& [name, value] : keys->value.AsMap()) {
            Value moment(name);
            moment.line = value.line;
            float time = 0;
            if (!Converter<float>::Read(moment, time, reader)) continue;
            // Between divides by the time from key to key, so two keys at one moment must not get
            // through.
            if (!poses.empty() && time <= poses.back().time) {
                reader.Mistake(value, "each key has to be later than the one before");
            } else {
                poses.push_back(ReadPose(time, value, reader));
            }
        }
    }
    if (const Piece* add = Find(motion, "add")) {
        Reader reader = ReaderOf(add->source);
        // Added before mirroring, so the addition changes sides together with the pose.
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
    // A pose is whole when it names one from the book, as a text or under "pose". A map of entries
    // alone changes just those entries.
    Pose pose{time, {}, value.IsText() || value.Has("pose"), {}};
    Value sum = value, ease = value["ease"];
    const std::string& text = value.AsText();
    size_t comma = text.find(',');
    if (comma != std::string::npos) {
        sum = text.substr(0, comma);
        ease = text.substr(std::min(text.find_first_not_of(' ', comma + 1), text.size()));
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
    // With the first pose whole, every track gets a key at its time, even one whose entry is first
    // named later.
    poses.front().isWhole = true;
    for (const Pose& pose : poses) {
        for (auto& [entry, value] : pose.entries) TrackOf(entry);
    }
    for (Track& track : tracks) {
        for (const Pose& pose : poses) {
            auto entry = pose.entries.find(track.entry);
            bool isNamed = entry != pose.entries.end();
            // A partial pose without this entry sets no key, so the track runs on to its next one.
            // A whole pose puts the entry back as built.
            if (!isNamed && !pose.isWhole) continue;
            Vec3 value = isNamed ? entry->second : AsBuilt(track.kind);
            // The fourth number is the length, which At gives back to the end of a limb. Halfway
            // from (0, -1, 0) to (0, 0, 1) a plain mix is only 0.71 long, while the mixed length
            // is still 1.
            track.keys.push_back({pose.time, Vec4(value, Length(value)), pose.ease});
        }
        // A loop leads back to its first pose.
        if (loops && track.keys.size() > 1 && track.keys.back().time < length) {
            // The first key's ease comes along and shapes the way back. The equal value is what
            // lets Slope treat both ends as one point.
            track.keys.push_back({length, track.keys.front().value, track.keys.front().ease});
        }
    }
}

void MotionMaker::ReadWaves(const Piece& piece) {
    Reader reader = ReaderOf(piece.source);
    Value::List one{piece.value};
    for (const Value& wave : piece.value.IsList() ? piece.value.AsList() : one) {
        // With times 2 and late 0.25 the full swing comes at a quarter of the pass: 2 * 0.25 -
        // 0.25 = 0.25, the top of the sine. In a loop, times has to be whole or the movement jumps
        // at the seam.
        auto times = static_cast<float>(wave["times"].AsNumber(1));
        auto late = static_cast<float>(wave["late"].AsNumber());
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
    Reader reader = ReaderOf(piece.source);
    for (auto& [foot, at] : feet) {
        if (book.KindOf(foot) != Entry::Point) {
            reader.Mistake(steps, "there is no limb '" + foot + "' that could step");
            continue;
        }
        auto stride = static_cast<float>(steps["stride"].AsNumber(0.8));
        auto lift = static_cast<float>(steps["lift"].AsNumber(0.2));
        TrackOf(foot).steps = {stride, lift, static_cast<float>(at.AsNumber())};
    }
}

MotionMaker::Track& MotionMaker::TrackOf(const std::string& entry) {
    if (Track* known = FindTrack(entry)) return *known;
    Track& track = tracks.emplace_back();
    track.entry = entry;
    track.kind = book.KindOf(entry);
    return track;
}

MotionMaker::Track* MotionMaker::FindTrack(const std::string& entry) {
    for (Track& track : tracks) {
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
    for (const Wave& wave : track.waves) {
        value += wave.swing * std::sin(TwoPi * (wave.times * pass - wave.late));
    }
    if (track.steps) value += Step(*track.steps, pass);
    return value;
}

Vec4 MotionMaker::Between(const Track& track, size_t next, float time) const {
    const Key &from = track.keys[next - 1], &to = track.keys[next];
    float seconds = to.time - from.time;
    float t = (time - from.time) / seconds;
    if (to.ease) return from.value + (to.value - from.value) * Eased(*to.ease, t);
    float rest = 1 - t;
    // A cubic curve through both values with the given slopes. Slopes are per second, so they are
    // multiplied by the seconds between the keys. With both slopes 0, the middle is the mean of
    // the two values.
    return rest * rest * ((1 + 2 * t) * from.value + t * seconds * Slope(track, next - 1)) +
           t * t * ((1 + 2 * rest) * to.value - rest * seconds * Slope(track, next));
}

// How fast the value passes a key. It rests at both ends, beside ways with an ease, and where it turns back.
Vec4 MotionMaker::Slope(const Track& track, size_t key) const {
    const std::vector<Key>& keys = track.keys;
    size_t last = keys.size() - 1;
    bool isSeam = key == 0 || key == last;
    // In a loop whose ends are equal, the first and last key are one point. Its neighbours are
    // then the last key but one and the second.
    if (isSeam && !(loops && keys[last].value == keys[0].value)) return Vec4(0);
    const Key& before = isSeam ? keys[last - 1] : keys[key - 1];
    const Key& after = isSeam ? keys[1] : keys[key + 1];
    const Key& here = keys[key];
    if (after.ease || (isSeam ? keys[last] : here).ease) return Vec4(0);
    // Across the seam time wraps: with a length of 1 and neighbours at 0.75 and 0.25, the span is
    // 0.25 - 0.75 + 1 = 0.5.
    float seconds = after.time - before.time + (isSeam ? length : 0);
    Vec4 slope = (after.value - before.value) / seconds;
    for (int i = 0; i < 4; ++i) {
        // Each component is tested alone. Going 0, 20, 5 it turns back at 20, as 20 * -15 is below
        // 0, and resting there keeps 20 the peak.
        if ((here.value[i] - before.value[i]) * (after.value[i] - here.value[i]) <= 0) slope[i] = 0;
    }
    return slope;
}

// On the ground a foot goes back evenly, in the air it swings forward.
Vec3 MotionMaker::Step(const Steps& steps, float pass) const {
    // The first half of the phase is on the ground. With a stride of 0.8, z goes from 0.4 to -0.4
    // there and back to 0.4 in the second half, so the halves join. The lift is highest at phase
    // 0.75.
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
    if (tracks.empty()) return clip;
    bool moves = std::any_of(tracks.begin(), tracks.end(), [](const Track& track) {
        return track.keys.size() > 1 || !track.waves.empty() || track.steps;
    });
    // One more than the gaps between poses, so that both ends are sampled: 0.5 seconds give 30 + 1
    // = 31. A clip in which nothing moves needs one.
    float wanted = std::ceil(length * posesPerSecond) + 1;
    clip.poses = moves ? static_cast<int>(Clamp(wanted, 2, mostPoses)) : 1;
    // Connect keeps pointers to tracks, so none may be added from here on. All are connected
    // before the first Write, because a limb may claim an aim track that stands before it.
    for (Track& track : tracks) Connect(track);
    for (int pose = 0; pose < clip.poses; ++pose) {
        float time = length * static_cast<float>(pose) / static_cast<float>(std::max(1, clip.poses - 1));
        // Every track gets its value before any is written, since WriteLimb also reads those of
        // carriers and aim.
        for (Track& track : tracks) track.now = At(track, time);
        for (const Track& track : tracks) {
            Write(track, [&](const std::string& node, Channel::Kind kind, const Vec4& value) {
                // Channels are noted at the first pose only, and samples follow pose by pose: with
                // 3 channels, channel 1 of pose 2 is sample 2 * 3 + 1 = 7. So Write has to take
                // the same channels in the same order for each pose.
                if (pose == 0) clip.channels.push_back(NumberOf(node, kind, clip));
                clip.samples.push_back(value);
            });
        }
    }
    return clip;
}

void MotionMaker::Connect(Track& track) {
    track.node = NodeOf(track.entry);
    if (track.kind != Entry::Point) return;
    const Limb& limb = book.limbs.at(track.entry);
    track.limb = &limb;
    for (const std::string& node : limb.on) {
        if (const Track* carrier = FindTrack(node)) track.carriers.push_back(carrier);
    }
    // What the limb ends in keeps its direction, or is aimed; angles of its own count from the lower half.
    track.movesEnd = limb.nodes.size() > 2 && !FindTrack(limb.nodes[2]);
    if (!track.movesEnd) return;
    track.aim = FindTrack(limb.nodes[2] + ".aim");
    // The limb itself writes the turn of that node, so Write has to skip the aim track.
    if (track.aim) track.aim->isPartOfLimb = true;
}

template <class Taker>
void MotionMaker::Write(const Track& track, Taker&& take) const {
    switch (track.kind) {
        case Entry::Angles: take(track.node, Channel::Turn, ToVector(FromEuler(track.now))); break;
        case Entry::Move: take(track.node, Channel::Place, Vec4(track.now, 0)); break;
        case Entry::Scale: take(track.node, Channel::Size, Vec4(One + track.now, 0)); break;
        case Entry::Aim:
            if (!track.isPartOfLimb) take(track.node, Channel::Turn, ToVector(Aimed(track.now, NoRotation)));
            break;
        case Entry::Point: WriteLimb(track, take); break;
    }
}

template <class Taker>
void MotionMaker::WriteLimb(const Track& track, Taker&& take) const {
    // Points and aims are those of the whole model: they stay when the body below them leans or twists.
    Quat body = NoRotation;
    for (const Track* carrier : track.carriers) body = body * FromEuler(carrier->now);
    const std::vector<std::string>& nodes = track.limb->nodes;
    Quat upper, lower;
    // The carriers were multiplied outermost first, so `body` is their turn in the model. Its
    // conjugate undoes that turn and brings the point into the frame in which the limb hangs.
    track.limb->Reach(glm::conjugate(body) * track.now, upper, lower);
    take(nodes[0], Channel::Turn, ToVector(upper));
    take(nodes[1], Channel::Turn, ToVector(lower));
    if (!track.movesEnd) return;
    // A fist holds a blade with its edges in the plane of the bent arm, halfway between straight on and
    // upright. So the edge leads when the arm swings it.
    Quat hand = body * upper * lower;
    // Without an aim the end keeps the direction that it was built with in the model, however the
    // limb turns.
    Quat end = track.aim ? Aimed(track.aim->now, hand * AngleAxis(45, Right)) : NoRotation;
    // The wanted turn is that in the model; taking out the turn of the lower half leaves the part
    // that the node adds itself.
    take(nodes[2], Channel::Turn, ToVector(glm::conjugate(hand) * end));
}

uint16_t MotionMaker::NumberOf(const std::string& node, Channel::Kind kind, const Clip& clip) {
    auto known = std::find_if(channels.begin(), channels.end(),
                              [&](const Channel& channel) { return channel.Is(node, kind); });
    // The number is taken before push_back, which may make `known` invalid. For a new channel it
    // is the index that the push fills.
    auto number = static_cast<uint16_t>(known - channels.begin());
    if (known == channels.end()) channels.push_back({node, kind, book.PlaceOf(node)});
    // Bake notes a number only after this call, so finding it here means that the same channel was
    // already written for this clip.
    if (std::count(clip.channels.begin(), clip.channels.end(), number) > 0) {
        Log::ErrorOnce(book.PlaceOf(node) + ": '" + node + "' has angles where its limb is moved too");
    }
    return number;
}
