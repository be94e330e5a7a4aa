#pragma once

#include "player/input/TouchControllerManager.h"
#include "units/actions/behaviours/ParameterBehaviours.h"

// A state of the player that shows or hides an on-screen button. Left, it does the opposite:
//
//     "Air": { ..., "TouchButtonControl": { "on": "Both", "button": "JumpAttackButton", "counts": true } }
class TouchButtonControl : public StateBehaviour {
public:
    EventFilter eventFilter = EventFilter::OnStateEnter;
    std::string specialAnimatorBoolParameterName;   // has to be true; empty: none
    bool show = true;
    bool needCount = false;   // several states may ask for it; blends enter one before they leave the other
    TouchControllerManager::ButtonType buttonType{};
    TouchControllerManager::ButtonSpriteType buttonSpriteType{};

    void OnEnter(const StateInfo&) override;
    void OnExit(const StateInfo&) override;

private:
    void Show(EventFilter moment, bool isShown) const;
};
