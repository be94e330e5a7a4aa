#pragma once

#include "arena/FansDirection.h"
#include "engine/Component.h"

// A numbered seat in the stands: its block times 10000, its row times 100, its place in the row.
class Seat : public Component {
public:
    int SeatIndex = 0;

    FansDirection GetFansDirection() const;   // of its block
};
