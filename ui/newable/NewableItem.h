#pragma once

#include "engine/ui/UIHandlers.h"
#include "ui/newable/NewableBase.h"

#include <functional>

// A badge that goes once its item has been looked at: clicked, with a gamepad selected, or shown in its list for a
// moment. Otherwise whoever wins much would wear badges for ever.
class NewableItem : public NewableBase, public PointerHandler, public SelectionHandler {
public:
    // Off: instead of a selection, its toggle turning on or its button clears it.
    bool isSelectable = true;

    // Runs when the player has cleared the badge; the owner notes it in the save.
    NewableItem& SetCallback(std::function<void()> newableChangedCallback);

    void OnCreate() override;
    void OnPointerClick(const PointerEvent&) override { ChangeNewable(); }
    void OnSelect() override;
    void OnUpdate() override;
    void OnDisable() override;

private:
    bool HasBeenListed() const { return listedFor >= 2.5f; }
    void ChangeNewable();
    void OnToggled(bool on);
    std::function<void()> callback;
    float listedFor = 0;   // real seconds
};
