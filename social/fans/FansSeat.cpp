/*
 * Puts a copy of the chosen fan's figure on a seat and replaces it when the id changes.
 */
#include "social/fans/FansSeat.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceConfig.h"
#include "engine/Templates.h"

REGISTER_COMPONENT(FansSeat) { Field("direction", &FansSeat::direction); }

void FansSeat::SetFansId(int value) {
    // Stores the new id and compares the old one. The initial INVALID_ID lets a first EMPTY_ID
    // through.
    if (std::exchange(fansId, value) == value) return;
    object->DestroyChildren();
    PlaceFigure(value, object);
}

Ref<AudienceBase> FansSeat::PlaceFigure(int fansId, Ref<SceneObject> parent) {
    Ref<AudienceBase> original =
        fansId == FansConfigData::EMPTY_ID ? nullptr : AudienceConfig::GetFansByID(fansId);
    if (!original) return nullptr;
    return Instantiate<AudienceBase>(Ref(original->object), parent);
}
