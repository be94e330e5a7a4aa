#pragma once

#include "bosses/UnitCore.h"
#include "engine/physics/Collider.h"

#include <optional>

class BehaviourTree;

enum class BossStatus { Normal = 0, Rampage = 1 };

// The core of a boss; its BossControllerBase and BehaviourTree stand beside it.
class BossCoreBase : public UnitCore {
public:
    BossStatus bossStatus = BossStatus::Normal;
    std::optional<PhysicsMaterial> BodyPhysicMaterial;   // of all solid colliders
    int bossID = -1;                                     // the number of its battle scene

    Ref<BehaviourTree> AIScript();
    void UpdatePartPhysicMat();
    bool CanStandOnHead() const;   // there is a place for it

    // A few steps back, always as far. It does not fall freely as others do: its move may go on meanwhile, and would
    // carry it away through the air or the floor.
    void HitFly(const Vec3& hitFlyPower) override;

    void OnUnitPartDead(Ref<UnitPart> part) override;
    void DeadAction() override;
    void OnStart() override;

private:
    Ref<BehaviourTree> tree;
};
