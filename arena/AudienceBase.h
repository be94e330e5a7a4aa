#pragma once

#include "engine/Component.h"

// A member of the audience.
class AudienceBase : public Component {
public:
    // For those who are mere pictures in the crowd: the figure that goes down into the arena for them.
    virtual Ref<SceneObject> FigureTemplate() const { return nullptr; }
    // When the death of the unit that it was in the arena is over.
    virtual void OnAudienceAttackerBaseDeadOver() {}
    virtual void OnAudienceUnitBaseDeadOver() {}
};
