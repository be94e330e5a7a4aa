#pragma once

#include <string>
#include <vector>

enum class MatchDataType { Game = 0, Player = 1, Match = 2 };

// An entry of the archive, a row of cfg_MatchData. That of a boss has the name of the boss's battle.
struct MatchData {
    int id = 0;
    MatchDataType type = MatchDataType::Game;
    std::string name, content;   // keys of texts
    bool initUnlockState = false;

    std::string GetName() const;
    std::string GetContent() const;

    static std::vector<MatchData> ReadTable();
};
