#pragma once

#include <string>
#include <string_view>

// Digests as hexadecimal digits.
namespace HashUtils {

enum class HashType { MD5, SHA1, SHA256, SHA384, SHA512 };
enum class Letters { Lower, Upper };

std::string ComputeStringHash(std::string_view text, HashType kind = HashType::MD5,
                              Letters letters = Letters::Lower);
// Read piece by piece; empty when there is no such file.
std::string ComputeFileHash(const std::string& path, HashType kind = HashType::MD5,
                            Letters letters = Letters::Lower);
std::string HmacMd5(std::string_view text, std::string_view key);

std::string ToHex(std::string_view bytes, Letters letters = Letters::Lower);
// Pairs of digits; a last odd one is left out. False when something else stands there.
bool FromHex(std::string_view digits, std::string& bytes);

}   // namespace HashUtils
