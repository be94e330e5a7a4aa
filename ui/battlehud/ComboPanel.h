#pragma once

#include "ui/framework/BaseUIForm.h"

class Label;

// A number that pops whenever it changes.
class ComboPanel : public BaseUIForm {
public:
    static inline Ref<ComboPanel> instance;
    Ref<Label> ComboText;

    void ChangeKillNumber(int num);

    void OnAwake() override;

private:
    float originFontSize = 0;
};
