/*
 * Declares the link between the fencer's animation and its blows, sounds and two looks. The key
 * events are called by name from the animation and mostly switch on one hit box; the overrides
 * follow the states and report to E1BossController. The look is a matter of head mesh, head
 * material, glow and effect, which change together when the rage begins.
 */
#pragma once

#include "engine/graphics/models/MeshRenderer.h"
#include "units/actions/ActionManagerBase.h"

class E1BossController;

// Turns what the fencer's moves call into stabs, sounds and the look of its rage.
class E1BossActionMgrComponent : public ActionManagerBase {
public:
    std::string stepAudio, chargeAudio, backDashAudio, transferAudio;

    // --- "Blue" is its calm look, "yellow" that of its rage.
    Ref<MeshRenderer> normalHead;
    // The rage effect stays on until KeyEvent_OnDead; the other marks the start of the change.
    Ref<SceneObject> superManFx, transferBeginFx;
    std::vector<MaterialPointer> changeColorList;   // shared ones
    MaterialPointer yellowHeadMaterial, blueHeadMaterial;
    std::string yellowHeadMesh, blueHeadMesh;
    Color blueColor, yellowColor;

    void KeyEvent_TrippleStabRun() { ActiveAttackObj("TrippleStab"); }
    void KeyEvent_RotateDanceRun() { ActiveAttackObj("RotateDance"); }
    void KeyEvent_DashStabRun() { ActiveAttackObj("DashStab"); }
    void KeyEvent_FeintJumpRun();
    void KeyEvent_FeintDoAttack() { ActiveAttackObj("FeintJump"); }
    void KeyEvent_GetUpAttack() { ActiveAttackObj("GetUpAttack"); }
    void KeyEvent_TransferStart();
    void KeyEvent_TransferDone();
    void KeyEvent_OnDead();
    // Called by BossEReverseDashStabBehaviour on entering the state, not by a key event, which is
    // why it is not registered as an operation.
    void ReverseDashStabAction() { ActiveAttackObj("ReverseDashStab"); }

    void ChangeLightingMaterialColor() { SetGlow(yellowColor); }
    void RevertLightingMaterialColor() { SetGlow(blueColor); }

    void OnSetIn() override;
    void OnAnimationEventAffect(uint32_t stateHash) override;
    void OnAnimationEventRelease(uint32_t stateHash) override;
    void OnStateEnterEvent(const std::string& eventName) override;
    void OnStateExitEvent(const std::string& eventName) override;
    void OnStart() override { RevertLightingMaterialColor(); }
    // Shared materials keep the last colour written, so a fencer that goes while in its rage would
    // leave the next user glowing yellow.
    void OnDestroy() override { RevertLightingMaterialColor(); }

private:
    void SetGlow(const Color& color);
    void SetHead(const std::string& mesh, const MaterialPointer& material);

    Ref<E1BossController> m_E1BossController;
};
