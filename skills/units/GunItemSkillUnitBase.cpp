/*
 * Runs one or two guns as a single item. SetIn gives them their master and listens for the end of
 * their fire, and the first start of either kind sets their damage. StartWork and StopWork drive
 * the guns together, and whenever one ends its fire, a check decides whether the whole work is
 * over.
 */
#include "skills/units/GunItemSkillUnitBase.h"

#include "battle/BattleManager.h"
#include "bosses/guns/GunBase.h"
#include "core/config/GameConfig.h"
#include "engine/animation/Animator.h"
#include "units/UnitBase.h"

#include <algorithm>

REGISTER_COMPONENT(GunItemSkillUnitBase) {
    Field("relativeBattleIndex", &GunItemSkillUnitBase::relativeBattleIndex);
    Field("ItemAtkFloatValue", &GunItemSkillUnitBase::ItemAtkFloatValue);
    Field("Gun", &GunItemSkillUnitBase::Gun);
    Field("SecondGun", &GunItemSkillUnitBase::SecondGun);
    Field("WeaponAnimator", &GunItemSkillUnitBase::WeaponAnimator);
}

std::vector<Ref<GunBase>> GunItemSkillUnitBase::Guns() const {
    if (SecondGun) return {Gun, SecondGun};
    return {Gun};
}

void GunItemSkillUnitBase::SetIn(Ref<UnitBase> master) {
    SimpleSkillUnitBase::SetIn(master);
    for (const Ref<GunBase>& gun : Guns()) {
        gun->SetMasterUnit(master);
        gun->OnFireEnd.Add(this, &GunItemSkillUnitBase::CheckEnd);
    }
}

void GunItemSkillUnitBase::PrepareOnce() {
    // The exchange returns the old value, so only the first call gets through, be it from
    // StartWork or OnStart.
    if (std::exchange(isPrepared, true)) return;
    AutoSetRefBossUnit();
    if (!WeaponAnimator) WeaponAnimator = object->GetBelow<Animator>();
}

void GunItemSkillUnitBase::AutoSetRefBossUnit() {
    if (ItemAtkFloatValue.UseUpdated) SetFactorRefBossLevelHp();
}

void GunItemSkillUnitBase::SetFactorRefBossLevelHp() {
    int damage = Truncate(ItemAtkFloatValue.GetUpdatedValue());
    int boss = BattleManager::instance ? BattleManager::instance->CurrentBossIndex() : -1;
    // Without a battle manager the index is -1, which counts as another boss. At a share of 0.5, a
    // damage of 101 would be cut to 50.
    if (relativeBattleIndex != 0 && relativeBattleIndex != boss) {
        float share = GameConfig::GetNumericalConfigValue("PROP_IN_NONRELATIVE_BATTLE_DAM_PERCENT");
        damage = Truncate(share * static_cast<float>(damage));
    }
    // Halved after the share, in whole numbers: 51 gives 25 for each gun, so a pair can do one
    // less than a single gun.
    if (SecondGun) damage /= 2;
    for (const Ref<GunBase>& gun : Guns()) gun->SetDamageByPlayerControl(damage, true);
}

void GunItemSkillUnitBase::StartWork() {
    PrepareOnce();   // some items fire in the very frame in which they are first shown
    SimpleSkillUnitBase::StartWork();
    for (const Ref<GunBase>& gun : Guns()) gun->StartFire();
}

void GunItemSkillUnitBase::StopWork() {
    SimpleSkillUnitBase::StopWork();
    for (const Ref<GunBase>& gun : Guns()) gun->StopFire();
}

bool GunItemSkillUnitBase::IsWorking() const {
    return std::ranges::any_of(Guns(), [](const Ref<GunBase>& gun) { return gun->IsInFireAction(); });
}

// The first gun of a pair to finish finds the other still firing, and nothing happens until that
// one ends too. This relies on a gun having left its fire action when it raises OnFireEnd.
void GunItemSkillUnitBase::CheckEnd() {
    if (!IsWorking()) WorkEnd();
}
