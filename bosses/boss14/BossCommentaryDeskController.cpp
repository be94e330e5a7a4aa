/*
 * Runs the desk's skills as a warning and then a blow: ManipulatingAdBoards, for one, paints the
 * lights and starts a routine that waits before it acts. The colours are taken back by whatever
 * finishes the skill, be it the routine, the arena's onBoardsAttackEnd or the landing of the last
 * gold weapon, so a skill that finds nothing to throw has to reset them itself. OnStiff breaks all
 * this off when the desk dies. TransformToStateTwo then raises currentState, and the attacks of
 * the slime are begun here but carried out by BossCommentaryDeskActionManager.
 */
#include "bosses/boss14/BossCommentaryDeskController.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "arena/stage/AdBoardContainer.h"
#include "arena/stage/ArenaManager.h"
#include "arena/stage/EmissiveControl.h"
#include "bosses/BossCoreBase.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/navigation/Agent.h"
#include "engine/sound/Sound.h"
#include "engine/trees/BehaviourTree.h"
#include "engine/tween/Ease.h"
#include "player/PlayerManager.h"
#include "player/effects/EffectFactory.h"

#include <cstdlib>
#include <utility>

REGISTER_COMPONENT(BossCommentaryDeskController) {
    using Self = BossCommentaryDeskController;
    Field("restColor", &Self::m_OriginalColor);
    Field("orange", &Self::m_OrangeColor);
    Field("screen", &Self::m_CommentaryDeskRenderer);
    Field("redEffects", &Self::redEffects);
    Field("yellowEffects", &Self::yellowEffects);
    Field("blueEffects", &Self::blueEffects);
    Field("flashTime", &Self::m_LightFlashDuration);
    Field("goldWeapons", &Self::m_GoldUnitPrefabList);
    Field("goldMark", &Self::goldMark);
    Field("boardLane", &Self::boardLane);
    Field("masks", &Self::mask);
    Property("currentState", [](Self& desk) { return desk.currentState; });
    Operation("ManipulatingAdBoards", &Self::ManipulatingAdBoards);
    Operation("ManipulatingGolds", &Self::ManipulatingGolds);
    Operation("ManipulatingGround", &Self::ManipulatingGround);
    Operation("Cheering", &Self::Cheering);
    Operation("Hissing", &Self::Hissing);
    Operation("SummonAudiences", &Self::SummonAudiences);
    Operation("Rotate", &Self::Rotate);
    Operation("GoldOnGround", &Self::GoldOnGround);
    Operation("TransformState", &Self::TransformState);
    Operation("TransformToStateTwo", &Self::TransformToStateTwo);
    Operation("SlimeJumpAttack", &Self::SlimeJumpAttack);
    Operation("SlimeDashAttack", &Self::SlimeDashAttack);
    Operation("SlimeShootAttack", &Self::SlimeShootAttack);
}

static constexpr float DimmedHouse = 0.05f;

static void SetHouseLights(float brightness) {
    constexpr float FadeTime = 0.5f;
    if (ArenaManager::instance) ArenaManager::instance->ChangeControlableLightIntensity(brightness, FadeTime);
}

static void GetRandomAudienceIntoArena(int num) {
    for (const Ref<AudienceBase>& member : AudienceManager::instance->GetRandomAudience(num)) {
        member->TranslateToUnit(AudienceBase::UnitType::Attacker);
    }
}

void BossCommentaryDeskController::OnCreate() {
    using Self = BossCommentaryDeskController;
    BossControllerBase::OnCreate();
    if (PlayerManager::instance) PlayerManager::instance->PlayerEvent.Add(this, &Self::Instance_PlayerEvent);
    // Without an arena the light group stays null, which is why it is tested wherever it is used.
    if (!ArenaManager::instance) return;
    ArenaManager::instance->onBoardsAttackEnd.Add(this, &Self::ArenaManager_onBoardsAttackEnd);
    m_SelfLightObjGroupControl = ArenaManager::instance->selfLightObjGroupControl;
    // Colouring by excitement would compete with Paint, which uses the same group to announce
    // attacks.
    m_SelfLightObjGroupControl->shouldChangeColorByExcite = false;
}

void BossCommentaryDeskController::OnStart() {
    BossControllerBase::OnStart();
    Paint(m_OriginalColor);
}

// The casting pose stays on until SetCasting(false), which comes with a reset of the colours.
void BossCommentaryDeskController::Cast() {
    SetCasting(true);
    Sound::Post("Play_BOSS14_Skill", object);
}

// --- Ad boards

void BossCommentaryDeskController::ManipulatingAdBoards() {
    Cast();
    ChangeAdBoardsAndScreenColor(Red, true);
    StartRoutine(SendAdBoards());
}

// With a warning of 1.5 seconds the boards are handed over after 0.5, shake for 1 and fly for 0.5.
// The warning has to be longer than Shaking, or no wait is left before they are sent.
Routine BossCommentaryDeskController::SendAdBoards() {
    constexpr float Shaking = 1, Flight = 0.5f;   // seconds that the arena takes with a board
    std::vector<Ref<SceneObject>> pair = AdBoardContainer::instance->GetRandomPairOfAdBoard();
    // With all of them broken, no board would ever come back to switch the lights on.
    if (pair.empty()) co_return ResetAdBoardAndScreenColor(Red);
    for (const Ref<SceneObject>& board : pair) {
        if (Ref<EffectBase> warning = EffectFactory::CreateEffect("Boss17_ADAttackWarning")) {
            warning->SetParent(board).object->SetLocalPose({0, 0, -0.2f}, NoRotation, One);
        }
        Ref<SceneObject> lane = Instantiate(boardLane, Flat(board->Position()));
        // Points from the board through the world's origin: a board at x = 20 gets a lane towards
        // negative x.
        lane->SetForward(Flat(-board->Position()));
        // 1.5 + 0.5 = 2 seconds, which is when the flight ends.
        lane->DestroyAfter(m_LightFlashDuration + Flight);
        // Remembered so that OnStiff can remove the lanes of boards that are still waiting.
        threats.push_back(lane);
    }
    SetHouseLights(DimmedHouse);
    co_await Seconds(m_LightFlashDuration - Shaking);
    // Black has no antenna effects, so the red ones stay on until onBoardsAttackEnd switches them
    // off.
    ChangeAdBoardsAndScreenColor(Black, false);
    ArenaManager::instance->BoardsAttack(pair, UnitForce::Enemy);
    threats.clear();   // they come now, whatever happens to the desk
}

void BossCommentaryDeskController::ArenaManager_onBoardsAttackEnd() {
    ResetAdBoardAndScreenColor(Red);
    SetHouseLights(1);
}

// --- The audience

void BossCommentaryDeskController::Cheering() {
    Cast();
    ChangeAdBoardsAndScreenColor(m_OrangeColor, true);
    StartRoutine(StirAudience(true));
}

void BossCommentaryDeskController::Hissing() {
    Cast();
    SetHouseLights(DimmedHouse);
    StartRoutine(StirAudience(false));
}

// The whole audience shows its mood, but no more than the first 50 in the list throw something: of
// 80 members, 80 are animated and 50 throw. Ten picked at random then come down as attackers.
Routine BossCommentaryDeskController::StirAudience(bool isCheering) {
    constexpr int Throwers = 50, Attackers = 10;
    constexpr float MoodTime = 3;
    co_await Seconds(m_LightFlashDuration);
    int count = 0;
    // Walks over a copy, so that a change to the manager's list during the loop can't upset it.
    for (const Ref<AudienceBase>& member : std::vector(AudienceManager::instance->allAddedAudienceList)) {
        member->ChangeExtraAnimation(isCheering ? AudienceState::Cheer : AudienceState::Despair, MoodTime,
                                     true);
        if (count++ < Throwers) isCheering ? member->DropGoldToPlayer() : member->DropRubbishToPlayer();
    }
    GetRandomAudienceIntoArena(Attackers);
    // Cheering had painted the desk orange, which has no antenna effects to switch off. Hissing
    // had painted nothing and dimmed the house instead.
    isCheering ? ResetAdBoardAndScreenColor() : SetHouseLights(1);
}

void BossCommentaryDeskController::SummonAudiences(int count) { StartRoutine(CallAudience(count)); }

// Waits as long as the other skills do, though no colour announces it.
Routine BossCommentaryDeskController::CallAudience(int count) {
    co_await Seconds(m_LightFlashDuration);
    GetRandomAudienceIntoArena(count);
}

// Needs no desk, so that the core can also call it at the final death.
void BossCommentaryDeskController::KillAudienceUnits() {
    for (const Ref<AudienceUnitBase>& unit : Scenes::FindAll<AudienceUnitBase>()) unit->KillSelf();
}

// --- Its faces

void BossCommentaryDeskController::Rotate() {
    // Twenty steps of 54 degrees are 1080, three full turns in 1.5 seconds. A new mask takes more
    // than 8 steps, that is at least 486 degrees, so that the change happens during a fast spin.
    constexpr int MostSteps = 20, StepsForNewMask = 8;
    constexpr float Step = 54, Duration = 1.5f;   // degrees; seconds
    int steps = Random::Range(-MostSteps, MostSteps);
    if (std::abs(steps) > StepsForNewMask) StartRoutine(ChangeMask());
    Tween::RotateBy(object, {0, Step * static_cast<float>(steps), 0}, Duration).Ease(Ease::InOutSine);
}

// The last one is kept for its defeat.
Routine BossCommentaryDeskController::ChangeMask() {
    // Half of the turn's 1.5 seconds, where InOutSine is at its fastest and the swap is hardest to
    // see.
    co_await Seconds(0.75f);
    ShowMask(mask[static_cast<size_t>(Random::Range(0, static_cast<int>(mask.size()) - 1))]);
}

// Sets every face, so that nobody has to remember which one was on before.
void BossCommentaryDeskController::ShowMask(Ref<SceneObject> shown) {
    for (const Ref<SceneObject>& face : mask) face->SetActive(face == shown);
}

// --- From one form to the other

void BossCommentaryDeskController::TransformState() { bossUnit->KillSelf(); }

// BreakDesk calls this as the desk dies. The routines have to stop before the gold is dropped: a
// ThrowGold still running would later call DropGold for a weapon that is no longer in goldWeapons.
void BossCommentaryDeskController::OnStiff() {
    // What it was about to do doesn't happen in the middle of the movie.
    StopAllRoutines();
    // Ends a turn begun by Rotate, which is a tween and no routine.
    Tween::Kill(object);
    for (const Ref<SceneObject>& lane : std::exchange(threats, {})) {
        if (lane) lane->Destroy();
    }
    while (!goldWeapons.empty()) DropGold(goldWeapons.back().object);
    // A stopped SendAdBoards or StirAudience can't brighten the house any more.
    SetHouseLights(1);

    agent()->SetBaseOffset(0);
    // The routine that would have ended the flashing was stopped above as well.
    if (m_SelfLightObjGroupControl) m_SelfLightObjGroupControl->StopChangeGroupEmissionIntensity();
    // Which warning was on isn't recorded, so the effects of all three colours are switched off.
    for (const Color& color : {Red, Yellow, Blue}) ResetAdBoardAndScreenColor(color);
    ShowMask(mask.back());
    SetAnimatorTrigger("Stiff");
    KillAudienceUnits();
    AIScript()->SetEnabled(false);
}

void BossCommentaryDeskController::TransformToStateTwo() {
    SetAnimatorTrigger("Transform");
    // Has to run once: a second call would make it 2, and the core takes exactly 1 for the slime.
    BaseAnimator->SetFloat("State", static_cast<float>(++currentState));
}

// --- The slime

void BossCommentaryDeskController::SlimeDashAttack() {
    SetAnimatorTrigger("SlimeDash");
    // Orange, like the green of the shot, has no antenna effects, so the action manager can reset
    // it without naming the colour.
    ChangeAdBoardsAndScreenColor(m_OrangeColor, true);
}

void BossCommentaryDeskController::SlimeShootAttack() {
    SetAnimatorBool("SlimeShoot", true);
    ChangeAdBoardsAndScreenColor(Green, true);
}
