/*
 * Turns settings into text and back, stores them in an INI file and announces changes. Each
 * setting enters itself in its owner's list on construction, and loading, saving, copying and
 * announcing walk that list. Texts from the file end in the same assignment that other code uses,
 * which compares, marks, stores and announces.
 */
#include "core/config/Settings.h"

#include "core/config/PropertyMonitor.h"
#include "engine/data/INIParser.h"
#include "engine/data/Text.h"
#include "engine/runtime/Guard.h"

#include <algorithm>
#include <stdexcept>

namespace {

std::string TextOf(const std::string& value) { return value; }
std::string TextOf(const ResolutionInfo& value) { return value.ToString(); }
std::string TextOf(int value) { return Text::Write(value); }
std::string TextOf(bool value) { return Text::Write(value); }

void Read(const std::string& text, std::string& value) { value = text; }
void Read(const std::string& text, ResolutionInfo& value) { value = ResolutionInfo::Parse(text); }
void Read(const std::string& text, int& value) {
    if (!Text::Read(text, value)) throw std::invalid_argument("类型转换出错：" + text + "==>int");
}
void Read(const std::string& text, bool& value) {
    if (!Text::Read(text, value)) throw std::invalid_argument("类型转换出错：" + text + "==>bool");
}

}   // namespace

SettingBase::SettingBase(Settings& owner, std::string name, SettingUse use)
    : name(std::move(name)), use(use), owner(owner) {
    // Settings declares `all` before its settings because the list must exist by now. The order of
    // declaration becomes the order of the list.
    owner.all.push_back(this);
}

template <class T>
void Setting<T>::operator=(const T& wanted) {
    // An equal value is neither marked nor announced, so a listener that sets the same value again
    // causes no endless loop.
    if (wanted == value) return;
    changed = true;
    if (owner.logChange) LogPropertyChange(name, TextOf(value), TextOf(wanted));
    // Logged before this line, while the old value is still there, and announced after it, so that
    // listeners read the new one.
    value = wanted;
    if (use != SettingUse::WhenApplied) owner.PropertyChanged(owner, name);
}

template <class T>
std::string Setting<T>::ToText() const {
    return TextOf(value);
}

template <class T>
void Setting<T>::SetText(const std::string& text) {
    // Read into a temporary, so a text that throws leaves the setting as it was. An empty text
    // gives 0, false or an empty string.
    T read{};
    if (!text.empty()) Read(text, read);
    *this = read;
}

// The members above are defined in this file only, so a Setting of another type needs its own line
// here to link.
template class Setting<int>;
template class Setting<bool>;
template class Setting<std::string>;
template class Setting<ResolutionInfo>;

SettingBase* Settings::Find(std::string_view name) const {
    auto found = std::ranges::find(all, name, &SettingBase::name);
    return found == all.end() ? nullptr : *found;
}

void Settings::Load() {
    if (fileName.Value().empty()) {
        Log::Warning("读取设置文件失败");
        return;
    }
    INIParser file;
    file.Open(fileName);
    for (SettingBase* setting : all) {
        if (setting->use == SettingUse::NotStored || !file.IsKeyExists(INI_SECTION_NAME, setting->name))
            continue;
        // Guarded one by one, so that a bad value doesn't keep the settings after it from loading.
        Guard::Run("a setting",
                   [&] { setting->SetText(file.ReadValue(INI_SECTION_NAME, setting->name, "")); });
    }
    // Assigning the loaded values has marked them as changed, though the file already has them.
    ClearDirtyPropertyDic();
    FileLoaded(*this);
}

void Settings::Save(bool onlyChanged) {
    INIParser file;
    file.Open(fileName);
    for (SettingBase* setting : all) {
        if (setting->use == SettingUse::NotStored || (onlyChanged && !setting->changed)) continue;
        // A language may be unset.
        std::string text = setting->ToText();
        if (!text.empty()) file.WriteValue(INI_SECTION_NAME, setting->name, text);
    }
    file.Close();
    // What could not be written is written by the next save.
    ClearDirtyPropertyDic();
}

void Settings::ForceApply() {
    for (SettingBase* setting : all) PropertyChanged(*this, setting->name);
}

void Settings::RestoreToOther(const Settings& other) {
    for (size_t i = 0; i < all.size(); ++i) {
        // Both lists have the same order, which the cast in CopyFrom relies on. Leaving out
        // NotStored keeps `fileName`, which a fresh object would overwrite with an empty path.
        if (all[i]->use != SettingUse::NotStored) all[i]->CopyFrom(*other.all[i]);
    }
}

std::unique_ptr<Settings> Settings::Clone() const {
    auto copy = std::make_unique<Settings>();
    copy->RestoreToOther(*this);
    return copy;
}

void Settings::ClearDirtyPropertyDic() {
    for (SettingBase* setting : all) setting->changed = false;
}
