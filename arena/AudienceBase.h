#pragma once

#include "engine/Component.h"
#include "social/FansConfigData.h"

// A member of the audience.
class AudienceBase : public Component {
public:
    FansConfigData fansConfig;   // of a fan with a name

    // For those who are mere pictures in the crowd: the figure that goes down into the arena for them.
    virtual Ref<SceneObject> FigureTemplate() const { return nullptr; }
    // When the death of the unit that it was in the arena is over.
    virtual void OnAudienceAttackerBaseDeadOver() {}
    virtual void OnAudienceUnitBaseDeadOver() {}
};
