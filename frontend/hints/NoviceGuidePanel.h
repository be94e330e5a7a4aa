#pragma once

#include "core/config/widgets/HintPartBase.h"
#include "ui/framework/BaseUIForm.h"

// The hints on the controls in the tutorial. All are hidden until the story shows them.
class NoviceGuidePanel : public BaseUIForm {
public:
    Ref<HintPartBase> MoveHint, ActionHint, UseFHint, CompleteFHint;

    void OnAwake() override;
};
