#pragma once

#include "engine/Component.h"
#include "online/TencentEGameGift.h"

class Following3DText;

// Names the sender over a gift, or over the spectator who stands for it. Small gifts have no name.
class GiftSenderInfoFollowing3DText : public Component {
public:
    void SetGiftInfo(const TencentEGameGift& value) { gift = value; }   // before its first frame
    void ForceHideText();

    void OnStart() override;
    void OnDestroy() override { ForceHideText(); }

private:
    TencentEGameGift gift;
    Ref<Following3DText> m_Following3DText;
};
