#pragma once

#include "engine/Component.h"

#include <memory>

class SaveDataForScripts;

// Lets the scripts of a scene reach the save: savedata.GetInt("visits").
class LuaStaticClassBinder : public Component {
public:
    LuaStaticClassBinder();
    ~LuaStaticClassBinder() override;

    void OnStart() override;

private:
    std::unique_ptr<SaveDataForScripts> savedata;
};
