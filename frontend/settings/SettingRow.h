#pragma once

#include "engine/Component.h"

class Control;

// A row of the settings: the slider or switch on or below its object shows one of them, and changes it.
//
//     { "name": "effectDisplayToggle", "template": "SettingSwitch", "SettingRow": { "setting": "effectDisplay" } }
class SettingRow : public Component {
public:
    std::string setting;   // its name in the file of the settings

    Ref<Control> GetControl() const;
    void Bind();   // once
    void Show();   // what counts now
};
