/*
 * Turns number and enumeration keys into texts and back; reading tries the enumeration's names
 * first, then a number.
 */
#include "engine/data/OrderedMap.h"

#include "engine/Type.h"
#include "engine/data/Text.h"

std::string WriteKey(int64_t key, const Type* enumeration) {
    return enumeration ? enumeration->EnumName(key) : std::to_string(key);
}

bool ReadKey(const std::string& text, int64_t& key, const Type* enumeration) {
    return (enumeration && enumeration->EnumValue(text, key)) || Text::Read(text, key);
}
