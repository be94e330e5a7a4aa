// What a desktop offers of the services.
#pragma once

#include "engine/services/Device.h"

class DesktopDevice : public Device {
public:
    DesktopDevice();
    void SetClipboard(const std::string& text) override;
    std::string Clipboard() override;
    void OpenAddress(const std::string& address) override;
};
