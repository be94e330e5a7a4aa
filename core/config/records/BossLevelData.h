#pragma once

// How strong bosses are at one of the levels.
struct BossLevelData {
    int level = 0;
    int hp = 0;
    int attack = 0;
    int gold = 0;
    int blockLevel = 0;
};
