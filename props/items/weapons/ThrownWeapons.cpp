#include "props/items/weapons/ThrownWeapons.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "bosses/guns/GunBase.h"
#include "engine/Log.h"
#include "engine/ResetAtStop.h"
#include "engine/Scenes.h"
#include "engine/Timers.h"
#include "player/PlayerUnit.h"
#include "player/camera/TargetGroupSet.h"
#include "props/PlayerThrowActionController.h"
#include "skills/units/GunItemSkillUnitBase.h"
#include "units/bullets/BulletBase.h"
#include "units/movement/ParabolaMovementUtil.h"

REGISTER_COMPONENT(ThrowTypeBossPartItemSkillBase) {}
REGISTER_COMPONENT(GrenadeSkill) {}
REGISTER_COMPONENT(PropGiantRockSkill) {}
REGISTER_COMPONENT(PropNetSkill) {}
REGISTER_COMPONENT(EasterEggPokemonBallSkill) {}
REGISTER_COMPONENT(TavrekSkill) {}

ThrowTypeBossPartItemSkillBase::ThrowTypeBossPartItemSkillBase() {
    useScreenEffect = false;
    CommentaryPropName = "Throw";
    SetTimes(AimingTime, 0.2f, 0.2f);
}

void ThrowTypeBossPartItemSkillBase::OnInit() {
    BossPartShootItemSkillBase::OnInit();
    if (MasterUnit()->Get<PlayerUnit>()) {
        thrower = MasterUnit()->Get<PlayerThrowActionController>();
        return;
    }
    Log::Error("必须是PlayerUnit才能获得", SkillName, "技能");
    // It is not in its manager's list yet.
    Timers::AfterFrames(0, [self = Ref<SkillBase>(this)] {
        if (self) self->Remove();
    });
}

void ThrowTypeBossPartItemSkillBase::OnStarting() {
    BossPartShootItemSkillBase::OnStarting();
    Raise(MasterUnit()->Get<PlayerUnit>()->PlayerThrowActionState);
    if (m_CurrentAimTarget) thrower->AimAt(m_CurrentAimTarget->Position());
    Ref<TargetGroupSet> group = Scenes::Find<TargetGroupSet>();
    if (!group) return;
    group->AddNewUnit(thrower->AimTarget);
    AtEnd([this, group] { group->RemoveUnit(thrower->AimTarget); });
}

void ThrowTypeBossPartItemSkillBase::OnStartEffect() {
    BossPartShootItemSkillBase::OnStartEffect();
    HelperUnit->Hide();   // what was in the hand is in the air now
    TellTheDesk();
}

void ThrowTypeBossPartItemSkillBase::OnHelperUnitFire() {
    if (Ref<GunItemSkillUnitBase> unit = GunItemSkillUnit(); unit && unit->Gun) {
        Ref<GunBase> gun = unit->Gun;
        HelperUnit->object->SetEuler(thrower->GetRotation());
        gun->BulletSpd = 0;
        gun->OnBulletFired.Add(this, [this](Ref<BulletBase> thrown) {
            ParabolaMovementUtil::MoveBySpeed(thrown->object, thrown->Position(),
                                              thrower->GetTargetPosition(), thrower->GetThrowSpeed(), false);
        });
    }
    BossPartShootItemSkillBase::OnHelperUnitFire();
}

// --- The things

GrenadeSkill::GrenadeSkill() {
    SetTexts("手雷", "投掷手雷", "A0");
    ExtraModelName = "GrenadeModel";
    anchor = &PlayerWeaponHelper::Grenade;
}

PropGiantRockSkill::PropGiantRockSkill() {
    SetTexts("巨大石块", "巨大石块：投掷命中后固定伤害3000", "巨大石块");
    ExtraModelName = "GiantRockModel";
    CastType = SkillCastType::UnitTarget;
}

PropNetSkill::PropNetSkill() {
    SetTexts("蜘蛛网", "扔出蜘蛛网，使对手无法移动5秒", "蜘蛛网");
    ExtraModelName = "NetModel";
    CastType = SkillCastType::UnitTarget;
}

EasterEggPokemonBallSkill::EasterEggPokemonBallSkill() {
    SetTexts("精灵球", "去吧精灵球", "A0");
    ExtraModelName = "JingLingQiu";
    anchor = &PlayerWeaponHelper::RightHand;
}

TavrekSkill::TavrekSkill() {
    SetTexts("ZRB", "投掷Tavrek", "A0");
    ExtraModelName = "TavrekModel";
    anchor = &PlayerWeaponHelper::RightHand;
}

static bool s_IsFirstTimeThrow = true;
static const ResetAtStop resetFirstThrow{s_IsFirstTimeThrow};

void TavrekSkill::OnStarting() {
    constexpr float BeforeBoss = 2.5f, BeyondSpectator = 7.5f;
    ThrowTypeBossPartItemSkillBase::OnStarting();
    auto aimPast = [this](const Vec3& target, float distance) {
        thrower->AimAt(target + Normalized(target - MasterUnit()->Position()) * distance);
    };
    if (std::exchange(s_IsFirstTimeThrow, false)) {
        if (m_CurrentAimTarget) aimPast(m_CurrentAimTarget->Position(), -BeforeBoss);
    } else if (auto spectator =
                   AudienceManager::instance ? AudienceManager::instance->FindNearestAudience() : nullptr) {
        aimPast(spectator->Position(), BeyondSpectator);
    }
}
