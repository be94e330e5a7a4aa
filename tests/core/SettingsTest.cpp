#include "core/config/SettingManager.h"

#include "tests/support/EngineTest.h"

#include "core/config/QualityManager.h"
#include "engine/data/Files.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/sound/Sound.h"

#include <gmock/gmock.h>

namespace {

class SettingsTest : public EngineTest {
public:
    std::string path = Files::UserFolder() + "/settings.ini";

    std::string FileText() {
        std::string text;
        Files::Read(path, text);
        return text;
    }
    // The next start of the game.
    void StartManager() {
        MakeObject<SettingManager>();
        Frames(1);
    }
};

const auto HoldsDefaults = testing::AllOf(
    testing::StartsWith("\n[GameSettings]\nvolume=70\n"), testing::HasSubstr("\nlanguage=en\n"),
    testing::HasSubstr("\nquality=3\n"), testing::HasSubstr("\nskipTutorial=False\n"));

}   // namespace

TEST_F(SettingsTest, TheFirstStartWritesTheDefaultsAndLaterOnesOnlyChanges) {
    StartManager();
    EXPECT_THAT(FileText(), HoldsDefaults);
    EXPECT_EQ(Sound::Volume("Main"), 70);

    Settings& settings = SettingManager::GetSettings();
    settings.volume = 50;
    EXPECT_EQ(Sound::Volume("Main"), 50) << "at once";
    settings.quality = 4;
    EXPECT_EQ(QualityManager::CurrentQualityLevel(), QualityLevel::High) << "only when all are applied";
    Files::Write(path, "a remark\n[GameSettings]\nvolume = 70\nSFX=12\nunknown=1\n");
    SettingManager::Save();
    EXPECT_EQ(FileText(), "a remark\n[GameSettings]\nvolume=50\nSFX=12\nunknown=1\nquality=4\n\n");
    EXPECT_EQ(QualityManager::CurrentQualityLevel(), QualityLevel::Extreme);
}

TEST_F(SettingsTest, AValueThatDoesNotFitLeavesTheGameWithTheOthers) {
    StartManager();
    Files::Write(path, "[GameSettings]\nvolume=\nBGM=30\nSFX=loud\nlanguage=zh-TW\n");
    ExpectError("类型转换出错：loud");
    SettingManager::Init();
    EXPECT_EQ(Sound::Volume("Main"), 0) << "an empty text is 0";
    EXPECT_EQ(Sound::Volume("Music"), 30);
    EXPECT_EQ(Sound::Volume("SFX"), 70);
    EXPECT_EQ(FileText(), "[GameSettings]\nvolume=\nBGM=30\nSFX=loud\nlanguage=zh-TW\n") << "the file stays";
    EXPECT_EQ(SettingManager::GetSettings().language.Value(), "zh-TW") << "it stands after the bad one";

    Files::Write(path, "");
    SettingManager::Init();
    EXPECT_THAT(FileText(), HoldsDefaults) << "an empty file counts as none";
}

TEST_F(SettingsTest, WhatTheFileLacksHasItsInitialValue) {
    Files::Write(path, "[GameSettings]\nvolume=30\nlanguage=en\n");
    StartManager();
    EXPECT_EQ(Sound::Volume("Main"), 30);
    EXPECT_EQ(Sound::Volume("Music"), 100);
}

TEST_F(SettingsTest, WeakMachinesStartWithPlainerPictures) {
    const struct {
        int memory, graphicsMemory;
        const char* system;
        int quality;
    } cases[] = {
        {4096, 2048, "Android OS 10 / API-29", 3},
        {2048, 2048, "Android OS 10 / API-29", 2},
        {4096, 1024, "Android OS 10 / API-29", 2},
        {4096, 2048, "Android OS 7 / API-24", 2},
        {4096, 2048, "Linux", 3},
    };
    for (auto& given : cases) {
        Service<Device>().memory = given.memory;
        Service<Device>().graphicsMemory = given.graphicsMemory;
        Service<Device>().system = given.system;
        SettingManager::RestoreToDefault();
        EXPECT_EQ(SettingManager::GetSettings().quality, given.quality)
            << given.system << ", " << given.memory << " MB";
    }
}

TEST_F(SettingsTest, APanelCanBeLeftWithoutAChange) {
    StartManager();
    Settings& settings = SettingManager::GetSettings();
    SettingManager::instance->BeginModify();
    settings.BGM = 5;
    settings.invertRestSceneCamera = true;
    SettingManager::instance->CancelModify();
    EXPECT_EQ(settings.BGM, 70);
    EXPECT_FALSE(settings.invertRestSceneCamera);
    EXPECT_EQ(Sound::Volume("Music"), 70);
}

TEST_F(SettingsTest, OnlyRealChangesAreAnnounced) {
    Settings settings;
    std::string announced;
    settings.PropertyChanged.Add([&](Settings&, const std::string& name) { announced += name + " "; });
    settings.volume = 100;
    settings.fullScreen = false;
    settings.language = "en";
    EXPECT_EQ(announced, "language ");
}
