#pragma once

#include "engine/Component.h"

#include <vector>

class AudienceBase;

// The spectators of the arena and their mood.
class AudienceManager : public Component {
public:
    static inline Ref<AudienceManager> instance;   // of the present battle

    Ref<SceneObject> commentaryDesk;

    // Different ones of those that are there; fewer when there are not so many.
    static std::vector<Ref<AudienceBase>> GetRandomAudience(int count);

    // Asks the desk for one of its comments, by the operation's name. Nobody speaks where there is no desk.
    static void Comment(const char* operation);
};
