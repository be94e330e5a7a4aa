#pragma once

#include "core/startup/SceneType.h"
#include "engine/Component.h"
#include "engine/ResetAtStop.h"

class Battle14PlotController;
class StartMovieControl;

// Says what kind of scene this is and brings it to its start: forms, clocks, touch controls, the battle. Of
// an arena and the boss's scene added to it, the latter has one.
class SceneStartSetting : public Component {
public:
    SceneType sceneType = SceneType::HomeScene;
    Ref<StartMovieControl> StartMovie;   // the show before the battle, which starts it at its end
    bool StartGame = true;               // off: the scene does not begin in the dark

    static inline Ref<SceneStartSetting> instance;   // of the present scene

    bool IsBattleScene() const;
    static bool IsInBattle() { return instance && instance->IsBattleScene(); }
    // The tutorial battle. While a scene loads, this tells of the one that is being left.
    static bool IsNoviceScene() { return isNoviceBattleScene; }
    // Of the final battle; absent elsewhere.
    static Ref<Battle14PlotController> FlowchartPlotController();

    void OnCreate() override;
    void OnStart() override;

private:
    Routine StartUp();
    void PrepareHome() const;
    void PrepareRestRoom() const;
    void PrepareBattle() const;
    void BeginBattle() const;

    static inline bool isNoviceBattleScene = false;
    static inline const ResetAtStop reset{isNoviceBattleScene};
};
