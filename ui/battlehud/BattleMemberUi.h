#pragma once

#include "engine/Component.h"

class Label;

// Who fights whom: the names of the player and the first boss.
class BattleMemberUi : public Component {
public:
    Ref<Label> P1NameText, P2NameText;
    Ref<Label> VsText;   // between them

    void UpdateUi();

    void OnStart() override;

private:
    Routine ShowLater();
};
