#pragma once

#include "core/config/ResolutionInfo.h"
#include "core/config/Setting.h"
#include "engine/Event.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// The player's settings and their file. SettingManager keeps the ones that count and makes them act.
class Settings {
public:
    static constexpr const char* INI_SECTION_NAME = "GameSettings";

    Event<Settings&, const std::string&> PropertyChanged;   // with the name of the setting
    Event<Settings&> FileLoaded;
    bool logChange = false;

private:
    friend SettingBase;
    std::vector<SettingBase*> all;

public:
    // In the order of the file.
    Setting<int> volume{*this, "volume", 100};   // this and the next four: 0 to 100
    Setting<int> BGM{*this, "BGM", 100};
    Setting<int> SFX{*this, "SFX", 100};
    Setting<int> audienceVolume{*this, "audienceVolume", 100};
    Setting<int> commentatorVolume{*this, "commentatorVolume", 100};
    Setting<std::string> language{*this, "language", "zh-CN"};
    Setting<ResolutionInfo> resolution{*this, "resolution", {}, SettingUse::WhenApplied};
    Setting<int> quality{*this, "quality", 1, SettingUse::WhenApplied};   // a QualityLevel
    Setting<bool> fullScreen{*this, "fullScreen", true, SettingUse::WhenApplied};
    Setting<bool> verSync{*this, "verSync", true};
    Setting<bool> skipTutorial{*this, "skipTutorial", false};
    Setting<bool> effectDisplay{*this, "effectDisplay", true};
    Setting<bool> invertRestSceneCamera{*this, "invertRestSceneCamera", false};
    Setting<int> maxFrameCount{*this, "maxFrameCount", 144, SettingUse::NotStored};   // 30 to 300
    Setting<std::string> fileName{*this, "fileName", "", SettingUse::NotStored};

    SettingBase* Find(std::string_view name) const;   // none for an unknown name

    // Settings that the file lacks stay as they are, and so do those that can't be read, which are logged. Throws
    // when the file can't be read.
    void Load();
    // All of them, or those that have changed.
    void Save(bool onlyChanged);
    // Announces every setting.
    void ForceApply();
    // The stored settings alone, without listeners.
    std::unique_ptr<Settings> Clone() const;
    // Takes over the stored settings of another object.
    void RestoreToOther(const Settings& other);
    // What has changed so far needs no save any more.
    void ClearDirtyPropertyDic();
};
