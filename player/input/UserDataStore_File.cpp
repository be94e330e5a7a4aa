#include "player/input/UserDataStore_File.h"

#include "core/save/SaveFile.h"
#include "engine/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/input/Bindings.h"
#include "player/input/PlayerInputManager.h"

REGISTER_RECORD(UserJsonData) {
    Field("revertAB", &UserJsonData::revertAB);
    Field("enableVibration", &UserJsonData::enableVibration);
    Field("keyboardData", &UserJsonData::keyboardData);
    Field("mouseData", &UserJsonData::mouseData);
    Field("joystickDatas", &UserJsonData::joystickDatas);
}

REGISTER_COMPONENT(UserDataStore_File) {}

std::string UserDataStore_File::FilePath() { return Files::UserFolder() + "/control_settings.data"; }

void UserDataStore_File::OnCreate() {
    instance = this;
    Input::GamepadConnected.Add(this, &UserDataStore_File::OnControllerConnected);
    Load();
}

// Half of a damaged map would be worse than none of it.
static void LoadControllerMapData(Input::Controller controller, const std::string& hardware,
                                  const UserJsonData::Maps& maps) {
    for (const auto& [category, text] : maps) {
        if (Input::RestoreBindings(controller, hardware, text)) continue;
        SaveFile::KeepAside(UserDataStore_File::FilePath());
        return Input::LoadDefaultBindings(controller);
    }
}

void UserDataStore_File::ReadFile() {
    std::string text;
    UserJsonData read;
    const bool isThere = Files::Exists(FilePath()), isRead = Files::Read(FilePath(), text);
    if (!isThere || (isRead && (text.empty() || Json::Read(text, read, FilePath()))))
        m_UserJsonData = std::move(read);
    else
        SaveFile::KeepAside(FilePath());
}

void UserDataStore_File::Load() {
    ReadFile();
    LoadControllerMapData(Input::Controller::Keyboard, {}, m_UserJsonData.keyboardData);
    LoadControllerMapData(Input::Controller::Mouse, {}, m_UserJsonData.mouseData);
    PlayerInputManager::SetIsABRevert(m_UserJsonData.revertAB);
    PlayerInputManager::enableVibration = m_UserJsonData.enableVibration;
    for (const Input::Gamepad& pad : Input::Gamepads()) OnControllerConnected(pad);
}

void UserDataStore_File::OnControllerConnected(const Input::Gamepad& pad) {
    if (const UserJsonData::Maps* maps = m_UserJsonData.joystickDatas.Find(pad.hardware))
        LoadControllerMapData(Input::Controller::Gamepad, pad.hardware, *maps);
    // Until the player has chosen, the first pad decides: on these the lower button says yes.
    if (!m_UserJsonData.joystickDatas.IsEmpty()) return;
    const std::string& name = Input::Gamepads().empty() ? pad.name : Input::Gamepads().front().name;
    bool reverts = name.find("Xbox") == std::string::npos && name.find("XInput") == std::string::npos;
    Log::Info("当前控制器：", name, "，默认AB反转：", reverts ? "True" : "False");
    PlayerInputManager::SetIsABRevert(reverts);
}

void UserDataStore_File::Save() {
    UserJsonData& data = m_UserJsonData;
    for (const Input::BindingMap& map : Input::StoreBindings()) {
        UserJsonData::Maps& maps = map.controller == Input::Controller::Keyboard ? data.keyboardData
                                   : map.controller == Input::Controller::Mouse
                                       ? data.mouseData
                                       : data.joystickDatas[map.hardware];
        maps[map.category] = map.text;
    }
    data.revertAB = PlayerInputManager::IsABRevert();
    data.enableVibration = PlayerInputManager::enableVibration;
    Files::Write(FilePath(), Json::Write(data, Json::Layout::Indented));
}
