#pragma once

#include "engine/Component.h"

// The spectators of the arena and their mood.
class AudienceManager : public Component {
public:
    static inline Ref<AudienceManager> instance;   // of the present battle

    Ref<SceneObject> commentaryDesk;
};
