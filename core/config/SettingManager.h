#pragma once

#include "core/config/Settings.h"
#include "engine/Component.h"
#include "engine/ResetAtStop.h"

// Loads, edits, saves and applies the player's settings.
class SettingManager : public Component {
public:
    static constexpr const char* SETTINGS_FILE_NAME = "settings.ini";

    bool logChange = false;

    static inline Ref<SettingManager> instance;

    static Settings& GetSettings();
    static std::vector<std::string> ResolutionNames() { return {}; }   // the sizes name themselves
    // Reads the file, or makes it, and applies everything. What can't be read is told in the log; the
    // settings before it and the initial values of the others then count.
    static void Init();
    static void RestoreToDefault();
    static void Save();   // what has changed; applies everything, too

    // For panels that can be left without a change.
    void BeginModify();
    static void EndModify();
    void CancelModify();
    void Apply();

    void OnCreate() override;
    void OnStart() override;

private:
    void OnSettingsChanged(Settings& sender, const std::string& propertyName);

    static inline std::unique_ptr<Settings> beforeModification;
    static inline const ResetAtStop reset{beforeModification};
};
