#pragma once

#include "engine/Random.h"

#include <string>

// How long the frames of a game last that is played off-screen: always the same unless a slow phone, or one that
// stutters, is asked for.
class FrameTimes {
public:
    static constexpr double Usual = 1.0 / 60;   // seconds

    bool Choose(const std::string& name);   // even, slow or uneven; false for another
    double Next();

private:
    struct Kind;

    const Kind* kind = nullptr;
    RandomStream random;   // the game's own numbers stay the same
};
