#pragma once

#include "core/config/L10NManager.h"

// Base of what shows texts of the tables and follows the language.
class L10NComponent : public Component {
public:
    // Finds what it fills.
    virtual void Init() = 0;
    // Nothing happens before there is an L10NManager.
    virtual void ForceRefresh();
    virtual void OnLanguageChanged(const std::string& languageCode, L10NManager& manager) = 0;

    void OnCreate() override;
};
