#pragma once

#include <string>
#include <utility>

class Settings;

enum class SettingUse {
    AtOnce,        // every change is announced
    WhenApplied,   // only when all settings are applied together
    NotStored      // as AtOnce, but it is no part of the file
};

// One of the player's settings, read and written like a plain value:
//
//     settings.volume = 50;
//
// A new value is marked for the next save and announced through Settings::PropertyChanged.
class SettingBase {
public:
    const std::string name;   // in the file and in announcements
    const SettingUse use;
    bool changed = false;   // since the last load or save

    SettingBase(Settings& owner, std::string name, SettingUse use);
    SettingBase(const SettingBase&) = delete;
    SettingBase& operator=(const SettingBase&) = delete;
    virtual ~SettingBase() = default;

    virtual std::string ToText() const = 0;
    // An empty text gives the empty value. Throws std::invalid_argument for one that doesn't fit.
    virtual void SetText(const std::string& text) = 0;
    virtual void CopyFrom(const SettingBase& other) = 0;

protected:
    Settings& owner;
};

// Of a bool, an int, a text or a ResolutionInfo.
template <class T>
class Setting : public SettingBase {
public:
    Setting(Settings& owner, std::string name, T initial, SettingUse use = SettingUse::AtOnce)
        : SettingBase(owner, std::move(name), use), value(std::move(initial)) {}

    const T& Value() const { return value; }
    operator const T&() const { return value; }
    void operator=(const T& wanted);

    std::string ToText() const override;
    void SetText(const std::string& text) override;
    void CopyFrom(const SettingBase& other) override { *this = static_cast<const Setting&>(other).value; }

private:
    T value;
};
