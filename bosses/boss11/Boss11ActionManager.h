#pragma once

#include "units/actions/ActionManagerBase.h"

class Boss11Controller;
class Boss11Core;
class Boss11FlySword;

// Turns what the sword master's moves call into blows, dashes and the flights of his swords.
class Boss11ActionManager : public ActionManagerBase {
public:
    // --- The trails of his swords, and the swords that he still has to draw
    Ref<SceneObject> longSwordTribleAttackEffect, heavySwordEffect;
    Ref<SceneObject> leftLightSwordEffect, rightLightSwordEffect;
    Ref<SceneObject> m_LongSwordOnBack, m_HeavySwordOnBack, m_FlySwordOnBack;

    std::string stepAudio, heavySwordAttackAudio, lightSwordSwingAudio, dashAudio, longswordSpikeAudio;
    std::string lightSwordConsistentAudio, separateAudio, flySwordSwingAudio, controlFlySwordAudio;

    // --- Each leg of the star
    float m_DashDistance = 20;
    float m_DistanceFromDashFinalPositionToWall = 0.5f;
    float m_DashTime = 0.3f;
    Ref<SceneObject> starMark;   // a template, one unit long

    // --- Flying swords; their code is in Boss11FlySwordMoves.cpp
    Ref<SceneObject> flySwordPrefab;
    Ref<SceneObject> flySwordModelTrans;   // in his hand
    float centrifugalForce = 200;

    // --- Sounds
    void KeyEvent_MoveStepSound() { Play(stepAudio); }
    void KeyEvent_HeavyswordSwingSound() { Play(heavySwordAttackAudio); }
    void KeyEvent_LightSwordSwingSound() { Play(lightSwordSwingAudio); }
    void KeyEvent_LongSwordSpikeSound() { Play(longswordSpikeAudio); }
    void KeyEvent_LightSwordConsistentAttackSound() { Play(lightSwordConsistentAudio); }
    void KeyEvent_ControlFlySwordSound() { Play(controlFlySwordAudio); }
    void KeyEvent_HeavyAttackSound() { Play("Play_BOSS11_HeavyswordGround"); }
    void KeyEvent_DoubleAttackVerticalSound() { KeyEvent_HeavyAttackSound(); }

    // --- Trails
    void KeyEvent_TripleAttackLongSwordEffectStart() { Emit(longSwordTribleAttackEffect, true); }
    void KeyEvent_TripleAttackDeactiveEffectPreEnd() { Emit(longSwordTribleAttackEffect, false); }
    void KeyEvent_TripleAttackLongSwordEffectEnd() { longSwordTribleAttackEffect->SetActive(false); }
    void KeyEvent_HeavySwordEffectTrailStart() { Emit(heavySwordEffect, true); }
    void KeyEvent_HeavySwordEffectTrailPreEnd() { Emit(heavySwordEffect, false); }
    void KeyEvent_HeavySwordEffectTrailEnd() { heavySwordEffect->SetActive(false); }
    void KeyEvent_LightSwordEffectStart() { EmitLightSwords(true); }
    void KeyEvent_DeactiveLightSwordEffectPreEnd() { EmitLightSwords(false); }
    void KeyEvent_LightSwordEffectEnd() {}   // they stay lit

    // --- Blows
    void KeyEvent_DoubleAttackVertical() { ActiveAttackObj("DoubleAttackVertical"); }
    void KeyEvent_DoubleAttackHorizontal() { ActiveAttackObj("DoubleAttackHorizontal"); }
    void KeyEvent_HeavyAttack() { ActiveAttackObj("HeavyAttack"); }
    void KeyEvent_ConsistentAttack() { ActiveAttackObj("ConsistentAttack"); }
    void KeyEvent_TripleAttack() { StrikeWithSwordInHand(""); }
    void KeyEvent_TripleAttackHitFly() { StrikeWithSwordInHand("_Fly"); }
    void KeyEvent_SpikeDash();
    void KeyEvent_StarDashWarning();

    void KeyEvent_AddFlySword();
    void KeyEvent_TripleAttackStartFlySword();
    void KeyEvent_TripleAttackEndFlySword();
    void KeyEvent_FlySwordWarning();   // as long before the volley as each sword takes aim
    void KeyEvent_FlySwordAttack();
    void KeyEvent_FlySwordSurroundingAttack();

    void BreakOff();   // the dash ends, and his swords come back to him

    void OnSetIn() override;
    void OnStateEnterEvent(const std::string& eventName) override;

private:
    using Sword = Ref<Boss11FlySword>;
    using Flight = Routine (Boss11ActionManager::*)(Sword);

    void Play(const std::string& sound);
    static void Emit(Ref<SceneObject> effect, bool emits);
    void EmitLightSwords(bool emits);
    void StrikeWithSwordInHand(const std::string& suffix);
    void BreakSwordOfLastStage();
    void LongSwordStiff();
    void HeavySwordStiff();
    void FlySwordStiff();

    Vec3 StarLeg(const Vec3& from, float heading) const;
    Routine StarDashAttack();
    Routine ShadowAttack();

    std::vector<Sword> FlySwords() const;
    Routine SendOneByOne(Flight flight, const char* endTrigger = nullptr);
    Routine TakeAim(Sword sword);
    Routine FlyAtPlayer(Sword sword);
    Routine FlyAround(Sword sword);
    Routine Return(Sword sword, float wait);

    Ref<Boss11Controller> m_Boss11Controller;
    Ref<Boss11Core> m_Boss11Core;
    std::vector<Ref<SceneObject>> starMarks;
    Sword borrowedSword;
    Ref<SceneObject> m_FirstFlySwordModle;   // its model, while he holds it
};
