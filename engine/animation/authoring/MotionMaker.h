#pragma once

#include "engine/animation/Clip.h"
#include "engine/animation/authoring/PoseBook.h"
#include "engine/tween/Ease.h"

#include <optional>

// Works out clips from what an animator file says about a movement:
//
//     "length": 0.5, "loop": true       seconds; the last key's time unless set
//     "pose": "Guard"                   one pose all the time, or
//     "keys": {                         poses by seconds; in between they flow into each other
//         "0": "Guard",                 a pose by name sets the whole body,
//         "0.1": { "Head": 20 },        a bare group only the nodes that it names
//         "0.2": "CutLeft, outCubic",   the way there with an ease
//         "0.5": "Guard" }
//     "ease": "inOutSine"               for all ways without one
//     "add": { "Spine": [10, 0, 0] }    on top of every pose
//     "mirror": true                    left and right exchanged
//     "wave": { "Spine": [2, 0, 0], "times": 2, "late": 0.25 }
//                                       swings to both sides, so often in the length; or a list of such
//     "steps": { "stride": 0.8, "lift": 0.2 }
//                                       the limbs FootL and FootR walk, in leg lengths; "feet" names others
//                                       and when they step: { "FrontL": 0, "FrontR": 0.5 }
class MotionMaker {
public:
    MotionMaker(PoseBook& book, std::vector<Channel>& channels) : book(book), channels(channels) {}

    Clip Make(const Pieces& motion);
    static bool IsMember(std::string_view name);

private:
    struct Key {
        float time;
        Vec4 value;                 // of limb points the length stands in w
        std::optional<Ease> ease;   // of the way that leads here
    };
    struct Wave {
        Vec3 swing;
        float times, late;
    };
    struct Steps {
        float stride, lift, at;
    };
    // One entry over time.
    struct Track {
        std::string entry;
        Entry kind;
        std::vector<Key> keys;
        std::vector<Wave> waves;
        std::optional<Steps> steps;

        // While the clip is worked out:
        Vec3 now{0};
        std::string node;
        bool isPartOfLimb = false;   // an aim that a limb takes care of
        const Limb* limb = nullptr;
        std::vector<const Track*> carriers;   // of the limb
        Track* aim = nullptr;
        bool movesEnd = false;
    };
    struct Pose {
        float time;
        WrittenPose entries;
        bool isWhole;
        std::optional<Ease> ease;
    };

    std::vector<Pose> ReadPoses(const Pieces& motion);
    Pose ReadPose(float time, const Value& value, Reader& reader);
    void AddKeys(std::vector<Pose>& poses);
    void ReadWaves(const Piece& piece);
    void ReadSteps(const Piece& piece);
    Track& TrackOf(const std::string& entry);
    Track* FindTrack(const std::string& entry);

    Vec3 At(const Track& track, float time) const;
    Vec4 Between(const Track& track, size_t next, float time) const;
    Vec4 Slope(const Track& track, size_t key) const;
    Vec3 Step(const Steps& steps, float pass) const;

    Clip Bake();
    void Connect(Track& track);
    // Hands the present value of each channel to `take`.
    template <class Taker>
    void Write(const Track& track, Taker&& take) const;
    template <class Taker>
    void WriteLimb(const Track& track, Taker&& take) const;
    uint16_t NumberOf(const std::string& node, Channel::Kind kind, const Clip& clip);

    PoseBook& book;
    std::vector<Channel>& channels;
    std::vector<Track> tracks;
    float length = 0;
    bool loops = false, mirrored = false;
};
