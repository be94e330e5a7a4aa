#pragma once

#include "units/UnitBase.h"

class WalkableSurface;

// Cover in the arena of lasers. Nothing hurts it, but its boss knocks it away in his rage, and it sinks into the ground
// when the battle is won.
class Pillar : public UnitBase {
public:
    Ref<WalkableSurface> surface;   // all that there are, unless set

    bool OnBeingHit(const UnitDamageInfo& info) override;
    void OnStart() override;

private:
    void OnBattleEnded(bool isWon);
};
