/*
 * Enciphers a text as one XXTEA block and takes it back apart. Both ways load the bytes into
 * 32-bit words and run the same mixing for the same number of rounds. Encrypt walks the words
 * forwards with a growing sum, Decrypt backwards with the sum falling to zero. The last word holds
 * the length, which restores the exact size and shows most wrong keys.
 */
#include "engine/data/Xxtea.h"

#include "engine/data/Json.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <vector>

namespace Xxtea {
namespace {

using Words = std::vector<uint32_t>;
using Key = std::array<uint32_t, 4>;

constexpr uint32_t Delta = 0x9E3779B9;

template <class Target>
void ToWords(std::string_view bytes, Target& words) {
    for (size_t i = 0; i < bytes.size(); ++i) {
        // Only sets bits, so the words must start as zeros and be enough for all bytes.
        words[i / 4] |= static_cast<uint32_t>(static_cast<unsigned char>(bytes[i])) << (i % 4 * 8);
    }
}

std::string ToBytes(const Words& words, size_t length) {
    std::string bytes(length, '\0');
    for (size_t i = 0; i < length; ++i) bytes[i] = static_cast<char>(words[i / 4] >> (i % 4 * 8));
    return bytes;
}

Key KeyOf(std::string_view text) {
    Key key{};
    ToWords(text.substr(0, 16), key);
    return key;
}

uint32_t Mix(uint32_t y, uint32_t z, uint32_t sum, uint32_t key) {
    return (((z >> 5) ^ (y << 2)) + ((y >> 3) ^ (z << 4))) ^ ((sum ^ y) + (key ^ z));
}

// Short texts get more rounds: 2 words get 32, more than 52 get 6. The count must not be zero.
uint32_t Rounds(size_t count) { return 6 + static_cast<uint32_t>(52 / count); }

}   // namespace

std::string Encrypt(std::string_view text, std::string_view keyText) {
    if (text.empty()) return {};
    Words words((text.size() + 3) / 4 + 1);
    ToWords(text, words);
    words.back() = static_cast<uint32_t>(text.size());
    Key key = KeyOf(keyText);
    size_t count = words.size();
    uint32_t sum = 0, z = words.back();
    for (uint32_t round = Rounds(count); round > 0; --round) {
        sum += Delta;
        uint32_t shift = sum >> 2 & 3;
        for (size_t i = 0; i < count; ++i) {
            uint32_t y = words[(i + 1) % count];
            // The changed word is the left neighbour of the next one, so Decrypt has to undo the
            // words from the last to the first.
            z = words[i] += Mix(y, z, sum, key[(i & 3) ^ shift]);
        }
    }
    return ToBytes(words, count * 4);
}

std::optional<std::string> Decrypt(std::string_view bytes, std::string_view keyText) {
    if (bytes.empty()) return std::string();
    if (bytes.size() % 4 != 0 || bytes.size() < 8) return std::nullopt;
    Words words(bytes.size() / 4);
    ToWords(bytes, words);
    Key key = KeyOf(keyText);
    size_t count = words.size();
    uint32_t y = words[0];
    // The product may wrap around; the subtraction wraps likewise and reaches zero after the same
    // number of rounds.
    for (uint32_t sum = Rounds(count) * Delta; sum != 0; sum -= Delta) {
        uint32_t shift = sum >> 2 & 3;
        for (size_t i = count; i-- > 0;) {
            uint32_t z = words[(i + count - 1) % count];
            y = words[i] -= Mix(y, z, sum, key[(i & 3) ^ shift]);
        }
    }
    // Only the padding may lie between the text and its length.
    size_t length = words.back(), room = (count - 1) * 4;
    // With 3 words there is room for 8 bytes, so only lengths from 5 to 8 pass.
    if (length > room || length + 3 < room) return std::nullopt;
    return ToBytes(words, length);
}

std::optional<std::string> DecryptJson(std::string_view content, std::string_view key) {
    if (Json::IsWhole(content)) return std::string(content);
    return Decrypt(content, key);
}

}   // namespace Xxtea
