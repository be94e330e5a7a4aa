#include "ui/hud/GiftSenderInfoFollowing3DText.h"

#include "props/actions/FeedbackActions.h"
#include "ui/hud/Following3DText.h"

REGISTER_COMPONENT(GiftSenderInfoFollowing3DText) {}

void GiftSenderInfoFollowing3DText::OnStart() {
    using GiftType = TencentEGameGift::GiftType;
    if (gift.type != GiftType::Medium && gift.type != GiftType::Large && gift.type != GiftType::ExtraLarge)
        return;
    if (saysThanks) PropAction_FloatingText::Show(gift.GetSenderString(), object, true);
    m_Following3DText = Following3DTextCreator::Create();
    if (!m_Following3DText) return;
    m_Following3DText->SetTarget(object).SetOffset({0, 2, 0}).Show(gift.PlainSenderName());
}

void GiftSenderInfoFollowing3DText::ForceHideText() {
    if (Ref<Following3DText> text = std::exchange(m_Following3DText, nullptr)) text->Hide();
}
