#pragma once

#include <string>
#include <string_view>

// Digests as hexadecimal digits.
namespace Hash {

enum class Kind { Md5, Sha1, Sha256, Sha384, Sha512 };
enum class Letters { Lower, Upper };

std::string OfText(std::string_view text, Kind kind = Kind::Md5, Letters letters = Letters::Lower);
// Read piece by piece; empty when there is no such file.
std::string OfFile(const std::string& path, Kind kind = Kind::Md5, Letters letters = Letters::Lower);
std::string HmacMd5(std::string_view text, std::string_view key);

std::string ToHex(std::string_view bytes, Letters letters = Letters::Lower);
// Pairs of digits; a last odd one is left out. False when something else stands there.
bool FromHex(std::string_view digits, std::string& bytes);

}   // namespace Hash
