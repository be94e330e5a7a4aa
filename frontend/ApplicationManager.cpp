#include "frontend/ApplicationManager.h"

#include "engine/Log.h"
#include "engine/data/Format.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "online/PushManager.h"

REGISTER_COMPONENT(ApplicationManager) {}

// The frame loop itself keeps to 60 frames a second.
void ApplicationManager::OnCreate() {
    const Device& device = Service<Device>();
    Log::Info(
        Format("当前游戏版本：{0}\r\n当前图形API类型：{1}\r\n"
               "当前图形API版本：{2}\r\n当前ShaderModel版本：{3}",
               device.applicationVersion, "OpenGLES3", device.graphicsVersion, device.shaderLevel));
    PushManager::Initialize();
    if (PushManager::deviceType() != PushManager::DeviceType::Xiaomi) PushManager::Subscribe("全量推送");
}
