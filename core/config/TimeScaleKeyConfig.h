/*
 * Lists the text keys of time factors, a separate one for each source, so that several sources can
 * act on a time group at once. A new constant needs a text that none of the others has, because
 * two sources with an equal key couldn't be told apart.
 */
#pragma once

// The keys under which the parts of the game put their factors on a time group, so that each takes back its
// own.
namespace TimeScaleKeyConfig {

inline constexpr const char* TimeManagerEditor = "00";

inline constexpr const char* PERFORMANCE = "10";
inline constexpr const char* DAMAGE_TO_TARGET = "11";
inline constexpr const char* BULLET_HIT_UNIT = "12";
inline constexpr const char* PROP_START_SHOOT = "13";

inline constexpr const char* GUIDE_PANEL_2 = "20";

inline constexpr const char* UNIT_PART_DESTROYED = "30";
inline constexpr const char* UNIT_CORE_DEAD = "31";
inline constexpr const char* BOSS_11_STIFF = "32";
inline constexpr const char* BOSS_J1_DUEL = "33";
inline constexpr const char* BOSS_CUBE_CUBEBROKEN = "34";
inline constexpr const char* BOSS_CUBE_VIRTUALIZE = "35";

inline constexpr const char* PROP_JET_BAG = "40";
inline constexpr const char* PROP_MUSHROOM = "41";
inline constexpr const char* PROP_MISSION_BOARD = "42";
inline constexpr const char* PROP_SCREAM_CHICKEN = "43";
inline constexpr const char* PROP_HAT_BROWN = "44";
inline constexpr const char* PROP_HAT_GREEN = "45";
inline constexpr const char* PROP_BOSS_5_HAT_GREEN = "46";
inline constexpr const char* PROP_BOSS_J1_HAT = "47";
inline constexpr const char* PROP_MAGNET = "48";
inline constexpr const char* PROP_FISHEGG_FISH = "49";
// This group has used up its tens at 49 and goes on with 50 and 51, so a new group can't begin at
// 50.
inline constexpr const char* PROP_FLOAT_CANNON = "50";
inline constexpr const char* PROP_XPDA_APPLE = "51";

}   // namespace TimeScaleKeyConfig
