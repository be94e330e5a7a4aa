#include "arena/commentary/CommentaryDeskControl.h"

#include "arena/CommentatorManager.h"
#include "arena/commentary/CommentaryDesk.h"
#include "arena/commentary/CommentaryLines.h"
#include "arena/commentary/Commentator.h"
#include "battle/BattleManager.h"
#include "bosses/BossControllerBase.h"
#include "bosses/BossCoreBase.h"
#include "core/config/AudioEventDefine.h"
#include "core/time/AdvanceTimeComponent.h"
#include "engine/Random.h"
#include "engine/animation/Animator.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundData.h"
#include "player/PlayerUnit.h"

REGISTER_COMPONENT(CommentaryDeskControl) {
    Order(-30);   // learns its lines before the start of CommentaryDesk draws who talks next
    Field("center", &CommentaryDeskControl::Center);
    Field("desk", &CommentaryDeskControl::CommentaryDesk);
    Field("followsOnStart", &CommentaryDeskControl::RoteOnStart);
    Operation("SetRoteState", &CommentaryDeskControl::SetRoteState);
}

namespace {

constexpr float OnceABattle = 3600;   // seconds

int BossOfBattle() { return BattleManager::instance ? BattleManager::instance->CurrentBossIndex() : -1; }

std::string BossLine(const std::string& word) { return "BOSS" + std::to_string(BossOfBattle()) + "_" + word; }

std::string LineEvent(const std::string& line) { return CommentaryLines::EventPrefix + line; }

std::string LineVariant(const std::string& line, const std::string& special) {
    return special.empty() ? line : line + "_" + special;
}

// The desk keeps to the half of the rim that faces the camera.
float AllowedDeskYaw(float yaw) {
    constexpr float Middle = 45, ToEachSide = 90;
    return Middle + Clamp(AngleBetween(Middle, yaw), -ToEachSide, ToEachSide);
}

}   // namespace

Ref<CommentaryDeskControl> CommentaryDeskControl::Current() {
    return instance && instance->IsRunning() ? instance : nullptr;
}

void CommentaryDeskControl::OnStart() {
    LearnLines();
    Ref<UnitBase> unit = CommentaryDesk->Unit();
    unit->OnDeadOver.Add(this, &CommentaryDeskControl::OnCommentaryDeskUnitDeadOver);
    unit->TimeComponent()->ChangeTimeGroup("Other");
    if (RoteOnStart) _startRote = true;
}

// Once: by the time that the desk's model is placed, the manager has drawn who talks in the next battle.
void CommentaryDeskControl::LearnLines() {
    if (!m_CommentatorAudioNameSuffix.empty()) return;
    m_CommentatorAudioNameSuffix = CommentatorManager::GetCurrentCommentatorAudioNameSuffix();
    CommentaryLines::Load(m_CommentatorAudioNameSuffix);
}

void CommentaryDeskControl::OnUpdate() {
    if (!_startRote || _reportingResult || !CommentaryDesk->object->IsActiveInHierarchy()) return;
    FollowPlayer();
    m_CurrentTime += Time::Delta();
    WatchBosses();
    FillSilence();
}

// --- The desk's motions

void CommentaryDeskControl::FollowPlayer() {
    constexpr float NoDirection = 0.2f;
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (!player) return;
    Vec3 way = player->Position() - Center->Position();
    if (Length(way) < NoDirection) return;
    float wanted = AllowedDeskYaw(ToEuler(LookRotation(Flat(way))).y);
    float yaw = AngleBetween(0, Center->Euler().y);
    Center->SetEuler({0, Lerp(yaw, wanted, CommentaryDesk->Unit()->TimeComponent()->DeltaTime()), 0});
}

void CommentaryDeskControl::PlayJump() { CommentaryDesk->PlayJump(); }
void CommentaryDeskControl::PlaySwing() { CommentaryDesk->PlaySwing(); }
void CommentaryDeskControl::UpAndDown() { CommentaryDesk->UpAndDown(); }
void CommentaryDeskControl::OnCommentaryDeskUnitDeadOver(Ref<UnitBase>) { CommentaryDesk->DeadFlyAway(); }

// --- One line at a time

void CommentaryDeskControl::PlayCommentaryAudio(const std::string& audioName, float delayTime, bool interrupt,
                                                float cooldown) {
    if ((BattleManager::instance && BattleManager::instance->hasEnd) || CommentaryDesk->Unit()->IsDead())
        return;
    if (!interrupt && (m_HasPlayed || IsSpeaking() || m_CurrentTime < m_CommentaryPublicCoolDown)) return;
    float& mayComeAgain = m_CommentatorCoolDownDict[audioName];
    if (m_CurrentTime < mayComeAgain) return;
    mayComeAgain = m_CurrentTime + cooldown;

    if (interrupt) {
        StopAllRoutines();
        CutLineShort();
    }
    m_HasPlayed = true;
    StartRoutine(Speak(audioName, delayTime, interrupt));
}

Routine CommentaryDeskControl::Speak(std::string audioName, float delayTime, bool interrupt) {
    if (delayTime > 0) co_await Seconds(delayTime);
    m_HasPlayed = false;
    if (!interrupt && (IsSpeaking() || m_CurrentTime <= m_CommentaryPublicCoolDown)) co_return;
    if (interrupt) CutLineShort();

    LearnLines();
    Ref<CommentaryDeskControl> self = this;
    auto onDuration = [self](float milliseconds) {
        if (self) self->OnLineDuration(milliseconds);
    };
    m_CurrentAkPlayingId = Sound::Post(audioName + "_" + m_CommentatorAudioNameSuffix, object, onDuration);
    if (m_CurrentAkPlayingId != 0) MoveMouths(true);
}

void CommentaryDeskControl::OnLineDuration(float milliseconds) {
    float seconds = milliseconds / 1000;
    m_CommentaryPublicCoolDown = m_CurrentTime + seconds + COMMENTARY_MINIMUNINTERVAL;
    if (IsRunning()) StartRoutine(EndLineAfter(seconds));
}

Routine CommentaryDeskControl::EndLineAfter(float seconds) {
    co_await Seconds(seconds);
    MoveMouths(false);
}

// Its length isn't known in the frame in which it begins, and a time stop makes it wait in the middle of a word.
bool CommentaryDeskControl::IsSpeaking() const { return Sound::IsPlaying(m_CurrentAkPlayingId); }

void CommentaryDeskControl::CutLineShort() {
    Sound::Stop(std::exchange(m_CurrentAkPlayingId, 0));
    MoveMouths(false);
}

void CommentaryDeskControl::MoveMouths(bool isSpeaking) {
    for (const Ref<Commentator>& commentator : CommentaryDesk->commentators) {
        if (commentator) commentator->Speak(isSpeaking);
    }
}

void CommentaryDeskControl::Say(const std::string& line, float cooldown) {
    PlayCommentaryAudio(LineEvent(line), 0, false, cooldown);
}

// Has other words each time, until there are none left.
void CommentaryDeskControl::SayCounted(const std::string& line, float delay) {
    std::string numbered = line + std::to_string(++lineCounts[line]);
    if (HasWordsFor(numbered)) PlayCommentaryAudio(LineEvent(numbered), delay);
}

// --- The player

void CommentaryDeskControl::OnPlayerAtkBoss(const UnitDamageInfo& info) {
    constexpr float LongestGap = 1.5f;   // seconds
    constexpr int Combo = 5;
    if (info.AtkType != AtkType::WeaponAtk) return;
    _atkCount = Time::Now() - _lastAtkTime <= LongestGap ? _atkCount + 1 : 1;
    _lastAtkTime = Time::Now();
    if (_atkCount >= Combo && Random::Chance(0.5f)) OnComboAttackComment();
}

bool CommentaryDeskControl::IsBossBeingStruck() const {
    constexpr double Seconds = 3;
    return Time::Now() - _lastAtkTime < Seconds;
}

void CommentaryDeskControl::OnComboAttackComment() {
    if (Random::Chance(0.3f)) Say("Attack", 90);
}

void CommentaryDeskControl::OnAttackCommentaryDeskComment() {
    PlayCommentaryAudio(LineEvent("AttackCommentary"), 0, true);
}

void CommentaryDeskControl::OnPlayerUseBossItemComment(const std::string& propName) {
    if (propName == "Hammer") return SayCounted("UseProp_Hammer_");
    if (propName == "Frisbee") return SayCounted("UseProp_Frisbee_");
    Say("UseProp_" + propName);
}

void CommentaryDeskControl::OnPlayerPerformanceWithinDistanceComment() { Say("CallHelpWithinDistance"); }
void CommentaryDeskControl::OnPlayerLimitedDodgeComment() { Say("Evasion"); }
void CommentaryDeskControl::OnPlayerLowHpComment() { Say("LowHp", OnceABattle); }
void CommentaryDeskControl::OnPlayerKeepFullHpComment() { Say("KeepFullHp", 120); }

void CommentaryDeskControl::OnPlayerHitflyComment(const std::string& specialAttackName) {
    if (Random::Chance(0.5f)) Say(LineVariant("Hitfly", specialAttackName), 90);
}

void CommentaryDeskControl::OnPlayerKilledBoss(const std::string& specialCase) {
    if (!BattleManager::instance || !BattleManager::instance->IsAllBossDead()) return;
    PlayCommentaryAudio(LineEvent("Win_Boss" + std::to_string(BossOfBattle()) + specialCase), 0, true);
}

// --- The boss

void CommentaryDeskControl::OnBossPartBreakComment(const std::string& partName) {
    constexpr float AfterTheBang = 0.5f;   // seconds
    if (partName.empty()) return;
    Ref<BossCoreBase> boss = BossCoreBase::OfBattle();
    if (boss && !boss->countedBreaks.empty()) return SayCounted("Break_" + boss->countedBreaks, AfterTheBang);
    PlayCommentaryAudio(LineEvent("Break_" + partName), AfterTheBang);
}

void CommentaryDeskControl::OnBossLowHpComment() {
    float hp = PlayerUnit::Current() ? PlayerUnit::Current()->HpPercent() : 0;
    if (hp >= 0.95f) return Say("BossLowHp_PlayerHp95", OnceABattle);
    if (hp >= 0.6f) return Say("BossLowHp_PlayerHp60", OnceABattle);
    if (hp > 0 && hp <= 0.2f) Say("BothLowHp", OnceABattle);
}

// A move of which the tables know something to say needs nobody to report it. It leaves room for rarer moments.
void CommentaryDeskControl::WatchBosses() {
    constexpr float ShortestSilence = 4;   // seconds
    if (!BattleManager::instance) return;
    for (const Ref<BossControllerBase>& boss : BattleManager::instance->BossControllerList) {
        if (!boss || !boss->BaseAnimator) continue;
        const std::string_view move = boss->BaseAnimator->Current().Name();
        std::string& known = bossMoves[boss.Get()];
        if (known == move) continue;
        known = move;
        if (SilentFor() >= ShortestSilence && HasWordsFor(BossLine(known))) Say(BossLine(known));
    }
}

// When nothing else was worth a word for a while, there is always something to tell about the boss.
void CommentaryDeskControl::FillSilence() {
    constexpr float LongestSilence = 17, UntilTheNext = 20;   // seconds
    if (!BattleManager::instance || SilentFor() < LongestSilence) return;
    Say(HasWordsFor(BossLine("Talk")) ? BossLine("Talk") : "Talk", UntilTheNext);
}

bool CommentaryDeskControl::HasWordsFor(const std::string& line) const {
    return SoundData::Find(LineEvent(line) + "_" + m_CommentatorAudioNameSuffix);
}

void CommentaryDeskControl::OnBossSpecialBehaviourComment(const std::string& behaviourName) {
    Say(BossLine(behaviourName));
}

// --- The audience

void CommentaryDeskControl::OnAudienceDespairComment() {
    PlayCommentaryAudio(LineEvent("Inactive"), 1, false, 120);
}

void CommentaryDeskControl::OnNewAudienceMissionComment(const std::string& specialMissionName) {
    if (Random::Chance(0.5f)) Say(LineVariant("NewQuest", specialMissionName));
}

void CommentaryDeskControl::OnCompleteAudienceMissionComment(const std::string& specialMissionName) {
    if (Random::Chance(0.4f)) Say(LineVariant("QuestComplete", specialMissionName));
}

void CommentaryDeskControl::OnAudienceEnterArenaComment() { Say("AudienceEnter"); }
void CommentaryDeskControl::OnAudienceDeadComment() { Say("AudienceDead"); }

// --- The beginning and the end

void CommentaryDeskControl::OnStartMovieComment() {
    Ref<BossCoreBase> boss = BossCoreBase::OfBattle();
    if (boss && boss->comesUnannounced) return;
    if (BossOfBattle() != -1)
        PlayCommentaryAudio(LineEvent("Opening_" + std::to_string(BossOfBattle())), 0, true);
    m_AudienceCheerAudioPlayingId = Sound::Post("Play_Audience_cheer_loop", AudioEventDefine::CommonObject());
}

void CommentaryDeskControl::OnEndMovieComment(bool isSkip) {
    constexpr float CheeringFades = 1500;   // milliseconds
    if (isSkip) {
        StopAllRoutines();
        CutLineShort();
        m_HasPlayed = false;
        m_CommentaryPublicCoolDown = 0;
    }
    Sound::Stop(m_AudienceCheerAudioPlayingId, CheeringFades);
}

void CommentaryDeskControl::ReportBattleResult(bool) {
    CommentaryDesk->ShowResult();
    _reportingResult = true;
}
