#include "units/hitboxes/AtkHelperObj.h"

#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/config/TimeScaleKeyConfig.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Log.h"
#include "engine/Standstill.h"
#include "engine/sound/Sound.h"
#include "player/input/PlayerInputManager.h"
#include "units/UnitBase.h"
#include "units/damage/CombatFeelingConfig.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/HitFeedback.h"
#include "units/selectors/UnitSelector.h"

#include <algorithm>

REGISTER_COMPONENT(AtkHelperObj) {
    Field("useFactor", &AtkHelperObj::UseAtkDamageFacotr);
    Field("factor", &AtkHelperObj::AtkDamageFactor);
    Field("factorKey", &AtkHelperObj::AtkDamFactorKey);
    Field("ofBossHp", &AtkHelperObj::FactorRefBossHpLevel);
    Field("battleIndex", &AtkHelperObj::relativeBattleIndex);
    Field("damage", &AtkHelperObj::DamageSet);
    Field("blade", &AtkHelperObj::HitPointHelperTran);
    Field("beginSound", &AtkHelperObj::attackBeginAudio);
    Field("endSound", &AtkHelperObj::attackEndAudio);
    Field("hitSound", &AtkHelperObj::attackHitAudio);
    Field("beginShake", &AtkHelperObj::shakeOnAttackBegin);
    Field("endShake", &AtkHelperObj::shakeOnAttackEnd);
    Field("hitShake", &AtkHelperObj::shakeOnHitTarget);
    Field("hitZoom", &AtkHelperObj::zoomOnHitTarget);
    Field("idLimit", &AtkHelperObj::LimitIdBuffSet);
    Field("onceInRun", &AtkHelperObj::LimitOneHitOnSelectorIsNotInterval);
    Field("effect", &AtkHelperObj::OneShotEffect);
    Operation("DoWork", &AtkHelperObj::DoWork);
    Operation("EndWork", &AtkHelperObj::EndWork);
}

namespace {

enum Motor { Heavy = 0, Light = 1 };

// How strongly the pad trembles with a shake of that size.
void VibrateWithShake(float shakeSize) {
    PlayerInputManager::SetVibration(shakeSize * 0.2f + 0.1f, 0.1f, 0.08f, Motor::Heavy);
}

}   // namespace

void AtkHelperObj::OnCreate() {
    if (Ref<UnitSelector> own = object->GetBelow<UnitSelector>(Which::All)) own->object->SetActive(false);
    if (OneShotEffect) OneShotEffect->SetActive(false);
}

void AtkHelperObj::OnStart() {
    UpdateAtkDamFactorByStringKey();
    if (Ref<UnitBase> master = MasterUnit()) LimitIdBuffSet.Complete(master->object->Name() + object->Name());
}

void AtkHelperObj::UpdateAtkDamFactorByStringKey() {
    if (AtkDamFactorKey.empty()) return;
    AtkDamageFactor = GameConfig::GetNumericalConfigValue(AtkDamFactorKey);
    int battle = BattleManager::instance ? BattleManager::instance->CurrentBossIndex() : -1;
    if (relativeBattleIndex == 0 || battle == -1 || battle == relativeBattleIndex) return;
    AtkDamageFactor *= GameConfig::GetNumericalConfigValue("PROP_IN_NONRELATIVE_BATTLE_DAM_PERCENT");
}

Ref<UnitBase> AtkHelperObj::MasterUnit() const {
    return masterController ? masterController->MasterUnit : nullptr;
}

bool AtkHelperObj::IsSelecting() const { return selector && selector->IsSelecting(); }

std::vector<Ref<UnitBase>> AtkHelperObj::GetSelectorSelectedUnitList() const {
    return selector ? selector->SelectedUnitList : std::vector<Ref<UnitBase>>{};
}

// --- The selector

void AtkHelperObj::SetIn(Ref<AtkActionController> controller) {
    masterController = controller;
    selector = object->GetBelow<UnitSelector>(Which::All);
    if (!selector) {
        Log::Error("the hit box ", object->Path(), " has no selector");
        return;
    }
    selector->SetMastUnit(controller->MasterUnit);
    ListenToSelector();
}

void AtkHelperObj::ListenToSelector() {
    selector->OnSelectorStartCallBack.Add(this, [this](Ref<UnitSelector>) { OnSelectorStart(); });
    selector->OnSelectorEndCallBack.Add(this, [this](Ref<UnitSelector>) { OnSelectorEnd(); });
    if (selector->IsIntervalSelector()) {
        selector->OnIntervalSelectUnit.Add(this, [this](const std::vector<UnitInRange>& inRange) {
            GenerateUniqueDamageID();
            Sound::Post(attackHitAudio, object);
            // A target may push others out of range. A part that has broken off is still listed: struck again, it would
            // take the blow in the place of its boss.
            for (const UnitInRange& one : std::vector<UnitInRange>(inRange)) {
                if (one.unit && one.unit->IsAlive()) CallDamageToTarget(one.unit, one.hitPoint);
            }
        });
        return;
    }
    auto strike = [this](Ref<UnitBase> unit, Vec3 hitPoint) {
        CallDamageToTarget(unit, hitPoint);
        Sound::Post(attackHitAudio, object);
    };
    if (LimitOneHitOnSelectorIsNotInterval) {
        selector->OnUnitFirstBeSelected.Add(this, strike);
        return;
    }
    selector->OnUnitEnter.Add(this, [this, strike](Ref<UnitBase> unit, Vec3 hitPoint) {
        constexpr float LongestPass = 0.3f;   // scaled seconds
        auto isThere = [](const UnitInRange& one) { return one.unit && one.unit->IsAlive(); };
        const bool isAlone = std::ranges::count_if(selector->inRangeUnitList, isThere) == 1;
        if (isAlone && Time::Now() > endOfPass) GenerateUniqueDamageID();
        strike(unit, hitPoint);
        // What it has broken off doesn't leave any more, and the body behind that is met in the same pass.
        if (!unit || !unit->IsAlive()) endOfPass = Time::Now() + LongestPass;
    });
}

void AtkHelperObj::OnSelectorStart() {
    HitFeedback::Shake(shakeOnAttackBegin);
    if (MasterUnit()->IsPlayerUnit()) PlayerInputManager::SetVibration(0.15f, 0.08f, 0, Motor::Light);
}

void AtkHelperObj::OnSelectorEnd() {
    Sound::Post(attackEndAudio, object);
    if (shakeOnAttackEnd.IsValid()) {
        HitFeedback::Shake(shakeOnAttackEnd);
        if (MasterUnit()->IsPlayerUnit()) VibrateWithShake(shakeOnAttackEnd.shakeSize);
    }
    OnAtkHelperObjSelectedEndEvent();
}

// --- Blows

void AtkHelperObj::GenerateUniqueDamageID() {
    uniqueDamageID = StableId(std::to_string(Time::Now()) + MasterUnit()->object->Name());
}

void AtkHelperObj::DoWork() {
    if (!selector || !object->IsActiveInHierarchy()) return;   // it may be gone with a weapon
    GenerateUniqueDamageID();
    masterController->OnAtkHelperSelectStart(this);
    OnAtkHelperObjSelectedStartEvent();
    if (OneShotEffect) EngineExtendAPI::ReActive(OneShotEffect);
    beginSound = Sound::Post(attackBeginAudio, object);
    selector->StartRun();
}

void AtkHelperObj::EndWork() {
    constexpr float FadeMilliseconds = 250;
    if (!selector) return;
    selector->ForceEndSelector();
    Sound::Stop(beginSound, FadeMilliseconds);
}

void AtkHelperObj::CallDamageToTarget(Ref<UnitBase> target, const Vec3& hitPoint) {
    if (!selector->IsRunning() || Standstill::Holds(object)) return;
    // A fallen player who is offered help still stands in the middle of a blow.
    if (MasterUnit()->IsPlayerUnit() && MasterUnit()->IsDead()) return;
    const TimeIdBuffAtkObjSetting& limit = LimitIdBuffSet;
    if (limit.IsVaildCondition() && target->IsContainsTimeIdBuff(limit.ConditionIdBuff)) return;
    if (limit.IsVaild()) target->AddNewIdBuff(limit.ConfirmIdBuff, limit.LastTime);
    OnAtkHelperObjDamageTargetEvent(target, hitPoint);
    masterController->OnAtkHelperDamageTarget(this, target, uniqueDamageID, hitPoint);
    GiveHitFeedback(target);
}

void AtkHelperObj::GiveHitFeedback(Ref<UnitBase> target) {
    if (shakeOnHitTarget.IsValid()) {
        auto attack = static_cast<float>(MasterUnit()->UnitStatus().AttackMax);
        float sizeFactor = CombatFeelingConfig::GetExtraShakeSizeFactor(attack);
        HitFeedback::Shake(shakeOnHitTarget, sizeFactor, CombatFeelingConfig::GetExtraShakeDuration(attack));
        if (MasterUnit()->IsPlayerUnit()) VibrateWithShake(sizeFactor * shakeOnHitTarget.shakeSize);
    }
    if (target->UnitForce != UnitForce::Victim) {
        HitFeedback::Zoom(zoomOnHitTarget, target, TimeScaleKeyConfig::DAMAGE_TO_TARGET);
    }
}
