#pragma once

#include "engine/Event.h"

#include <string>
#include <vector>

// The machine that the game runs on. As a stand-in it is a telephone of middling strength.
class Device {
public:
    std::string language = "en";                // of the system, such as "zh-CN"
    int memory = 4096, graphicsMemory = 2048;   // MB
    std::string graphicsName = "Stand-in";
    std::string graphicsVersion = "OpenGL ES 3.2";
    int shaderLevel = 45;
    std::string model = "Stand-in";
    std::string system = "Android OS 10 / API-29";   // the 12th and 13th character are the major version
    std::string applicationVersion = "1.0";

    Event<> WentToBackground;   // where a phone may end the program without another word

    std::string clipboard;
    std::vector<std::string> openedAddresses;

    virtual ~Device() = default;
    virtual void SetClipboard(const std::string& text) { clipboard = text; }
    virtual std::string Clipboard() { return clipboard; }
    // In the browser; only web addresses.
    virtual void OpenAddress(const std::string& address) { openedAddresses.push_back(address); }
    virtual void Quit();

    // "中文(中国)" for "zh-CN"; empty for a code that names no known language.
    static std::string NativeLanguageName(const std::string& code);
};
