#include "arena/stage/StartMovieControl.h"

#include "arena/CommentatorManager.h"
#include "arena/audience/AudienceManager.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "arena/stage/ArenaManager.h"
#include "arena/stage/StageCameras.h"
#include "battle/BattleManager.h"
#include "bosses/BossControllerBase.h"
#include "core/save/CurrentPlot.h"
#include "core/save/Lists.h"
#include "engine/Templates.h"
#include "engine/animation/Animator.h"
#include "engine/timelines/Timeline.h"
#include "player/camera/CameraController.h"
#include "player/input/PlayerInputManager.h"
#include "player/input/TouchControllerManager.h"
#include "ui/framework/UICameraEffectController.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/HintMessagePanel.h"

REGISTER_COMPONENT(OpeningShowConfig) { Field("show", &OpeningShowConfig::show); }

REGISTER_COMPONENT(StartMovieControl) {
    Field("bringsOwnCast", &StartMovieControl::bringsOwnCast);
    Field("hides", &StartMovieControl::MovieStartDeActiveList);
    Field("commentatorPlace", &StartMovieControl::m_CommentatorParentTransform);
    Field("opponentsShowOffAt", &StartMovieControl::opponentsShowOffAt);
    Operation("Skip", &StartMovieControl::Skip);
    Operation("OnMovieEnd", &StartMovieControl::OnMovieEnd);
}

void StartMovieControl::OnCreate() {
    m_Director = Get<Timeline>();
    m_Director->Ended.Add(this, &StartMovieControl::OnMovieEnd);
    PlaceCommentator();
}

void StartMovieControl::PlaceCommentator() const {
    if (!m_CommentatorParentTransform) return;
    std::string model = CommentatorManager::CurrentCommentatorInfo().ModelTemplate();
    if (Templates::Has(model)) Instantiate(model, m_CommentatorParentTransform);
}

void StartMovieControl::PlayMovie() {
    OnStarted();
    object->SetActive(true);
    for (const Ref<SceneObject>& hidden : MovieStartDeActiveList) {
        if (hidden) hidden->SetActive(false);
    }
    UIManager::Instance()->FadeOut(0);
    PlayerInputManager::SetPlayerActionEnabled(false);
    if (auto desk = CommentaryDeskControl::Current()) desk->OnStartMovieComment();
    if (AudienceManager::instance) AudienceManager::instance->Welcome();
    m_Director->Play();
    StartRoutine(LetOpponentsShowOff());

    m_CurrentBossIndex = BattleManager::instance->CurrentBossIndex();
    m_IsSkipped = false;
    if (HasCurrentPlot())
        m_CanSkip = Contains(CurrentPlot().openingAnimeWatchedBossIDList, m_CurrentBossIndex);
    if (m_CanSkip) HintMessagePanel::Instance()->SetSkipHintActive(true);
}

Routine StartMovieControl::LetOpponentsShowOff() {
    co_await Seconds(opponentsShowOffAt);
    for (const Ref<BossControllerBase>& boss : BattleManager::instance->BossControllerList) {
        if (boss) boss->PlayRandomShow();
    }
}

void StartMovieControl::OnUpdate() {
    if (PlayerInputManager::GetButtonDown(InputConsts::Skip)) Skip();
}

void StartMovieControl::Skip() {
    if (!m_CanSkip || m_IsSkipped || m_IsEnded) return;
    m_IsSkipped = true;
    if (Ref<UICameraEffectController> overlay = UIManager::Instance()->CameraEffectController()) {
        overlay->FadeInAndOutDarkScreen(0, 0.5f, 0.2f);
    }
    m_Director->JumpToEnd();
    StartRoutine(EndWithFrame());
}

Routine StartMovieControl::EndWithFrame() {
    co_await EndOfFrame();
    OnMovieEnd();
}

void StartMovieControl::OnMovieEnd() {
    if (m_IsEnded) return;   // a skipped show also reaches its end
    m_IsEnded = true;
    OnEnded();
    BringBackObjects();
    if (ArenaManager::instance) ArenaManager::instance->ChangeControlableLightIntensity(1, 0);
    if (CloseUpController::instance) CloseUpController::instance->SetCloseUpTarget(nullptr);
    if (CameraController::instance) CameraController::instance->ResetToNormal();
    if (auto desk = CommentaryDeskControl::Current()) desk->OnEndMovieComment(m_IsSkipped);
    UIManager::Instance()->FadeIn(1);
    PlayerInputManager::SetPlayerActionEnabled(true);
    if (TouchControllerManager::instance) TouchControllerManager::instance->ShowTouchController(true, false);
    BattleManager::instance->StartBattle();
    m_CanSkip ? HintMessagePanel::Instance()->SetSkipHintActive(false) : RememberWatched();
    object->SetActive(false);
}

void StartMovieControl::BringBackObjects() const {
    for (const Ref<SceneObject>& hidden : MovieStartDeActiveList) {
        if (!hidden) continue;
        if (Ref<Animator> animator = hidden->GetBelow<Animator>(Which::All)) animator->SetEnabled(true);
        hidden->SetActive(true);
    }
}

void StartMovieControl::RememberWatched() const {
    if (HasCurrentPlot()) AddOnce(CurrentPlot().openingAnimeWatchedBossIDList, m_CurrentBossIndex);
}
