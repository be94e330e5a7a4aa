#pragma once

#include "engine/Math.h"

#include <string>
#include <vector>

// One thing that clips change: how a node is turned, where it is or how large, each compared with how the
// model was built.
struct Channel {
    enum Kind : uint8_t { Turn, Place, Size };
    std::string node;   // its name anywhere below the animator's object, or its path
    Kind kind;
    std::string place;   // where it was named first, for messages

    bool Is(const std::string& name, Kind what) const { return node == name && kind == what; }
    // What it is when nothing moves it: a quaternion, an offset, or factors.
    static Vec4 AsBuilt(Kind kind) { return kind == Turn ? Vec4(0, 0, 0, 1) : Vec4(kind == Size ? 1 : 0); }
};

// A movement, worked out ahead as a row of poses that are evenly spread over its length.
class Clip {
public:
    float length = 1;   // seconds
    bool loops = false;
    int poses = 0;
    std::vector<uint16_t> channels;   // numbers in the list of all channels of the file
    std::vector<Vec4> samples;        // for each pose one of each channel

    // Writes its channels into a pose that has all of them; `adds` puts them on top of what is there.
    void Sample(double seconds, std::vector<Vec4>& pose, const std::vector<Channel>& all, bool adds) const;
};

// Between two samples of a kind; 0 is `a`.
Vec4 Mix(Channel::Kind kind, const Vec4& a, const Vec4& b, float t);
inline Quat ToQuat(const Vec4& v) { return Quat(v.w, v.x, v.y, v.z); }
inline Vec4 ToVector(const Quat& q) { return {q.x, q.y, q.z, q.w}; }
