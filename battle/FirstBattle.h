#pragma once

#include "engine/Component.h"

// Stands in the scene of the first battle: won or lost, the story goes on after it.
class FirstBattle : public Component {
public:
    void OnCreate() override;

private:
    void OnBattleStarted();
    static void ShowControls();
};
