#pragma once

// The sides of the stands; on each sits one fan of the player's choice.
enum class FansDirection { N = 0, S = 1, W = 2, E = 3 };
