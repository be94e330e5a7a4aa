/*
 * Builds curves from keys, evaluates them as cubic pieces and converts them from and to data
 * values. Keys pass through the sorting constructor, on whose order the binary search in At
 * relies; without keys a curve hands over to its ease. Reading picks the form by the kind of
 * value, and a list may become either points with computed slopes or keys with given ones.
 */
#include "engine/tween/Curve.h"

#include "engine/Type.h"

Curve::Curve(std::vector<Key> given) : keys(std::move(given)) {
    // Stable, so keys with equal times keep their given order: the curve then jumps at that
    // moment, and At uses the last of them from there on.
    std::stable_sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
}

Curve Curve::Linear(float startTime, float start, float endTime, float end) {
    // From (0, 0) to (2, 6) the slope is 3; equal times would divide by zero and get 0.
    float slope = endTime > startTime ? (end - start) / (endTime - startTime) : 0;
    return Curve({{startTime, start, slope, slope}, {endTime, end, slope, slope}});
}

Curve Curve::EaseInOut(float startTime, float start, float endTime, float end) {
    return Curve({{startTime, start, 0, 0}, {endTime, end, 0, 0}});
}

Curve Curve::Through(const std::vector<Vec2>& points) {
    std::vector<Key> keys;
    for (const Vec2& point : points) keys.push_back({point.x, point.y, 0, 0});
    Curve curve(std::move(keys));
    // The first and last points keep slope 0. One between gets the slope from neighbour to
    // neighbour: (0, 0), (1, 1), (2, 4) gives 4 / 2 = 2 in the middle.
    for (size_t i = 1; i + 1 < curve.keys.size(); ++i) {
        Key& key = curve.keys[i];
        const Key &before = curve.keys[i - 1], &after = curve.keys[i + 1];
        // Flat at peaks, so that the curve never leaves the range of its points.
        bool isPeak = (key.value - before.value) * (after.value - key.value) <= 0;
        if (isPeak || after.time <= before.time) continue;
        key.slopeBefore = key.slopeAfter = (after.value - before.value) / (after.time - before.time);
    }
    return curve;
}

float Curve::At(float time) const {
    if (keys.empty()) return Eased(ease, time);
    // The first key later than `time`, so the piece found below has a length above zero, even
    // among keys with equal times.
    auto next = std::upper_bound(keys.begin(), keys.end(), time,
                                 [](float moment, const Key& key) { return moment < key.time; });
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const Key& from = *(next - 1);
    float length = next->time - from.time;
    float t = (time - from.time) / length;
    // The cubic with the given values and slopes at both ends.
    float rest = 1 - t;
    // Slopes are per unit of time while t runs from 0 to 1, hence the factor `length`. Keys (0, 0)
    // and (2, 6) with slopes 3 give 0.75 + 2.25 = 3 at time 1.
    return rest * rest * ((1 + 2 * t) * from.value + t * length * from.slopeAfter) +
           t * t * ((1 + 2 * rest) * next->value - rest * length * next->slopeBefore);
}

bool Converter<Curve>::Read(const Value& value, Curve& out, Reader& reader) {
    if (value.IsText()) {
        Ease ease{};
        if (!Converter<Ease>::Read(value, ease, reader)) return false;
        out = Curve(ease);
        return true;
    }
    if (value.IsNumber()) {
        out = Curve({{0, static_cast<float>(value.AsNumber()), 0, 0}});
        return true;
    }
    const char* const expected = "an ease, a number or points [time, value]";
    if (value.AsList().empty()) return reader.Expected(expected, value);
    std::vector<Vec2> points;
    std::vector<Curve::Key> keys;
    for (const Value& item : value.AsList()) {
        const Value::List& numbers = item.AsList();
        bool fits = numbers.size() >= 2 && numbers.size() <= 4 &&
                    std::all_of(numbers.begin(), numbers.end(), [](const Value& v) { return v.IsNumber(); });
        if (!fits) return reader.Expected(expected, item);
        auto part = [&](size_t i) { return static_cast<float>(numbers[i].AsNumber()); };
        points.push_back({part(0), part(1)});
        // With three numbers the last index is 2 as well, so one slope serves both sides.
        if (numbers.size() > 2) keys.push_back({part(0), part(1), part(2), part(numbers.size() - 1)});
    }
    if (keys.empty()) {
        out = Curve::Through(points);
    } else if (keys.size() == points.size()) {
        out = Curve(std::move(keys));
    } else {
        return reader.Expected("slopes at all points or at none", value);
    }
    return true;
}

Value Converter<Curve>::Write(const Curve& from) {
    if (from.keys.empty()) return Converter<Ease>::Write(from.ease);
    Value::List list;
    for (const Curve::Key& key : from.keys) {
        // All four numbers are written, so reading takes the slopes as they are and doesn't
        // compute them anew.
        list.emplace_back(Value::List{key.time, key.value, key.slopeBefore, key.slopeAfter});
    }
    return Value(std::move(list));
}
