#pragma once

#include "engine/Component.h"
#include "engine/timelines/ObjectCall.h"

// Runs calls that stand in the scene's data when a change of scenes begins, and when it is over.
class SceneEventTrigger : public Component {
public:
    std::vector<ObjectCall> onBeforeLoadNewScene;
    std::vector<ObjectCall> onSceneLoaded;

    void OnStart() override;

private:
    void RunBefore();
    void RunLoaded();
};
