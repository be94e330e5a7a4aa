#pragma once

#include "arena/audience/FansDirection.h"
#include "engine/Component.h"
#include "social/FansConfigData.h"

class AudienceBase;

// One of the four seats in the app's model of the arena, with the figure of the fan who was chosen for it.
class FansSeat : public Component {
public:
    FansDirection direction = FansDirection::N;

    int FansId() const { return fansId; }
    void SetFansId(int value);
    void Focus() {}   // the seat looks alike in both cases
    void Unfocus() {}

    // A copy of the fan at the parent's origin. Absent when there is no such fan.
    static Ref<AudienceBase> PlaceFigure(int fansId, Ref<SceneObject> parent);

private:
    int fansId = FansConfigData::INVALID_ID;
};
