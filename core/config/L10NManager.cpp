#include "core/config/L10NManager.h"

REGISTER_COMPONENT(L10NManager) {}

static const std::string noLanguage;
static const std::vector<std::string> noLanguages;

std::string L10NManager::GetCurrentL10NContentByKey(const std::string&, const std::string& defaultValue) {
    return defaultValue;
}
const std::string& L10NManager::CurrentLanguageCode() const { return noLanguage; }
void L10NManager::SetCurrentLanguageCode(const std::string&) {}
std::string L10NManager::GetDefaultLanguageCode() { return "en"; }
bool L10NManager::IsChinese() const { return false; }
const std::vector<std::string>& L10NManager::LanguageCodeList() const { return noLanguages; }
const std::vector<std::string>& L10NManager::NativeNameList() const { return noLanguages; }
int L10NManager::IndexOfLanguageCode(const std::string&) const { return 0; }
