#include "arena/audience/SeatAutoIndex.h"

#include "arena/audience/Seat.h"
#include "engine/Log.h"
#include "engine/data/Text.h"

REGISTER_COMPONENT(SeatAutoIndex) {
    Order(-45);   // before anybody looks for a seat
    Field("rows", &SeatAutoIndex::seatsInRows);
    Field("radius", &SeatAutoIndex::radius);
    Field("depth", &SeatAutoIndex::depth);
    Field("rise", &SeatAutoIndex::rise);
    Field("gapFrom", &SeatAutoIndex::gapFrom);
    Field("gapTo", &SeatAutoIndex::gapTo);
}

void SeatAutoIndex::OnCreate() {
    for (char letter = 'A'; letter <= 'H'; ++letter) BuildBlock(letter);
    AutoIndexForAllSeatsInChildren();
}

void SeatAutoIndex::BuildBlock(char letter) {
    constexpr float Width = 45;   // degrees
    Ref<SceneObject> block = SceneObject::New(std::string(1, letter), object);
    float begin = static_cast<float>(letter - 'F') * Width - Width / 2;
    for (size_t row = 0; row < seatsInRows.size(); ++row) {
        auto back = static_cast<float>(row);
        float step = Width / static_cast<float>(seatsInRows[row]);
        for (int place = 1; place <= seatsInRows[row]; ++place) {
            float yaw = WrapAngle(begin + step * (static_cast<float>(place) - 0.5f));
            if (yaw > gapFrom && yaw < gapTo) continue;
            Vec3 position = FromEuler({0, yaw, 0}) * Forward * (radius + back * depth) + Up * (back * rise);
            Ref<SceneObject> seat =
                SceneObject::New(std::to_string(static_cast<int>(row + 1) * 100 + place), block);
            seat->SetLocalPose(position, FromEuler({0, yaw + 180, 0}), One);
            seat->Add<Seat>();
        }
    }
}

int SeatAutoIndex::GetPerIndex(const std::string& blockName) {
    if (blockName == "VIP") return 90000;
    bool isBlock = blockName.size() == 1 && blockName[0] >= 'A' && blockName[0] <= 'H';
    return isBlock ? (blockName[0] - 'A' + 1) * 10000 : 0;
}

void SeatAutoIndex::AutoIndexForAllSeatsInChildren() {
    for (const Ref<Seat>& seat : object->GetAllBelow<Seat>(Which::All)) {
        std::string name = seat->object->Name();
        if (name.starts_with('V')) name[0] = '5';
        int number = 0;
        if (!Text::Read(name, number)) Log::Error(seat->Describe(), ": a seat is named by its number");
        seat->SeatIndex = number + GetPerIndex(seat->object->Parent()->Name());
    }
}
