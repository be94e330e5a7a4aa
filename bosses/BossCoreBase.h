#pragma once

#include "bosses/UnitCore.h"
#include "engine/physics/Collider.h"

#include <optional>

class BehaviourTree;

enum class BossStatus { Normal = 0, Rampage = 1 };

// What the audience asks to be done with a part of a boss.
enum class PartTask { Strike, Break };

// The core of a boss; its BossControllerBase and BehaviourTree stand beside it.
class BossCoreBase : public UnitCore {
public:
    BossStatus bossStatus = BossStatus::Normal;
    std::optional<PhysicsMaterial> BodyPhysicMaterial;   // of all solid colliders
    int bossID = -1;                                     // the number of its battle scene
    int hpLayers = 5;                                    // in which its bar shows the hit points of its level
    // Seconds between the blocks that the audience throws in, by variant; 0: none.
    std::vector<float> blocksEvery;
    std::string disarmedHint;   // for a player who strikes while it has taken his sword
    // The commentators count its broken parts: "Part" for the lines Break_Part1 and so on. Empty: they name them.
    std::string countedBreaks;
    bool comesUnannounced = false;   // they are silent at its opening show

    // The one that is fought, or the first that lives; absent without a boss.
    static Ref<BossCoreBase> OfBattle();

    Ref<BehaviourTree> AIScript();
    void UpdatePartPhysicMat();
    bool CanStandOnHead() const;   // there is a place for it

    // --- What is special about it, for those who deal with all bosses
    virtual bool AllowsTask(PartTask, const UnitPart&) const { return true; }
    virtual bool TeachesBreaking() const { return false; }   // any part may be asked for, however whole it is
    virtual bool ShedsParts() const { return false; }        // those that are marked now may soon be gone
    // The commentators' word for the blow that has launched the player; empty: the usual ones.
    virtual std::string LaunchComment(const UnitDamageInfo&) const { return {}; }

    // A few steps back, always as far. It does not fall freely as others do: its move may go on meanwhile, and would
    // carry it away through the air or the floor.
    void HitFly(const Vec3& hitFlyPower) override;

    void OnUnitPartDead(Ref<UnitPart> part) override;
    void DeadAction() override;
    void OnStart() override;

private:
    Ref<BehaviourTree> tree;
};
