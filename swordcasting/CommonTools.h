#pragma once

#include "core/config/L10NManager.h"
#include "core/util/CommonUtil.h"
#include "engine/Color.h"

// Texts of the workshop and the item screens.
namespace CommonTools {

// In the player's language; empty when the member has no text.
template <class Enum>
std::string GetEnumDescription(Enum value) {
    const std::string& key = CommonUtil::GetEnumLabel(value);
    return L10NManager::GetCurrentL10NContentByKey(key, key);
}

std::string ToHexString(const Color& color);   // always eight digits
std::string GetHtmlColorString(const std::string& text, const Color& color);

}   // namespace CommonTools
