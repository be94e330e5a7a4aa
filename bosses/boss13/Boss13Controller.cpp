#include "bosses/boss13/Boss13Controller.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "battle/BattleManager.h"
#include "bosses/UnitPart.h"
#include "bosses/boss13/Boss13ActionsBase.h"
#include "bosses/boss13/Boss13Core.h"
#include "bosses/boss13/C1BossFloatCannon.h"
#include "core/util/EngineExtensions.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "player/camera/TargetGroupSet.h"
#include "ui/battlehud/BossHpBarControl.h"
#include "ui/battlehud/BossStatusPanel.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(Boss13Controller) {
    using Self = Boss13Controller;
    Field("embeddedCab", &Self::m_EmbededCabTransform);
    Field("cab", &Self::m_Boss13Cab);
    Field("controlEffect", &Self::m_FloatCannonOnControlFx);
    Field("explosionWarning", &Self::m_ExplosionWarningPrefab);
    Field("explosion", &Self::m_ExplosionPrefab);
    Field("laserLane", &Self::m_LaserLanePrefab);
    Field("cannons", &Self::floatingCannons);
    Field("cannonRack", &Self::weaponHelperTransform);
    Field("standbyTime", &Self::m_MoveToStandbyPositionDuration);
    Operation("SetRun", &Self::SetRun);
    Operation("Stiff", &Self::Stiff);
    Operation("StiffEnd", &Self::StiffEnd);
    Operation("ContinuousDash", &Self::ContinuousDash);
    Operation("TripleAttacks", &Self::TripleAttacks);
    Operation("HorizontalCut", &Self::HorizontalCut);
    Operation("RotatingAttack", &Self::RotatingAttack);
    Operation("DashAttack", &Self::DashAttack);
    Operation("LazerShoot", &Self::LazerShoot);
    Operation("IceLauncher", &Self::IceLauncher);
    Operation("FloatCannonAttack", &Self::FloatCannonAttack);
    Operation("FloatCannonLazer", &Self::FloatCannonLazer);
    Operation("SwordBroken", &Self::SwordBroken);
    Operation("Dead", &Self::Dead);
    Operation("TransferToStateTwo", &Self::TransferToStateTwo);
    Operation("AreCannonsOut", &Self::AreCannonsOut);
}

void Boss13Controller::OnCreate() {
    BossControllerBase::OnCreate();
    m_Boss13Core = Get<Boss13Core>();
    m_TargetGroupSet = Scenes::Find<TargetGroupSet>();
    for (const Ref<C1BossFloatCannon>& cannon : floatingCannons) {
        m_FloatingCannonsLocalPosition.push_back(cannon->object->LocalPosition());
        cannon->OnFloatCannonDead.Add(this, &Boss13Controller::OnCannonDead);
    }
}

void Boss13Controller::OnStart() {
    BossControllerBase::OnStart();
    for (const Ref<C1BossFloatCannon>& cannon : floatingCannons) cannon->SwitchOnOrOffHpBarAndFrame(false);
}

// --- Moves

void Boss13Controller::Stiff() {
    SetAnimatorTrigger("Stiff");
    if (m_FloatCannonIsAttacking) AllFloatCannonBackToBoss();
}

void Boss13Controller::ContinuousDash() {
    SetAnimatorTrigger("ContinuousDash");
    SetAnimatorBool("ContinuousDashOnAttacking", true);
}

void Boss13Controller::DashAttack() {
    SetAnimatorTrigger("DashAttack");
    Sound::Post("Play_BOSS13_RushCharge", object);
}

void Boss13Controller::LazerShoot() {
    SetAnimatorTrigger("LazerShoot");
    SetAnimatorBool("LazerShootOnAttacking", true);
}

void Boss13Controller::IceLauncher() {
    SetAnimatorTrigger("IceShoot");
    Sound::Post("Play_BOSS13_OpenShouderCannon", object);
}

void Boss13Controller::SwordBroken() { m_Boss13Core->sword->KillSelf(); }
void Boss13Controller::Dead() { m_Boss13Core->SetDead(); }

void Boss13Controller::BreakOff() {
    BossControllerBase::BreakOff();
    object->GetBelow<Boss13ActionsBase>()->BreakOff();
}

void Boss13Controller::OnDead() {
    BossControllerBase::OnDead();
    KillCannons();
}

// --- The cab takes over

void Boss13Controller::TransferToStateTwo() { StartRoutine(Transferring()); }

Routine Boss13Controller::Transferring() {
    constexpr float Way = 8, Height = 10, FlightTime = 2;
    if (m_TargetGroupSet) {
        m_TargetGroupSet->RemoveUnit(object);
        m_TargetGroupSet->AddNewUnit(m_EmbededCabTransform);
    }
    co_await Seconds(1);

    // From the very middle any way will do, as long as it leads out of the wreck.
    Vec3 inward = Flat(Position()) == Zero ? object->Forward() : Normalized(Flat(-Position()));
    Sound::Post("Play_BOSS13_Cab_Eject", object);
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("Refight");
    // It rights itself in the air, however the mech has fallen.
    m_EmbededCabTransform->SetParent(nullptr);
    Tween::LookAlong(m_EmbededCabTransform, inward, FlightTime / 2);
    Tween::ScaleTo(m_EmbededCabTransform, 1, FlightTime / 2);
    Tween::JumpTo(m_EmbededCabTransform, Flat(Position()) + inward * Way, Height, FlightTime)
        .Ease(Ease::Linear);
    StartRoutine(DelayExplosion());
    co_await Seconds(FlightTime);
    co_await EndOfFrame();

    HandOverToCab();
    co_await NextFrame();   // in which the cab registers as the boss
    BattleManager::instance->ContinueBattle();
}

void Boss13Controller::HandOverToCab() {
    m_Boss13Cab->SetPosition(Flat(m_EmbededCabTransform->Position()));
    m_Boss13Cab->SetRotation(m_EmbededCabTransform->Rotation());
    m_EmbededCabTransform->SetActive(false);
    m_Boss13Cab->SetActive(true);
    std::erase(BattleManager::instance->BossUnitList, Ref<UnitBase>(m_Boss13Core));
    std::erase(BattleManager::instance->BossControllerList, Ref<BossControllerBase>(this));
    Ref<BossStatusPanel> panel = UIManager::Instance()->GetUIForm<BossStatusPanel>();
    if (auto emptyBar = panel ? panel->GetBossHpBarControl(m_Boss13Core) : nullptr)
        emptyBar->object->SetActive(false);
    if (!m_TargetGroupSet) return;
    m_TargetGroupSet->RemoveUnit(m_EmbededCabTransform);
    m_TargetGroupSet->AddNewUnit(m_Boss13Cab);
}

Routine Boss13Controller::DelayExplosion() {
    constexpr float Fuse = 3.5f, Smoke = 4;   // seconds
    Vec3 middle = EngineExtensions::GetCenter(object);
    Instantiate(m_ExplosionWarningPrefab, middle)->DestroyAfter(Fuse);
    co_await Seconds(Fuse);
    Instantiate(m_ExplosionPrefab, middle)->DestroyAfter(Smoke);
    object->SetActive(false);
}
