#pragma once

// How many follow the player.
struct FansData {
    int totalCount = 0;
    int newCount = 0;   // of the last change, not seen by the player yet
};
