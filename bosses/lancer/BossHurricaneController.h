#pragma once

#include "bosses/BossControllerBase.h"
#include "bosses/BossCoreBase.h"

// The Hurricane Lancer, who fights with wind and with pikes that come back to him.
class BossHurricaneController : public BossControllerBase {
public:
    void GetHit() { SetAnimatorTrigger("Hit"); }
    void Stiff() { SetAnimatorTrigger("Stiff"); }
    void PikeThrow() { SetAnimatorTrigger("PikeThrow"); }
    void HurricaneRotate() { SetAnimatorTrigger("HurricaneRotate"); }
    void HurricaneField() { SetAnimatorTrigger("HurricaneField"); }
    void PikeRotate() { SetAnimatorTrigger("PikeRotate"); }
    void PikeDown() { SetAnimatorTrigger("PikeDown"); }
    void SmallHurricane() { Conjure("SmallHurricane", "Play_BOSSQ_WhiteWind"); }
    void ChargeHurricane() { Conjure("ChargeHurricane", "Play_BOSSQ_BlueWind"); }
    void HurricanePool() { Conjure("HurricanePool", "Play_BOSSQ_CallWind"); }
    void DestructRandomPike();
    void Teleport();
    void Rampage() override;

private:
    void Conjure(const char* trigger, const char* sound);
};

class BossHurricaneCore : public BossCoreBase {
public:
    bool isAnyPikesAvailable() const;

    void DeadAction() override;
};
