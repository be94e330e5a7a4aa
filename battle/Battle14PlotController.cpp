#include "battle/Battle14PlotController.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "battle/BattleManager.h"
#include "bosses/BossCoreBase.h"
#include "bosses/boss14/BossCommentaryDeskController.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"
#include "core/save/Lists.h"
#include "engine/Scenes.h"
#include "engine/animation/Animator.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/flowcharts/Flowchart.h"
#include "engine/navigation/Agent.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "engine/trees/BehaviourTree.h"
#include "frontend/BattleResultRewardDetailPanel.h"
#include "frontend/CreditsPanel.h"
#include "player/PlayerUnit.h"
#include "player/camera/AudienceCamController.h"
#include "player/camera/CameraController.h"
#include "player/camera/TargetGroupSet.h"
#include "player/drones/Rena.h"
#include "player/effects/EffectFactory.h"
#include "player/input/PlayerInputManager.h"
#include "player/input/TouchControllerManager.h"
#include "props/PickablePropManager.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/ItemRepertory.h"
#include "ui/battlehud/BossStatusPanel.h"
#include "ui/battlehud/PlayerStatusPanel.h"
#include "ui/framework/UICameraEffectController.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/AudienceCutCamPanel.h"
#include "ui/hud/HintMessagePanel.h"
#include "units/models/UnitExtraModelMgrComponent.h"

REGISTER_COMPONENT(Battle14PlotController) {
    using Self = Battle14PlotController;
    Field("flowchart", &Self::m_Flowchart);
    Field("camera", &Self::m_TransformToStateTwoCamera);
    Field("fansProp", &Self::m_PropGiantRockAutoAttackPrefab);
    Field("slimeMark", &Self::slimeMark);
    Field("playerMark", &Self::playerMark);
    Field("hides", &Self::MovieStartDeActiveList);
    Field("talkSound", &Self::npcTalkAudio);
    Operation("PreStartBattle", &Self::PreStartBattle);
    Operation("OnMovieEnd", &Self::OnMovieEnd);
    Operation("NpcShowUp", &Self::NpcShowUp);
    Operation("NpcLeave", &Self::NpcLeave);
    Operation("CameraFocusAtPlayer", &Self::CameraFocusAtPlayer);
    Operation("CameraResume", &Self::CameraResume);
    Operation("Pause", &Self::Pause);
    Operation("Resume", &Self::Resume);
    Operation("ThrowPlayerClear", &Self::ThrowPlayerClear);
    Operation("TransformToStateTwoMovie", &Self::TransformToStateTwoMovie);
    Operation("TransformToStateTwoMovieEnd", &Self::TransformToStateTwoMovieEnd);
    Operation("StartGainExtraBuff", &Self::StartGainExtraBuff);
    Operation("GainHp", &Self::GainHp);
    Operation("TakePlaces", &Self::TakePlaces);
    Operation("AwardSword", &Self::AwardSword);
    Operation("KeepVictory", &Self::KeepVictory);
    Operation("QuitToHomeScene", &Self::QuitToHomeScene);
}

static void ShowThumbsInFinale(bool show) {
    if (TouchControllerManager::instance) TouchControllerManager::instance->ShowTouchController(show, false);
}

Ref<BossCommentaryDeskController> Battle14PlotController::bossCommentaryDeskController() {
    if (!m_BossCommentaryDeskController)
        m_BossCommentaryDeskController = Scenes::Find<BossCommentaryDeskController>();
    return m_BossCommentaryDeskController;
}

// --- The opening

void Battle14PlotController::PlayMovie() {
    OnStarted();
    PlayerInputManager::SetPlayerActionEnabled(false);
    m_AudienceCheerAudioPlayingId = Sound::Post("Play_Audience_cheer_loop", object);
    m_CurrentBossIndex = BattleManager::instance->CurrentBossIndex();
    m_CanSkip = HasCurrentPlot() && Contains(CurrentPlot().openingAnimeWatchedBossIDList, m_CurrentBossIndex);
    HintMessagePanel::Instance()->SetSkipHintActive(m_CanSkip);
    for (const Ref<SceneObject>& hidden : MovieStartDeActiveList) hidden->SetActive(false);
    m_Flowchart ? m_Flowchart->object->SetActive(true) : OnMovieEnd();
}

void Battle14PlotController::OnUpdate() {
    if (m_CanSkip && !m_IsEnded && PlayerInputManager::GetButtonDown(InputConsts::Skip)) Skip();
}

void Battle14PlotController::Skip() {
    Ref<UIManager> forms = UIManager::Instance();
    if (forms->IsPanelShow<CreditsPanel>()) return forms->GetUIForm<CreditsPanel>()->Skip();
    if (m_IsEnded) return;
    if (auto overlay = forms->CameraEffectController()) overlay->FadeInAndOutDarkScreen(0, 0.5f, 0.2f);
    Flowchart::SendToAll("EndMovie");
}

void Battle14PlotController::PreStartBattle() {
    constexpr float CheerTime = 3;
    for (const Ref<AudienceBase>& member : AudienceManager::instance->allAddedAudienceList) {
        member->ChangeExtraAnimation(AudienceState::Cheer, CheerTime, true);
    }
}

void Battle14PlotController::OnMovieEnd() {
    constexpr float FadeMilliseconds = 1000;
    if (std::exchange(m_IsEnded, true)) return;
    OnEnded();
    for (const Ref<SceneObject>& hidden : MovieStartDeActiveList) {
        hidden->SetActive(true);
        if (Ref<Animator> animator = hidden->GetBelow<Animator>()) animator->SetEnabled(true);
    }
    CameraController::instance->ResetToNormal();
    ShowThumbsInFinale(true);
    Sound::Stop(m_AudienceCheerAudioPlayingId, FadeMilliseconds);
    BattleManager::instance->StartBattle();
    if (m_PropGiantRockAutoAttackPrefab)
        AudienceManager::instance->SetAllFansProp(m_PropGiantRockAutoAttackPrefab);
    HintMessagePanel::Instance()->SetSkipHintActive(false);
    if (!m_CanSkip && HasCurrentPlot())
        CurrentPlot().openingAnimeWatchedBossIDList.push_back(m_CurrentBossIndex);
}

// --- Cameras

void Battle14PlotController::NpcShowUp(const std::string& guest, float forwardOffset, float upOffset,
                                       float targetUpOffset) {
    constexpr float Longest = 60;   // seconds
    Sound::Post(npcTalkAudio, bossCommentaryDeskController()->object);
    AudienceCamController::instance->isEnabled = true;   // a request may have left it off
    AudienceCamController::instance->LookAtAudience(Scenes::FindPath("Guests/" + guest),
                                                    AudienceCamPosition::Speech, Longest, forwardOffset,
                                                    upOffset, targetUpOffset);
}

void Battle14PlotController::NpcLeave() { AudienceCamController::instance->Stop(); }

void Battle14PlotController::CameraFocusAtPlayer() {
    Scenes::Find<TargetGroupSet>()->RemoveUnit(bossCommentaryDeskController()->object);
}

void Battle14PlotController::CameraResume() {
    CameraFocusAtPlayer();   // so that it is never there twice
    Scenes::Find<TargetGroupSet>()->AddNewUnit(bossCommentaryDeskController()->object);
}

// --- The fight stands still

void Battle14PlotController::Pause() {
    PlayerUnit::Current()->InvincibleState.SetState(true);
    PlayerUnit::Current()->ForbidUnitAllActionState(true);
    bossCommentaryDeskController()->AIScript()->Stop();   // also when it is only paused just then
    StopRoutine(keepStopped);
    keepStopped = StartRoutine(KeepAudienceNavMeshAgentStopped(Scenes::FindAll<Agent>()));
}

// Their own minds would set them going again.
Routine Battle14PlotController::KeepAudienceNavMeshAgentStopped(std::vector<Ref<Agent>> agents) {
    while (true) {
        for (const Ref<Agent>& agent : agents) {
            if (agent && !agent->IsStopped()) agent->SetStopped(true);
        }
        co_await NextFrame();
    }
}

void Battle14PlotController::Resume() {
    PlayerUnit::Current()->InvincibleState.SetState(false);
    PlayerUnit::Current()->ForbidUnitAllActionState(false);
    StopRoutine(keepStopped);
    for (const Ref<Agent>& agent : Scenes::FindAll<Agent>()) agent->SetStopped(false);
    bossCommentaryDeskController()->AIScript()->SetEnabled(true);
}

// --- The slime

void Battle14PlotController::ExecuteStageTwoFlowchartBlock() {
    ThrowPlayerClear();
    Flowchart::SendToAll("TransformToStateTwo");
}

// The slime that rises from the desk needs more room than that did, and nobody stands inside it.
void Battle14PlotController::ThrowPlayerClear() {
    constexpr float Away = 9, FromMiddle = 15, Rise = 14;
    constexpr float Fall = -Physics::Gravity.y * (1 + UnitBase::GravityMultiplier);
    Ref<PlayerUnit> player = PlayerUnit::Current();
    Vec3 desk = Flat(bossCommentaryDeskController()->Position()), from = Flat(player->Position());
    Vec3 way = Normalized(from - desk);
    if (!player->IsAlive() || Distance(from, desk) >= Away) return;
    // Not over the fence: rather past the desk.
    for (float turn : {0.0f, 60.0f, -60.0f, 120.0f, -120.0f}) {
        Vec3 goal = desk + FromEuler({0, turn, 0}) * way * Away;
        if (Length(goal) > FromMiddle) continue;
        return player->HitFly((goal - from) * (Fall / (2 * Rise)) + Up * Rise);
    }
}

void Battle14PlotController::TransformToStateTwoMovie() {
    constexpr float SlimeRadius = 7;
    StartRoutine(CameraRotatingFocusTarget());
    Scenes::Find<TargetGroupSet>()->SetTransformRadius(bossCommentaryDeskController()->object, SlimeRadius);
    BossCommentaryDeskController::KillAudienceUnits();
}

Routine Battle14PlotController::CameraRotatingFocusTarget() {
    constexpr float PivotHeight = 4, Away = 15, Speed = 30, Duration = 12, Sinking = 2.25f;
    ShowThumbsInFinale(false);
    Ref<SceneObject> boss = bossCommentaryDeskController()->object,
                     camera = m_TransformToStateTwoCamera->object;
    Vec3 pivot = boss->Position() + Up * PivotHeight, forward = boss->Forward();
    camera->Parent()->SetPosition(pivot);
    camera->SetLocalPosition(Vec3(forward.x, 0.5f, forward.z) * Away);
    camera->LookAt(pivot);
    m_TransformToStateTwoCamera->SetEnabled(true);
    co_await Seconds(0.75f);
    for (float clock = 0; clock < Duration; clock += Time::Delta()) {
        camera->RotateAround(pivot, Up, Speed * Time::Delta());
        co_await NextFrame();
    }
    Tween::MoveLocalBy(camera, -Up * Sinking, 1);
}

void Battle14PlotController::TransformToStateTwoMovieEnd() {
    m_TransformToStateTwoCamera->SetEnabled(false);
    UIManager::Instance()->FadeIn(0.5f);
    UIManager::Instance()->ShowUIForm<PlayerStatusPanel>();
    UIManager::Instance()->ShowUIForm<BossStatusPanel>();
    ShowThumbsInFinale(true);
    Sound::SetState("BGM", "BOSS14");   // the victory's music came too early
    Resume();
}

void Battle14PlotController::StartGainExtraBuff() { StartRoutine(StartGainExtraBuffCoroutine(), "Shining"); }

Routine Battle14PlotController::StartGainExtraBuffCoroutine() {
    constexpr int AtOnce = 300, EachSecond = 5;   // percent
    Ref<PlayerUnit> player = PlayerUnit::Current();
    shine = EffectFactory::CreateEffect("TheOne");
    if (shine) shine->SetToTarget(player->AttachPoints.Origin, true);
    PlayerStatusPanel::instance->ChangeAttackPercent(AtOnce, true);
    while (true) {
        co_await Seconds(1);
        PlayerStatusPanel::instance->ChangeAttackPercent(EachSecond, true);
        GainHp();
    }
}

void Battle14PlotController::GainHp() {
    constexpr float MoreThanAll = 5;
    Ref<PlayerUnit> player = PlayerUnit::Current();
    player->Heal(MoreThanAll, player->HpPercent() < 1);   // no "+0" each second
    if (auto aura = EffectFactory::CreateEffect("HpUp")) aura->SetToTarget(player->object, true);
}

// --- The end

void Battle14PlotController::ExecuteEndingFlowchartBlock() {
    StopRoutine("Shining");   // its numbers would pop up all through the last scene
    if (shine) shine->Remove();
    UIManager::Instance()->CloseAllUIForms();
    ShowThumbsInFinale(false);
    Flowchart::SendToAll("Ending");
}

// The fight may have ended anywhere, and the slime has shrunk with every blow.
void Battle14PlotController::TakePlaces() {
    constexpr float Waving = 3, DroneAside = 1.1f;
    if (auto overlay = UIManager::Instance()->CameraEffectController())
        overlay->FadeInAndOutDarkScreen(0, 0.5f, 0.6f);   // until the cameras have changed
    Ref<BossCommentaryDeskController> slime = bossCommentaryDeskController();
    slime->bossUnit->SetToTransform(slimeMark);
    slime->object->SetLocalScale(One);
    Ref<PlayerUnit> player = PlayerUnit::Current();
    player->SetToTransform(playerMark);
    player->Animator()->SetFloat("EndBattleCheerIndex", Waving);
    if (Ref<SceneObject> marker = player->object->FindChild("Ground Marker")) marker->SetActive(false);
    Vec3 place = player->Position();
    for (const Ref<Rena>& drone : player->renaList) {
        place -= player->object->Right() * DroneAside;
        drone->object->SetPosition(place);
        drone->object->FindPath("Offset/Fx")->SetActive(false);   // so near, its rings would fill the picture
    }
    player->UnitExtraModelMgr()->BackItemExtraModel->SetShowState(false);   // it would stick out of his head
    PickablePropManager::instance->RemoveAllProp();
}

// Nobody picks up anything any more, so these prizes go straight into the backpack.
void Battle14PlotController::AwardSword(int swordId) {
    BackpackData& backpack = BackpackData::Instance();
    for (SwordPartType type : SwordPartTypes) {
        BackpackItemInfo part{SwordPartId(swordId, type), 0, {.level = ItemRepertory::SWORD_PART_MAX_LEVEL}};
        if (!backpack.HasItem(part.itemId)) backpack.Add(part, 1);
    }
}

void Battle14PlotController::WinBattle() {
    BattleTempResourceManager& gains = BattleManager::TempResourceManager();
    isWon = gains.isOver = true;
    gains.Save();
    Sound::SetState("BGM", "WON");
}

// Nobody has to sit through the last scene and the credits to keep it.
void Battle14PlotController::KeepVictory() {
    hasKeptVictory = true;
    GameSaveDataManager& saves = GameSaveDataManager::Instance();
    BattleManager::TempResourceManager().Book();
    BattleResultRewardDetailPanel::needShow = false;
    if (!HasCurrentPlot()) return;
    ++CurrentPlot().GameStoryRound;
    if (!saves.IsTemporary()) saves.SaveData();
}

void Battle14PlotController::QuitToHomeScene() {
    auto leave = [] { GameSaveDataManager::Instance().SaveAndLeave(SceneType::HomeScene, false); };
    Ref<CreditsPanel> credits = UIManager::Instance()->ShowUIForm<CreditsPanel>();
    credits ? credits->SetEndCallback(leave) : leave();
}
