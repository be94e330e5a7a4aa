#pragma once

#include "engine/Component.h"

class SkillManager;

// Sets the skill yard up: a game in which all chips are unlocked, the HUD, and slots that follow the
// player's skills.
class SkillYard : public Component {
public:
    std::vector<std::string> take;   // what the player has from the start

    void OnStart() override;

private:
    void ShowSkillsLater();

    Ref<SkillManager> skills;
};
