/*
 * Holds the one Settings object that counts and passes its values on to sound, graphics, quality
 * and language. OnStart connects the listener before Init, which loads or makes the file and
 * announces every setting. Later changes reach OnSettingsChanged through PropertyChanged, those
 * marked WhenApplied not before ForceApply. For panels, BeginModify takes a snapshot and
 * CancelModify returns to it; Apply, Save and RestoreToDefault drop it.
 */
#include "core/config/SettingManager.h"

#include "core/config/L10NManager.h"
#include "core/config/QualityManager.h"
#include "core/util/CommonUtil.h"
#include "engine/data/Files.h"
#include "engine/data/Text.h"
#include "engine/graphics/Graphics.h"
#include "engine/runtime/Guard.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/sound/Sound.h"
#include "ui/hud/HintMessagePanel.h"

REGISTER_COMPONENT(SettingManager) { Field("logChange", &SettingManager::logChange); }

// The description of a phone's system has its major version at the 12th character: "Android OS 10 / API-29".
static int SystemVersion(const std::string& system) {
    int version = 0;
    if (system.size() >= 13) Text::Read(std::string_view(system).substr(11, 2), version);
    // Without a number the version counts as 8, which DefaultQuality doesn't take for weak, so
    // memory alone decides then.
    return version == 0 ? 8 : version;
}

static QualityLevel DefaultQuality() {
    const Device& device = Service<Device>();
    bool isWeak = device.memory <= 2048 || device.graphicsMemory <= 1024 || SystemVersion(device.system) < 8;
    return isWeak ? QualityLevel::Normal : QualityLevel::High;
}

Settings& SettingManager::GetSettings() {
    static Settings settings;
    // Settings can't be assigned, as each Setting is bound to its owner, so the object is rebuilt
    // in place. Its address stays the same, but its listeners are gone.
    static const ResetAtStop reset{[] { std::destroy_at(&settings), std::construct_at(&settings); }};
    return settings;
}

void SettingManager::OnCreate() { instance = this; }

void SettingManager::OnStart() {
    GetSettings().logChange = logChange;
    GetSettings().PropertyChanged.Add(this, &SettingManager::OnSettingsChanged);
    Init();
}

void SettingManager::Init() {
    Settings& settings = GetSettings();
    settings.fileName = Files::UserFolder() + "/" + SETTINGS_FILE_NAME;
    Guard::Run("the settings", [&] {
        std::string content;
        // A file with nothing but blanks counts as missing and is written anew with the defaults.
        if (Files::Read(settings.fileName, content) && !Text::Trim(content).empty()) {
            settings.Load();
        } else {
            RestoreToDefault();
            settings.Save(false);
        }
    });
    // Outside the guarded part, so that the settings take effect even if loading or saving failed.
    settings.ForceApply();
}

void SettingManager::RestoreToDefault() {
    // Built in an object without listeners, so the real settings announce only the final values,
    // and only those that differ. What isn't set here gets the initial value from Settings.
    Settings defaults;
    for (Setting<int>* volume : {&defaults.volume, &defaults.BGM, &defaults.SFX, &defaults.audienceVolume,
                                 &defaults.commentatorVolume}) {
        *volume = 70;
    }
    defaults.language = L10NManager::GetDefaultLanguageCode();
    defaults.quality = static_cast<int>(DefaultQuality());
    GetSettings().RestoreToOther(defaults);
    EndModify();
}

void SettingManager::Save() {
    GetSettings().ForceApply();
    EndModify();
    try {
        GetSettings().Save(true);
    } catch (const std::runtime_error& error) {
        Log::Warning(error.what());
        HintMessagePanel::ShowPopMessageOnArrival("GameSettings.NotSaved", 5);
    }
}

void SettingManager::BeginModify() {
    // A second call keeps the first snapshot: begin at volume 70, set 50, begin again, cancel, and
    // the volume is 70.
    if (!beforeModification) beforeModification = GetSettings().Clone();
}

void SettingManager::EndModify() { beforeModification.reset(); }

void SettingManager::CancelModify() {
    // This announces only AtOnce settings that differ; Apply then brings the WhenApplied ones into
    // effect. Values put back stay marked as changed.
    if (beforeModification) GetSettings().RestoreToOther(*beforeModification);
    Apply();
}

void SettingManager::Apply() {
    GetSettings().ForceApply();
    EndModify();
}

void SettingManager::OnSettingsChanged(Settings& sender, const std::string& propertyName) {
    auto setVolume = [&](const Setting<int>& setting, const char* parameter) {
        if (propertyName == setting.name) Sound::SetVolume(parameter, static_cast<float>(setting.Value()));
    };
    setVolume(sender.volume, "Main");
    setVolume(sender.BGM, "Music");
    setVolume(sender.SFX, "SFX");
    setVolume(sender.audienceVolume, "Audience");
    setVolume(sender.commentatorVolume, "VO");
    if (propertyName == sender.verSync.name) Graphics::SetVerticalSync(sender.verSync);
    if (propertyName == sender.quality.name) {
        // The number may come from the file and isn't checked here; SetQualityLevel handles those
        // outside its range.
        QualityManager::SetQualityLevel(static_cast<QualityLevel>(sender.quality.Value()));
    }
    if (propertyName == sender.language.name) {
        if (L10NManager::instance) L10NManager::instance->SetCurrentLanguageCode(sender.language);
        CommonUtil::SetFlowchartLanguage(sender.language);
    }
}
