#pragma once

#include "units/actions/ActionManagerBase.h"

class BulletBase;
class GunBase;

// The weapons that both twins carry: pistols, grenades, a blade, and at last each other.
class BTypeBossActionMgrComponent : public ActionManagerBase {
public:
    std::string rollAudio, provokeAudio;
    std::vector<Ref<GunBase>> Pistols;   // left, right
    Ref<GunBase> Grenade;
    Ref<SceneObject> deadBodyPrefab, deadBodyHandPos;

    bool IsBossActiveMadState() const;
    void ChangeGrenadeVelToTarget(const Vec3& targetPos);
    float GetGrenadeStartVel(float distance) const;

    void RollWithGrenade() {}   // they throw none while they roll
    void OnKeyEventRoll();
    void OnKeyEventBladeAtk1() { ActiveAttackObj("A1"); }
    void OnKeyEventBladeAtk2() { ActiveAttackObj("A2"); }
    void OnKeyEventDoublePistolShoot();
    void OnKeyEventPistolShoot();
    void OnKeyEventThrowGrenade();
    void OnKeyEventThrowBro_Lift();
    void OnKeyEventThrowBro_Throw();

    void OnSetIn() override;
    void OnStateEnterEvent(const std::string& eventName) override;

private:
    void LobGrenade(Ref<BulletBase> grenade);

    Vec3 m_TargetPosition{0};
};

class B1BossActionMgrComponent : public BTypeBossActionMgrComponent {
public:
    Ref<GunBase> SubMachineGun;
    std::vector<Ref<SceneObject>> SevenAttackFxList;

    void OnKeyEventSubMachineGunShoot();
    template <size_t Hit>
    void OnKeyEventSevenAttacksOpenFx() {
        Slash(Hit);
    }
    void OnSetIn() override;

private:
    void Slash(size_t hit);
};

class B2BossActionMgrComponent : public BTypeBossActionMgrComponent {
public:
    Ref<GunBase> SniperGun;

    void OnKeyEventSinperGunShoot();
    void OnSetIn() override;
};
