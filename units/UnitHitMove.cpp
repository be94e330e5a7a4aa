// How a hit jolts, pushes, launches and stuns a unit.
#include "units/UnitBase.h"

#include "core/config/TagLayerConfig.h"
#include "engine/Standstill.h"
#include "player/PlayerManager.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/StateBuffs.h"
#include "units/actions/ActionManagerBase.h"
#include "units/damage/CombatFeelingConfig.h"
#include "units/movement/ExtraMovementMgrComponent.h"

Routine UnitBase::HitMoveAction(UnitDamageInfo info) {
    // Of a boss the whole body feels what strikes a part.
    Ref<SceneObject> moved = object->Root();
    Ref<UnitBase> reacting = moved->Get<UnitBase>();
    if (!reacting) {
        moved = object;
        reacting = this;
    }
    bool staggers = info.HitPower >= reacting->HitDefendCur();
    bool isLaunch = info.HitFlyData && info.HitFlyData->UseIt;

    if (info.DamageSource && !(staggers && isLaunch) && !Standstill::Holds(moved.Get())) {
        // Level: a shot from above would press it into the ground, and the agent of a boss never lifts it out again.
        Vec3 jolt = Normalized(Flat(info.DamageSource->object->Forward())) *
                    CombatFeelingConfig::GetHitMoveDis(static_cast<float>(info.Damage));
        for (float steps : {1.0f, -2.0f, 1.0f}) {
            moved->SetPosition(moved->Position() + jolt * steps);
            co_await EndOfFrame();
        }
    }
    if (!staggers) co_return;

    if (!IgnoreHitPush) {
        PushByHit(info);
        if (isLaunch && LaunchByHit(info) && IsPlayerUnit()) co_return;
    }
    StaggerByHit();
}

void UnitBase::PushByHit(const UnitDamageInfo& info) {
    if (!info.HitPushData || !info.HitPushData->UseIt) return;
    if (!info.DamageSource && info.HitPushData->PushDirectionType != PushDirectionType::OtherSet) return;
    info.HitPushData->CalculateDirection(info);
    auto push = ExtraMovementHandler::New();
    push->LoadData(*info.HitPushData);
    push->SetMasterAndRun(ExtraMovementMgr());
}

bool UnitBase::LaunchByHit(const UnitDamageInfo& info) {
    info.HitFlyData->CalculateHitFlyVector(info);
    if (!info.HitFlyData->IsValid()) return false;
    HitFly(info.HitFlyData->HitFlyVector);
    if (IsPlayerUnit()) PlayerManager::TriggerPlayerEvent(PlayerEventType::HitFly, info);
    return true;
}

void UnitBase::StaggerByHit() {
    constexpr float StunTime = 1;
    if (object->Tag() == TagLayerConfig::EnemyTag) {
        Ref<Buff_Stun> stun = BuffManager()->AddBuff<Buff_Stun>(true);
        if (stun) stun->ChangeLastTime(StunTime, true);
    } else if (IsPlayerUnit() || IsBossRootUnit()) {
        if (Ref<ActionManagerBase> actions = ActionManager()) actions->OnHitAction();
    }
}
