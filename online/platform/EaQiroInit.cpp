#include "online/platform/EaQiroInit.h"

#include "engine/Scenes.h"
#include "engine/data/Format.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "online/platform/AdUnionContext.h"

using namespace AdUnionContext;

REGISTER_COMPONENT(EaQiroInit) { Field("privacyPolicy", &EaQiroInit::m_PrivacyPolicyPanel); }

static constexpr const char* FcmSdk = "com.Lumen.union.fcm.UnionFcmSDK";

void EaQiroInit::OnStart() {
    if (m_PrivacyPolicyPanel) m_PrivacyPolicyPanel->SetActive(false);
    Ref<NativeObject> builder = Bridge().New("com.Lumen.union.fcm.UnionFcmParam$Builder");
    Bridge().CallOn(builder, "setGameId", {BuildSettings::Text("publisherGameId")});
    Bridge().CallOn(builder, "setDefaultPassword", {BuildSettings::Key("publisherDefaultPassword").Reveal()});
    Bridge().CallOn(builder, "setContact", {BuildSettings::Text("publisherContact")});
    Bridge().CallOn(builder, "setOrientation", {0});
    const Value parameters = Bridge().CallOn(builder, "build");
    const Value listener =
        Listen("com.Lumen.union.fcm.UnionFcmListener", [](const std::string&, const Value::List& arguments) {
            OnFcm(static_cast<int>(arguments.at(0).AsInt()), TextAt(arguments, 1));
        });
    Bridge().CallStatic(FcmSdk, "initSDK", {GetActivity(), parameters, listener});
    Bridge().CallStatic(FcmSdk, "setDebug", {false});
    object->SurviveSceneChange();
    Scenes::Load("SplashScene");
}

void EaQiroInit::OnQuit() {
    Log::Info("fcm:releaseSDK");
    Bridge().CallStatic(FcmSdk, "releaseSDK");
}

static void CloseAsTheGuardAsks() {
    constexpr const char* Launcher = "com.Lumen.fcm.sdk.LaunchActivity";
    const bool hasLauncher = bool(AsObject(Bridge().StaticField(Launcher, "launchActivity")));
    Bridge().CallOn(AsObject(GetActivity()), "finish");
    Bridge().CallStatic(Launcher, "exit");
    hasLauncher ? Service<Device>().Quit() : Log::Error("launchobject 为空");
}

void EaQiroInit::OnFcm(int code, const std::string& message) {
    Log::Info(Format("[onFcm]code:{0},msg:{1}", code, message));
    switch (code) {
        // The rest of the user's record is nobody's business.
        case 100:
            return Log::Info(
                "登录成功：",
                Bridge().CallOn(AsObject(Bridge().CallStatic(FcmSdk, "getUser")), "getUid").AsText());
        case 1001: return ToastUtils::showToast("青少年模式已关闭");
        case 1002: return ToastUtils::showToast("青少年模式已开启");
        case 1003: return ToastUtils::showToast("游戏未设置找回密码联系方式");
        case 2005: return CloseAsTheGuardAsks();
    }
}

bool EaQiroInit::IsAppInstalled(const std::string& bundleId) {
    try {
        Ref<NativeObject> packages = AsObject(Bridge().CallOn(AsObject(GetActivity()), "getPackageManager"));
        return bool(AsObject(Bridge().CallOn(packages, "getPackageInfo", {bundleId, 0})));
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return false;
    }
}
