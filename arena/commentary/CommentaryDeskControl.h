#pragma once

#include "engine/Component.h"

#include <map>
#include <string>

class BossControllerBase;
class CommentaryDesk;
class UnitBase;
struct UnitDamageInfo;

// The voice of the commentary desk. Anybody reports a moment of the battle; whether it is worth a line, and
// whether there is room for one, is decided here:
//
//     if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("Rampage");
//
// It stands above the desk, which is hidden during the opening show, and turns that after the player.
class CommentaryDeskControl : public Component {
public:
    static constexpr float COMMENTARY_COOLDOWN = 30;         // seconds until most lines may come again
    static constexpr float COMMENTARY_MINIMUNINTERVAL = 1;   // seconds of silence after each

    // Absent where there is no desk or it is switched off, as in the tutorial.
    static Ref<CommentaryDeskControl> Current();

    Ref<SceneObject> Center;   // what turns
    Ref<::CommentaryDesk> CommentaryDesk;
    bool RoteOnStart = true;

    // The sound event without the commentator's suffix. Seconds. A line that finds no room is dropped.
    void PlayCommentaryAudio(const std::string& audioName, float delayTime = 0, bool interrupt = false,
                             float cooldown = COMMENTARY_COOLDOWN);

    // --- The player
    void OnPlayerAtkBoss(const UnitDamageInfo& info);
    bool IsBossBeingStruck() const;   // with the sword, within the last seconds
    void OnComboAttackComment();
    void OnAttackCommentaryDeskComment();
    void OnPlayerUseBossItemComment(const std::string& propName);
    void OnPlayerPerformanceWithinDistanceComment();
    void OnPlayerLimitedDodgeComment();
    void OnPlayerLowHpComment();
    void OnPlayerKeepFullHpComment();
    void OnPlayerHitflyComment(const std::string& specialAttackName);
    void OnPlayerKilledBoss(const std::string& specialCase);

    // --- The boss
    void OnBossPartBreakComment(const std::string& partName);
    void OnBossLowHpComment();
    void OnBossSpecialBehaviourComment(const std::string& behaviourName);

    // --- The audience
    void OnAudienceDespairComment();
    void OnNewAudienceMissionComment(const std::string& specialMissionName);
    void OnCompleteAudienceMissionComment(const std::string& specialMissionName);
    void OnAudienceEnterArenaComment();
    void OnAudienceDeadComment();

    // --- The beginning and the end
    void OnStartMovieComment();
    void OnEndMovieComment(bool isSkip);
    void ReportBattleResult(bool isWin);

    // --- The desk's motions
    void SetRoteState(bool state) { _startRote = state; }   // cool-downs run only while it follows
    void PlayJump();
    void PlaySwing();
    void UpAndDown();

    void OnCreate() override { instance = this; }
    void OnStart() override;
    void OnUpdate() override;

private:
    void OnCommentaryDeskUnitDeadOver(Ref<UnitBase> unit);
    void FollowPlayer();
    void WatchBosses();
    void FillSilence();
    float SilentFor() const { return m_CurrentTime - m_CommentaryPublicCoolDown; }   // seconds
    bool HasWordsFor(const std::string& line) const;
    void LearnLines();
    void Say(const std::string& line, float cooldown = COMMENTARY_COOLDOWN);
    void SayCounted(const std::string& line, float delay = 0);
    Routine Speak(std::string audioName, float delayTime, bool interrupt);
    void OnLineDuration(float milliseconds);
    Routine EndLineAfter(float seconds);
    bool IsSpeaking() const;
    void CutLineShort();
    void MoveMouths(bool isSpeaking);

    static inline Ref<CommentaryDeskControl> instance;

    bool _reportingResult = false;
    bool _startRote = false;
    std::string m_CommentatorAudioNameSuffix;   // of this battle
    int m_CurrentAkPlayingId = 0;               // the last line
    int m_AudienceCheerAudioPlayingId = 0;
    bool m_HasPlayed = false;   // a line waits for its delay

    // On a clock of its own, which stands while the desk is away.
    float m_CurrentTime = 0;
    float m_CommentaryPublicCoolDown = 0;
    std::map<std::string, float> m_CommentatorCoolDownDict;

    std::map<const BossControllerBase*, std::string> bossMoves;   // the present one of each
    std::map<std::string, int> lineCounts;   // of lines that are numbered: how often their moment has come
    double _lastAtkTime = -100;
    int _atkCount = 0;   // blows in a row
};
