#pragma once

#include <array>

// The id of a skin part is its suit, colour and part in a row: 40111 is Default, Red, Head.
enum class SkinType {
    Default = 401,
    Bat,
    Bee,
    Demon,
    Fire,
    Kid,
    Monkey,
    Robot,
    // For the drone
    RedRena = 411,
    GreenRena,
    PurpleRena,
    OrangeRena,
    MoDianRena,
    CleanRobotRena,
};
enum class SkinColor { Red = 1, Green, Orange, Purple, Yellow };
enum class SkinPartType { Rena = 0, Head, Body, Back, Arm, Leg };

// The style of a suit. The audience asks more often for what fits the styles that the player wears.
enum class SkinPassiveSkillType {
    None = 0,
    Balance,
    Offensive,
    Mobility,
    Performance,
    Actor,
    Master,
    Destruction,
    Concentration,
};

inline constexpr std::array AllSkinColors{SkinColor::Red, SkinColor::Green, SkinColor::Orange,
                                          SkinColor::Purple, SkinColor::Yellow};
inline constexpr std::array AllSkinPartTypes{SkinPartType::Rena, SkinPartType::Head, SkinPartType::Body,
                                             SkinPartType::Back, SkinPartType::Arm,  SkinPartType::Leg};
