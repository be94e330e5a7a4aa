#pragma once

#include "engine/Component.h"

class Toggle;

// Of its toggles at most one is on, hidden ones included. Toggles name their group themselves.
class ToggleGroup : public Component {
public:
    bool allowsNone = false;   // the player may turn off the one that is on

    // The active ones, in the order in which they joined.
    std::vector<Ref<Toggle>> GetAllToggles() const;
    std::vector<Ref<Toggle>> AllOn() const;
    Ref<Toggle> GetCurrentSelectToggle() const;
    bool IsAnyOn() const { return bool(GetCurrentSelectToggle()); }
    // With their events, whatever `allowsNone` says.
    void TurnAllOff();

private:
    friend class Toggle;
    void Join(Toggle& toggle);
    void Leave(Toggle& toggle);
    bool MayTurnOff(const Toggle& toggle) const;
    void TurnOthersOff(const Toggle& chosen, bool tell);

    std::vector<Ref<Toggle>> members;
};
