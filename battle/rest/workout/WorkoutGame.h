#pragma once

#include "engine/Event.h"
#include "engine/ResetAtStop.h"
#include "engine/tween/Tween.h"

enum class GameType { Barbell = 0, Dumbbell = 1 };

// The rules of the workout: a marker slides to and fro, and any key has to catch it in a zone. The middle of
// the zone builds a combo, each point is a fan, and the first miss ends the game.
class WorkoutGame : public Referable {
public:
    static inline Event<bool> OnCheckResult;   // for every press: whether it was a hit
    static inline const ResetAtStop reset{OnCheckResult};
    // Over the player's feet, and below the messages about new fans.
    static constexpr float AboveWeights = 2.8f;
    Event<int> onScoreChanged;
    Event<float> onCurrentValue, onCheckOffset;

    int highestScore = 0;
    float slideSpeed = 1;               // of the next attempt
    bool duringWeightLifting = false;   // presses don't count

    int Score() const { return m_CurrentScore; }
    float CurrentValue() const { return m_CurrentValue; }   // of the marker, 0 to 1
    void SetCurrentValue(float value);
    float CheckOffset() const { return m_CheckOffset; }   // of the zone from the middle
    void SetCheckOffset(float offset);

    void StartGame(GameType type);
    void PauseGame() { StopUpdateValue(); }
    void ResumeGame();   // with the marker at its start
    void StopUpdateValue() { m_Tween.Kill(); }
    void StartUpdateValue();   // the next attempt
    bool InputAndCheck();
    void AddCurrentScore(int points);
    void ResetCurrentScore();
    int GameOver();   // gives the score

private:
    bool IsBarbell() const { return m_GameType == GameType::Barbell; }
    int& SavedHighScore() const;
    void ReadInput();
    void WinTrophy();

    GameType m_GameType = GameType::Barbell;
    int m_CurrentScore = 0, m_CurrentCombol = 1;
    int newTrophy = 0;   // shown to him when the game is over
    float m_CurrentValue = 0, m_CheckOffset = 0;
    float endValue = 0;
    float randomRangeMin = 1, randomRangeMax = 1;   // how much the marker's speed varies
    Tween m_Tween;
};
