/*
 * Reads the side of the stands from a seat's number.
 */
#include "arena/Seat.h"

#include "engine/Log.h"

REGISTER_COMPONENT(Seat) { Field("index", &Seat::SeatIndex); }

FansDirection Seat::GetFansDirection() const {
    // The integer division drops row and place: 40312 gives 4, hence W. Unlisted blocks are logged
    // and count as N.
    switch (SeatIndex / 10000) {
        case 2: return FansDirection::S;
        case 4: return FansDirection::W;
        case 6: return FansDirection::N;
        case 8: return FansDirection::E;
        default: Log::Error("Invalid SeatIndex"); return FansDirection::N;
    }
}
