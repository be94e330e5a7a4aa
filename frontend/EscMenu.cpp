#include "frontend/EscMenu.h"

#include "battle/Battle0PlotController.h"
#include "battle/Battle14PlotController.h"
#include "battle/BattleManager.h"
#include "core/config/AudioEventDefine.h"
#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/CurrentPlot.h"
#include "core/startup/SceneStartSetting.h"
#include "core/startup/SceneSwitchManager.h"
#include "core/time/TimeManager.h"
#include "core/util/CommonUtil.h"
#include "engine/sound/Sound.h"
#include "engine/ui/controls/Button.h"
#include "frontend/ConfirmPanel.h"
#include "frontend/battles/BattleLaunch.h"
#include "frontend/controls/ControlSettingsPanel.h"
#include "frontend/settings/GameSettingsPanel.h"
#include "player/PlayerManager.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UIManager.h"
#include "ui/selection/SelectableFrame.h"

REGISTER_COMPONENT(EscMenu) {
    Field("continueGameButton", &EscMenu::continueGameButton);
    Field("retryBattleButton", &EscMenu::retryBattleButton);
    Field("gameSettingsButton", &EscMenu::gameSettingsButton);
    Field("backHomeButton", &EscMenu::backHomeButton);
    Field("backToRestRoomButton", &EscMenu::backToRestRoomButton);
    Field("showAudio", &EscMenu::showAudio);
    Operation("OpenControlSettings", &EscMenu::OpenControlSettings);
    Operation("ExitGame", &EscMenu::ExitGame);
}

// It can only be left for the home menu.
static bool IsFirstBattle() { return Battle0PlotController::IsFirstRun(); }

void EscMenu::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    willHideTouchController = true;
    RegistButtons();
}

void EscMenu::RegistButtons() {
    continueGameButton->onClick.Add(this, &EscMenu::Continue);
    retryBattleButton->onClick.Add(this, &EscMenu::RetryBattle);
    gameSettingsButton->onClick.Add(this, &EscMenu::OpenGameSettings);
    backToRestRoomButton->onClick.Add(this, &EscMenu::BackToRestRoom);
    if (IsFirstBattle()) backHomeButton->onClick.Add(this, &EscMenu::BackHome);
}

void EscMenu::OnShow() {
    BaseUIForm::OnShow();
    Time::SetPaused(true);   // holds also when a slow motion ends meanwhile
    TimeManager::instance->Pause();
    Sound::Post(AudioEventDefine::PAUSE, AudioEventDefine::CommonObject());
    Sound::Post(showAudio, object);   // after the pause, which would hold it back until the menu closes
    PlayerInputManager::SetPlayerActionEnabled(false);
    ShowButtonsOfScene();
}

void EscMenu::ShowButtonsOfScene() {
    auto show = [](const Ref<Button>& button, bool value) { button->object->SetActive(value); };
    show(continueGameButton, true);
    show(gameSettingsButton, true);
    show(backHomeButton, false);
    Ref<SceneStartSetting> scene = SceneStartSetting::instance;
    if (!scene) return;
    if (scene->sceneType == SceneType::BattleScene) {
        // Once it is won a retry would cost the player what it has brought, and a defeat the story's
        // progress.
        bool isOver = BattleManager::instance && BattleManager::instance->hasEnd;
        bool canRetry = !isOver && !IsFirstBattle() && !BattleManager::IsBossRush() &&
                        !SceneStartSetting::IsNoviceScene() && !BattleManager::isDailyChallengeBattle;
        show(retryBattleButton, canRetry);
        // The last scene leads to the title, and nobody is defeated in it any more.
        Ref<Battle14PlotController> finale = SceneStartSetting::FlowchartPlotController();
        show(backToRestRoomButton, !IsFirstBattle() && !(finale && finale->HasKeptVictory()));
        show(backHomeButton, IsFirstBattle());
    } else if (scene->sceneType == SceneType::RestScene) {
        show(retryBattleButton, false);
        show(backToRestRoomButton, false);
    } else if (scene->sceneType == SceneType::PerformanceMatch ||
               scene->sceneType == SceneType::ChallengeMatch) {
        show(retryBattleButton, false);
        show(backToRestRoomButton, true);
    }
}

void EscMenu::OnHide() {
    BaseUIForm::OnHide();
    Time::SetPaused(false);
    TimeManager::instance->Resume();
    Sound::Post(AudioEventDefine::RESUME, AudioEventDefine::CommonObject());
    PlayerInputManager::SetPlayerActionEnabled(true);
    SelectableFrame::Clear();
}

void EscMenu::OnUpdate() {
    BaseUIForm::OnUpdate();
    if (!IsShow()) return;
    // A dialog that closes over the menu switches them on.
    PlayerInputManager::SetPlayerActionEnabled(false);
    bool isPressed = PlayerInputManager::GetButtonDown(InputConsts::Skip) ||
                     PlayerInputManager::GetButtonDown(InputConsts::ExtraCancel);
    if (isPressed && HasFocus()) Close();
}

// --- Its buttons

void EscMenu::Continue() { Close(); }
void EscMenu::OpenGameSettings() { UIManager::Instance()->ShowUIForm<GameSettingsPanel>(); }
void EscMenu::OpenControlSettings() { UIManager::Instance()->ShowUIForm<ControlSettingsPanel>(); }

// The final battle goes on when the desk has fallen, and has an end of its own.
static bool IsInFinale() {
    Ref<Battle14PlotController> story = SceneStartSetting::FlowchartPlotController();
    return BattleManager::instance->hasEnd && story && !story->IsWon();
}

// Then all is in the save.
static bool IsFightOver() {
    return !BattleManager::instance || (BattleManager::instance->hasEnd && !IsInFinale());
}

void EscMenu::ExitGame() {
    Ref<ConfirmPanel> question = CommonUtil::ShowQuitGamePanel();
    if (question && !IsFightOver())
        question->SetContent(L10NManager::GetCurrentL10NContentByKey("EscMenu.Quit.Content"));
}

void EscMenu::RetryBattle() {
    int bossIndex = BattleManager::instance ? BattleManager::instance->CurrentBossIndex() : -1;
    if (bossIndex == -1) return Close();
    auto repeat = [self = Ref(this), bossIndex] {
        self->Close();
        BattleLaunch::Repeat(bossIndex);
    };
    if (IsFightOver()) return repeat();
    ConfirmPanel::Ask({.title = "EscMenu.Retry",
                       .content = "EscMenu.ConfirmPanel.Comfirm.Retry.Content",
                       .onConfirm = repeat,
                       .mustBeRead = true});
}

void EscMenu::BackToRestRoom() {
    if (IsFightOver()) {
        SceneSwitchManager::LoadScene(SceneType::RestScene);
        Close();
        return;
    }
    ConfirmPanel::Ask({.title = "EscMenu.ConfirmPanel.Comfirm.Title",
                       .content = "EscMenu.ConfirmPanel.Comfirm.BackRest.Content",
                       .onConfirm = [self = Ref(this)] { self->LeaveBattle(); },
                       .mustBeRead = true});
}

// Nothing kills the player there any more. He keeps what he has picked up.
static void GiveUpFinale() {
    BattleTempResourceManager& gains = BattleManager::TempResourceManager();
    if (gains.isDirivaMode) BattleManager::SetCheatMode(true);   // good for a victory
    BattleResults lost;
    lost.isOver = lost.isMatchLose = true;
    lost.lastBattleScore = BattleScoreChecker::LOSE_SCORE;
    lost.foughtBossID = gains.foughtBossID;
    lost.lastBattleTime = gains.lastBattleTime;
    // The reward of the first victory is still to come.
    const int id = BattleManager::currentChallengeId;
    const auto* battle = GameConfig::BattleInfoDataDic().Find(id);
    if (HasCurrentPlot() && battle && gains.lastGetBasicGold == (*battle)->basicGoldCount)
        std::erase(CurrentPlot().passedBattleChallengeIDList, id);
    static_cast<BattleResults&>(gains) = lost;
    SceneSwitchManager::LeaveForRestRoom();
}

// The battle is lost by the player's death, which nothing may prevent.
void EscMenu::LeaveBattle() {
    if (IsInFinale()) {
        GiveUpFinale();
        return Close();
    }
    BattleManager::instance->isForceQuiteMatch = true;
    if (Ref<UnitBase> player = PlayerManager::instance ? PlayerManager::instance->PlayerUnit() : nullptr) {
        player->InvincibleState.SetState(true, false);
        player->WaitReBirthState.SetState(false, false);
        // The menu may have opened in the frame of the last blow, and he may be about to rise by a kit.
        player->IsDead() ? player->ContinueDeadAction(true) : player->SetDead();
    }
    Close();
}

void EscMenu::BackHome() {
    auto leave = [self = Ref(this)] {
        SceneSwitchManager::LoadScene(SceneType::HomeScene);
        self->Close();
    };
    if (IsFightOver()) return leave();
    ConfirmPanel::Ask({.title = "EscMenu.ConfirmPanel.Comfirm.Title",
                       .content = "EscMenu.ConfirmPanel.Comfirm.BackHome.Content",
                       .onConfirm = leave,
                       .mustBeRead = true});
}
