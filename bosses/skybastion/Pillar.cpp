#include "bosses/skybastion/Pillar.h"

#include "bosses/skybastion/I1BossCore.h"
#include "engine/navigation/WalkableSurface.h"

REGISTER_COMPONENT(Pillar) { Field("surface", &Pillar::surface); }

void Pillar::OnStart() {
    UnitBase::OnStart();
    InvincibleState.SetState(true);
}

bool Pillar::OnBeingHit(const UnitDamageInfo& info) {
    auto* boss = dynamic_cast<I1BossCore*>(info.DamageSource.Get());
    if (boss && boss->bossStatus == BossStatus::Rampage) {
        object->SetActive(false);
        if (surface) {
            surface->BuildSoon();
        } else {
            WalkableSurface::BuildAllSoon();
        }
    }
    return UnitBase::OnBeingHit(info);
}
