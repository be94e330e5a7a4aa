#pragma once

#include "battle/rest/workout/WorkoutGame.h"
#include "ui/framework/BaseUIForm.h"

class Label;
class Rect;

// Shows the workout game over the player's head.
class WorkoutQtePanel : public BaseUIForm {
public:
    Ref<Rect> bar;
    Ref<Rect> marker, zone;   // slide along it
    Ref<Label> m_ScoreText, m_HighestScoreText;

    WorkoutGame workoutGame;

    void SetGameType(GameType type) { m_GameType = type; }   // in the frame in which it is shown
    void PauseOrResume(bool pause);

    void OnAwake() override;
    void OnShow() override;
    void OnLateUpdate() override;

private:
    Routine Begin();
    Routine End();
    void CheckResult(bool isHit);
    void Slide(Rect& part, float value) const;

    GameType m_GameType = GameType::Barbell;
};
