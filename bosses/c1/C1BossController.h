#pragma once

#include "bosses/BossControllerBase.h"

#include <vector>

class C1BossActionMgrComponent;
class UnitPart;

// The robot with a pilot in its cockpit. What its tree calls sets a move of its animator going.
class C1BossController : public BossControllerBase {
public:
    Ref<SceneObject> m_TavrekFixEmoji;   // a template
    std::string breakDownAudio;
    std::vector<Ref<UnitPart>> Swords;
    Ref<UnitPart> ControlClient;   // the cockpit
    Ref<UnitPart> BackLauncherLeftPart, BackLauncherRightPart;

    bool IsAllSwordsWork() const;
    bool IsControlClientAlive() const;
    bool IsBackLauncherLeftWork() const;
    bool IsBackLauncherRightWork() const;

    void Dash(float distance);
    void DashAtk(float distance, float duration);   // no wall stops it
    void Clap() { SetAnimatorTrigger("Clap"); }
    void BackLauncherShoot() { SetAnimatorTrigger("Cannon"); }
    void ComboAtk() { SetAnimatorTrigger("ComboAtk"); }
    void UseFistAttack() { SetAnimatorTrigger("FistAttack"); }
    void UseSlashAttack() { SetAnimatorTrigger("SlashAttack"); }
    void Provocation();

    // --- The pilot
    void BreakDown();   // throws him out
    void ReBoot() { SetAnimatorBool("Breaking", false); }
    void OnTavrekBack();   // it has picked him up again

    void BreakOff() override;
    void OnCreate() override;

private:
    Routine ShowEmoji();

    Ref<C1BossActionMgrComponent> _c1ActionMgr;
};
