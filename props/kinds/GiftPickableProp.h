#pragma once

#include "online/TencentEGameGift.h"
#include "props/PickableProp.h"

#include <optional>

// What a viewer of a live stream has sent. The greater ones name their sender.
class GiftPickableProp : public PickableProp {
public:
    // Both before its first frame.
    GiftPickableProp& SetGiftInfo(const TencentEGameGift& value);
    GiftPickableProp& SetShouldShowSenderInfo(bool shouldForceHideSenderInfo);   // true: no word of thanks

    bool IsGiftTypeProp() const override { return true; }
    void OnPropStart() override;
    void Remove() override;

private:
    bool IsOneOf(std::initializer_list<TencentEGameGift::GiftType> types) const;

    std::optional<TencentEGameGift> gift;
    bool hidesThanks = false;
    bool isLeaving = false;
};
