#include "bosses/quickdraw/J1BossDuel.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "battle/BattleManager.h"
#include "bosses/guns/GunBase.h"
#include "bosses/quickdraw/J1BossActionManager.h"
#include "bosses/quickdraw/J1BossCore.h"
#include "core/config/TimeScaleKeyConfig.h"
#include "core/util/CommonUtil.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/cameras/bodies/DollyBody.h"
#include "engine/cameras/bodies/FollowBody.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Curve.h"
#include "player/PlayerUnit.h"
#include "player/camera/CameraController.h"
#include "player/camera/Normal3DCamera.h"
#include "player/camera/TpsCamera.h"
#include "player/input/InputConsts.h"
#include "player/input/PlayerInputManager.h"
#include "player/input/TouchControllerManager.h"
#include "skills/SkillManager.h"
#include "ui/battlehud/DuelQtePanel.h"
#include "ui/framework/UIManager.h"
#include "units/actions/PlayerActionManager.h"
#include "units/movement/ExtraMovementMgrComponent.h"
#include "units/movement/ParabolaMovementUtil.h"

#include <algorithm>
#include <utility>

REGISTER_COMPONENT(J1BossDuel) {
    Field("playerMark", &J1BossDuel::playerPos);
    Field("bossMark", &J1BossDuel::bossPos);
    Field("camera", &J1BossDuel::cmDuel);
    Field("revolver", &J1BossDuel::GunPrefab);
    Field("hand", &J1BossDuel::gunThrowPosition);
    Field("bell", &J1BossDuel::bellAudio);
    Operation("IsDuelling", &J1BossDuel::IsDuelling);
}

namespace {

constexpr float LongestWalk = 3;   // seconds

struct DuelTiming {
    float countdown, window;   // seconds
};

DuelTiming TimingOfBattle() {
    return BattleManager::challengeBattleIndex == 2 ? DuelTiming{1.2f, 0.1f} : DuelTiming{4, 0.2f};
}

bool IsTriggerPulled() { return Time::Delta() > 0 && PlayerInputManager::GetButtonDown(InputConsts::Attack); }

Ref<FollowBody> AimingBody() { return TpsCamera::instance->ControlCm->Get<FollowBody>(); }

// A carried item's button lies in place of the attack, which the duel needs.
void ShowItemButton(bool show) {
    if (Ref<TouchControllerManager> controls = TouchControllerManager::instance)
        controls->ShowButton(TouchControllerManager::ButtonType::PropButton, show);
}

Tween WalkToMark(UnitBase& unit, const Vec3& mark) {
    constexpr float SecondsAUnit = 0.25f;
    unit.ExtraMovementMgr()->ClearMovementHandlers();
    unit.FacePosition(mark);
    float time = std::min(SecondsAUnit * Distance(unit.Position(), mark), LongestWalk);
    return Tween::MoveTo(unit.object, mark, time).Ease(Ease::Linear);
}

}   // namespace

void J1BossDuel::OnCreate() { boss = Get<J1BossCore>(); }

void J1BossDuel::OnUpdate() {
    if (!isDuelling) return;
    // Felled by the player's shot, he goes down in the duel's own slow motion.
    if (!player || player->IsDead() || (boss->IsDead() && !_hasPlayerShootInDuel)) End();
}

// --- To the marks

void J1BossDuel::Begin() {
    if (boss->IsDead() || isDuelling) return;
    player = PlayerUnit::Current();
    isDuelling = true;
    _hasPlayerShootInDuel = _hasBossShootInDuel = false;
    boss->Animator()->ResetTrigger("EndBattle");   // may be left from the last duel
    TakeControls();
    m_QtePanel = UIManager::Instance()->ShowUIForm<DuelQtePanel>();
    RideCamera();
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("Duel");
    WalkToMarks();
    StartRoutine(CommonUtil::DelayDoAction(LongestWalk, [this] {
        boss->Animator()->SetTrigger("ThrowGun");
        ProtectBoss(false);
    }));
}

void J1BossDuel::TakeControls() {
    for (const Ref<SkillManager>& skills : {player->SkillManager(), boss->SkillManager()}) {
        if (skills->IsCasting()) skills->InterruptCurrentSkill();
    }
    boss->HoldFire();
    player->ForbidUnitAllActionState(true);
    ProtectBoss(true);
    ProtectPlayer(true);
}

void J1BossDuel::RideCamera() {
    cmDuel->SetEnabled(true);
    cmDuel->lookAt = CameraController::instance->NormalCamera->ControlCm->follow;
    Ref<DollyBody> dolly = cmDuel->Get<DollyBody>();
    dolly->position = 0;
    Tween::To(dolly, &DollyBody::position, 1, 5).Id(this);
}

void J1BossDuel::WalkToMarks() {
    constexpr float TurnTime = 0.25f;
    auto setRunning = [animator = boss->Animator()](bool runs) {
        animator->SetBool("Moving", runs);
        animator->SetBool("IsRun", runs);
    };
    boss->Animator()->SetTrigger("ForceToRun");
    WalkToMark(*boss, bossPos->Position()).Id(this).OnStep([=] { setRunning(true); }).OnComplete([=, this] {
        setRunning(false);
        Tween::FaceTo(object, playerPos->Position(), TurnTime);
    });
    WalkToMark(*player, playerPos->Position())
        .Id(this)
        .OnStep([this] { player->Animator()->SetFloat("Input_Move", 1); })
        .OnComplete([this] { Tween::FaceTo(player->object, bossPos->Position(), TurnTime); });
}

// --- The shoot-out

void J1BossDuel::BeginShootOut() {
    if (isDuelling) StartRoutine(ShootOut());
}

Routine J1BossDuel::ShootOut() {
    constexpr float FlightTime = 1;
    Ref<SceneObject> gun = Instantiate(GunPrefab, Zero);
    EngineExtendAPI::ChangeToXRayGameObject(gun);
    ParabolaMovementUtil::MoveByTime(gun, gunThrowPosition->Position(), player->Position() + Up, FlightTime,
                                     false);
    gun->DestroyAfter(FlightTime);
    ProtectPlayer(false);
    co_await Seconds(FlightTime);
    ShowRevolver(true);
    player->Animator()->SetTrigger("GetGun");
    co_await Seconds(1);

    FaceEachOther();
    m_QtePanel->StartShow();
    const auto [countdown, window] = TimingOfBattle();
    for (float left = countdown; left > 0 && !_hasPlayerShootInDuel; left -= Time::Delta()) {
        m_QtePanel->UpdateQteTimeBar(left / countdown);
        if (IsTriggerPulled()) ShootWide();
        co_await EndOfFrame();
    }
    if (!_hasBossShootInDuel) {
        m_QtePanel->ShowShootHint();
        Sound::Post(bellAudio, object);
        for (float left = window; left > 0; left -= Time::Delta()) {
            if (!_hasPlayerShootInDuel && IsTriggerPulled()) PlayerShoots();
            co_await EndOfFrame();
        }
        ClosePanel();
        _hasPlayerShootInDuel ? boss->Animator()->SetTrigger("EndBattle") : BossShoots();
    }
    StartRoutine(DelayEndDuel(0.8f));
}

void J1BossDuel::FaceEachOther() {
    boss->FacePosition(player->Position());
    player->FacePosition(boss->Position());
    cmDuel->SetEnabled(false);
    CameraController::instance->SetTpsCamera();
    TpsCamera::instance->canControl = false;
    TpsCamera::instance->SetAimTarget(boss->AttachPoints.Chest);
    ShowItemButton(false);
}

void J1BossDuel::ShootWide() {
    constexpr float Size = 3;   // of Dan, compared with a man
    m_QtePanel->EarlierShootHint();
    SceneObject& aim = *TpsCamera::instance->aimHelper;
    float side = Random::Range(0.75f, 1.25f) * (Random::Chance(0.5f) ? 1.0f : -1.0f);
    aim.SetPosition(aim.Position() + Up * Random::Range(0.5f, 1.0f) + player->object->Right() * side * Size);
    player->FacePosition(aim.Position());
    ProtectBoss(true);   // a graze would still be deadly
    PlayerShoots();
    BossShoots();
}

void J1BossDuel::PlayerShoots() {
    _hasPlayerShootInDuel = true;
    player->Animator()->SetTrigger("GunShoot");
}

void J1BossDuel::BossShoots() {
    _hasBossShootInDuel = true;
    boss->Animator()->SetTrigger("GunShoot");
}

// --- The end

Routine J1BossDuel::DelayEndDuel(float delayTime) {
    constexpr float SlowTime = 1.5f;
    co_await Seconds(delayTime);
    ClosePanel();
    SlowerCamera(SlowTime);
    if (_hasBossShootInDuel) object->GetBelow<J1BossActionManager>()->AudienceDropHpToBoss();
    co_await Seconds(SlowTime);
    End();
}

void J1BossDuel::SlowerCamera(float time) {
    constexpr float Slow = 0.2f, PulledBack = -6;
    EngineExtendAPI::SlowDown(TimeScaleKeyConfig::BOSS_J1_DUEL, Slow, time);
    if (!_hasBossShootInDuel) return;
    Vec3 offset = AimingBody()->offset;
    m_OriginalOffset = offset;
    Tween::To(AimingBody(), &FollowBody::offset, Vec3(offset.x, offset.y, PulledBack), 0.1f).Id(this);
}

void J1BossDuel::ClosePanel() {
    if (m_QtePanel && m_QtePanel->IsShow()) m_QtePanel->Close();
}

void J1BossDuel::End() {
    isDuelling = false;
    Tween::Kill(this);
    ClosePanel();
    ProtectBoss(false);
    // His hand stays at the holster until he hears how it has ended.
    if (!_hasBossShootInDuel) boss->Animator()->SetTrigger("EndBattle");
    cmDuel->SetEnabled(false);
    if (m_OriginalOffset) AimingBody()->offset = *std::exchange(m_OriginalOffset, std::nullopt);
    // The end of the battle may have chosen its own camera.
    if (CameraController::instance->IsTpsCamera()) CameraController::instance->ResetToNormal();
    if (player) {
        ProtectPlayer(false);
        ShowRevolver(false);
        player->ForbidUnitAllActionState(false);
        if (player->HasBossItemSkill()) ShowItemButton(true);
    }
    StopAllRoutines();
}

void J1BossDuel::ProtectBoss(bool protect) {
    if (std::exchange(isBossProtected, protect) != protect) boss->InvincibleState.SetState(protect);
}

void J1BossDuel::ProtectPlayer(bool protect) {
    if (std::exchange(isPlayerProtected, protect) != protect) player->InvincibleState.SetState(protect);
}

void J1BossDuel::ShowRevolver(bool show) {
    player->Animator()->SetBool("HoldsRevolver", show);
    player->Animator()->ResetTrigger("GunShoot");
    player->object->GetBelow<PlayerActionManager>()->m_BillGun->object->SetActive(show);
}
