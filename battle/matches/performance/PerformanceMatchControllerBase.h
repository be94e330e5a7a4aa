#pragma once

#include "engine/Component.h"

class PerformanceMatchInfoPanel;

// Runs a show match: a bar fills, and the match is won when it is full. What fills it is up to the kind of match.
class PerformanceMatchControllerBase : public Component {
public:
    int infoID = 0;   // its name and its task, in cfg_PerformanceMatchInfo

    float Progress() const { return m_Progress; }
    void SetProgress(float value);   // 0 to 1
    bool IsRunning() const { return m_HasStarted && !m_HasWin; }
    virtual void OnGameStarted();

    void OnStart() override;

private:
    float m_Progress = 0;
    Ref<PerformanceMatchInfoPanel> m_InfoPanel;
    bool m_HasStarted = false, m_HasWin = false;
};
