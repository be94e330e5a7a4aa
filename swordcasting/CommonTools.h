#pragma once

#include "core/config/L10NManager.h"
#include "core/util/CommonUtil.h"
#include "engine/Color.h"
#include "engine/Random.h"

// Texts of the workshop and the item screens.
namespace CommonTools {

// In the player's language; empty when the member has no text.
template <class Enum>
std::string GetEnumDescription(Enum value) {
    const std::string& key = CommonUtil::GetEnumLabel(value);
    return L10NManager::GetCurrentL10NContentByKey(key, key);
}

// Any member, all as likely.
template <class Enum>
Enum GetRandomEnum() {
    static_assert(std::is_enum_v<Enum>, "指定的泛型不是枚举类型");
    return static_cast<Enum>(Random::Pick(TypeFor<Enum>().EnumMembers()).second);
}

std::string ToHexString(const Color& color);   // always eight digits
std::string GetHtmlColorString(const std::string& text, const Color& color);

}   // namespace CommonTools
