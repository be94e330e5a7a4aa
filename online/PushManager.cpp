#include "online/PushManager.h"

#include "engine/data/Text.h"
#include "engine/services/Device.h"
#include "engine/services/Notifications.h"
#include "engine/services/Service.h"

#include <utility>

PushManager::DeviceType PushManager::deviceType() {
    std::string model = Text::ToLower(Service<Device>().model);
    for (auto [name, type] : {std::pair("ios", DeviceType::iOS), std::pair("xiaomi", DeviceType::Xiaomi),
                              std::pair("huawei", DeviceType::Huawei), std::pair("oppo", DeviceType::Oppo)}) {
        if (model.find(name) != std::string::npos) return type;
    }
    return DeviceType::Xiaomi;
}

void PushManager::Initialize() { Service<Notifications>().RegisterForPush(static_cast<int>(deviceType())); }
void PushManager::Subscribe(const std::string& topic) { Service<Notifications>().Subscribe(topic); }
