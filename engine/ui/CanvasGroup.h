#pragma once

#include "engine/Component.h"

// Fades and switches everything below its object together.
class CanvasGroup : public Component {
public:
    float alpha = 1;            // times that of the groups above
    bool interactable = true;   // off: all controls below are disabled
    bool takesPointer = true;   // off: the pointer reaches what lies behind

    // The group of the object, added when it has none.
    static CanvasGroup& Of(SceneObject& object);
    // Whether all groups above the object let its controls work.
    static bool LetsInteract(const SceneObject& object);
};
