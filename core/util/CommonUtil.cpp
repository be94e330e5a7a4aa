#include "core/util/CommonUtil.h"

#include "engine/Engine.h"
#include "frontend/ConfirmPanel.h"

namespace CommonUtil {

void DelayFrameDoAction(int frameCount, std::function<void()> action) {
    Timers::AfterFrames(frameCount, std::move(action));
}
Timer DelaySecondDoAction(float delay, std::function<void()> action, bool ignoreTimeScale) {
    return ignoreTimeScale ? Timers::AfterReal(delay, std::move(action)) : Timers::After(delay, std::move(action));
}
Routine DelayDoAction(float delayTime, std::function<void()> action) {
    co_await Seconds(delayTime);
    if (action) action();
}
Routine DelayDoActionWithRealTimeCoroutine(float delayTime, std::function<void()> action) {
    co_await RealSeconds(delayTime);
    if (action) action();
}
Ref<ConfirmPanel> ShowQuitGamePanel() { return nullptr; }
void QuitGame() { Engine::Quit(); }
void SetFlowchartLanguage(const std::string&) {}

}   // namespace CommonUtil
