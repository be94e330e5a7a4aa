#include "engine/animation/Animator.h"
#include "engine/ui/CanvasGroup.h"

namespace {

// A state that brings the canvas group of its object from where it is to a new alpha.
class FadeForm : public StateBehaviour {
public:
    float to = 1;

    void OnEnter(const StateInfo&) override {
        from = Group().alpha;
        isDone = false;
    }
    // Once it is there, the group belongs to others again.
    void OnUpdate(const StateInfo& state) override {
        if (isDone) return;
        isDone = state.time >= 1;
        Group().alpha = Lerp(from, to, Clamp01(state.time));
    }

private:
    CanvasGroup& Group() { return CanvasGroup::Of(*animator->object); }
    float from = 0;
    bool isDone = false;
};
REGISTER_RECORD(FadeForm) { Field("to", &FadeForm::to); }

}   // namespace
