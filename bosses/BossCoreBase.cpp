#include "bosses/BossCoreBase.h"

#include "battle/BattleManager.h"
#include "bosses/BossControllerBase.h"
#include "bosses/UnitPart.h"
#include "core/config/BattleFieldSize.h"
#include "core/config/TimeScaleKeyConfig.h"
#include "core/util/EngineExtendAPI.h"
#include "core/util/EngineExtensions.h"
#include "engine/navigation/Agent.h"
#include "engine/trees/BehaviourTree.h"
#include "player/camera/CameraController.h"
#include "ui/battlehud/BossStatusPanel.h"
#include "ui/framework/UIManager.h"
#include "units/addons/UnitStayTriggerBase.h"

REGISTER_COMPONENT(BossCoreBase) {
    Field("bossID", &BossCoreBase::bossID);
    Field("hpLayers", &BossCoreBase::hpLayers);
    Field("blocksEvery", &BossCoreBase::blocksEvery);
    Field("disarmedHint", &BossCoreBase::disarmedHint);
    Field("countedBreaks", &BossCoreBase::countedBreaks);
    Field("comesUnannounced", &BossCoreBase::comesUnannounced);
    Field("surface", &BossCoreBase::BodyPhysicMaterial);
}

namespace {

void LookCloser(int camera, Ref<SceneObject> at, float seconds) {
    if (!CameraController::instance) return;
    CameraController::instance->ZoomInCameraShortTime(camera, at, seconds);
}

bool IsByPlayer(const UnitDamageInfo& info) {
    Ref<UnitBase> attacker = info.DamageSource ? info.DamageSource->GetOwner() : nullptr;
    return attacker && attacker->IsPlayerUnit();
}

}   // namespace

void BossCoreBase::OnStart() {
    UnitCore::OnStart();
    UpdatePartPhysicMat();
    if (Ref<BossStatusPanel> panel = UIManager::Instance()->ShowUIForm<BossStatusPanel>()) {
        panel->SetShowingUnit(this);
    }
    AddTimeComponent();
}

Ref<BossCoreBase> BossCoreBase::OfBattle() {
    Ref<UnitBase> boss = BattleManager::FirstBoss();
    return boss ? boss->Get<BossCoreBase>() : nullptr;
}

Ref<BehaviourTree> BossCoreBase::AIScript() {
    if (!tree) tree = Get<BehaviourTree>();
    return tree;
}

void BossCoreBase::UpdatePartPhysicMat() {
    if (!BodyPhysicMaterial) return;
    for (const Ref<Collider>& collider : object->GetAllBelow<Collider>()) {
        if (collider->IsEnabled() && !collider->IsTrigger()) collider->material = *BodyPhysicMaterial;
    }
}

bool BossCoreBase::CanStandOnHead() const {
    return bool(object->GetBelow<UnitStayTriggerPlayerStandOnBossHead>());
}

void BossCoreBase::HitFly(const Vec3& hitFlyPower) {
    constexpr float Way = 5, Farthest = 18, Height = 3, FlightTime = 0.5f;
    if (IsDead()) return;   // it falls in its own way
    auto excess = [](const Vec3& place) { return std::max(Length(place) - Farthest, 0.0f); };
    const Vec3 here = Position(), direction = Normalized(Flat(hitFlyPower)), start = Flat(here);
    Vec3 end = start + direction * Way;
    end -= direction * excess(end);
    end -= Normalized(end) * excess(end);   // one that was struck along the fence is still outside
    const Vec3 top = (start + end) / 2.0f + Up * Height;

    Tween::Kill(object);
    Tween::Kill(Get<BossControllerBase>());   // its dash
    Ref<::Agent> own = Agent();
    auto walkOn = [own] {
        if (own) own->SetEnabled(true);
    };
    if (own) own->SetEnabled(false);
    object->SetPosition(here);   // the end of an earlier flight has put it onto the ground
    Tween::PathTo(object, {top, end}, FlightTime).OnComplete(walkOn).OnKill(walkOn);
}

void BossCoreBase::OnUnitPartDead(Ref<UnitPart> part) {
    UnitCore::OnUnitPartDead(part);
    if (!EngineExtensions::IsVisibleOn3DCamera(part->object) || part->SelfKilled) return;
    if (!IsByPlayer(part->LastReceiveDamageInfo)) return;
    EngineExtendAPI::SlowDown(TimeScaleKeyConfig::UNIT_PART_DESTROYED, 0.08f, 0.7f);
    LookCloser(1, object, 0.1f);
}

void BossCoreBase::DeadAction() {
    UnitCore::DeadAction();
    if (!EngineExtensions::IsVisibleOn3DCamera(object)) return;
    EngineExtendAPI::SlowDown(TimeScaleKeyConfig::UNIT_CORE_DEAD, 0.1f, 1);
    LookCloser(0, object, 0.2f);
}
