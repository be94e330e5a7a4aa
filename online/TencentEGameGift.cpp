#include "online/TencentEGameGift.h"

#include "core/config/L10NManager.h"
#include "engine/data/Format.h"

// Words from the platform must not bring tags, further lines or a screenful of letters into a label.
static std::string AsPlainWords(const std::string& words) {
    constexpr int MostCharacters = 16;
    std::string plain;
    int characters = 0;
    for (char byte : words) {
        auto code = static_cast<unsigned char>(byte);
        if (code < ' ' || byte == '<' || byte == '>') continue;
        bool beginsCharacter = (code & 0xC0) != 0x80;
        if (beginsCharacter && ++characters > MostCharacters) break;
        plain += byte;
    }
    return plain;
}

std::string TencentEGameGift::PlainSenderName() const { return AsPlainWords(m_SenderName); }

std::string TencentEGameGift::GetSenderString() const {
    return Format(L10NManager::GetCurrentL10NContentByKey("Battle.Gift.Thanks"), PlainSenderName(),
                  AsPlainWords(giftName));
}
