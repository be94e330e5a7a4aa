#pragma once

// The archive of the social app.
class DataSystem {
public:
    // Marks the entry as new until it is read.
    static void UnlockData(int id, bool showHint);
};
