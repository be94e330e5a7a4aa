#pragma once

// What a battle has earned, until it is booked in the rest room.
class BattleTempResourceManager {
public:
    void ClearData(bool /*isDuringBossRush*/) {}
};
