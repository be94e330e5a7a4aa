#pragma once

#include "engine/Component.h"
#include "online/TencentEGameGift.h"

class Following3DText;

// Names the sender over a gift, or over the spectator who stands for it. Small gifts have no name.
class GiftSenderInfoFollowing3DText : public Component {
public:
    // Before its first frame. With `thanks` a word of them comes first.
    void SetGiftInfo(const TencentEGameGift& value, bool thanks = false) {
        gift = value;
        saysThanks = thanks;
    }
    void ForceHideText();

    void OnStart() override;
    void OnDestroy() override { ForceHideText(); }

private:
    TencentEGameGift gift;
    bool saysThanks = false;
    Ref<Following3DText> m_Following3DText;
};
