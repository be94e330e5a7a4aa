#pragma once

#include "engine/Component.h"

class Settings;

// Loads, edits, saves and applies the player's settings.
class SettingManager : public Component {
public:
    static inline Ref<SettingManager> instance;

    static Settings& LiveSettings();
    static void Init();   // reads the file, or makes it, and applies everything
    static void RestoreToDefault();
    static void Save();
    void BeginModify();
    static void EndModify();
    void CancelModify();
    void Apply();
};
