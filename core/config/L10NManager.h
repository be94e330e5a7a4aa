#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

#include <string>
#include <vector>

// The texts of the game in the player's language.
class L10NManager : public Component {
public:
    static inline Ref<L10NManager> instance;
    static inline Event<const std::string&, L10NManager&> OnLanguageChanged;

    // The current language's text, then the default language's, then `defaultValue`.
    static std::string GetCurrentL10NContentByKey(const std::string& key, const std::string& defaultValue = "");

    const std::string& CurrentLanguageCode() const;
    void SetCurrentLanguageCode(const std::string& code);   // "Default" is the system's
    static std::string GetDefaultLanguageCode();
    bool IsChinese() const;
    const std::vector<std::string>& LanguageCodeList() const;
    const std::vector<std::string>& NativeNameList() const;
    int IndexOfLanguageCode(const std::string& code) const;
};
