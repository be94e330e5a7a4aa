#pragma once

#include "engine/Component.h"
#include "units/UnitEnums.h"

#include <memory>

class BossHpBar;
class FollowToTarget;
class Label;
class UnitAttributeNode;
class UnitBase;

// One boss in the battle's HUD: its name, its hit points, and the cheers that strengthen it. Each cheer flies
// from a spectator to the boss and raises its attack by a tenth.
class BossHpBarControl : public Component {
public:
    Ref<BossHpBar> HpBarBase;
    Ref<Label> TargetNameLabel;
    Ref<SceneObject> GoodBuffItemPrefab;    // an icon for each cheer
    Ref<SceneObject> BuffContent;           // where they stand
    Ref<SceneObject> BuffMissileFxPrefab;   // with a FollowToTarget
    static constexpr float GoodLevRewardAtkPercent = 0.1f;

    Ref<UnitBase> ShowingUnit;
    bool IsEmpty() const { return !ShowingUnit; }   // also when the unit was destroyed
    void SetShowingUnit(Ref<UnitBase> unit);
    void UpdateBossName();
    void StartGetGoodBuff();   // not without spectators

    void OnCreate() override;

private:
    void UpdateStatusUi(StatusChangeType type);
    void OnGetGoodBuff(Ref<FollowToTarget>);
    void UpdateGoodBuff();

    int goodLevel = 0;
    std::shared_ptr<UnitAttributeNode> goodBuffNode;
};
