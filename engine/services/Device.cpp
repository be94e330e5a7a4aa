#include "engine/services/Device.h"

#include "engine/Engine.h"

void Device::Quit() { Engine::Quit(); }

std::string Device::NativeLanguageName(const std::string& code) {
    constexpr std::pair<const char*, const char*> names[] = {
        {"zh-CN", "中文(中国)"}, {"zh-TW", "中文(台灣)"}, {"zh-HK", "中文(香港)"}, {"zh", "中文"},
        {"en", "English"},       {"ja", "日本語"},        {"ko", "한국어"},        {"fr", "français"},
        {"de", "Deutsch"},       {"es", "español"},       {"pt", "português"},     {"it", "italiano"},
        {"ru", "русский"},       {"pl", "polski"},        {"tr", "Türkçe"},        {"vi", "Tiếng Việt"},
        {"th", "ไทย"},           {"id", "Indonesia"},
    };
    for (auto& [known, name] : names) {
        if (code == known) return name;
    }
    size_t country = code.find('-');
    return country == std::string::npos ? "" : NativeLanguageName(code.substr(0, country));
}
