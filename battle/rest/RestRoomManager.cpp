#include "battle/rest/RestRoomManager.h"

#include "battle/rest/maps/MinimapSystem.h"
#include "battle/rest/objects/J3DailyChallengeLeaderboardModel.h"
#include "core/save/DateManager.h"
#include "core/save/GameSaveDataManager.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/Log.h"
#include "engine/animation/Animator.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "online/TcbUtil.h"
#include "player/PlayerUnit.h"
#include "player/input/PlayerInputManager.h"
#include "player/input/TouchControllerManager.h"
#include "social/KorvaleSystem.h"
#include "swordcasting/BackpackData.h"
#include "ui/hud/HudHintManager.h"

REGISTER_COMPONENT(RestRoomManager) {
    Order(-80);   // the others of the room count on a save
    Field("items", &RestRoomManager::itemObjects);
    Field("lift", &RestRoomManager::m_ElevatorCollider);
    Field("playerEffect", &RestRoomManager::m_GoFightJ3Effect);
    Field("groundEffect", &RestRoomManager::m_GoFightGroundEffect);
    Field("goFightAudio", &RestRoomManager::goFightAudio);
    Field("rostrum", &RestRoomManager::rostrumModels);
    Field("dollMachine", &RestRoomManager::m_NpcDollMachine);
}

void RestRoomManager::OnCreate() {
    instance = this;
    GameSaveDataManager::Instance().AutoGenerateTempSaveData();
    DateManager::OnNextDayDelayEvent.Add(this, &RestRoomManager::UpdateDailyChallengeTop3Model);
    TcbUtil::OnPlayerNameChanged.Add(this, [this](const std::string&) { UpdateDailyChallengeTop3Model(); });
    // What was done here is there again also when the game ends in the middle of the battle.
    SceneSwitchManager::BeforeLoadNewScene.Add(this, [this] {
        if (SceneSwitchManager::LastLoadSceneType != SceneType::HomeScene) Save();
    });
    Service<Device>().WentToBackground.Add(this, &RestRoomManager::Save);
}

void RestRoomManager::OnQuit() { Save(); }

void RestRoomManager::Save() {
    GameSaveDataManager& saves = GameSaveDataManager::Instance();
    if (!saves.IsTemporary()) saves.SaveData();
}

void RestRoomManager::OnStart() {
    RefreshItems();
    UpdateDailyChallengeTop3Model();
    // Also here one can fall, by enough rubbish or blows of the punching machine. He begins anew.
    if (Ref<PlayerUnit> player = PlayerUnit::Current())
        player->OnDeadOver.Add(this,
                               [](Ref<UnitBase>) { SceneSwitchManager::LoadScene(SceneType::RestScene); });
}

void RestRoomManager::RefreshItems() {
    for (const auto& [id, thing] : itemObjects) {
        if (BackpackData::Instance().HasItem(std::stoi(id))) thing->SetActive(true);
    }
}

// --- The rostrum

Ref<SceneObject> RestRoomManager::GetRostrumModel() const { return rostrumModels.front()->object; }

void RestRoomManager::UpdateDailyChallengeTop3Model() {
    StopRoutine("FillRostrum");
    StartRoutine(FillRostrum(), "FillRostrum");
}

Routine RestRoomManager::FillRostrum() {
    for (const auto& model : rostrumModels) model->object->SetActive(false);
    std::vector<UserLeaderboardInfo> best;
    try {
        best = co_await TcbUtil::GetDailyChallengeYesterdayTop3PlayerDetailInfo();
    } catch (const std::runtime_error& error) {
        Log::Warning("the rostrum stays empty: ", error.what());
    }
    for (size_t rank = 0; rank < std::min(best.size(), rostrumModels.size()); ++rank) {
        rostrumModels[rank]->SetModel(best[rank].userName, best[rank].skinInfo, best[rank].swordInfo);
    }
}

// --- The lift

void RestRoomManager::ReadyToArena() { StartRoutine(Depart()); }

Routine RestRoomManager::Depart() {
    constexpr float Height = 6, Duration = 3;
    PlayerInputManager::SetPlayerActionEnabled(false);
    if (TouchControllerManager::instance) TouchControllerManager::instance->ShowTouchController(false, false);
    KorvaleSystem::canShow = false;
    // Neither the map nor a marker leads anywhere now.
    if (MinimapSystem::instance) MinimapSystem::instance->object->SetActive(false);
    if (HudHintManager::instance) HudHintManager::instance->SetVisible(false);
    m_GoFightGroundEffect->SetActive(true);
    Sound::Post(goFightAudio, object);
    co_await RealSeconds(0.5);
    Ref<PlayerUnit> player = PlayerUnit::Current();
    player->Animator()->Play("Idle");
    player->Animator()->SetTrigger("GoFight");
    m_GoFightJ3Effect->SetActive(true);
    Tween::MoveLocalBy(m_ElevatorCollider, Up * Height, Duration).Ease(Ease::OutQuad);
    // He is carried: pushed by the platform he would hop.
    for (Vec3 place = m_ElevatorCollider->ToLocal(player->Position());;) {
        place = MoveToward(place, {0, place.y, 0}, 4 * Time::Delta());
        player->object->SetPosition(m_ElevatorCollider->ToWorld(place));
        co_await NextFrame();
    }
}
