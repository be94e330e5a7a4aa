#include "ui/effects/ScreenEffectController.h"

#include "engine/animation/Animator.h"

REGISTER_COMPONENT(ScreenEffectController) {
    Field("shouldTraceCount", &ScreenEffectController::shouldTraceCount);
    Operation("Show", &ScreenEffectController::Show);
    Operation("Hide", &ScreenEffectController::Hide);
}

void ScreenEffectController::Play(const char* state) { Get<Animator>()->Play(state); }

void ScreenEffectController::Show() {
    object->SetActive(true);
    Play("Show");
    ++showCount;
    isShow = true;
}

void ScreenEffectController::Hide() {
    showCount = std::max(showCount - 1, 0);
    if (shouldTraceCount && showCount > 0) return;
    Play("Hide");
    isShow = false;
}
