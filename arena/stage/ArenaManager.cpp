#include "arena/stage/ArenaManager.h"

#include "arena/commentary/CommentaryDesk.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "arena/stage/EmissiveControl.h"
#include "arena/stage/SpotlightController.h"
#include "arena/stage/StartMovieControl.h"
#include "battle/Battle14PlotController.h"
#include "battle/BattleManager.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/light/Light.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "player/drones/Rena.h"

REGISTER_COMPONENT(ArenaGroundConfig) { Field("configValue", &ArenaGroundConfig::configValue); }

REGISTER_COMPONENT(ArenaManager) {
    Field("hiddenInShow", &ArenaManager::needDeactiveObjects);
    Field("lightGroup", &ArenaManager::selfLightObjGroupControl);
    Field("performanceSpotlight", &ArenaManager::performanceSpotlight);
    Field("audienceSpotlight", &ArenaManager::audienceSpotlight);
    Field("lights", &ArenaManager::m_ControlableLights);
    Field("groundPieces", &ArenaManager::groundPieceRoot);
    Field("adBoardBacks", &ArenaManager::adBoardBackRoot);
    Field("groundRoot", &ArenaManager::m_ArenaGroundRoot);
    Field("grounds", &ArenaManager::m_ArenaGroundList);
    Field("greenGround", &ArenaManager::m_GreenGround);
    Field("easyGround", &ArenaManager::m_DirivaArenaGround);
    Operation("SetObjectsActive", &ArenaManager::SetObjectsActive);
    Operation("SetArenaGround", &ArenaManager::SetArenaGround);
    Operation("ChangeControlableLightIntensity", &ArenaManager::ChangeControlableLightIntensity);
}

void ArenaManager::OnCreate() {
    instance = this;
    for (const Ref<Light>& light : m_ControlableLights) m_LightInitIntensities.push_back(light->intensity);
}

void ArenaManager::OnStart() {
    environment = Environment::Current();
    if (environment) daylight = *environment;
    HideDuringShow();
    Timers::AfterFrames(0, [self = Ref(this)] {
        if (self) self->InitArenaGround();
    });
}

// --- The opening show

void ArenaManager::HideDuringShow() {
    Ref<StartMovieControl> show =
        SceneStartSetting::instance ? SceneStartSetting::instance->StartMovie : nullptr;
    Ref<Battle14PlotController> plot = show ? nullptr : SceneStartSetting::FlowchartPlotController();
    if (!show && !plot) return;
    (show ? show->OnStarted : plot->OnStarted).Add(this, &ArenaManager::StartMovieControl_OnStarted);
    (show ? show->OnEnded : plot->OnEnded).Add(this, &ArenaManager::StartMovieControl_OnEnded);
    if (show && !show->bringsOwnCast) return;

    if (Ref<PlayerUnit> player = PlayerUnit::Current()) {
        needDeactiveObjects.push_back(player->object);
        for (const Ref<Rena>& drone : player->renaList) needDeactiveObjects.push_back(drone->object);
    }
    if (auto desk = CommentaryDeskControl::Current())
        needDeactiveObjects.push_back(desk->CommentaryDesk->object);
    if (Ref<Camera> camera = Camera::Main()) needDeactiveObjects.push_back(camera->object);
}

void ArenaManager::SetObjectsActive(bool isActive) {
    for (const Ref<SceneObject>& hidden : needDeactiveObjects) {
        if (hidden) hidden->SetActive(isActive);
    }
}

// --- The ground

void ArenaManager::InitArenaGround() {
    constexpr int FinalBattle = BossChallengeDataBase::FINAL_BATTLE_BOSS_INDEX;
    Ref<BattleManager> battle = BattleManager::instance;
    if (battle && BattleManager::CheckCheatMode() && battle->CurrentBossIndex() != FinalBattle) {
        SetArenaGround(DirivaGround);
    } else if (Ref<ArenaGroundConfig> config = Scenes::Find<ArenaGroundConfig>()) {
        SetArenaGround(config->configValue);
    }
}

void ArenaManager::SetArenaGround(int configValue) {
    bool isListed = configValue >= 0 && configValue < std::ssize(m_ArenaGroundList);
    Ref<SceneObject> ground = configValue == GreenGround    ? m_GreenGround
                              : configValue == DirivaGround ? m_DirivaArenaGround
                              : isListed ? m_ArenaGroundList[static_cast<size_t>(configValue)]
                                         : nullptr;
    if (!ground) return Log::Error(Describe(), ": there is no ground ", configValue);
    for (const Ref<SceneObject>& earlier : m_ArenaGroundRoot->Children()) earlier->SetActive(false);
    Instantiate(ground, m_ArenaGroundRoot);
}

// --- Lights

void ArenaManager::ChangeControlableLightIntensity(float intensity, float fadeDuration) {
    Tween::Kill(this);
    if (fadeDuration == 0) return SetBrightness(intensity);
    Tween::Value(brightness, intensity, fadeDuration, [this](float part) {
        SetBrightness(part);
    }).Target(this);
}

// Some light always comes from all around: the fight stays readable.
void ArenaManager::SetBrightness(float part) {
    constexpr float LeastAmbient = 0.35f;
    brightness = part;
    for (size_t i = 0; i < m_ControlableLights.size(); ++i) {
        if (m_ControlableLights[i]) m_ControlableLights[i]->intensity = m_LightInitIntensities[i] * part;
    }
    if (!environment) return;
    environment->sunIntensity = daylight.sunIntensity * part;
    environment->ambientSky = daylight.ambientSky * Lerp(LeastAmbient, 1, part);
    environment->ambientGround = daylight.ambientGround * Lerp(LeastAmbient, 1, part);
}

static void Turn(const Ref<SpotlightController>& spotlight, Ref<SceneObject> target) {
    if (spotlight) spotlight->LookAtPositionSmoothly(target);
}

void ArenaManager::ShowPerformanceSpotlight() {
    if (PlayerManager::instance) Turn(performanceSpotlight, PlayerManager::instance->PlayerObject());
}

void ArenaManager::ShowAudienceSpotlight(Ref<SceneObject> spectator) { Turn(audienceSpotlight, spectator); }

void ArenaManager::HideSpotlights() {
    if (!isWinnerLit) Turn(performanceSpotlight, nullptr);
    Turn(audienceSpotlight, nullptr);
}

void ArenaManager::LightWinner(bool isOn) {
    isWinnerLit = isOn;
    isOn ? ShowPerformanceSpotlight() : HideSpotlights();
}

void ArenaManager::DisplayOrHideAdBoard(int index, bool display) {
    adBoardBackRoot->ChildList().at(static_cast<size_t>(index))->SetActive(display);
}

void ArenaManager::TurnOffAdboardBackground(int index) {
    DisplayOrHideAdBoard(index, false);
    selfLightObjGroupControl->TurnOnOrOffAdBoardLight(index, false);
}
