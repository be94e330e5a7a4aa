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

    // --- What a fan does when the player performs
    virtual int PropsToThrow() { return 0; }   // of those that it carries, this time
    virtual bool ThrowsOneByOne() const { return false; }
    virtual void DropItemToPlayer() {}   // one of them
    virtual void CheerInRestRoom() {}    // and throws gold
};
