/*
 * Links the fencer's animation to its hit boxes, sounds, looks and controller. Key events switch
 * on blows and change the fencer into its rage and back, while state events play sounds and tell
 * E1BossController how a performance or a stagger ended. The controller is looked up when the
 * component is set in. The glow is written into shared materials, so it outlasts a single fencer
 * unless it is put back.
 */
#include "bosses/e1/E1BossActionMgrComponent.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "bosses/e1/E1BossController.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/sound/Sound.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(E1BossActionMgrComponent) {
    using Self = E1BossActionMgrComponent;
    Field("stepSound", &Self::stepAudio);
    Field("chargeSound", &Self::chargeAudio);
    Field("backDashSound", &Self::backDashAudio);
    Field("transferSound", &Self::transferAudio);
    Field("head", &Self::normalHead);
    Field("rageEffect", &Self::superManFx);
    Field("transferEffect", &Self::transferBeginFx);
    Field("glowing", &Self::changeColorList);
    Field("rageHeadMaterial", &Self::yellowHeadMaterial);
    Field("rageHeadMesh", &Self::yellowHeadMesh);
    Field("rageColor", &Self::yellowColor);
    Field("calmHeadMaterial", &Self::blueHeadMaterial);
    Field("calmHeadMesh", &Self::blueHeadMesh);
    Field("calmColor", &Self::blueColor);

    Operation("KeyEvent_TrippleStabRun", &Self::KeyEvent_TrippleStabRun);
    Operation("KeyEvent_RotateDanceRun", &Self::KeyEvent_RotateDanceRun);
    Operation("KeyEvent_DashStabRun", &Self::KeyEvent_DashStabRun);
    Operation("KeyEvent_FeintJumpRun", &Self::KeyEvent_FeintJumpRun);
    Operation("KeyEvent_FeintDoAttack", &Self::KeyEvent_FeintDoAttack);
    Operation("KeyEvent_GetUpAttack", &Self::KeyEvent_GetUpAttack);
    Operation("KeyEvent_TransferStart", &Self::KeyEvent_TransferStart);
    Operation("KeyEvent_TransferDone", &Self::KeyEvent_TransferDone);
    Operation("KeyEvent_OnDead", &Self::KeyEvent_OnDead);
}

void E1BossActionMgrComponent::OnSetIn() {
    ActionManagerBase::OnSetIn();
    // The feint and the performance go through this reference, so the component has to be set in
    // before those moves play.
    m_E1BossController = MasterUnit()->Get<E1BossController>();
}

// This moves the fencer to its target; the blow of the feint comes from an event of its own,
// KeyEvent_FeintDoAttack.
void E1BossActionMgrComponent::KeyEvent_FeintJumpRun() { m_E1BossController->FeintJumpCallback(); }

// --- The rage

void E1BossActionMgrComponent::KeyEvent_TransferStart() { EngineExtendAPI::ReActive(transferBeginFx); }

// The new look comes at this moment and not when the rage is set off: until then just the effect
// of KeyEvent_TransferStart shows. The commentary is optional, as an arena may have no desk.
void E1BossActionMgrComponent::KeyEvent_TransferDone() {
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("Rampage");
    SetHead(yellowHeadMesh, yellowHeadMaterial);
    ChangeLightingMaterialColor();
    EngineExtendAPI::ReActive(superManFx);
}

// Ends the rage effect, which runs from KeyEvent_TransferDone on, and gives back the calm head.
// For a fencer that was never in a rage this sets what it already has.
void E1BossActionMgrComponent::KeyEvent_OnDead() {
    superManFx->SetActive(false);
    SetHead(blueHeadMesh, blueHeadMaterial);
}

void E1BossActionMgrComponent::SetHead(const std::string& mesh, const MaterialPointer& material) {
    normalHead->SetMesh(mesh);
    normalHead->SetMaterial(material);
}

// Writes the colour both as emission and as base colour, so that the part looks the same lit and
// unlit. Everything that uses these materials changes with it.
void E1BossActionMgrComponent::SetGlow(const Color& color) {
    for (const MaterialPointer& material : changeColorList) {
        material->SetColor("_EmissionColor", color);
        material->SetColor("_Color", color);
    }
}

// --- States

void E1BossActionMgrComponent::OnAnimationEventAffect(uint32_t stateHash) {
    ActionManagerBase::OnAnimationEventAffect(stateHash);
    // Reaching the affect moment counts as a finished performance, even if the rest of the state
    // is cut short afterwards.
    if (stateHash == HashOf("Performance")) m_E1BossController->OnPlayPerformanceEnd();
}

void E1BossActionMgrComponent::OnAnimationEventRelease(uint32_t stateHash) {
    ActionManagerBase::OnAnimationEventRelease(stateHash);
    // The release follows the affect moment, so success is normally recorded by then and the
    // controller ignores this call.
    if (stateHash == HashOf("Performance") && m_E1BossController) {
        m_E1BossController->OnPlayPerformanceInterrupt();
    }
}

void E1BossActionMgrComponent::OnStateEnterEvent(const std::string& eventName) {
    // The charge of the reverse dash passes both this line and the next, so it plays the charge
    // and the step together.
    if (eventName == "Charge" || eventName == "ReverseDashStabCharge") Sound::Post(chargeAudio, object);
    if (eventName == "ReverseDashStabCharge") Sound::Post(stepAudio, object);
    if (eventName == "BackDash") Sound::Post(backDashAudio, object);
    if (eventName == "Transfer") Sound::Post(transferAudio, object);
}

void E1BossActionMgrComponent::OnStateExitEvent(const std::string& eventName) {
    ActionManagerBase::OnStateExitEvent(eventName);
    // A state can be left before the component has been set in, or on a model without a
    // controller.
    if (!m_E1BossController) return;
    // However the stagger ends, leaving it takes the shield out of its defence.
    if (eventName == "Stiff") m_E1BossController->TakeBackShield();
    // A state that is left before its affect moment has no release.
    if (eventName == "Performance") m_E1BossController->OnPlayPerformanceInterrupt();
}
