#include "arena/audience/Seat.h"

#include "engine/Log.h"

REGISTER_COMPONENT(Seat) { Field("index", &Seat::SeatIndex); }

FansDirection Seat::GetFansDirection() const {
    switch (SeatIndex / 10000) {
        case 2: return FansDirection::S;
        case 4: return FansDirection::W;
        case 6: return FansDirection::N;
        case 8: return FansDirection::E;
        default: Log::Error("Invalid SeatIndex"); return FansDirection::N;
    }
}

SeatPosition Seat::GetSeatPosition() const {
    constexpr int LastRowDownstairs = 5;
    if (GetRowCount() == 0) return SeatPosition::VIP;
    return GetRowCount() > LastRowDownstairs ? SeatPosition::Back : SeatPosition::Front;
}

bool Seat::IsFansSeat() const {
    return SeatIndex == 20107 || SeatIndex == 40107 || SeatIndex == 60107 || SeatIndex == 80107;
}

void Seat::SetRaise(float height) {
    object->SetPosition(Position() + Up * (height - raise));
    raise = height;
}
