#pragma once

#include <string>

// What a viewer of a live stream sends to the fight.
struct TencentEGameGift {
    enum class GiftType { Free = 0, Small = 1, Medium = 2, Large = 3, ExtraLarge = 4, BulletComment = 5 };

    GiftType type = GiftType::Free;
    std::string m_GiftID = {}, giftName = {};
    std::string m_SenderName = {};   // the viewer's nickname
    int count = 1;

    std::string PlainSenderName() const;   // fit to be shown
    std::string GetSenderString() const;   // the word of thanks
};
