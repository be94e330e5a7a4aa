#pragma once

#include "engine/Component.h"

class Toggle;

// Of its toggles at most one is on. Toggles name their group and join while they are active.
class ToggleGroup : public Component {
public:
    bool allowsNone = false;   // the player may turn off the one that is on

    bool IsAnyOn() const { return bool(FirstOn()); }
    Ref<Toggle> FirstOn() const;
    std::vector<Ref<Toggle>> AllOn() const;
    std::vector<Ref<Toggle>> Toggles() const;   // in the order in which they joined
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
