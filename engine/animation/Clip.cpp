/*
 * Reads a pose out of a clip's evenly spread samples and mixes the two nearest ones. The result
 * replaces what the pose holds or is combined with it by kind: turns and sizes are multiplied,
 * places added.
 */
#include "engine/animation/Clip.h"

Vec4 Mix(Channel::Kind kind, const Vec4& a, const Vec4& b, float t) {
    if (kind != Channel::Turn) return a + (b - a) * t;
    // A quaternion and its negative are the same turn, so a negative dot product flips one to go
    // the shorter way.
    Vec4 mixed = a * (1 - t) + b * (glm::dot(a, b) < 0 ? -t : t);
    return mixed / std::sqrt(glm::dot(mixed, mixed));
}

static Vec4 Add(Channel::Kind kind, const Vec4& base, const Vec4& change) {
    switch (kind) {
        case Channel::Turn: return ToVector(ToQuat(base) * ToQuat(change));
        case Channel::Place: return base + change;
        default: return base * change;
    }
}

void Clip::Sample(double seconds, std::vector<Vec4>& pose, const std::vector<Channel>& all, bool adds) const {
    if (poses == 0) return;
    // With 5 poses over 2 seconds, 0.5 seconds give pass 0.25 and place 1, exactly the second
    // pose.
    double pass = length > 0 ? seconds / length : 1;
    float place = static_cast<float>(loops ? pass - std::floor(pass) : std::min(pass, 1.0)) *
                  static_cast<float>(poses - 1);
    size_t first = static_cast<size_t>(place);
    float part = place - static_cast<float>(first);
    const Vec4* from = &samples[first * channels.size()];
    // On the last pose there is no following one to read; `part` is 0 there.
    const Vec4* to = part > 0 ? from + channels.size() : from;
    for (size_t i = 0; i < channels.size(); ++i) {
        uint16_t channel = channels[i];
        Channel::Kind kind = all[channel].kind;
        Vec4 value = Mix(kind, from[i], to[i], part);
        pose[channel] = adds ? Add(kind, pose[channel], value) : value;
    }
}
