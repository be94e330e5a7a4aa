#pragma once

#include "core/startup/SceneType.h"
#include "engine/Component.h"

// Says what kind of scene this is and brings it to its start: forms, clocks, touch controls, the battle.
class SceneStartSetting : public Component {
public:
    SceneType sceneType = SceneType::HomeScene;
    bool StartGame = true;

    static inline Ref<SceneStartSetting> instance;   // of the present scene

    bool IsBattleScene() const;
    static bool IsNoviceScene();   // the tutorial battle
};
