#pragma once

#include "arena/audience/FansDirection.h"
#include "engine/Component.h"

enum class SeatPosition { Front, Back, VIP };

// A numbered seat in the stands: its block times 10000, its row times 100, its place in the row.
class Seat : public Component {
public:
    int SeatIndex = 0;

    int GetRowCount() const { return SeatIndex / 100 % 100; }
    SeatPosition GetSeatPosition() const;
    bool IsUpstairs() const { return GetSeatPosition() == SeatPosition::Back; }
    bool IsFansSeat() const;                  // the middle of the first row, on each of the four sides
    FansDirection GetFansDirection() const;   // of its block

    // Lifts a short spectator into sight, by so much above where the seat was built.
    void SetRaise(float height);

private:
    float raise = 0;
};
