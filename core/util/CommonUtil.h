#pragma once

#include "engine/Component.h"
#include "engine/Timers.h"

#include <functional>
#include <string>

class ConfirmPanel;

// Small helpers that every part of the game uses.
namespace CommonUtil {

// At the end of the frame that comes `frameCount` later; 0 is this frame.
void DelayFrameDoAction(int frameCount, std::function<void()> action);
Timer DelaySecondDoAction(float delay, std::function<void()> action, bool ignoreTimeScale = false);
// To be started as a routine of some object.
Routine DelayDoAction(float delayTime, std::function<void()> action);
Routine DelayDoActionWithRealTimeCoroutine(float delayTime, std::function<void()> action);

Ref<ConfirmPanel> ShowQuitGamePanel();
void QuitGame();
void SetFlowchartLanguage(const std::string& language);

}   // namespace CommonUtil
