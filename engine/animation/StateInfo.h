#pragma once

#include <cstdint>
#include <string_view>

// Names of states as numbers, for tables that are compared in every frame. Never 0, which means none.
constexpr uint32_t HashOf(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (char letter : name) hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619u;
    return hash ? hash : 1;
}

struct AnimatorState;

// What an animator plays at the moment. Cheap to ask for and to keep for a frame.
struct StateInfo {
    uint32_t hash = 0;   // HashOf the state's name
    float time = 0;      // 0 at the start, 1 after one pass; goes on growing
    float length = 0;    // seconds of one pass at speed 1
    int layer = 0;
    const AnimatorState* state = nullptr;

    explicit operator bool() const { return hash != 0; }
    // "Slash", or with its layer "Base.Slash".
    bool Is(std::string_view name) const;
    bool HasTag(std::string_view tag) const;
    std::string_view Name() const;
};
