#pragma once

#include "engine/Component.h"

#include <string>
#include <vector>

// Shows forms to be looked at, one after the other; the Menu action brings back the last one.
class FormStand : public Component {
public:
    std::vector<std::string> forms;
    std::string language = "zh-CN";
    float seconds = 2;   // for each

    void OnStart() override;
    void OnUpdate() override;

private:
    Routine ShowAll();
};
