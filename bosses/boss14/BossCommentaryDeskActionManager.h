#pragma once

#include "units/actions/ActionManagerBase.h"

class BulletBase;
class GunBase;

// The jump, the dash and the spitting of the slime that sat inside the commentary desk.
class BossCommentaryDeskActionManager : public ActionManagerBase {
public:
    Ref<GunBase> m_MouthGun;
    Ref<SceneObject> m_SlimeOnGround, spitMark;   // templates
    Ref<SceneObject> m_SlimeDashFx;
    std::string slimeChargeAudio, slimeFormAudio, stiffAudio, jumpAudio;
    float m_TargetDashDistance = 15;
    float m_ShootBulletSpeed = 15;   // over the ground
    float m_ShootBulletDistance = 15;

    void KeyEvent_SFX_SlimeCharge() { Play(slimeChargeAudio); }
    void KeyEvent_SFX_SlimeForm() { Play(slimeFormAudio); }
    void KeyEvent_SFX_Stiff() { Play(stiffAudio); }
    void KeyEvent_SFX_Jump() { Play(jumpAudio); }
    void KeyEvent_SFX_SlimeJumpDown();
    void KeyEvent_TransformToStateTwo();
    void KeyEvent_SlimeJumpAttack() { ActiveAttackObj("SlimeJumpAttack"); }
    void KeyEvent_StartSlimeDashAttack();
    void KeyEvent_SlimeShoot();
    void KeyEvent_SlimeShootOnGround();

    void OnStart() override;

private:
    void Play(const std::string& sound);
    void Lob(Ref<BulletBase> bullet);
    void ResetColors();

    Vec3 m_TargetPos{0};   // where the last shot lands
};
