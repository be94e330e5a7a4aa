#include "player/drones/Action_Rena.h"

#include "battle/BattleManager.h"
#include "core/config/AudioEventDefine.h"
#include "core/config/L10NManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/sound/Sound.h"
#include "player/PlayerUnit.h"
#include "player/drones/Rena.h"
#include "player/input/InputConsts.h"
#include "skills/SkillManager.h"
#include "ui/hud/HintMessagePanel.h"

REGISTER_COMPONENT(Action_Rena) {}

static constexpr const char* ReadyFlash = "Offset/Fx/rena-xuli";
static constexpr const char* ReadyGlow = "Offset/Fx/xuli-02-chixu";

Action_Rena::Action_Rena() {
    skillHotButton = SkillHotButton::Rena;
    actionID = InputConsts::Rena;
    SkillIcon = "表演";
    SkillAffectLastTime = 0.2f;
    SkillCd = 30;
    InterruptType.InterruptBySilence = false;
    InterruptType.InterruptByNewSkillOrder = false;
    AllowNewSkillEndSelf = false;
}

void Action_Rena::OnInit() {
    SkillBase::OnInit();
    BattleManager::TempResourceManager().OnPickedGoldChanged.Add(
        this, &Action_Rena::TempResourceManager_OnPickedGoldChanged);
}

void Action_Rena::OnStart() { OnSkillRefreshEvent.Add(this, &Action_Rena::RenaSkillRefresh); }

std::vector<Ref<Rena>> Action_Rena::Drones() const {
    Ref<PlayerUnit> player = MasterUnit()->Get<PlayerUnit>();
    return player ? player->renaList : std::vector<Ref<Rena>>();
}

// --- The cooldown

void Action_Rena::TempResourceManager_OnPickedGoldChanged(int, int) {
    constexpr float SecondsForGold = 0.3f;
    ReduceCD(SecondsForGold);
}

void Action_Rena::ReduceCD(float reduceDelta) {
    if (RemainCd() > reduceDelta) {
        SetInCd(RemainCd() - reduceDelta);
    } else if (RemainCd() > 0) {
        RefreshSkillCd();
    }
}

void Action_Rena::RenaSkillRefresh() { StartRoutine(RenaXuliFxPlay()); }

Routine Action_Rena::RenaXuliFxPlay() {
    ShowOnDrones(ReadyFlash, true);
    co_await Seconds(0.3f);
    ShowOnDrones(ReadyFlash, false);
    ShowOnDrones(ReadyGlow, IsReady());   // not when the volley has gone off by itself meanwhile
}

void Action_Rena::ShowOnDrones(const char* path, bool isShown) const {
    for (const Ref<Rena>& drone : Drones()) {
        if (Ref<SceneObject> effect = drone->object->FindPath(path)) effect->SetActive(isShown);
    }
}

// --- Asking for a volley

void Action_Rena::OnKeyPressed() {
    SkillBase::OnKeyPressed();
    if (MasterUnit()->ForbidCastSkillState.IsActive() || IsReady()) return;
    if (SceneStartSetting::IsInBattle()) {
        HintMessagePanel::Instance()->ShowFixedMessage(
            L10NManager::GetCurrentL10NContentByKey("Hint.ActionRena.NotReady"), FixedLabelType::LeftCenter,
            true, 2, true);
    }
    Sound::Post(AudioEventDefine::ERROR, object);
}

void Action_Rena::SetAutoAttack() {
    IsAutoPassiveSkill = true;
    SkillType = ::SkillType::Passive;
}

bool Action_Rena::CheckAutoStart() { return waitingVolleys == 0 && SkillBase::CheckAutoStart(); }

void Action_Rena::StartSkill() {
    SetInCd();
    // The player goes on fighting while a volley waits.
    if (series) MasterSkillManager()->OnCastSkillEnd(this);
    RequestVolley();
}

void Action_Rena::RechargeStartSkill() {
    SetAllRenasForceCriticalAttack(true);
    RequestVolley();
}

void Action_Rena::SetAllRenasForceCriticalAttack(bool forceSet) {
    for (const Ref<Rena>& drone : Drones()) drone->forceSetCriticalAttack = forceSet;
}

void Action_Rena::RequestVolley() {
    ++waitingVolleys;
    if (!series) series = StartRoutine(WaitAndStartSkill());
}

// --- The volleys

Routine Action_Rena::WaitAndStartSkill() {
    constexpr float Apart = 3.5f;
    while (waitingVolleys > 0) {
        --waitingVolleys;
        SkillBase::StartSkill();
        co_await Seconds(Apart);
    }
    SetAllRenasForceCriticalAttack(false);
}

void Action_Rena::OnStarting() {
    SkillBase::OnStarting();
    ShowOnDrones(ReadyGlow, false);
}

// The cooldown has begun with the request, or there is none.
void Action_Rena::OnStartEffect() {
    float remaining = RemainCd();
    SkillBase::OnStartEffect();
    SetInCd(remaining);
    for (const Ref<Rena>& drone : Drones()) drone->DoAttack();
}
