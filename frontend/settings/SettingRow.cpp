#include "frontend/settings/SettingRow.h"

#include "core/config/SettingManager.h"
#include "engine/Log.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"

REGISTER_COMPONENT(SettingRow) { Field("setting", &SettingRow::setting); }

Ref<Control> SettingRow::GetControl() const { return object->GetBelow<Control>(Which::All); }

template <class T>
static Setting<T>* Find(const SettingRow& row) {
    auto* found = dynamic_cast<Setting<T>*>(SettingManager::GetSettings().Find(row.setting));
    if (!found) Log::ErrorOnce(row.Describe() + ": there is no such setting as '" + row.setting + "'");
    return found;
}

void SettingRow::Bind() {
    if (Ref<Slider> slider = object->GetBelow<Slider>(Which::All)) {
        slider->onChanged.Add(this, [this](float value) {
            if (Setting<int>* number = Find<int>(*this)) *number = static_cast<int>(value);
        });
    }
    if (Ref<Toggle> toggle = object->GetBelow<Toggle>(Which::All)) {
        toggle->onChanged.Add(this, [this](bool isOn) {
            if (Setting<bool>* choice = Find<bool>(*this)) *choice = isOn;
        });
    }
}

void SettingRow::Show() {
    if (Ref<Slider> slider = object->GetBelow<Slider>(Which::All)) {
        if (Setting<int>* number = Find<int>(*this)) slider->SetValue(static_cast<float>(number->Value()));
    }
    if (Ref<Toggle> toggle = object->GetBelow<Toggle>(Which::All)) {
        if (Setting<bool>* choice = Find<bool>(*this)) toggle->SetOnSilently(choice->Value());
    }
}
