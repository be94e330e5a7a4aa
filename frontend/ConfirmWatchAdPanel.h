#pragma once

#include "frontend/ConfirmPanel.h"

// What a video is watched for.
enum class AdVideoType {
    Voucher = 0,
    Diriva = 1,
    UnlockFan = 2,
    DailyReward = 3,
    Revive = 4,
    ShopMembership = 5,
    UnlockCommentator = 6,
    FansGift = 7,
    SwordPart = 8,
    WeakenChallenge = 9,
    DailyChallenge = 10,
};

// The dialog that offers a reward for watching a video.
class ConfirmWatchAdPanel : public ConfirmPanel {
public:
    ConfirmWatchAdPanel& SetAdVideoType(AdVideoType adVideoType);
    ConfirmWatchAdPanel& SetAdConfirmCallBack(std::function<void()> completeCallback);   // watched to the end
    ConfirmWatchAdPanel& SetShowConfirmButtonIcon();
    ConfirmWatchAdPanel& SetCountDown(int countdown);   // seconds to choose
};
