#include "battle/rest/workout/WorkoutQtePanel.h"

#include "core/save/GameSaveDataManager.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerUnit.h"
#include "ui/hud/FloatingTextCreater.h"

REGISTER_COMPONENT(WorkoutQtePanel) {
    Field("bar", &WorkoutQtePanel::bar);
    Field("marker", &WorkoutQtePanel::marker);
    Field("zone", &WorkoutQtePanel::zone);
    Field("score", &WorkoutQtePanel::m_ScoreText);
    Field("highScore", &WorkoutQtePanel::m_HighestScoreText);
}

void WorkoutQtePanel::OnAwake() {
    willHideTouchController = true;
    GameSaveDataManager::Instance().AutoGenerateTempSaveData();   // for a stand that shows the form
    WorkoutGame::OnCheckResult.Add(this, &WorkoutQtePanel::CheckResult);
    workoutGame.onCurrentValue.Add(this, [this](float value) { Slide(*marker, value); });
    workoutGame.onCheckOffset.Add(this, [this](float offset) { Slide(*zone, offset + 0.5f); });
    workoutGame.onScoreChanged.Add(this, [this](int score) {
        m_ScoreText->SetText(std::to_string(score));
        m_HighestScoreText->SetText(std::to_string(workoutGame.highestScore));
    });
}

void WorkoutQtePanel::Slide(Rect& part, float value) const {
    part.SetAnchoredPosition({(value - 0.5f) * bar->Size().x, 0});
}

void WorkoutQtePanel::OnShow() {
    BaseUIForm::OnShow();
    StartRoutine(Begin());
}

// The camera may still be on its way when the game begins.
void WorkoutQtePanel::OnLateUpdate() {
    if (Ref<PlayerUnit> player = PlayerUnit::Current()) {
        bar->Above()->SetScreenPosition(
            FloatingTextCreater::ScreenPoint(player->Position() + Up * WorkoutGame::AboveWeights));
    }
}

Routine WorkoutQtePanel::Begin() {
    co_await EndOfFrame();
    workoutGame.StartGame(m_GameType);
    bar->object->SetActive(true);
}

void WorkoutQtePanel::PauseOrResume(bool pause) {
    if (pause) return workoutGame.PauseGame();
    workoutGame.ResumeGame();
    bar->object->SetActive(true);
}

void WorkoutQtePanel::CheckResult(bool isHit) {
    PauseOrResume(true);
    if (!isHit) StartRoutine(End());
}

Routine WorkoutQtePanel::End() {
    co_await EndOfFrame();
    bar->object->SetActive(false);
    co_await RealSeconds(1);
    workoutGame.GameOver();
    Close();
}
