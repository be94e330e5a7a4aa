#include "online/PushManager.h"

#include "engine/Log.h"
#include "engine/ResetAtStop.h"
#include "engine/data/Format.h"
#include "engine/data/Text.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/Device.h"
#include "engine/services/Notifications.h"
#include "engine/services/Permissions.h"
#include "engine/services/Service.h"
#include "online/TcbUtil.h"
#include "online/platform/AdUnionContext.h"

#include <utility>

using namespace AdUnionContext;
using Maker = PushManager::DeviceType;

namespace {

constexpr const char* MiPush = "com.xiaomi.mipush.sdk.MiPushClient";
constexpr const char* OppoPush = "com.heytap.msp.push.HeytapPushManager";

std::string s_RegId;
const ResetAtStop forgetRegId{s_RegId};

Ref<NativeObject> HmsMessaging() {
    return AsObject(Bridge().CallStatic("com.huawei.hms.push.HmsMessaging", "getInstance", {GetActivity()}));
}

// The game goes on without messages.
void Quietly(const std::function<void()>& call) {
    try {
        call();
    } catch (const std::exception&) {
    }
}

void OnOppoCall(const std::string& method, const Value::List& arguments) {
    static const std::map<std::string, const char*> failures{
        {"onRegister", "OPPO推送服务注册失败，错误码：{0}，错误信息：{1}"},
        {"onUnRegister", "OPPO推送服务反注册失败，错误码：{0}"},
        {"onGetPushStatus", "推送状态异常，错误码：{0}，状态码信息：{1}"},
        {"onGetNotificationStatus", "通知状态异常，错误码：{0}，状态码信息：{1}"},
        {"onSetPushTime", "接收推送时间设置失败，错误码：{0}，错误信息：{1}"}};
    if (!failures.contains(method)) return;
    const int64_t code = arguments.at(0).AsInt();
    const Value& detail = arguments.back();   // a message, or a status
    if (code != 0 || detail.AsInt() != 0) {
        Log::Error(Format(failures.at(method), code, detail.IsText() ? detail.AsText() : detail.ToText()));
    } else if (method == "onRegister") {
        s_RegId = detail.AsText();
    }
}

void StartOppo() {
    Bridge().CallStatic(OppoPush, "init", {GetActivity(), false});
    if (!Bridge().CallStatic(OppoPush, "isSupportPush").AsBool()) return Log::Error("当前设备不支持OPPO推送");
    Bridge().CallStatic(
        OppoPush, "register",
        {GetActivity(), BuildSettings::Text("oppoAppKey"), BuildSettings::Key("oppoAppSecret").Reveal(),
         Listen("com.heytap.msp.push.callback.ICallBackResultService", OnOppoCall)});
    Bridge().CallStatic(OppoPush, "requestNotificationPermission");
}

Routine AskForPushPermissions() {
    co_await Service<Permissions>().Request("android.permission.READ_PHONE_STATE");
    co_await Service<Permissions>().Request("android.permission.WRITE_EXTERNAL_STORAGE");
}

Routine SubscribeThroughCloud() {
    const Value parameters = Value::Map{{"command", "oppoSubscribe"}, {"regId", PushManager::regId()}};
    const CloudFunctionReply reply = co_await TcbUtil::CallFunctionAsync("dailyActivity", parameters);
    if (!reply.IsSuccess()) Log::Error(reply.msg);
}

// What each maker's library calls it.
void SwitchPush(const char* huawei, const char* oppo, const char* xiaomi) {
    Quietly([&] {
        switch (PushManager::deviceType()) {
            case Maker::Huawei: Bridge().CallOn(HmsMessaging(), huawei); break;
            case Maker::Oppo: Bridge().CallStatic(OppoPush, oppo); break;
            default: Bridge().CallStatic(MiPush, xiaomi, {GetActivity()});
        }
    });
}

void ChangeTopic(const char* method, const std::string& topic) {
    Quietly([&] {
        PushManager::deviceType() == Maker::Huawei
            ? Bridge().CallOn(HmsMessaging(), method, {topic})
            : Bridge().CallStatic(MiPush, method, {GetActivity(), topic, Value()});
    });
}

}   // namespace

PushManager::DeviceType PushManager::deviceType() {
    std::string model = Text::ToLower(Service<Device>().model);
    for (auto [name, type] : {std::pair("ios", DeviceType::iOS), std::pair("xiaomi", DeviceType::Xiaomi),
                              std::pair("huawei", DeviceType::Huawei), std::pair("oppo", DeviceType::Oppo)}) {
        if (model.find(name) != std::string::npos) return type;
    }
    return DeviceType::Xiaomi;
}

std::string PushManager::regId() {
    if (!s_RegId.empty() || deviceType() == Maker::Oppo) return s_RegId;
    const Value id = deviceType() == Maker::Huawei
                         ? Bridge().CallStatic(BuildSettings::Text("huaweiPushService"), "getToken")
                         : Bridge().CallStatic(MiPush, "getRegId", {GetActivity()});
    return s_RegId = id.AsText();
}

bool PushManager::Initialize() {
    try {
        if (deviceType() == Maker::Huawei) {
            Bridge().CallOn(HmsMessaging(), "setAutoInitEnabled", {true});
        } else if (deviceType() == Maker::Oppo) {
            StartOppo();
        } else {
            if (deviceType() != Maker::Xiaomi) Routines::Start(AskForPushPermissions());
            Bridge().CallStatic(MiPush, "registerPush",
                                {GetActivity(), BuildSettings::Text("xiaomiAppId"),
                                 BuildSettings::Key("xiaomiAppKey").Reveal()});
        }
        return true;
    } catch (const std::exception& error) {
        Log::Error("推送插件初始化失败：", error.what());
        return false;
    }
}

void PushManager::Subscribe(const std::string& topic) {
    deviceType() == Maker::Oppo ? void(Routines::Start(SubscribeThroughCloud()))
                                : ChangeTopic("subscribe", topic);
}

void PushManager::Unsubscribe(const std::string& topic) { ChangeTopic("unsubscribe", topic); }
void PushManager::EnablePush() { SwitchPush("turnOnPush", "getRegister", "enablePush"); }
void PushManager::DisablePush() { SwitchPush("turnOffPush", "unRegister", "disablePush"); }

void PushManager::SetAcceptTime(int startHour, int startMin, int endHour, int endMin) {
    Quietly([&] {
        const Value everyDay = Value::List{1, 2, 3, 4, 5, 6, 7};
        deviceType() == Maker::Oppo
            ? Bridge().CallStatic(OppoPush, "setPushTime", {everyDay, startHour, startMin, endHour, endMin})
            : Bridge().CallStatic(MiPush, "setAcceptTime",
                                  {GetActivity(), startHour, startMin, endHour, endMin, Value()});
    });
}

void PushManager::RegisterNotificationChannel(const std::string& id, const std::string& name,
                                              const std::string& description) {
    if (deviceType() != Maker::Xiaomi) Service<Notifications>().AddChannel(id, name, description);
}
