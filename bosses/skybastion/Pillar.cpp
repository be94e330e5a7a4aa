/*
 * Lets a pillar give way: it vanishes under a hit from the raging boss and sinks once the battle
 * is won. Any hit still goes on to the base class.
 */
#include "bosses/skybastion/Pillar.h"

#include "battle/BattleManager.h"
#include "bosses/skybastion/I1BossCore.h"
#include "engine/navigation/WalkableSurface.h"
#include "engine/tween/Tween.h"

REGISTER_COMPONENT(Pillar) { Field("surface", &Pillar::surface); }

void Pillar::OnStart() {
    UnitBase::OnStart();
    InvincibleState.SetState(true);
    BattleManager::OnBattleEnded.Add(this, &Pillar::OnBattleEnded);
}

// The camera that shows the winner goes where they stand.
void Pillar::OnBattleEnded(bool isWon) {
    constexpr float Height = 6, Time = 1.5f;   // units, seconds
    if (isWon) Tween::MoveTo(object, object->Position() - Up * Height, Time).Ease(Ease::InQuad);
}

bool Pillar::OnBeingHit(const UnitDamageInfo& info) {
    auto* boss = dynamic_cast<I1BossCore*>(info.DamageSource.Get());
    if (boss && boss->bossStatus == BossStatus::Rampage) {
        // Switched off before the rebuild is asked for, so that the walkable ground is built
        // without it. A pillar with no surface of its own has all of them rebuilt.
        object->SetActive(false);
        if (surface) {
            surface->BuildSoon();
        } else {
            WalkableSurface::BuildAllSoon();
        }
    }
    return UnitBase::OnBeingHit(info);
}
