#pragma once

#include "engine/ui/UIHandlers.h"
#include "ui/newable/NewableBase.h"

#include <functional>

// A badge that goes once its item is used: clicked, or with a gamepad selected.
class NewableItem : public NewableBase, public PointerHandler, public SelectionHandler {
public:
    // Off: instead of a selection, its toggle turning on or its button clears it.
    bool isSelectable = true;

    // Runs when the player has cleared the badge; the owner notes it in the save.
    NewableItem& SetCallback(std::function<void()> newableChangedCallback);

    void OnCreate() override;
    void OnPointerClick(const PointerEvent&) override { ChangeNewable(); }
    void OnSelect() override;

private:
    void ChangeNewable();
    void OnToggled(bool on);
    std::function<void()> callback;
};
