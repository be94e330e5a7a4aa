#pragma once

#include "engine/Component.h"

class UnitBase;

// The moves that the animator of a small enemy may have beside standing and walking.
enum class SimpleUnitExtraAnimation { Birth = 0, Attack = 1, Spell = 2, Spell_Slam = 3, Spell_Throw = 4 };

// The one thing that a turret, a laser post or a walking bomb does. Whoever calls up the unit switches it on.
class SimpleEnemyAiBase : public Component {
public:
    bool Running = false;
    bool AutoSetPlayerAsTarget = true;   // otherwise a boss: for units that fight for the player
    Ref<UnitBase> Target;                // chosen in its first frame; absent when there is nobody

    // The player, or one of the bosses.
    static Ref<UnitBase> ChooseTarget(bool player);
    Ref<UnitBase> SelfUnit() const;

    virtual void StartAi() { Running = true; }
    virtual void StopAi() { Running = false; }
    virtual void OnRunning() {}   // each frame while it is on

    void OnStart() override { Target = ChooseTarget(AutoSetPlayerAsTarget); }
    void OnUpdate() override;
};
