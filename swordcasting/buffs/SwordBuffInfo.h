#pragma once

#include "engine/Ref.h"

class SceneObject;

// The sets of sword parts that carry a buff, by their ids.
enum class SwordBuffType {
    SwordBuff302 = 302,
    SwordBuff303,
    SwordBuff304,
    SwordBuff305,
    SwordBuff306,
    SwordBuff307,
    SwordBuff308,
    SwordBuff309,
    SwordBuff310,
    SwordBuff311,
    SwordBuff312,
    SwordBuff313,
    SwordBuff314,
    SwordBuff316 = 316,
};

// A set of which a sword has enough parts for its buff.
struct SwordBuffInfo {
    static constexpr int HalfSuit = 4, FullSuit = 8;

    int id = 0;
    int count = 0;               // of parts
    Ref<SceneObject> effect{};   // on the wearer; may be missing
};
