#pragma once

#include "engine/Component.h"

// Builds the seats of the stands below its object, and numbers them. There are eight blocks, "A" to "H", clockwise;
// "F" lies to the north. A seat's object is named by its row and place, "107", and faces the middle.
class SeatAutoIndex : public Component {
public:
    std::vector<int> seatsInRows;   // of each block, from the front; the fans sit in place 7 of the first
    float radius = 23;              // of the first row
    float depth = 1, rise = 0.6f;   // from row to row
    float gapFrom = 0, gapTo = 0;   // degrees of yaw without seats

    // Also for seats that were placed by hand, in objects named after their blocks or "VIP".
    void AutoIndexForAllSeatsInChildren();
    static int GetPerIndex(const std::string& blockName);

    void OnCreate() override;

private:
    void BuildBlock(char letter);
};
