#pragma once

#include "engine/Component.h"

class Button;
class FansSlot;

// The cards of the four seats.
class FansSlotPanel : public Component {
public:
    Ref<Button> configFansButton;

    const std::vector<Ref<FansSlot>>& FansSlots() const { return fansSlots; }
    Ref<FansSlot> CurrentSelectedFansSlot() const;   // may be absent
    // Into the save as well. A fan who sat elsewhere leaves that seat empty.
    void Seat(FansSlot& slot, int fansId);
    void OnConfigButtonClick();

    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;

private:
    std::vector<Ref<FansSlot>> fansSlots;
    long freeSinceFrame = 0;   // the press that closes the list must not open it again
};
