#include "battle/rest/workout/WorkoutGame.h"

#include "battle/rest/RestRoomManager.h"
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"
#include "core/startup/AchievementManager.h"
#include "engine/Random.h"
#include "engine/data/Format.h"
#include "engine/services/Analytics.h"
#include "engine/services/Service.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "engine/ui/UI.h"
#include "player/PlayerUnit.h"
#include "player/input/PlayerInputManager.h"
#include "social/KorvaleSystem.h"
#include "swordcasting/BackpackData.h"
#include "ui/hud/FloatingText.h"
#include "ui/hud/FloatingTextCreater.h"
#include "ui/rewards/GetItemPanel.h"

#include <utility>

void WorkoutGame::SetCurrentValue(float value) {
    m_CurrentValue = value;
    onCurrentValue(value);
}

void WorkoutGame::SetCheckOffset(float offset) {
    m_CheckOffset = offset;
    onCheckOffset(offset);
}

int& WorkoutGame::SavedHighScore() const {
    GamePlotData& plot = CurrentPlot();
    return IsBarbell() ? plot.barbellHighScore : plot.dumbbellHighScore;
}

void WorkoutGame::StartGame(GameType type) {
    m_GameType = type;
    SetCurrentValue(0);
    SetCheckOffset(0);
    highestScore = SavedHighScore();
    ResetCurrentScore();
    m_CurrentCombol = 1;
    slideSpeed = 1;
    const float spread = IsBarbell() ? 0.2f : 0.1f;
    randomRangeMin = 1 - spread;
    randomRangeMax = 1 + spread;
    StartUpdateValue();
    Service<Analytics>().Send("OpenWorkoutGame");
}

void WorkoutGame::ResumeGame() {
    m_CurrentValue = 0;   // nobody is told: it moves off at once
    StartUpdateValue();
}

void WorkoutGame::StartUpdateValue() {
    constexpr float WidestOffset = 0.3f;
    if (IsBarbell()) {
        Tween::To(this, &WorkoutGame::CheckOffset, &WorkoutGame::SetCheckOffset,
                  Random::Range(-WidestOffset, WidestOffset), 0.06f);
    }
    endValue = endValue == 0 ? 1 : 0;
    SetCurrentValue(1 - endValue);
    float loopDuration = IsBarbell() ? 3 : 3.5f;   // there and back
    m_Tween.Kill();
    m_Tween = Tween::To(this, &WorkoutGame::CurrentValue, &WorkoutGame::SetCurrentValue, endValue,
                        loopDuration / 2 / slideSpeed)
                  .Ease(Ease::InOutSine)
                  .Loops(Endless, Loop::ToAndFro)
                  .OnStep([this] { ReadInput(); });
}

void WorkoutGame::ReadInput() {
    if (duringWeightLifting || !PlayerInputManager::AnyKeyDown()) return;
    duringWeightLifting = true;
    InputAndCheck();
    PauseGame();
}

// Beside the messages, which count the new fans in the middle. He faces the camera.
static void ShowOverPlayer(const std::string& words, int size, float distance) {
    constexpr float Beside = 1.7f;
    Ref<PlayerUnit> player = PlayerUnit::Current();
    Ref<FloatingText> text = player ? FloatingTextCreater::Create() : nullptr;
    if (!text) return;
    text->SetTarget(player->object, true)
        .Set3DOffset(Up * WorkoutGame::AboveWeights - player->object->Right() * Beside);
    text->SetFontSize(size).SetDistance(distance).SetStayDuration(0.85f).Show(words);
}

bool WorkoutGame::InputAndCheck() {
    constexpr float Zone = 0.125f, PerfectZone = 0.035f;   // to either side
    slideSpeed = static_cast<float>(m_CurrentScore) / 100 * Random::Range(randomRangeMin, randomRangeMax) + 1;
    float off = std::abs(m_CurrentValue - 0.5f - m_CheckOffset);
    OnCheckResult(off <= Zone);
    if (off > Zone) {
        Sound::Post("Play_UI_Error");
        return false;
    }
    bool isPerfect = off <= PerfectZone;
    Sound::Post(isPerfect ? "Play_UI_NewSkin" : "Play_UI_ClickButton");
    m_CurrentCombol = isPerfect ? m_CurrentCombol + 1 : 1;
    int points = (m_CurrentScore / 50 + 1) * m_CurrentCombol;
    AddCurrentScore(points);
    ShowOverPlayer("+" + std::to_string(points), 50, isPerfect ? 165 : 145);
    if (isPerfect) {
        PlayerInputManager::SetVibration(0.4f, 0.15f, 0, 1);
        ShowOverPlayer(Format(UI::TextOf("Workout.Perfect"), m_CurrentCombol), 40, 120);
    }
    return true;
}

void WorkoutGame::AddCurrentScore(int points) {
    constexpr int TrophyScore = 100;
    m_CurrentScore += points;
    // Both are his at once: the window may be closed before the game is over.
    SavedHighScore() = highestScore = std::max(highestScore, m_CurrentScore);
    if (m_CurrentScore >= TrophyScore) WinTrophy();
    KorvaleSystem::AddFans(points, true);
    onScoreChanged(m_CurrentScore);
}

void WorkoutGame::ResetCurrentScore() {
    m_CurrentScore = 0;
    onScoreChanged(0);
}

int WorkoutGame::GameOver() {
    PauseGame();
    if (newTrophy != 0) {
        GetItemPanel::AddItemToDisplay(std::exchange(newTrophy, 0));
        if (RestRoomManager::instance) RestRoomManager::instance->RefreshItems();
    }
    GameSaveDataManager::Instance().SaveData(false);
    return m_CurrentScore;
}

void WorkoutGame::WinTrophy() {
    using Achievements = AchievementManager;
    Achievements::CheckAndUnlockAchievement(IsBarbell() ? Achievements::BARBELL : Achievements::DUMBBELL,
                                            Achievements::AchievementType::Instant);
    int trophy = IsBarbell() ? BackpackData::CRIT_2_BUFF : BackpackData::ATTACK_5_BUFF;
    BackpackData& backpack = BackpackData::Instance();
    if (!backpack.HasItem(trophy) && backpack.Add(trophy, 1) > 0) newTrophy = trophy;
}
