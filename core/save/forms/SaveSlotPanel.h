#pragma once

#include "engine/ResetAtStop.h"
#include "ui/framework/BaseUIForm.h"

#include <vector>

class Button;
class Label;
class SaveSlot;

// The form with the three save slots.
class SaveSlotPanel : public BaseUIForm {
public:
    static inline bool isNewGame = false;   // whoever opens the form says what for
    static inline const ResetAtStop reset{isNewGame};

    Ref<Button> backButton;
    Ref<Label> titleLabel, hintLabel;

    const std::vector<Ref<SaveSlot>>& SaveSlots() const { return saveSlots; }

    void OnAwake() override;
    void OnShow() override;

private:
    std::vector<Ref<SaveSlot>> saveSlots;
};
