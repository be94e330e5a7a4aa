#pragma once

#include <string>

// Messages that the makers of phones deliver for us.
class PushManager {
public:
    enum class DeviceType { Invalid = -1, iOS = 0, Xiaomi = 1, Huawei = 2, Oppo = 3 };

    static DeviceType deviceType();   // by the name of the model; Xiaomi's service takes all others
    static std::string regId();       // empty until the service has given one

    // None of these throws.
    static bool Initialize();
    static void Subscribe(const std::string& topic);
    static void Unsubscribe(const std::string& topic);
    static void EnablePush();
    static void DisablePush();
    static void SetAcceptTime(int startHour, int startMin, int endHour, int endMin);
    static void RegisterNotificationChannel(const std::string& id, const std::string& name,
                                            const std::string& description);
};
