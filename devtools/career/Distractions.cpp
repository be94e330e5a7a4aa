// The errand "Distractions=SECONDS": from now on something comes between every so often, whatever is going on: a phone
// rings, another device is touched, the language changes. What follows must still be done.
#include "core/config/L10NManager.h"
#include "core/config/SettingManager.h"
#include "devtools/career/Errand.h"
#include "devtools/career/Eyes.h"
#include "devtools/career/ScriptedPlayer.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/input/Feed.h"
#include "engine/input/Input.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "ui/framework/BaseUIForm.h"

namespace {

RandomStream chance{0};

void RingPhone() {
    Input::Feed::LoseFocus();
    Service<Device>().WentToBackground();
}

void ChangeLanguage() {
    SettingManager::GetSettings().language = chance.Pick<std::string>({"en", "zh-CN", "zh-TW"});
}

void TouchCorner() {
    constexpr int Finger = 77;
    Input::Feed::Touch(Finger, {2, 2});
    Input::Feed::LiftFinger(Finger);
}

void MoveMouse() { Input::Feed::MoveMouse({chance.Range(0, 9), 3}); }

void PlugPad() {
    constexpr int Pad = 7;
    Input::Feed::ConnectGamepad(Pad, "Another pad", "distraction");
    Input::Feed::UseGamepad(Pad);
    Input::Feed::DisconnectGamepad(Pad);
}

Routine Distract(int seconds) {
    constexpr std::pair<const char*, void (*)()> kinds[] = {{"a phone rings", RingPhone},
                                                            {"another language", ChangeLanguage},
                                                            {"a finger", TouchCorner},
                                                            {"the mouse moves", MoveMouse},
                                                            {"another pad", PlugPad}};
    while (true) {
        co_await RealSeconds(chance.Range(0.0f, 2.0f * static_cast<float>(seconds)));
        const auto& [name, disturb] = kinds[chance.Range(0, static_cast<int>(std::size(kinds)))];
        Ref<BaseUIForm> form = Eyes::TopForm();
        Log::Info("Distraction: ", name, " at ", Time::Real(), " in ", Scenes::ActiveName(), ", ",
                  form ? form->GetType().Name() : "no form");
        disturb();
    }
}

Routine BeginToDistract(int seconds) {
    chance = RandomStream(Engine::Settings().seed + 3000);
    ScriptedPlayer::instance->StartRoutine(Distract(seconds));
    co_return;
}

const Errand beginToDistract("Distractions", BeginToDistract);

}   // namespace
