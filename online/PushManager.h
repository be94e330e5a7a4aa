#pragma once

#include <string>

// Messages that the makers of phones deliver for us.
class PushManager {
public:
    enum class DeviceType { Invalid = -1, iOS = 0, Xiaomi = 1, Huawei = 2, Oppo = 3 };

    static DeviceType deviceType();   // by the name of the model; Xiaomi's service takes all others
    static void Initialize();
    static void Subscribe(const std::string& topic);
};
