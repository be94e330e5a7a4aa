#pragma once

#include "engine/Component.h"

class Label;
struct SwordProperty;

// The numbers of the workshop's sword, how a part that is tried would change them, and the buffs of its suits.
class SwordInfoPanel : public Component {
public:
    Ref<Label> attackLabel, criChanceLabel, defenceLabel, hpLabel, buffDescLabel;

    void OnCreate() override;
    void OnEnable() override;

private:
    void Show(const SwordProperty& committed, const SwordProperty& previewed);
    void ShowBuffs();
};
