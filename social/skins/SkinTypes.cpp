/*
 * Registers the names of the skin enums' members with the engine's type system. The lists are
 * written by hand, so a new member in the header needs its line here too.
 */
#include "social/skins/SkinTypes.h"

#include "engine/Type.h"

// The suits for the drone form a second range that starts at 411, apart from those for the body at
// 401.
REGISTER_ENUM(SkinType) {
    Member("Default", SkinType::Default);
    Member("Bat", SkinType::Bat);
    Member("Bee", SkinType::Bee);
    Member("Demon", SkinType::Demon);
    Member("Fire", SkinType::Fire);
    Member("Kid", SkinType::Kid);
    Member("Monkey", SkinType::Monkey);
    Member("Robot", SkinType::Robot);
    Member("RedRena", SkinType::RedRena);
    Member("GreenRena", SkinType::GreenRena);
    Member("PurpleRena", SkinType::PurpleRena);
    Member("OrangeRena", SkinType::OrangeRena);
    Member("MoDianRena", SkinType::MoDianRena);
    Member("CleanRobotRena", SkinType::CleanRobotRena);
}

// The colour is the fourth digit of a part's id, counted from 1: 40121 is the Green head of
// Default.
REGISTER_ENUM(SkinColor) {
    Member("Red", SkinColor::Red);
    Member("Green", SkinColor::Green);
    Member("Orange", SkinColor::Orange);
    Member("Purple", SkinColor::Purple);
    Member("Yellow", SkinColor::Yellow);
}

// The part is the last digit, and Rena is 0: 41510 reads as MoDianRena, Red, Rena.
REGISTER_ENUM(SkinPartType) {
    Member("Rena", SkinPartType::Rena);
    Member("Head", SkinPartType::Head);
    Member("Body", SkinPartType::Body);
    Member("Back", SkinPartType::Back);
    Member("Arm", SkinPartType::Arm);
    Member("Leg", SkinPartType::Leg);
}

// SkinReplacer resets its counts from Balance to Concentration, so those two have to stay the
// first and last real styles.
REGISTER_ENUM(SkinPassiveSkillType) {
    Member("None", SkinPassiveSkillType::None);
    Member("Balance", SkinPassiveSkillType::Balance);
    Member("Offensive", SkinPassiveSkillType::Offensive);
    Member("Mobility", SkinPassiveSkillType::Mobility);
    Member("Performance", SkinPassiveSkillType::Performance);
    Member("Actor", SkinPassiveSkillType::Actor);
    Member("Master", SkinPassiveSkillType::Master);
    Member("Destruction", SkinPassiveSkillType::Destruction);
    Member("Concentration", SkinPassiveSkillType::Concentration);
}
