#include "core/story/LuaStaticClassBinder.h"

#include "core/save/GameSaveDataManager.h"
#include "engine/Scenes.h"
#include "engine/flowcharts/LuaEnvironment.h"

// What scripts know of the save: the manager's static side, and through `instance` the manager itself.
class SaveDataForScripts : public Referable {
public:
    using Saves = GameSaveDataManager;

    int GetInt(const std::string& name) { return Saves::GetInt(name); }
    bool GetBool(const std::string& name) { return Saves::GetBool(name); }
    float GetFloat(const std::string& name) { return Saves::GetFloat(name); }
    std::string GetString(const std::string& name) { return Saves::GetString(name); }
    void SetVariable(const std::string& name, const Value& value) { Saves::SetVariable(name, value); }
    int GetGold() { return Saves::GetGold(); }
    int GetFansCount() { return Saves::GetFansCount(); }
    bool HasItem(int id) { return Saves::HasItem(id); }

    Ref<Saves> Instance() { return &Saves::Instance(); }
    int CurrentSaveIndex() { return Saves::CurrentSaveIndex(); }
    bool HasSaveFile() { return Saves::HasSaveFile(); }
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
