#include "core/config/SettingManager.h"

#include "core/config/Settings.h"

REGISTER_COMPONENT(SettingManager) {}

Settings& SettingManager::LiveSettings() {
    static Settings settings;
    return settings;
}
void SettingManager::Init() {}
void SettingManager::RestoreToDefault() {}
void SettingManager::Save() {}
void SettingManager::BeginModify() {}
void SettingManager::EndModify() {}
void SettingManager::CancelModify() {}
void SettingManager::Apply() {}
