#include "core/startup/SceneStartSetting.h"

#include "arena/stage/StartMovieControl.h"
#include "battle/Battle14PlotController.h"
#include "battle/BattleManager.h"
#include "battle/matches/performance/PerformanceMatchInfoPanel.h"
#include "core/config/L10NManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/CurrentPlot.h"
#include "core/time/TimeManager.h"
#include "core/util/CommonUtil.h"
#include "engine/Scenes.h"
#include "frontend/BattleResultRewardDetailPanel.h"
#include "frontend/HomePanel.h"
#include "player/PlayerStartPos.h"
#include "player/input/PlayerInputManager.h"
#include "player/input/TouchControllerManager.h"
#include "swordcasting/Sword.h"
#include "ui/battlehud/PlayerStatusPanel.h"
#include "ui/framework/UICameraEffectController.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/HudHintManager.h"
#include "ui/rewards/UnlockFansPanel.h"
#include "ui/story/StoryChoicePanel.h"
#include "ui/story/StoryDialoguePanel.h"

REGISTER_COMPONENT(SceneStartSetting) {
    Order(-50);   // after the services, before units ask what scene they are in
    Field("sceneType", &SceneStartSetting::sceneType);
    Field("StartMovie", &SceneStartSetting::StartMovie);
    Field("StartGame", &SceneStartSetting::StartGame);
}

bool SceneStartSetting::IsBattleScene() const {
    return sceneType == SceneType::BattleScene || sceneType == SceneType::PerformanceMatch ||
           sceneType == SceneType::ChallengeMatch;
}

Ref<Battle14PlotController> SceneStartSetting::FlowchartPlotController() {
    return Battle14PlotController::instance;
}

void SceneStartSetting::OnCreate() {
    instance = this;
    // However the battle has ended: outside of one the player has his own sword and skin.
    if (!IsBattleScene()) BattleManager::isDefaultSwordAndSkin = Sword::s_ShouldForceLoadDefaultSword = false;
    StartRoutine(StartUp());
}

void SceneStartSetting::OnStart() {
    if (Ref<OpeningShowConfig> ofBoss = Scenes::Find<OpeningShowConfig>()) StartMovie = ofBoss->show;
    // The final battle has a movie of its own.
    if (FlowchartPlotController()) StartMovie = nullptr;
    CommonUtil::SetFlowchartLanguage(L10NManager::instance->CurrentLanguageCode());
}

// From now on the lines of flowcharts show on the screen.
static void LoadStoryDialogs() {
    UIManager::Instance()->PreloadUIForm<StoryDialoguePanel>();
    UIManager::Instance()->PreloadUIForm<StoryChoicePanel>();
}

Routine SceneStartSetting::StartUp() {
    PlayerInputManager::SetPlayerActionEnabled(true);
    isNoviceBattleScene = BattleManager::IsNovice();
    TimeManager::instance->Reset();
    TouchControllerManager::instance->ShowTouchController(true, true);
    TouchControllerManager::instance->ResetAllButtons(sceneType);
    if (sceneType != SceneType::HomeScene) LoadStoryDialogs();
    switch (sceneType) {
        case SceneType::HomeScene: PrepareHome(); break;
        case SceneType::RestScene: PrepareRestRoom(); break;
        default: PrepareBattle(); break;
    }

    Ref<UICameraEffectController> overlay = UIManager::Instance()->CameraEffectController();
    if (StartGame) overlay->FadeInDarkScreen(0);
    co_await EndOfFrame();

    if (IsBattleScene()) BeginBattle();
    overlay->FadeOutDarkScreen(1);
}

void SceneStartSetting::PrepareHome() const {
    UIManager::Instance()->ShowUIForm<HomePanel>();
    // What was won and not yet booked waits in its save.
    BattleResultRewardDetailPanel::needShow = false;
    BattleManager::TempResourceManager().ClearData(false);
    PlayerStartPos::needSetPlayerPos = false;
    TouchControllerManager::instance->ShowTouchController(false, true);
}

void SceneStartSetting::PrepareRestRoom() const {
    Ref<UIManager> ui = UIManager::Instance();
    // A room that was started by itself has no save to book the gains in.
    bool hasSave = HasCurrentPlot();
    bool hasResults = BattleResultRewardDetailPanel::needShow;
    if (hasSave && hasResults) ui->ShowUIForm<BattleResultRewardDetailPanel>();
    if (hasSave) UnlockFansPanel::PresentWaiting();
    // Those of the tutorial aren't shown.
    BattleTempResourceManager& gains = BattleManager::TempResourceManager();
    if (hasSave && !hasResults && gains.isOver) gains.Book();
    if (!HudHintManager::instance) return;
    HudHintManager::instance->ShowPlotHudHint();
    HudHintManager::instance->ShowFishHudHintItemWhenLose();
}

void SceneStartSetting::PrepareBattle() const {
    Ref<UIManager> ui = UIManager::Instance();
    ui->ShowUIForm<PlayerStatusPanel>();
    if (sceneType == SceneType::PerformanceMatch) ui->ShowUIForm<PerformanceMatchInfoPanel>();
    // Hidden until the show is over.
    TouchControllerManager::instance->ShowTouchController(false, false);
}

// The shows start the battle when they are over.
void SceneStartSetting::BeginBattle() const {
    if (StartMovie) {
        StartMovie->PlayMovie();
    } else if (Ref<Battle14PlotController> plot = FlowchartPlotController()) {
        plot->PlayMovie();
    } else {
        BattleManager::instance->StartBattle();
    }
}
