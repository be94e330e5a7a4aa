#pragma once

#include "online/TencentEGameGift.h"
#include "units/UnitBase.h"

class AudienceBase;

// A spectator who has come down into the arena.
class AudienceUnitBase : public UnitBase {
public:
    enum class AudienceUnitBaseType {
        Normal = 0,
        Attacker = 1,
        Hugger = 2,
        GiftSender = 3,
        GiftSenderWithGift = 4,
    };

    Ref<SceneObject> Model;   // holds the spectator's figure

    // The spectator becomes the unit's body. It stands still until OnMoveToArenaEnd. The gift is that of a
    // GiftSender.
    void LoadAudienceAsModel(Ref<AudienceBase> audience, AudienceUnitBaseType audienceType,
                             const TencentEGameGift& gift = {});
    void OnMoveToArenaEnd();
    void SetMoveSpeed(float speed);

    Ref<AudienceBase> Audience() const { return audience; }
    AudienceUnitBaseType AudienceType() const { return audienceType; }
    Ref<::Animator> Animator() override;   // the spectator's

    void Hit(const UnitDamageInfo& info) override;
    void DeadAction() override;
    void DeadOver() override;

private:
    void SetWalking(bool value);

    Ref<AudienceBase> audience;
    AudienceUnitBaseType audienceType = AudienceUnitBaseType::Normal;
    Ref<::Animator> audienceAnimator;
};
