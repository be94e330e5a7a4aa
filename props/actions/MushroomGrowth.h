#pragma once

#include "engine/Component.h"

// On the player, who has eaten a mushroom. Another one meanwhile makes it last longer, not him larger.
class MushroomGrowth : public Component {
public:
    void Grow(float factor, Ref<SceneObject> effectTemplate);

private:
    Routine Live(float factor);
    Routine Flicker(float factor);

    Ref<SceneObject> playerOffset, eatMushroomEffectObject;
    Vec3 ownScale{1}, playerOffsetPreviousScale{1};
    RoutineHandle growth;
};
