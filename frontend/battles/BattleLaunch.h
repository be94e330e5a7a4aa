#pragma once

#include <string>

class BossChallengeDataBase;

// From a row of the battle table to its scene.
namespace BattleLaunch {

// Writes what is fought next into the battle manager. The stages of a boss rush are drawn here.
void Choose(const BossChallengeDataBase& battle);
// These two are about what was chosen last.
bool HasScenes(const BossChallengeDataBase& battle);
void Load(const BossChallengeDataBase& battle);
// Loads it after the ride up from the rest room.
void TakeLift(const BossChallengeDataBase& battle, const std::string& sound);

// The first battle of a new game, which leads into the story. It has no row then.
void ChooseTutorial();
void BeginTutorial();   // and loads it

// The same fight against this boss once more.
void Repeat(int bossIndex);

// For a match that has no row: it neither moves the story nor inherits anything from the battle before.
void ChooseUnlisted(bool isShow, int bossLevel, int audienceCount);
void LoadShow(const std::string& scene);   // with the arena of show matches

}   // namespace BattleLaunch
