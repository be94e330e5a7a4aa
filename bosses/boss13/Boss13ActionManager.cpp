#include "bosses/boss13/Boss13ActionManager.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "bosses/guns/GunBase.h"
#include "core/util/CommonUtil.h"
#include "engine/sound/Sound.h"
#include "player/PlayerUnit.h"

#include <algorithm>

REGISTER_COMPONENT(Boss13ActionManager) {
    using Self = Boss13ActionManager;
    Field("ice", &Self::m_IceOnGroundPrefab);
    Field("drawSound", &Self::drawSwordAudio);
    Field("stepSound", &Self::moveStepAudio);
    Field("stiffSound", &Self::stiffAudio);
    Field("getUpSound", &Self::stiffGetUpAudio);
    Field("chargeEndSound", &Self::rushStopAudio);
    Field("whirlEndSound", &Self::rotateStopAudio);
    Field("dashDistance", &Self::m_DashDistance);
    Field("dashTime", &Self::m_DashTime);
    Field("dashes", &Self::m_DashCount);
    Field("dashEffect", &Self::m_DashGroundEffect);
    Field("speedUpTime", &Self::accelerateDuration);
    Field("chargeTime", &Self::m_DashAttackDuration);
    Field("slowDownTime", &Self::slowDownDuration);
    Field("chargeSpeed", &Self::maxSpeed);
    Field("gun", &Self::m_LazerGunLauncher);
    Field("bursts", &Self::m_LazerGunShootMaxCount);
    Operation("KeyEvent_MoveStep", &Self::KeyEvent_MoveStep);
    Operation("KeyEvent_DrawSword", &Self::KeyEvent_DrawSword);
    Operation("KeyEvent_ContinuousDashAttackStart", &Self::KeyEvent_ContinuousDashAttackStart);
    Operation("KeyEvent_ContinuousDashAttackEnd", &Self::KeyEvent_ContinuousDashAttackEnd);
    Operation("KeyEvent_TripleAttack", &Self::KeyEvent_TripleAttack);
    Operation("KeyEvent_HorizontalCut", &Self::KeyEvent_HorizontalCut);
    Operation("KeyEvent_RotatingAttack", &Self::KeyEvent_RotatingAttack);
    Operation("KeyEvent_RotatingAttackStop", &Self::KeyEvent_RotatingAttackStop);
    Operation("KeyEvent_DashStopSound", &Self::KeyEvent_DashStopSound);
    Operation("KeyEvent_LazerGunFire", &Self::KeyEvent_LazerGunFire);
    Operation("KeyEvent_IceLauncherFire", &Self::KeyEvent_IceLauncherFire);
}

// The cannons have hit boxes too, and the base takes the first that it finds.
void Boss13ActionManager::OnSetIn() {
    Ref<SceneObject> own = MasterUnit()->object->FindChild("AtkActionController");
    if (!own) return;
    own->MoveToFront();
    ActionManagerBase::OnSetIn();
}

void Boss13ActionManager::Play(const std::string& sound) { Sound::Post(sound, object); }

void Boss13ActionManager::OnStateEnterEvent(const std::string& eventName) {
    if (eventName == "Stiff") {
        Play(stiffAudio);
    } else if (eventName == "StiffGetUp") {
        Play(stiffGetUpAudio);
    } else if (eventName == "Dash") {
        StartRoutine(Charge());
    } else if (eventName == "ContinuousDashAttack") {
        StartRoutine(DashAtPlayer());
    }
}

void Boss13ActionManager::BreakOff() {
    Boss13ActionsBase::BreakOff();
    EndDashes();
    EndShots();
    KeyEvent_ContinuousDashAttackEnd();
}

// --- The series of dashes

void Boss13ActionManager::KeyEvent_ContinuousDashAttackStart() {
    m_DashGroundEffect->SetActive(true);
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("SwordAttack");
}

Routine Boss13ActionManager::DashAtPlayer() {
    constexpr float WallDistance = 3;
    Ref<SceneObject> mech = MasterUnit()->object;
    if (Ref<PlayerUnit> player = PlayerUnit::Current())
        mech->SetForward(Flat(player->Position() - mech->Position()));
    DashForward(m_DashDistance, WallDistance, m_DashTime);
    ActiveAttackObj("ContinuousDash");
    co_await Seconds(m_DashTime);
    UsedAnimator()->SetTrigger("ContinuousDashEnd01");
    if (++m_CurrentAttackDone >= m_DashCount) EndDashes();
}

void Boss13ActionManager::EndDashes() {
    UsedAnimator()->SetBool("ContinuousDashOnAttacking", false);
    m_CurrentAttackDone = 0;
}

// --- The charge

float Boss13ActionManager::ChargeSpeedAt(float clock) const {
    float rising = clock / accelerateDuration,
          falling = 1 - (clock - m_DashAttackDuration) / slowDownDuration;
    return maxSpeed * std::min({rising, 1.0f, falling});
}

Routine Boss13ActionManager::Charge() {
    constexpr float Steering = 30, LargestTurn = 3, WallDistance = 4;   // degrees a second, a frame; units
    Ref<SceneObject> mech = MasterUnit()->object;
    ActiveAttackObj("DashAttack");
    for (float clock = 0; clock <= m_DashAttackDuration + slowDownDuration; clock += Time::Delta()) {
        Ref<PlayerUnit> player = PlayerUnit::Current();
        float side = player ? Cross(mech->Forward(), player->Position() - mech->Position()).y : 0;
        float turn = std::min(Steering * Time::Delta(), LargestTurn);
        if (side != 0) mech->Rotate({0, side < 0 ? -turn : turn, 0});
        float step = CommonUtil::CheckIfMovementHitWall(mech->Position(), mech->Forward(),
                                                        ChargeSpeedAt(clock) * Time::Delta(), WallDistance);
        if (step > 0) mech->SetPosition(mech->Position() + mech->Forward() * step);
        co_await NextFrame();
    }
}

// --- The whirl

void Boss13ActionManager::KeyEvent_RotatingAttack() {
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("Whirling");
    Play("Play_BOSS13_RotationAttack");
    StartRoutine(Whirl());
}

// Each round may strike again whom the last one has.
Routine Boss13ActionManager::Whirl() {
    constexpr float Duration = 4.8f, Round = 0.5f;
    float nextRound = 0;
    for (float clock = 0; clock < Duration; clock += Time::Delta()) {
        if (clock > nextRound) {
            DeactiveAttackObj("RotatingAttack");
            ActiveAttackObj("RotatingAttack");
            nextRound += Round;
        }
        co_await NextFrame();
    }
}

// --- Rifle and ice

void Boss13ActionManager::KeyEvent_LazerGunFire() {
    if (m_CurrentLazerGunShootCount >= m_LazerGunShootMaxCount) return EndShots();
    m_LazerGunLauncher->StartFire();
    ++m_CurrentLazerGunShootCount;
}

void Boss13ActionManager::EndShots() {
    UsedAnimator()->SetBool("LazerShootOnAttacking", false);
    m_CurrentLazerGunShootCount = 0;
}

void Boss13ActionManager::KeyEvent_IceLauncherFire() {
    constexpr float Duration = 5;
    ActiveAttackObj("IceAttack");
    for (float ahead : {1.0f, 3.0f, 5.0f, 7.0f}) {
        StartRoutine(CreateCoverOnForwardGround(m_IceOnGroundPrefab, Duration, ahead));
    }
}
