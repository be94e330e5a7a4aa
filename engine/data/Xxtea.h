#pragma once

#include <optional>
#include <string>
#include <string_view>

// The XXTEA block cipher over whole texts: padded with zeros to 32-bit little-endian words, with one more
// word for the length in bytes. The first 16 bytes of the key count; a shorter one is filled up with zeros.
namespace Xxtea {

std::string Encrypt(std::string_view text, std::string_view key);
// None when the bytes were not made with this key.
std::optional<std::string> Decrypt(std::string_view bytes, std::string_view key);
// Also takes a JSON text that was never enciphered.
std::optional<std::string> DecryptJson(std::string_view content, std::string_view key);

}   // namespace Xxtea
