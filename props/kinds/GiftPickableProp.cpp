#include "props/kinds/GiftPickableProp.h"

#include "engine/Random.h"
#include "engine/tween/Tween.h"
#include "props/actions/GoldActions.h"
#include "ui/battlehud/PlayerStatusPanel.h"
#include "ui/hud/GiftSenderInfoFollowing3DText.h"

#include <algorithm>

REGISTER_COMPONENT(GiftPickableProp) {}

using GiftType = TencentEGameGift::GiftType;

bool GiftPickableProp::IsOneOf(std::initializer_list<GiftType> types) const {
    return gift && std::ranges::find(types, gift->type) != types.end();
}

GiftPickableProp& GiftPickableProp::SetGiftInfo(const TencentEGameGift& value) {
    gift = value;
    if (value.type != GiftType::BulletComment) return *this;
    // Comments come in three sizes; the few of full size are only to be looked at.
    int roll = Random::RangeTo(1, 99);
    bool isOrnament = roll <= 5;
    object->SetLocalScale(isOrnament ? 1 : roll <= 39 ? 0.75f : 0.5f);
    PickForPlayerOnly = Interactable = !isOrnament;
    ForbidPlayerPick = isOrnament;
    return *this;
}

GiftPickableProp& GiftPickableProp::SetShouldShowSenderInfo(bool shouldForceHideSenderInfo) {
    hidesThanks = shouldForceHideSenderInfo;
    return *this;
}

void GiftPickableProp::OnPropStart() {
    if (!gift || Get<GiftSenderInfoFollowing3DText>()) return;
    object->Add<GiftSenderInfoFollowing3DText>()->SetGiftInfo(*gift, !hidesThanks);
}

void GiftPickableProp::Remove() {
    constexpr float CommentPays = 0.2f;
    // One whose time is up asks again in every frame of its pulse.
    if (std::exchange(isLeaving, true)) return;
    if (IsOneOf({GiftType::Large, GiftType::ExtraLarge})) {
        Ref<GiftPickableProp> self = this;
        Tween::ScaleTo(modelBaseTrans(), 1.5f, 0.2f).Loops(4, Loop::ToAndFro).OnComplete([self] {
            self->PickableProp::Remove();
        });
        return;
    }
    PickableProp::Remove();
    if (!IsOneOf({GiftType::BulletComment}) || !Random::Chance(CommentPays)) return;
    if (PlayerStatusPanel::instance) PlayerStatusPanel::instance->ChangeAttackPercent(1, false);
    PropAction_GoldFloatingText::ShowAttackGain(1);
}
