/*
 * Lets a state of the player show or hide a touch button. Entering and leaving both go through
 * Show, which checks the moment and the condition, then passes the request to the controls, if
 * there are any.
 */
#include "player/input/TouchButtonControl.h"

REGISTER_RECORD(TouchButtonControl) {
    Field("on", &TouchButtonControl::eventFilter);
    Field("if", &TouchButtonControl::specialAnimatorBoolParameterName);
    Field("show", &TouchButtonControl::show);
    Field("counts", &TouchButtonControl::needCount);
    Field("button", &TouchButtonControl::buttonType);
    Field("move", &TouchButtonControl::buttonSpriteType);
}

void TouchButtonControl::OnEnter(const StateInfo&) { Show(EventFilter::OnStateEnter, show); }
void TouchButtonControl::OnExit(const StateInfo&) { Show(EventFilter::OnStateExit, !show); }

void TouchButtonControl::Show(EventFilter moment, bool isShown) const {
    // The filter is a set of bits, so one value can answer to both moments.
    bool isMoment = (static_cast<int>(eventFilter) & static_cast<int>(moment)) != 0;
    const std::string& condition = specialAnimatorBoolParameterName;
    if (!isMoment || (!condition.empty() && !animator->Bool(condition))) return;
    if (Ref<TouchControllerManager> controls = TouchControllerManager::instance)
        controls->ShowButton(buttonType, isShown, buttonSpriteType, needCount);
}
