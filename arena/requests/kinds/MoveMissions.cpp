#include "arena/requests/kinds/MoveMissions.h"

#include "arena/requests/AudienceMissionManager.h"
#include "battle/BattleManager.h"
#include "battle/TimeInFight.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/util/CoroutineHelper.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Camera.h"
#include "player/PlayerEventType.h"
#include "player/PlayerUnit.h"
#include "player/input/PlayerInputManager.h"

namespace {

bool GivesInput(const PlayerUnit& player) {
    return PlayerInputManager::AnyKey() || player.inputAxis != Vec2(0);
}

Routine WatchLongerDaze(Ref<PlayerUnit> player) {
    constexpr float Longer = 5;   // seconds
    for (float seconds = 0; seconds <= Longer; seconds += TimeInFight::Delta()) {
        co_await NextFrame();
        if (!player || player->IsDead() || GivesInput(*player)) co_return;
    }
    BattleManager::TempResourceManager().tempLongerDazed = true;
}

void CountTurns(bool counts) {
    if (Ref<PlayerUnit> player = PlayerUnit::Current()) player->SetRoteActionListenerState(counts);
}

}   // namespace

// --- Jumps

void NAM_1004_跳跳跳::OnPlayerEvent(PlayerEventType event, const std::any&) {
    if (event != PlayerEventType::StartJump || !IsRunning()) return;
    AddCount();
    m_Timer = 0;
}

bool NAM_1004_跳跳跳::CheckRestart() {
    constexpr float LongestPause = 3;   // seconds
    return m_Timer >= LongestPause;
}

// --- Running and standing

NAM_1011_跑跑跑::NAM_1011_跑跑跑() : LastingMission(5) {
    skinPassiveSkillType = SkinPassiveSkillType::Mobility;
}

bool NAM_1011_跑跑跑::CheckRestart() {
    StateInfo state = PlayerUnit::Current()->Animator()->Current();
    return !state.Is("Run") && !state.Is("Dash") && !state.Is("Sting");
}

NAM_1013_呆呆呆::NAM_1013_呆呆呆() : LastingMission(3) {
    audienceMissionDifficulty = AudienceMissionDifficulty::Medium;
    skinPassiveSkillType = SkinPassiveSkillType::Actor;
}

bool NAM_1013_呆呆呆::CheckRestart() {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    return GivesInput(*player) &&
           (!player->Animator()->Current().Is("Idle") || player->Animator()->IsInTransition());
}

void NAM_1013_呆呆呆::OnSuccess() {
    LastingMission::OnSuccess();
    CoroutineHelper::FastStartCoroutine(WatchLongerDaze(PlayerUnit::Current()));
}

// --- Circles

NAM_1015_旋转::NAM_1015_旋转() : CountedMission(3) {
    skinPassiveSkillType = SkinPassiveSkillType::Performance;
}

void NAM_1015_旋转::OnStart() {
    CountedMission::OnStart();
    CountTurns(true);
}

void NAM_1015_旋转::OnStop() { CountTurns(false); }

void NAM_1015_旋转::OnPlayerEvent(PlayerEventType event, const std::any&) {
    if (event == PlayerEventType::RoteOneRound && IsRunning()) AddCount();
}

// --- Left and right

NAM_1016_横跳::NAM_1016_横跳() : CountedMission(4) {
    skinPassiveSkillType = SkinPassiveSkillType::Performance;
}

std::string NAM_1016_横跳::GetCountDescription() const {
    std::string left = GetDescription();
    for (int done = 0; done < count; ++done) {
        size_t end = left.npos;
        for (std::string_view comma : {"，", ", "}) {   // as languages write them
            if (size_t at = left.find(comma); at != left.npos) end = std::min(end, at + comma.size());
        }
        left.erase(0, end);
    }
    return left;
}

void NAM_1016_横跳::OnStart() {
    CountedMission::OnStart();
    m_JumpPos.reset();
}

void NAM_1016_横跳::OnPlayerEvent(PlayerEventType event, const std::any&) {
    if (!IsRunning()) return;
    Vec3 here = PlayerUnit::Current()->Position();
    if (event == PlayerEventType::StartJump) m_JumpPos = here;
    if (event == PlayerEventType::GetGrounded && m_JumpPos)
        OnLanded(here - *std::exchange(m_JumpPos, std::nullopt));
}

void NAM_1016_横跳::OnLanded(const Vec3& way) {
    constexpr float FarEnoughSquared = 8;
    float toTheRight = Dot(way, Camera::Main()->object->Right());
    bool isLeft = toTheRight < 0, beginsPair = count % 2 == 0;
    if (toTheRight * toTheRight < FarEnoughSquared || (!beginsPair && isLeft == m_IsLastLeft)) return;
    m_IsLastLeft = isLeft;
    AddCount();
}

// --- Dashes

NAM_1024_冲冲冲::NAM_1024_冲冲冲() : CountedMission(5) {
    skinPassiveSkillType = SkinPassiveSkillType::Mobility;
}

void NAM_1024_冲冲冲::OnPlayerEvent(PlayerEventType event, const std::any&) {
    if (event == PlayerEventType::Dash) AddCount();
}

// --- Turns in the air

TAM_2011_旋转跳跃::TAM_2011_旋转跳跃() : CountedMission(720) {
    audienceMissionDifficulty = AudienceMissionDifficulty::Hard;
    skinPassiveSkillType = SkinPassiveSkillType::Performance;
}

// One turning request after the other would be dull.
bool TAM_2011_旋转跳跃::IsAvailable() const {
    Ref<AudienceMissionManager> manager = AudienceMissionManager::instance;
    return !manager || !dynamic_cast<NAM_1015_旋转*>(manager->CurrentNormalMission().Get());
}

void TAM_2011_旋转跳跃::OnStart() {
    CountedMission::OnStart();
    CountTurns(true);
}

void TAM_2011_旋转跳跃::OnUpdate(float) {
    count = std::min(Truncate(PlayerUnit::Current()->totalRotateYInAir()), targetCount);
    UpdateCountDescriptionUI();
    UpdateProgressSlider(static_cast<float>(count));
}

void TAM_2011_旋转跳跃::OnStop() { CountTurns(false); }
