#include "props/items/eastereggs/EasterEggItems.h"

#include "battle/BattleManager.h"
#include "core/config/TimeScaleKeyConfig.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/CurrentPlot.h"
#include "core/save/ScreenCaptureManager.h"
#include "engine/Templates.h"
#include "engine/UnpausedTime.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/sound/Sound.h"
#include "player/PlayerManager.h"
#include "units/models/UnitExtraModel.h"

REGISTER_COMPONENT(EasterEggScreamChickenSkill) {}
REGISTER_COMPONENT(EasterEggSheepStaffSkill) {}

// --- The chicken

EasterEggScreamChickenSkill::EasterEggScreamChickenSkill() {
    SetTimes(0, 1.5f, 0.5f);
    CommentaryPropName = "ScreamChicken";
    ExtraModelName = "ScreamChickenModel";
}

void EasterEggScreamChickenSkill::OnStarting() {
    ItemSkillBase::OnStarting();
    ForbidActions();
}

void EasterEggScreamChickenSkill::OnStartEffect() {
    ItemSkillBase::OnStartEffect();
    ShowOff(TimeScaleKeyConfig::PROP_SCREAM_CHICKEN, SkillAffectLastTime);
    PlayerManager::TriggerPlayerEvent(PlayerEventType::UseEasterEggItem, std::string("ScreamChickenSkill"));
    Hold(&PlayerWeaponHelper::RightHand);
    ExtraModel->object->FindChild("Scream")->SetActive(true);
    m_PlayerAnimator->Play("EasterEggScreamChickenSkill");
    Sound::Post("Play_Prop_ScreamingChicken", object);

    // Once its post has been offered the picture stays as it is.
    if (!HasCurrentPlot() || CurrentPlot().hasUsedScreamingChicken) return;
    BattleManager::TempResourceManager().shouldPostScreamChickenMicroblog = true;
    StartRoutine(TakePhoto());
}

Routine EasterEggScreamChickenSkill::TakePhoto() {
    constexpr float Delay = 0.25f, FieldOfView = 60;
    constexpr float Aim = 1.7f;   // so that the chicken's head is in the picture
    constexpr Vec3 From{1.5f, 2, 2.5f};
    co_await UnpausedSeconds(Delay);
    if (!ScreenCaptureManager::instance) co_return;
    ScreenCaptureManager::instance->ScreenCapture(true, GamePlotData::MICROBLOG_SCREAM_CHICKEN_ID, false,
                                                  CameraController::CameraAimingType::Player, From,
                                                  MasterUnit()->Position() + Up * Aim, FieldOfView);
}

// --- The staff

EasterEggSheepStaffSkill::EasterEggSheepStaffSkill() {
    SetTimes(0, 3.5f, 0);
    CastType = SkillCastType::UnitTarget;
    CommentaryPropName = "SheepStaff";
    ExtraModelName = "SheepStaffModel";
}

void EasterEggSheepStaffSkill::OnStarting() {
    ItemSkillBase::OnStarting();
    Raise(MasterUnit()->ForbidCastSkillWhileSilenceState);
    Raise(MasterUnit()->ForbidDashOrderState);
    standsStill = true;
    MasterUnit()->ForbidUnitMoveAndTurn(true);
    AtEnd([this] { LetWalk(); });
}

void EasterEggSheepStaffSkill::LetWalk() {
    if (std::exchange(standsStill, false)) MasterUnit()->ForbidUnitMoveAndTurn(false);
}

void EasterEggSheepStaffSkill::OnStartEffect() {
    ItemSkillBase::OnStartEffect();
    Hold(&PlayerWeaponHelper::RightHand, {90, 0, 0});
    ExtraModel->object->FindChild("SheepSpark")->SetActive(true);
    m_PlayerAnimator->Play("EasterEggSheepSkill");
    Ref<UnitBase> boss = RandomBoss();
    StartRoutine(CastAt(boss ? boss->Position() : Zero));
    PlayerManager::TriggerPlayerEvent(PlayerEventType::UseEasterEggItem, std::string("SheepStaffSkill"));
}

Routine EasterEggSheepStaffSkill::CastAt(Vec3 target) {
    constexpr float TurnTime = 0.2f, LongestWay = 0.5f;   // scaled seconds
    MasterUnit()->FacePosition(target);
    co_await Seconds(TurnTime);

    Ref<SceneObject> spell = ExtraModel->object->FindChild("SheepLight");
    Vec3 staff = spell->Position();
    float wayTime = std::min(Distance(staff, target) / m_LaserSpeed, LongestWay);
    spell->SetActive(true);
    Sound::Post("Play_Item_Show", object);
    for (Vec3 goal : std::array{target, staff}) {
        Tween::MoveTo(spell, goal, wayTime);
        co_await Seconds(wayTime);
    }
    ChangeToSheep();
}

// The figure is only not drawn: switched off, its animator would forget what swords and chips have told it.
void EasterEggSheepStaffSkill::ChangeToSheep() {
    BackHolder()->SetShowState(false);
    std::vector<Ref<MeshRenderer>> body = PlayerWeaponHelper()->figure->GetAllBelow<MeshRenderer>();
    std::erase_if(body, [](const Ref<MeshRenderer>& part) { return !part->IsEnabled(); });
    for (const Ref<MeshRenderer>& part : body) part->SetEnabled(false);
    Ref<SceneObject> sheep = Instantiate("PlayerSheep", MasterUnit()->object);
    AtEnd([body, sheep] {
        sheep->Destroy();
        for (const Ref<MeshRenderer>& part : body) {
            if (part) part->SetEnabled(true);
        }
    });
    Sound::Post("Play_Prop_Sheep", MasterUnit()->object);
    LetWalk();
    StartRoutine(Hop(sheep->Get<Animator>()));
}

// Only as he walks.
Routine EasterEggSheepStaffSkill::Hop(Ref<Animator> sheep) {
    while (sheep) {
        sheep->SetFloat("Input_Move", m_PlayerAnimator->Float("Input_Move"));
        co_await NextFrame();
    }
}
