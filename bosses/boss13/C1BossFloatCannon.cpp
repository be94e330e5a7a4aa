#include "bosses/boss13/C1BossFloatCannon.h"

#include "battle/BattleManager.h"
#include "bosses/guns/GunBase.h"
#include "core/config/GameConfig.h"
#include "core/config/records/BossLevelData.h"
#include "core/util/EngineExtensions.h"
#include "engine/Scenes.h"
#include "engine/navigation/Agent.h"
#include "engine/physics/Body.h"
#include "engine/trees/BehaviourTree.h"
#include "engine/ui/drawing/Image.h"
#include "player/PlayerManager.h"
#include "player/camera/TargetGroupSet.h"
#include "units/addons/DropActions.h"
#include "units/selectors/UnitSelectTool.h"

REGISTER_COMPONENT(C1BossFloatCannon) {
    Field("enemyHp", &C1BossFloatCannon::OnEnemyUnitHp);
    Field("friendHp", &C1BossFloatCannon::OnPlayerUnitHp);
    Field("friendDamage", &C1BossFloatCannon::OnPlayerMasterGunDamRefBossHp);
    Field("frame", &C1BossFloatCannon::enemyOrFriendFrame);
    Field("hpBar", &C1BossFloatCannon::hpBar);
    Field("aimHeight", &C1BossFloatCannon::m_HeightOffset);
    Field("aimTime", &C1BossFloatCannon::m_TimeBtwMoveYAndFire);
    Field("fireTime", &C1BossFloatCannon::m_TimeBtwFireAndMoveYBack);
    Field("startsByItself", &C1BossFloatCannon::autoInitWhenSummoned);
    Operation("Fire", &C1BossFloatCannon::Fire);
    Operation("ResumeOrPauseBehaviorTree", &C1BossFloatCannon::ResumeOrPauseBehaviorTree);
}
REGISTER_COMPONENT(C1BossFloatCannonActionMgrComponent) {
    Field("gun", &C1BossFloatCannonActionMgrComponent::FloatGun);
    Operation("OnKeyEventFloatCannonFire", &C1BossFloatCannonActionMgrComponent::OnKeyEventFloatCannonFire);
}

void C1BossFloatCannon::OnCreate() {
    SummonedUnitBase::OnCreate();
    _gun = object->GetBelow<GunBase>(Which::All);
    _aiTree = Get<BehaviourTree>();
    Agent()->turns = Agent()->staysUpright = false;
    Agent()->SetEnabled(false);
    Rigidbody()->freezePosition = Rigidbody()->freezeRotation = NoAxes;
    Rigidbody()->useGravity = false;
}

void C1BossFloatCannon::OnBeSummoned() {
    ResetStatusDataByMasterEffect();
    if (!autoInitWhenSummoned) return;
    Init();
    SetWatched(true);
}

// The camera keeps an enemy in the picture. Those that a boss sends out are the boss's business.
void C1BossFloatCannon::SetWatched(bool watched) {
    Ref<TargetGroupSet> group = Scenes::Find<TargetGroupSet>();
    if (!group || !autoInitWhenSummoned || UnitForce != ::UnitForce::Enemy) return;
    if (watched) {
        group->AddNewUnit(object);
    } else {
        group->RemoveUnit(object);
    }
}

void C1BossFloatCannon::ResetStatusDataByMasterEffect() {
    if (UnitForce == ::UnitForce::Player) {
        _gun->SetDamageByPlayerControl(RoundHalfToEven(OnPlayerMasterGunDamRefBossHp.GetUpdatedValue()),
                                       true);
        enemyOrFriendFrame->SetActive(true);
        ResetDefaultStatus(RoundHalfToEven(OnPlayerUnitHp.GetUpdatedValue()), 0);
    } else if (UnitForce == ::UnitForce::Enemy) {
        ResetDefaultStatus(RoundHalfToEven(OnEnemyUnitHp.GetUpdatedValue()),
                           GameConfig::CurrentBossLevelData().attack);
    } else {
        ResetDefaultStatus(0, 0);
    }
}

void C1BossFloatCannon::Init() {
    constexpr float SettleTime = 0.3f;
    if (auto drop = Get<UnitAction_DeadDropProp>()) drop->isEnabled = UnitForce != ::UnitForce::Player;
    ChooseEnemy();
    Tween::MoveTo(object, {Unmoved, Agent()->BaseOffset(), Unmoved}, SettleTime).OnComplete([this] {
        StartFighting();
    });
}

// A boss may have left another one to fight on, and a show has none.
void C1BossFloatCannon::ChooseEnemy() {
    constexpr float Sight = 40;
    bool isFriend = UnitForce == ::UnitForce::Player;
    m_Enemy = isFriend ? BattleManager::FirstBoss() : PlayerManager::instance->PlayerUnit();
    if (isFriend && !m_Enemy) {
        LimitUnitForceSet enemies(this, LimitUnitForce::Enemy, false, false);
        m_Enemy = UnitSelectTool::GetClosestUnitInSphere(Position(), Sight, &enemies, false);
    }
    if (m_Enemy) _aiTree->SetVariable("player", m_Enemy->object);
}

void C1BossFloatCannon::StartFighting() {
    Agent()->SetEnabled(true);
    Rigidbody()->freezePosition.y = true;
    _aiTree->SetEnabled(true);
    hasInit = true;
}

void C1BossFloatCannon::SwitchOnOrOffHpBarAndFrame(bool on) {
    for (const Ref<Image>& image : hpBar->GetAllBelow<Image>(Which::All)) image->SetEnabled(on);
    enemyOrFriendFrame->SetActive(on);
}

void C1BossFloatCannon::ResumeOrPauseBehaviorTree(bool resume) { _aiTree->SetEnabled(resume); }

void C1BossFloatCannon::Fire() {
    if (!m_Enemy || m_Enemy->IsDead()) ChooseEnemy();
    if (m_Enemy && m_Enemy->IsAlive()) StartRoutine(RiseAndFire());
}

Routine C1BossFloatCannon::RiseAndFire() {
    constexpr float RiseTime = 0.5f;
    Ref<SceneObject> look = object->Child(0);
    float height = EngineExtensions::GetCenter(m_Enemy->object).y + m_HeightOffset;
    Tween::MoveLocalTo(look, {Unmoved, height, Unmoved}, RiseTime);
    co_await Seconds(m_TimeBtwMoveYAndFire);
    Animator()->SetTrigger("Fire");
    co_await Seconds(m_TimeBtwFireAndMoveYBack);
    Tween::MoveLocalTo(look, {Unmoved, 0, Unmoved}, RiseTime);
}

void C1BossFloatCannon::DeadAction() {
    SummonedUnitBase::DeadAction();
    SetWatched(false);
    object->SetActive(false);
    OnFloatCannonDead(this);
    _aiTree->SetEnabled(false);
}

void C1BossFloatCannonActionMgrComponent::OnKeyEventFloatCannonFire() { FloatGun->StartFire(); }
