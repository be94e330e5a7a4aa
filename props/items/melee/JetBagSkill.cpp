#include "props/items/melee/JetBagSkill.h"

#include "core/config/TimeScaleKeyConfig.h"
#include "core/util/EngineExtendAPI.h"
#include "player/camera/CameraController.h"
#include "player/effects/EffectFactory.h"
#include "units/actions/ActionManagerBase.h"
#include "units/hitboxes/AtkHelperObj.h"
#include "units/models/UnitExtraModel.h"
#include "units/movement/ExtraMovementMgrComponent.h"

REGISTER_COMPONENT(JetBagSkill) {}

JetBagSkill::JetBagSkill() {
    SetTexts("喷气背包", "喷气背包", "喷气背包");
    SetTimes(0, 4, 0.2f);
    SkillCd = 60;
    ExtraModelName = "JetBagModel";
}

void JetBagSkill::OnStartEffect() {
    ItemSkillBase::OnStartEffect();
    boss = RandomBoss();
    Raise(MasterUnit()->ForbidMoveOrderState);
    Raise(MasterUnit()->ForbidCastSkillState);
    Raise(MasterUnit()->ForbidDashOrderState);
    if (boss) Raise(MasterUnit()->ForbidTurnOrderState);
    if (ExtraModel) {
        BackHolder()->SetShowState(true);
        ExtraModel->object->FindChild("FX")->SetActive(true);
    }
    Dash();
}

void JetBagSkill::Dash() {
    constexpr float Speed = 25;
    Ref<AtkHelperObj> ram = HitBox("JetBagDash");
    ram->OnAtkHelperObjDamageTargetEvent.Add(this, &JetBagSkill::OnRam);
    auto dash = ExtraMovementHandler::New();
    dash->SetSpeed(Speed).SetLastTime(SkillAffectLastTime).SetMovementCurve(Curve::Linear(0, 0.5f, 0.15f, 1));
    dash->OnRemoveAction = [ram, actions = MasterUnit()->ActionManager()] {
        actions->SwithToIdle();
        ram->EndWork();
    };
    dash->SetMasterAndRun(MasterUnit()->ExtraMovementMgr());
    AtEnd([dash] { dash->Remove(); });
    m_PlayerAnimator->Play("JetBagSkill");
    ram->DoWork();
}

void JetBagSkill::OnAffectingUpdate(float deltaTime, float) {
    constexpr float TurnSpeed = 360;
    if (!boss) return;
    float toBoss = SignedAngle(Forward, MasterUnit()->GetFacePosition(boss->Position()));
    MasterUnit()->FaceEulerAngle(
        {0, TurnToward(MasterUnit()->object->Euler().y, toBoss, TurnSpeed * deltaTime), 0});
}

void JetBagSkill::OnRam(Ref<UnitBase> target, Vec3) {
    constexpr float Away = 10, Upward = 5;
    target->HitFly(MasterUnit()->object->Forward() * Away + Up * Upward);
    if (target->IsBossUnit && !std::exchange(hasCrashed, true)) Crash();
}

void JetBagSkill::Crash() {
    constexpr float ShakeTime = 0.1f, Slow = 0.1f, SlowTime = 0.5f;
    Ref<SceneObject> player = MasterUnit()->object;
    Tween::ShakePosition(player, ShakeTime, {.strength = 1, .vibrato = 2, .randomness = 0})
        .OnComplete([self = Ref<SkillBase>(this)] {
            if (self) self->ForceInterrupt();
        });
    if (Ref<EffectBase> impact = EffectFactory::CreateEffect("Boss6_HitWall")) {
        impact->SetParent(player).object->SetLocalPose({0, 1, 0.8f}, FromEuler({90, 0, 90}), One);
    }
    EngineExtendAPI::SlowDown(TimeScaleKeyConfig::PROP_JET_BAG, Slow, SlowTime);
    if (CameraController::instance) CameraController::instance->ZoomInCameraShortTime(1, player, ShakeTime);
}

void JetBagSkill::OnEndding() { BackHolder()->SetShowState(false); }
