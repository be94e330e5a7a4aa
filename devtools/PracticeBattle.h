#pragma once

// A fight that is begun from nowhere, for trying things: in a new game, with what the story would have given the player
// and the boss by then.
struct PracticeBattle {
    int boss = 0;
    int variant = 0;   // of the battle table; 0 is the story's fight
    int level = -1;    // -1: that of its row
    bool isHard = false;

    // False when there is no such boss.
    bool Load() const;
};
