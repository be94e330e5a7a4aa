#pragma once

// A fight that is begun from nowhere, for trying things: in a new game, with what the story would have given the player
// and the boss by then.
struct PracticeBattle {
    static constexpr int FirstRow = 100;

    int boss =
        0;   // from FirstRow on the id of any row of the battle table: a show match, a challenge, a boss rush
    int variant = 0;   // of the battle table; 0 is the story's fight
    int level = -1;    // -1: that of its row
    bool isHard = false;
    int cupMatch = 0;   // from 1 on: that match of the challenge cup, and `boss` is the number of its series

    // False when there is no such battle.
    bool Load() const;
    // Seconds after which nobody expects a result any more, the opening show included. The rows from 300 on are boss
    // rushes.
    double LongestTime() const { return boss >= 300 ? 2400 : 420; }

private:
    void BeginGame(int chapter) const;
    bool LoadBoss() const;
    bool LoadRow() const;
    bool LoadCupMatch() const;
};
