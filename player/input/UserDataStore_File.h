#pragma once

#include "engine/Component.h"
#include "engine/data/OrderedMap.h"
#include "engine/input/Gamepads.h"
#include "engine/input/Keys.h"

#include <string>

// What the file of the controls holds.
struct UserJsonData {
    using Maps = OrderedMap<int, std::string>;   // by category, as Input::StoreBindings writes them

    bool revertAB = true;
    bool enableVibration = true;
    Maps keyboardData, mouseData;
    OrderedMap<std::string, Maps> joystickDatas;   // by model, also of pads that are not connected
};

// Keeps the player's keys and buttons, the swap of confirm and cancel, and the vibration from run to run.
class UserDataStore_File : public Component {
public:
    static inline Ref<UserDataStore_File> instance;

    static std::string FilePath();
    void Load();
    void Save();

    void OnCreate() override;

private:
    void ReadFile();
    void OnControllerConnected(const Input::Gamepad& pad);

    UserJsonData m_UserJsonData;
};
