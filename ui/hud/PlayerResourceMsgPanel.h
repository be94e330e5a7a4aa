#pragma once

#include "engine/Component.h"

class Label;

// The player's gold as a plain number.
class PlayerResourceMsgPanel : public Component {
public:
    static inline Ref<PlayerResourceMsgPanel> instance;
    Ref<Label> GoldValue;   // may be missing

    void OnCreate() override { instance = this; }
    void OnStart() override;

private:
    void ShowGold(int gold);
};
