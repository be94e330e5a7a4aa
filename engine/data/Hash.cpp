/*
 * Computes digests and keyed digests with OpenSSL and turns bytes into hexadecimal digits and
 * back. Text and files share Digest, which pulls pieces from a callback until one is empty; a
 * failure inside OpenSSL is thrown as a runtime_error.
 */
#include "engine/data/Hash.h"

#define UI OpenSslUI   // the name is ours
#include <openssl/evp.h>
#include <openssl/hmac.h>
#undef UI

#include <charconv>
#include <fstream>
#include <memory>
#include <stdexcept>
#include <utility>

namespace HashUtils {
namespace {

const EVP_MD* MethodOf(HashType kind) {
    switch (kind) {
        case HashType::SHA1: return EVP_sha1();
        case HashType::SHA256: return EVP_sha256();
        case HashType::SHA384: return EVP_sha384();
        case HashType::SHA512: return EVP_sha512();
        default: return EVP_md5();
    }
}

// Feeds what `next` gives until that is empty.
template <class Next>
std::string Digest(HashType kind, Letters letters, Next next) {
    std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    bool fine = context && EVP_DigestInit_ex(context.get(), MethodOf(kind), nullptr) == 1;
    // An empty piece means the end, so a source must not give one in between. Empty input still
    // yields a digest, that of no bytes.
    for (std::string_view piece = next(); fine && !piece.empty(); piece = next()) {
        fine = EVP_DigestUpdate(context.get(), piece.data(), piece.size()) == 1;
    }
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    if (!fine || EVP_DigestFinal_ex(context.get(), digest, &length) != 1) {
        throw std::runtime_error("the system can't compute this digest");
    }
    return ToHex({reinterpret_cast<const char*>(digest), length}, letters);
}

}   // namespace

std::string ComputeStringHash(std::string_view text, HashType kind, Letters letters) {
    // Hands out the whole text once and an empty view after that, which ends the feed.
    return Digest(kind, letters, [&] { return std::exchange(text, {}); });
}

std::string ComputeFileHash(const std::string& path, HashType kind, Letters letters) {
    std::ifstream file(path, std::ios::binary);
    if (!file) return {};
    std::string buffer(65536, '\0');
    return Digest(kind, letters, [&] {
        // The last read falls short and gcount tells by how much; the one after it gives 0 bytes
        // and so the end.
        file.read(buffer.data(), static_cast<std::streamsize>(buffer.size()));
        return std::string_view(buffer.data(), static_cast<size_t>(file.gcount()));
    });
}

std::string HmacMd5(std::string_view text, std::string_view key) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    if (!HMAC(EVP_md5(), key.data(), static_cast<int>(key.size()),
              reinterpret_cast<const unsigned char*>(text.data()), text.size(), digest, &length)) {
        throw std::runtime_error("the system can't compute this digest");
    }
    return ToHex({reinterpret_cast<const char*>(digest), length});
}

std::string ToHex(std::string_view bytes, Letters letters) {
    const char* digits = letters == Letters::Upper ? "0123456789ABCDEF" : "0123456789abcdef";
    std::string text;
    for (char byte : bytes) {
        // The cast matters where char is signed: a byte from 0x80 up would give a negative index.
        text += digits[static_cast<unsigned char>(byte) >> 4];
        text += digits[byte & 15];
    }
    return text;
}

bool FromHex(std::string_view digits, std::string& bytes) {
    std::string read;
    for (size_t i = 0; i + 1 < digits.size(); i += 2) {
        unsigned byte = 0;
        const char* end = digits.data() + i + 2;
        auto [stop, error] = std::from_chars(digits.data() + i, end, byte, 16);
        // "1g" reads as 1 without an error but stops before the end, so both checks are needed.
        if (error != std::errc() || stop != end) return false;
        read += static_cast<char>(byte);
    }
    // Handed over at the end, so a failed call leaves the caller's bytes as they were.
    bytes = std::move(read);
    return true;
}

}   // namespace HashUtils
