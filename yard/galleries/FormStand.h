#pragma once

#include "engine/Component.h"
#include "swordcasting/BackpackData.h"

#include <string>
#include <vector>

// Shows forms to be looked at, one after the other, in each language; the Menu action brings back the last one. Those that tell
// what was won have something to tell.
class FormStand : public Component {
public:
    std::vector<std::string> forms;
    std::vector<std::string> languages;                             // empty: all that the game speaks
    float seconds = 2;                                              // for each form and language
    int boss = 1;                                                   // that was beaten
    std::vector<int> items{BackpackData::FIRST_AID_KIT_ID, 3021};   // that GetItemPanel presents

    void OnStart() override;
    void OnUpdate() override;

private:
    void PretendVictory() const;
    void Show(const std::string& form) const;
    Routine ShowAll();
};
