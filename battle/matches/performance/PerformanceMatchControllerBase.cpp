#include "battle/matches/performance/PerformanceMatchControllerBase.h"

#include "battle/BattleManager.h"
#include "battle/matches/performance/PerformanceMatchInfoPanel.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(PerformanceMatchControllerBase) { Field("info", &PerformanceMatchControllerBase::infoID); }

void PerformanceMatchControllerBase::OnStart() {
    BattleManager::OnBattleStarted.Add(this, &PerformanceMatchControllerBase::OnGameStarted);
    m_InfoPanel = UIManager::Instance()->GetUIForm<PerformanceMatchInfoPanel>();
}

void PerformanceMatchControllerBase::OnGameStarted() {
    m_HasStarted = true;
    m_HasWin = false;
    SetProgress(0);
    if (m_InfoPanel) m_InfoPanel->SetMatchInfoByIndex(infoID);
}

void PerformanceMatchControllerBase::SetProgress(float value) {
    m_Progress = Clamp01(value);
    if (m_InfoPanel) m_InfoPanel->ShowProgress(m_Progress);
    if (m_Progress < 1 || m_HasWin) return;
    m_HasWin = true;
    BattleManager::instance->Win();
}
