#include "ui/hud/GiftSenderInfoFollowing3DText.h"

#include "engine/Templates.h"
#include "engine/ui/text/Label.h"
#include "engine/ui/text/WorldLabel.h"

REGISTER_COMPONENT(GiftSenderInfoFollowing3DText) {}

void GiftSenderInfoFollowing3DText::OnStart() {
    using GiftType = TencentEGameGift::GiftType;
    if (gift.type != GiftType::Medium && gift.type != GiftType::Large && gift.type != GiftType::ExtraLarge)
        return;
    Ref<WorldLabel> label = Instantiate<WorldLabel>("WorldLabel");
    label->target = object;
    label->offset = {0, 2, 0};
    label->GetLabel().SetText(gift.PlainSenderName());
    text = label->object;
}

void GiftSenderInfoFollowing3DText::ForceHideText() {
    if (text) text->Destroy();
}
