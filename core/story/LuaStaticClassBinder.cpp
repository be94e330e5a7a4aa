#include "core/story/LuaStaticClassBinder.h"

#include "core/save/GameSaveDataManager.h"
#include "engine/Scenes.h"
#include "engine/flowcharts/LuaEnvironment.h"

// What scripts know of the save.
class SaveDataForScripts : public Referable {
public:
    int GetInt(const std::string& name) { return GameSaveDataManager::GetInt(name); }
    bool GetBool(const std::string& name) { return GameSaveDataManager::GetBool(name); }
    float GetFloat(const std::string& name) { return GameSaveDataManager::GetFloat(name); }
    std::string GetString(const std::string& name) { return GameSaveDataManager::GetString(name); }
    void SetVariable(const std::string& name, const Value& value) {
        GameSaveDataManager::SetVariable(name, value);
    }
    int GetGold() { return GameSaveDataManager::GetGold(); }
    int GetFansCount() { return GameSaveDataManager::GetFansCount(); }
    bool HasItem(int id) { return GameSaveDataManager::HasItem(id); }

    // What can be asked of the manager itself: savedata.instance.SaveData().
    Ref<SaveDataForScripts> Instance() { return this; }
    int CurrentSaveIndex() { return GameSaveDataManager::CurrentSaveIndex(); }
    bool HasSaveFile() { return GameSaveDataManager::HasSaveFile(); }
    void SaveData(bool isNewSave) { GameSaveDataManager::Instance().SaveData(isNewSave); }
    void AutoGenerateTempSaveData() { GameSaveDataManager::Instance().AutoGenerateTempSaveData(); }
    void UnlockAllFans() { GameSaveDataManager::Instance().UnlockAllFans(); }
};

REGISTER_RECORD(SaveDataForScripts) {
    Operation("GetInt", &SaveDataForScripts::GetInt);
    Operation("GetBool", &SaveDataForScripts::GetBool);
    Operation("GetFloat", &SaveDataForScripts::GetFloat);
    Operation("GetString", &SaveDataForScripts::GetString);
    Operation("SetVariable", &SaveDataForScripts::SetVariable);
    Operation("GetGold", &SaveDataForScripts::GetGold);
    Operation("GetFansCount", &SaveDataForScripts::GetFansCount);
    Operation("HasItem", &SaveDataForScripts::HasItem);
    Property("instance", &SaveDataForScripts::Instance);
    Property("currentSaveIndex", &SaveDataForScripts::CurrentSaveIndex);
    Property("hasSaveFile", &SaveDataForScripts::HasSaveFile);
    Operation("SaveData", &SaveDataForScripts::SaveData);
    Operation("AutoGenerateTempSaveData", &SaveDataForScripts::AutoGenerateTempSaveData);
    Operation("UnlockAllFans", &SaveDataForScripts::UnlockAllFans);
}

REGISTER_COMPONENT(LuaStaticClassBinder) {}

LuaStaticClassBinder::LuaStaticClassBinder() = default;
LuaStaticClassBinder::~LuaStaticClassBinder() = default;

void LuaStaticClassBinder::OnStart() {
    Ref<LuaEnvironment> environment = Scenes::Find<LuaEnvironment>();
    if (!environment) return;
    savedata = std::make_unique<SaveDataForScripts>();
    environment->Bind("savedata", savedata.get());
}
