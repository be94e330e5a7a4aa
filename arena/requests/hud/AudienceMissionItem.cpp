#include "arena/requests/hud/AudienceMissionItem.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "arena/requests/AudienceMission.h"
#include "core/config/L10NManager.h"
#include "core/startup/SceneStartSetting.h"
#include "core/util/CommonUtil.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/animation/Animator.h"
#include "engine/data/Format.h"
#include "engine/sound/Sound.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Rect.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerUnit.h"
#include "player/camera/AudienceCamController.h"
#include "ui/hud/FloatingTextCreater.h"

REGISTER_COMPONENT(AudienceMissionItem) {
    Field("title", &AudienceMissionItem::titleLabel);
    Field("description", &AudienceMissionItem::descLabel);
    Field("count", &AudienceMissionItem::countDescLabel);
    Field("timer", &AudienceMissionItem::m_TimerLabel);
    Field("hint", &AudienceMissionItem::m_Hint);
    Field("hintText", &AudienceMissionItem::m_HintLabel);
    Field("goalMark", &AudienceMissionItem::goalMark);
    Operation("Mission_OnSucceedAnimationEnd", &AudienceMissionItem::Mission_OnSucceedAnimationEnd);
}

static void AllowAudienceShots(bool isAllowed) {
    if (AudienceCamController::instance) AudienceCamController::instance->isEnabled = isAllowed;
}

void AudienceMissionItem::OnCreate() {
    m_Animator = Get<Animator>();
    L10NManager::OnLanguageChanged.Add(this, [this](const std::string&, L10NManager&) {
        RefreshUI();
        if (m_Mission && m_Mission->IsRunning())
            Mission_OnCountDescriptionUpdate(m_Mission->GetCountDescription());
    });
}

void AudienceMissionItem::SetMission(Ref<AudienceMission> mission) {
    m_Mission = mission;
    if (!mission) return;
    RefreshUI();
    if (mission->type == MissionType::Timed)
        mission->onUpdate.Add(this, &AudienceMissionItem::Mission_OnUpdate);
    mission->onStarted.Add(this, &AudienceMissionItem::Mission_OnStarted);
    mission->onReset.Add(this, &AudienceMissionItem::Mission_OnReset);
    mission->onSucceed.Add(this, &AudienceMissionItem::Mission_OnSucceed);
    mission->onFailed.Add(this, &AudienceMissionItem::Mission_OnFailed);
    mission->onStopped.Add(this, &AudienceMissionItem::Mission_OnStopped);
    mission->onCountDescriptionUpdate.Add(this, &AudienceMissionItem::Mission_OnCountDescriptionUpdate);
}

void AudienceMissionItem::RefreshUI() {
    if (!m_Mission) return;
    titleLabel->SetText(m_Mission->GetName());
    descLabel->SetText(m_Mission->GetDescription());
    m_TimerLabel->object->SetActive(m_Mission->type == MissionType::Timed);
}

// --- Each frame

void AudienceMissionItem::OnUpdate() {
    if (!m_Mission) return;
    if (m_Mission->IsRunning()) Breathe();
    if (!SceneStartSetting::IsNoviceScene()) MakeWayForPlayer();
}

void AudienceMissionItem::Breathe() {
    if (m_Timer > m_BreathInterval * static_cast<float>(m_Count + 1)) {
        // One of them falls on the reminder, which is to be seen to its end.
        if (!m_Animator->Current().Is("Swell")) m_Animator->Play("Flash");
        ++m_Count;
    }
    m_Timer += Time::Delta();
    RemindOnce();
}

// Who has overlooked the card, or doesn't know what it wants, hears it from Rena in other words.
void AudienceMissionItem::RemindOnce() {
    constexpr float Patience = 20, HintTime = 8;   // seconds
    if (m_Timer < Patience || hasReminded || SceneStartSetting::IsNoviceScene()) return;
    hasReminded = true;
    std::string hint = m_Mission->GetHint();
    if (hint.empty()) return;
    m_Animator->Play("Swell");
    Sound::Post("Play_UI_NewMission", object);
    m_HintLabel->SetText(hint);
    m_Hint->SetActive(true);
    Timers::After(
        HintTime, [shown = m_Hint] { shown->SetActive(false); }, m_Hint);
}

void AudienceMissionItem::MarkGoal() {
    if (Ref<SceneObject> goal = m_Mission->Goal()) shownGoalMark = Instantiate(goalMark, goal);
}

void AudienceMissionItem::TakeGuidanceAway() {
    m_Hint->SetActive(false);
    if (shownGoalMark) shownGoalMark->Destroy();
}

void AudienceMissionItem::MakeWayForPlayer() {
    constexpr float Covered = 150, Faint = 0.1f, FadeTime = 0.25f;
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (!player) return;
    Vec2 fromMiddle = Get<Rect>()->FromScreen(FloatingTextCreater::ScreenPoint(player->Position() + Up));
    float alpha = glm::length(fromMiddle) < Covered ? Faint : 1;
    if (alpha != wantedAlpha) FadeCanvasGroupAlpha(CanvasGroup::Of(*object).alpha, alpha, FadeTime);
}

void AudienceMissionItem::FadeCanvasGroupAlpha(float from, float to, float time) {
    wantedAlpha = to;
    fade.Kill();
    fade = Tween::To(&CanvasGroup::Of(*object), &CanvasGroup::alpha, to, time).From(from);
}

// --- What the request tells

void AudienceMissionItem::Mission_OnStarted() {
    // It may come so soon that the last one's success is not shown to its end.
    StopAllRoutines();
    AllowAudienceShots(true);
    m_Animator->Play("Birth");
    m_Count = 0;
    m_Timer = 0;
    hasReminded = false;
    TakeGuidanceAway();
    MarkGoal();
    Sound::Post("Play_UI_NewMission", object);
}

void AudienceMissionItem::Mission_OnUpdate(float timer) {
    constexpr float AtFirst = 5, AtLast = 2;   // seconds between flashes
    float limit = static_cast<TimedAudienceMission&>(*m_Mission).LimitTime();
    m_TimerLabel->SetText(Format("{0:0.0}s", limit - timer));
    m_BreathInterval = Lerp(AtFirst, AtLast, timer / limit);
}

void AudienceMissionItem::Mission_OnCountDescriptionUpdate(const std::string& countDescription) {
    countDescLabel->SetText(countDescription);
}

// Some kinds begin again in every frame until the player gives in, which must not cut off the other movements.
void AudienceMissionItem::Mission_OnReset() {
    if (m_Animator->Current().Is("Shown")) m_Animator->Play("Reset");
}

void AudienceMissionItem::Mission_OnFailed() {
    TakeGuidanceAway();
    m_Animator->Play("Fail");
}

// Whoever fights a boss that rises again would try in vain to meet it.
void AudienceMissionItem::Mission_OnStopped() {
    TakeGuidanceAway();
    if (!m_Mission->HasEnded()) m_Animator->CrossFade("Hidden", 0.25f);
}

void AudienceMissionItem::Mission_OnSucceed() {
    constexpr float AfterShot = 2.25f;   // real seconds
    TakeGuidanceAway();
    auto showSuccess = [this] { m_Animator->Play("Success"); };
    if (Random::Chance(0.5f) && ShowCheeringFan()) {
        StartRoutine(CommonUtil::DelayDoActionWithRealTimeCoroutine(AfterShot, showSuccess));
    } else {
        showSuccess();
    }
    AllowAudienceShots(false);
}

bool AudienceMissionItem::ShowCheeringFan() {
    constexpr float ShotTime = 2;
    Ref<AudienceBase> fan =
        AudienceManager::instance ? AudienceManager::instance->FindNearestFans() : nullptr;
    if (!fan || !AudienceCamController::instance) return false;
    bool isTimed = m_Mission->type == MissionType::Timed;
    return AudienceCamController::instance->LookAtAudience(
        fan->object, isTimed ? AudienceCamPosition::TimedMission : AudienceCamPosition::NormalMission,
        ShotTime);
}

void AudienceMissionItem::Mission_OnSucceedAnimationEnd() { AllowAudienceShots(true); }
