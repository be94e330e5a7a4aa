#pragma once

#include "core/util/ZoomParams.h"
#include "engine/Component.h"
#include "engine/Event.h"
#include "units/damage/DamageData.h"
#include "units/damage/ShakeParams.h"
#include "units/hitboxes/TimeIdBuffAtkObjSetting.h"

#include <string>
#include <vector>

class AtkActionController;
class UnitBase;
class UnitSelector;

// A hit box: one kind of blow, named by its object. The unit's AtkActionController starts it when the blow
// falls; its selector, a child, then tells whom it meets and for how long.
//
//     { "name": "A1", "AtkHelperObj": { "damage": { "attackType": "WeaponAtk" } }, "children": [
//         { "name": "Selector", "BoxCollider": { "size": [3, 2, 3], "isTrigger": true },
//           "CollisionCheckHelper": {},
//           "UnitSelector": { "isConstant": true, "time": 0.1, "limit": { "relations": ["Enemy"] } } }] }
class AtkHelperObj : public Component {
public:
    bool UseAtkDamageFacotr = true;   // of the unit's attack; otherwise DamageSet says the damage
    float AtkDamageFactor = 1;
    std::string AtkDamFactorKey;         // of a numerical value that replaces the factor
    bool FactorRefBossHpLevel = false;   // of the present boss level's hit points
    int relativeBattleIndex = 0;         // the boss against whom the key's factor counts in full; 0: all
    DamageData DamageSet;
    Ref<SceneObject> HitPointHelperTran;   // where the blade is, to find the point that it strikes
    std::string attackBeginAudio, attackEndAudio, attackHitAudio;
    ShakeParams shakeOnAttackBegin, shakeOnAttackEnd, shakeOnHitTarget;
    ZoomParams zoomOnHitTarget;
    TimeIdBuffAtkObjSetting LimitIdBuffSet;
    bool LimitOneHitOnSelectorIsNotInterval = true;   // once in each run; otherwise whenever it comes in
    Ref<SceneObject> OneShotEffect;                   // begins anew with each blow

    Event<> OnAtkHelperObjSelectedStartEvent, OnAtkHelperObjSelectedEndEvent;
    Event<Ref<UnitBase>, Vec3> OnAtkHelperObjDamageTargetEvent;   // about to be hurt, and where

    void SetIn(Ref<AtkActionController> controller);
    void DoWork();
    void EndWork();
    void CallDamageToTarget(Ref<UnitBase> target, const Vec3& hitPoint);
    void GenerateUniqueDamageID();
    void UpdateAtkDamFactorByStringKey();

    Ref<UnitBase> MasterUnit() const;
    Ref<UnitSelector> Selector() const { return selector; }
    bool IsSelecting() const;
    std::vector<Ref<UnitBase>> GetSelectorSelectedUnitList() const;   // in this run

    void OnCreate() override;
    void OnStart() override;

private:
    void ListenToSelector();
    void OnSelectorStart();
    void OnSelectorEnd();
    void GiveHitFeedback(Ref<UnitBase> target);

    Ref<AtkActionController> masterController;
    Ref<UnitSelector> selector;
    int uniqueDamageID = -1;
    double endOfPass = 0;   // of the last one that has broken something off
    int beginSound = 0;
};
