/*
 * Keeps the toggles that joined and answers two questions for Toggle::Change: whether one may go
 * off, and which others must. The group never sets a value itself but calls back into the toggles,
 * so their children and events follow.
 */
#include "engine/ui/controls/ToggleGroup.h"

#include "engine/ui/controls/Toggle.h"

REGISTER_COMPONENT(ToggleGroup) {
    Field("allowsNone", &ToggleGroup::allowsNone);
    Operation("TurnAllOff", &ToggleGroup::TurnAllOff);
}

std::vector<Ref<Toggle>> ToggleGroup::GetAllToggles() const {
    std::vector<Ref<Toggle>> present;
    for (const Ref<Toggle>& toggle : members) {
        // Toggles that are gone or not running are left out here, though they stay members.
        if (toggle && toggle->IsRunning()) present.push_back(toggle);
    }
    return present;
}

std::vector<Ref<Toggle>> ToggleGroup::AllOn() const {
    std::vector<Ref<Toggle>> found = GetAllToggles();
    std::erase_if(found, [](const Ref<Toggle>& toggle) { return !toggle->IsOn(); });
    return found;
}

Ref<Toggle> ToggleGroup::GetCurrentSelectToggle() const {
    std::vector<Ref<Toggle>> found = AllOn();
    return found.empty() ? nullptr : found.front();
}

void ToggleGroup::TurnAllOff() {
    // Otherwise MayTurnOff would refuse the last one that is on.
    bool kept = std::exchange(allowsNone, true);
    // Goes through a copy, as a listener may make toggles join or leave meanwhile.
    for (const Ref<Toggle>& toggle : std::vector<Ref<Toggle>>(members)) {
        if (toggle) toggle->SetOn(false);
    }
    allowsNone = kept;
}

void ToggleGroup::Join(Toggle& toggle) {
    std::erase_if(members, [](const Ref<Toggle>& member) { return !member; });
    members.push_back(&toggle);
}

void ToggleGroup::Leave(Toggle& toggle) { std::erase(members, Ref<Toggle>(&toggle)); }

// Without `allowsNone`, a toggle may go off only while another member is on, running or not.
bool ToggleGroup::MayTurnOff(const Toggle& toggle) const {
    if (allowsNone) return true;
    return std::any_of(members.begin(), members.end(), [&](const Ref<Toggle>& member) {
        return member && member.Get() != &toggle && member->IsOn();
    });
}

void ToggleGroup::TurnOthersOff(const Toggle& chosen, bool tell) {
    for (const Ref<Toggle>& toggle : std::vector<Ref<Toggle>>(members)) {
        // Checked when its turn comes, since the events of earlier ones may have changed it.
        if (!toggle || toggle.Get() == &chosen || !toggle->IsOn()) continue;
        toggle->Change(false, tell);
    }
}
