#include "ui/framework/UIAnimationEndEvent.h"

#include "engine/animation/Animator.h"
#include "ui/framework/BaseUIForm.h"

REGISTER_RECORD(UIAnimationEndEvent) { Field("eventName", &UIAnimationEndEvent::eventName); }

void UIAnimationEndEvent::OnUpdate(const StateInfo& state) {
    if (state.time >= 1) Send();
}

// The form may switch its object off on this, which leaves the state and ends up here again.
void UIAnimationEndEvent::Send() {
    if (std::exchange(hasSent, true)) return;
    if (Ref<BaseUIForm> form = animator->Get<BaseUIForm>()) form->OnReceivedAnimaitonEvent(eventName);
}
