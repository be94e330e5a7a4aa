#pragma once

#include "units/actions/ActionManagerBase.h"

class Rena;

// How a model of the drone attacks; beside its animator, whose attack has the two key events. Its hits count as
// those of the drone's owner.
class RenaActionManagerBase : public ActionManagerBase {
public:
    void SetIn(Ref<Rena> drone);

    void OnSetIn() override;
    virtual void KeyEvent_DoAttack() {}
    virtual void KeyEvent_StopAttack();

protected:
    Ref<Rena> m_Rena;
    Ref<AtkActionController> attacks;   // of a model with hit boxes
};
