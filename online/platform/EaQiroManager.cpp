#include "online/EaQiroManager.h"

#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/data/Format.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/Device.h"
#include "engine/services/Permissions.h"
#include "engine/services/Service.h"
#include "frontend/ConfirmPanel.h"
#include "online/platform/AdUnionContext.h"

using namespace AdUnionContext;

namespace {

constexpr const char* OperateAgent = "cn.mQiro.operate.ExclusiveAgent";
constexpr const char* OperateAction = "cn.mQiro.operate.OperateAction";
constexpr const char* Storage = "android.permission.WRITE_EXTERNAL_STORAGE";

void EAQiroSdkInit() {
    constexpr int AtTheTop = 3;
    Ref<NativeObject> builder = Bridge().New("cn.mQiro.operate.OperateConfig$Builder");
    const Value::Map options{{"setGameKey", BuildSettings::Text("operateGameKey")},
                             {"setDebugEnabled", false},
                             {"setOrientation", 0},
                             {"setPopLogoStyle", 0},
                             {"setPopWinPosition", AtTheTop},
                             {"compatNotch", true}};
    for (const auto& [method, value] : options) Bridge().CallOn(builder, method, {value});
    const Value listener = Listen("cn.mQiro.operate.ExclusiveAgent$OnInitGlobalListener",
                                  [](const std::string& method, const Value::List&) {
                                      if (method != "OnInitFinished") return;
                                      Scenes::Load("SplashScene");
                                      Log::Info("EA初始化完成");
                                  });
    Bridge().CallStatic(OperateAgent, "init", {GetActivity(), Bridge().CallOn(builder, "build"), listener});
}

// Whether the player wants to try again.
Task<bool> ShowConfirmPanel(Permission answer) {
    auto choice = std::make_shared<std::optional<bool>>();
    auto isConfirmed = std::make_shared<bool>(false);
    ConfirmPanel::Ask(
        {.title = "提醒",
         .content = answer == Permission::Denied
                        ? "为了能正常存储游戏进度，应用需要获取读写文件相关权限，请至应用权限管理页面授权后再"
                          "进入游戏"
                        : "为了能正常存储游戏进度，应用需要获取读写文件相关权限，请授权后再进入游戏",
         .onConfirm = [isConfirmed] { *isConfirmed = true; },
         .onHidden = [choice, isConfirmed] { *choice = *isConfirmed; },
         .confirm = "重试",
         .cancel = "退出"});
    while (!*choice) co_await NextFrame();
    co_return **choice;
}

}   // namespace

Routine EaQiroManager::Init() {
    Permissions& permissions = Service<Permissions>();
    Permission answer = permissions.State(Storage);
    if (answer != Permission::Granted) answer = co_await permissions.Request(Storage);
    while (answer != Permission::Granted) {
        const bool retries = co_await ShowConfirmPanel(answer);
        if (!retries) co_return Service<Device>().Quit();
        if (answer == Permission::Denied) permissions.OpenSettings();
        answer = co_await permissions.Request(Storage);
    }
    EAQiroSdkInit();
}

void EaQiroManager::OpenOperate(const std::string& key, std::function<void()> fallback) {
    const Value listener = Listen(
        "cn.mQiro.operate.OpeResultListener",
        [key, fallback](const std::string&, const Value::List& arguments) {
            const int64_t code = arguments.at(0).AsInt();
            if (code == 0) return void(Bridge().CallStatic(OperateAction, "perform", {key}));
            if (fallback) fallback();
            Log::Error(Format("不支持通用协议跳转，错误码：{0}，错误信息：{1}", code, TextAt(arguments, 1)));
        });
    Bridge().CallStatic(OperateAction, "support", {key, listener});
}

void EaQiroManager::OpenGameHub() {
    OpenOperate(BuildSettings::Text("operateHubPage"),
                [] { Bridge().CallStatic(OperateAgent, "openGameHub", {GetActivity()}); });
}

void EaQiroManager::OpenActivityDetailById(const std::string& id) {
    Bridge().CallStatic(OperateAgent, "openActivityDetailById", {GetActivity(), id});
}

int EaQiroManager::GetAndroidAPILevel() {
    return static_cast<int>(Bridge().StaticField("android.os.Build$VERSION", "SDK_INT").AsInt(-1));
}
