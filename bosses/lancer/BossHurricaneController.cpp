#include "bosses/lancer/BossHurricaneController.h"

#include "bosses/lancer/BossHurricaneActionManager.h"
#include "core/util/CommonUtil.h"
#include "engine/sound/Sound.h"

static Ref<BossHurricaneActionManager> MovesOf(const Component& boss) {
    return boss.object->GetBelow<BossHurricaneActionManager>();
}

REGISTER_COMPONENT(BossHurricaneController) {
    using Self = BossHurricaneController;
    Operation("GetHit", &Self::GetHit);
    Operation("Stiff", &Self::Stiff);
    Operation("PikeThrow", &Self::PikeThrow);
    Operation("HurricaneRotate", &Self::HurricaneRotate);
    Operation("HurricaneField", &Self::HurricaneField);
    Operation("PikeRotate", &Self::PikeRotate);
    Operation("PikeDown", &Self::PikeDown);
    Operation("SmallHurricane", &Self::SmallHurricane);
    Operation("ChargeHurricane", &Self::ChargeHurricane);
    Operation("HurricanePool", &Self::HurricanePool);
    Operation("DestructRandomPike", &Self::DestructRandomPike);
    Operation("Teleport", &Self::Teleport);
}
REGISTER_COMPONENT(BossHurricaneCore) {
    Property("isAnyPikesAvailable", [](BossHurricaneCore& core) { return core.isAnyPikesAvailable(); });
    Property("PikesOnHim", [](BossHurricaneCore& core) { return MovesOf(core)->GetUnusedPikeCount(); });
}

void BossHurricaneController::Conjure(const char* trigger, const char* sound) {
    SetAnimatorTrigger(trigger);
    Sound::Post(sound, object);
}

void BossHurricaneController::DestructRandomPike() { MovesOf(*this)->DestructRandomPike(); }

void BossHurricaneController::Teleport() {
    SetAnimatorTrigger("Teleport");
    CommonUtil::DelaySecondDoAction(0.5f, [self = Ref(this)] {
        if (self) self->SetAnimatorTrigger("TeleportEnd");
    });
}

void BossHurricaneController::Rampage() {
    SetAnimatorTrigger("Rampage");
    BossControllerBase::Rampage();
    MovesOf(*this)->Rampage();
}

bool BossHurricaneCore::isAnyPikesAvailable() const { return MovesOf(*this)->GetUnusedPikeCount() > 0; }

void BossHurricaneCore::DeadAction() {
    MovesOf(*this)->Show(true, false);
    BossCoreBase::DeadAction();
}
