#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

class Agent;
class BossCommentaryDeskController;
class EffectBase;
class Flowchart;
class VirtualCamera;

// The story of the final battle: an opening movie, a second one when the desk breaks, and the ending. What happens
// in them stands in its flowchart, which calls the operations here and hears the messages "EndMovie",
// "TransformToStateTwo" and "Ending".
//
// The battle counts as won when the desk breaks. The slime is fought after that, by a player who can't be hurt.
class Battle14PlotController : public Component {
public:
    static inline Ref<Battle14PlotController> instance;

    Ref<Flowchart> m_Flowchart;                       // its object is off until the movie begins
    Ref<VirtualCamera> m_TransformToStateTwoCamera;   // circles its parent
    Ref<SceneObject> m_PropGiantRockAutoAttackPrefab;
    Ref<SceneObject> slimeMark, playerMark;   // where they stand in the last scene
    std::vector<Ref<SceneObject>> MovieStartDeActiveList;
    std::string npcTalkAudio;

    Event<> OnStarted, OnEnded;   // the opening movie

    // --- The opening
    void PlayMovie();
    void Skip();   // also the credits
    void PreStartBattle();
    void OnMovieEnd();   // starts the battle, once

    // --- Cameras
    void NpcShowUp(const std::string& guest, float forwardOffset, float upOffset, float targetUpOffset);
    void NpcLeave();
    void CameraFocusAtPlayer();
    void CameraResume();

    // --- The fight stands still while the story goes on
    void Pause();
    void Resume();

    // --- The slime
    void ExecuteStageTwoFlowchartBlock();
    void ThrowPlayerClear();   // of the boss
    void TransformToStateTwoMovie();
    void TransformToStateTwoMovieEnd();
    void StartGainExtraBuff();
    void GainHp();

    // --- The end
    void WinBattle();   // the slime has fallen: until then it can be given up
    bool IsWon() const { return isWon; }
    void ExecuteEndingFlowchartBlock();
    void TakePlaces();              // for the last scene, behind a dark screen
    void AwardSword(int swordId);   // all eight parts
    void KeepVictory();             // the story has been played through
    void QuitToHomeScene();         // after the credits
    bool HasKeptVictory() const { return hasKeptVictory; }

    void OnCreate() override { instance = this; }
    void OnUpdate() override;

private:
    Ref<BossCommentaryDeskController> bossCommentaryDeskController();
    Routine CameraRotatingFocusTarget();
    Routine KeepAudienceNavMeshAgentStopped(std::vector<Ref<Agent>> agents);
    Routine StartGainExtraBuffCoroutine();

    Ref<BossCommentaryDeskController> m_BossCommentaryDeskController;
    bool m_IsEnded = false;
    bool isWon = false;
    bool m_CanSkip = false;
    bool hasKeptVictory = false;
    int m_CurrentBossIndex = -1;
    int m_AudienceCheerAudioPlayingId = 0;
    Ref<EffectBase> shine;   // the player's
    RoutineHandle keepStopped;
};
