#pragma once

// The kinds of scenes. The names are also the names of the scenes.
enum class SceneType {
    HomeScene = 0,
    BattleScene = 1,
    RestScene = 2,
    PerformanceMatch = 5,
    ChallengeMatch = 6,
};
