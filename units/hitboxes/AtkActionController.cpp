#include "units/hitboxes/AtkActionController.h"

#include "core/config/GameConfig.h"
#include "core/config/records/BossLevelData.h"
#include "core/util/EngineExtensions.h"
#include "engine/Log.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "player/effects/EffectKeepAnimationSpdWithAnimator.h"
#include "units/UnitBase.h"
#include "units/damage/DamageManager.h"
#include "units/hitboxes/AtkExtraProgress.h"
#include "units/hitboxes/AtkHelperObj.h"

#include <algorithm>
#include <utility>

REGISTER_COMPONENT(AtkActionController) {
    Field("animator", &AtkActionController::RefAnimator);
    Operation("DoAtk", &AtkActionController::DoAtk);
    Operation("StopAtk", &AtkActionController::StopAtk);
    Operation("SetAnimatorForChildrenParticle", &AtkActionController::SetAnimatorForChildrenParticle);
}

void AtkActionController::SetIn(Ref<UnitBase> master) {
    if (MasterUnit) return;
    MasterUnit = master;
    for (const Ref<AtkHelperObj>& hitBox : object->GetAllBelow<AtkHelperObj>(Which::All)) {
        AtkHelperList.push_back(hitBox);
        hitBox->SetIn(this);
    }
    object->SetActive(true);
}

Ref<AtkHelperObj> AtkActionController::FindAtkObjWithName(const std::string& atkName) const {
    for (const Ref<AtkHelperObj>& hitBox : AtkHelperList) {
        if (hitBox && hitBox->object->Name() == atkName) return hitBox;
    }
    return nullptr;
}

void AtkActionController::DoAtk(const std::string& atkName) {
    if (Ref<AtkHelperObj> hitBox = FindAtkObjWithName(atkName)) hitBox->DoWork();
}

void AtkActionController::StopAtk(const std::string& atkName) {
    if (Ref<AtkHelperObj> hitBox = FindAtkObjWithName(atkName)) hitBox->EndWork();
}

void AtkActionController::SetAnimatorForChildrenParticle() {
    if (!RefAnimator) {
        Log::Warning("RefAnimator为null");
        return;
    }
    for (const auto& effect : object->GetAllBelow<EffectKeepAnimationSpdWithAnimator>(Which::All)) {
        effect->TargetAnimator = RefAnimator;
    }
}

void AtkActionController::OnAtkHelperSelectStart(Ref<AtkHelperObj> triggerHelper) {
    for (const auto& extra : triggerHelper->object->GetAll<IAtkExtraProgressOnStart>()) {
        extra->ExtraProgressOnStart();
    }
}

// Whether the blade, swept forward, meets the unit.
static bool MeetsUnit(Ref<SceneObject> blade, Ref<UnitBase> target) {
    constexpr Vec3 HalfSize{5, 1, 0.2f};
    constexpr float Reach = 5;
    std::vector<RayHit> hits =
        Physics::SweepBox(blade->Position(), HalfSize, blade->Rotation(), blade->Forward(), Reach);
    for (const RayHit& hit : hits) {
        if (EngineExtensions::TryGetUnitFromCollider(hit.collider) == target) return true;
    }
    return false;
}

void AtkActionController::OnAtkHelperDamageTarget(Ref<AtkHelperObj> triggerHelper, Ref<UnitBase> target,
                                                  int damageID, const Vec3& hitPoint) {
    const UnitAttributeRoot& status = MasterUnit->UnitStatus();
    UnitDamageInfo info(status.CriChanceMax);
    info.damageID = damageID;
    Ref<UnitBase> owner = target->GetOwner();
    info.isUsedDamage =
        damageID == tempDamageID && std::ranges::find(struckCores, owner) != struckCores.end();
    info.damageName = triggerHelper->object->Name();
    info.SetBaseData(triggerHelper->DamageSet);
    if (triggerHelper->UseAtkDamageFacotr) {
        bool ofBoss = triggerHelper->FactorRefBossHpLevel;
        int base = ofBoss ? GameConfig::CurrentBossLevelData().hp : status.AttackMax;
        info.CalculateTotalDamageUseFactor(base, triggerHelper->AtkDamageFactor);
    }
    info.SetUnits(target, MasterUnit);
    Ref<SceneObject> blade = triggerHelper->HitPointHelperTran;
    if (blade && MeetsUnit(blade, target)) info.SetHitPosition(hitPoint);
    for (const auto& extra : triggerHelper->object->GetAll<IAtkExtraProgressOnDamage>()) {
        info = extra->ExtraProgressDamageInfo(info);
    }
    if (!info.shouldBeDone) return;

    DamageManager::DoDamage(info);
    if (!owner || !owner->IsUnitCore()) return;
    // Its other parts are struck without effect and push for the rest of this blow. Another boss is not.
    if (std::exchange(tempDamageID, damageID) != damageID) struckCores.clear();
    struckCores.push_back(owner);
}
