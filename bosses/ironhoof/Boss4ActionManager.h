#pragma once

#include "units/actions/ActionManagerBase.h"

// Ironhoof's stomps and the steam that it blows out sideways.
class Boss4ActionManager : public ActionManagerBase {
public:
    std::vector<Ref<SceneObject>> FxLists;   // off after each stomp

    void KeyEvent_StampLF() { ActiveAttackObj("StampAttackLF"); }
    void KeyEvent_StampRF() { ActiveAttackObj("StampAttackRF"); }
    void KeyEvent_StampLB() { ActiveAttackObj("StampAttackLB"); }
    void KeyEvent_StampRB() { ActiveAttackObj("StampAttackRB"); }
    void KeyEvent_BothSidePush() { ActiveAttackObj("SidePush"); }
    void ShutDowShowEffect();

    void OnStateExitEvent(const std::string& eventName) override;
};
