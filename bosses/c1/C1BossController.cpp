#include "bosses/c1/C1BossController.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "bosses/BossCoreBase.h"
#include "bosses/UnitPart.h"
#include "bosses/c1/C1BossActionMgrComponent.h"
#include "core/util/CommonUtil.h"
#include "engine/Templates.h"
#include "engine/graphics/Camera.h"
#include "engine/sound/Sound.h"
#include "units/movement/ExtraMovementMgrComponent.h"

#include <algorithm>

REGISTER_COMPONENT(C1BossController) {
    using Self = C1BossController;
    Field("emoji", &Self::m_TavrekFixEmoji);
    Field("breakDownSound", &Self::breakDownAudio);
    Field("swords", &Self::Swords);
    Field("cockpit", &Self::ControlClient);
    Field("leftLauncher", &Self::BackLauncherLeftPart);
    Field("rightLauncher", &Self::BackLauncherRightPart);
    Operation("IsAllSwordsWork", &Self::IsAllSwordsWork);
    Operation("IsControlClientAlive", &Self::IsControlClientAlive);
    Operation("IsBackLauncherLeftWork", &Self::IsBackLauncherLeftWork);
    Operation("IsBackLauncherRightWork", &Self::IsBackLauncherRightWork);
    Operation("Dash", &Self::Dash);
    Operation("DashAtk", &Self::DashAtk);
    Operation("Clap", &Self::Clap);
    Operation("BackLauncherShoot", &Self::BackLauncherShoot);
    Operation("ComboAtk", &Self::ComboAtk);
    Operation("UseFistAttack", &Self::UseFistAttack);
    Operation("UseSlashAttack", &Self::UseSlashAttack);
    Operation("Provocation", &Self::Provocation);
    Operation("BreakDown", &Self::BreakDown);
    Operation("ReBoot", &Self::ReBoot);
}

static bool Works(const Ref<UnitPart>& part) { return part && part->IsAlive(); }

static void CommentOnRobot(const char* word) {
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment(word);
}

void C1BossController::OnCreate() {
    BossControllerBase::OnCreate();
    _c1ActionMgr = object->GetBelow<C1BossActionMgrComponent>();
}

void C1BossController::BreakOff() {
    BossControllerBase::BreakOff();
    if (_c1ActionMgr) _c1ActionMgr->StopCharge();
    bossUnit->ExtraMovementMgr()->ClearMovementHandlers();
}

bool C1BossController::IsAllSwordsWork() const { return std::ranges::all_of(Swords, Works); }
bool C1BossController::IsControlClientAlive() const { return Works(ControlClient); }
bool C1BossController::IsBackLauncherLeftWork() const { return Works(BackLauncherLeftPart); }
bool C1BossController::IsBackLauncherRightWork() const { return Works(BackLauncherRightPart); }

// --- Moves

void C1BossController::Dash(float distance) {
    _c1ActionMgr->DashDistance = distance;
    SetAnimatorTrigger("Dash");
}

void C1BossController::DashAtk(float distance, float duration) {
    _c1ActionMgr->DashAtkDistance = distance;
    _c1ActionMgr->DashAtkDuration = duration;
    SetAnimatorTrigger("DashAtk");
}

void C1BossController::Provocation() {
    constexpr float UntilNextComment = 20;
    SetAnimatorTrigger("Provocation");
    SetFightState(BossFightState::Mad);
    if (!CommentaryDeskControl::Current()) return;
    CommentOnRobot("Rampage");
    StartRoutine(CommonUtil::DelayDoAction(UntilNextComment, [this] {
        if (bossUnit->IsAlive()) CommentOnRobot("Rampage_20s");
    }));
}

// --- The pilot

void C1BossController::BreakDown() {
    Sound::Post(breakDownAudio, object);
    SetAnimatorBool("Breaking", true);
    if (IsControlClientAlive()) ControlClient->KillSelf();
}

void C1BossController::OnTavrekBack() {
    constexpr float Repair = 0.2f;    // of the core's hit points
    if (bossUnit->IsDead()) return;   // a beaten robot stays beaten
    if (ControlClient) ControlClient->Revive(1);
    bossUnit->Heal(Repair, true);
    if (m_TavrekFixEmoji) StartRoutine(ShowEmoji());
    CommentOnRobot("BackToCockpit");
}

Routine C1BossController::ShowEmoji() {
    constexpr float Height = 4.5f, Shown = 3.5f;
    Ref<SceneObject> emoji = Instantiate(m_TavrekFixEmoji, Ref<SceneObject>(object));
    emoji->SetLocalPosition(Up * Height);
    emoji->DestroyAfter(Shown);
    while (emoji) {
        if (Ref<Camera> camera = Camera::Main()) emoji->LookAt(camera->Position());
        co_await NextFrame();
    }
}
