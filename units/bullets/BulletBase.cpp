/*
 * Takes a pooled bullet through one flight after another. Init runs once and notes the template's
 * values; SetIn gives the bullet a master, and RunAction sets it flying at the end of that frame.
 * From then on UpdateBullet drives it by State, while OnOtherEnter reports walls and units. Both
 * old age and hits lead to SetDead, then DeadAction, and once the death has played, SetDeadOver
 * hands the object back and restores the template's values. Speed and damage live twice, in the
 * data fields and in baseStatus, and SetDefaultData carries them from the first to the second.
 */
#include "units/bullets/BulletBase.h"

#include "core/config/TagLayerConfig.h"
#include "core/config/TimeScaleKeyConfig.h"
#include "core/time/AdvanceTimeComponent.h"
#include "core/util/CommonUtil.h"
#include "core/util/EngineExtensions.h"
#include "core/util/MessageBus.h"
#include "engine/Log.h"
#include "engine/animation/Animator.h"
#include "engine/effects/lines/Trail.h"
#include "engine/effects/particles/ParticleSystem.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Tween.h"
#include "skills/SkillManager.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletManager.h"
#include "units/bullets/SimpleBulletBuff.h"
#include "units/hitboxes/HitFeedback.h"

#include <stdexcept>

REGISTER_COMPONENT(BulletCheckCollsionHelper) {}
REGISTER_COMPONENT(DeActiveSelfOnBulletDeadOver) {}

REGISTER_COMPONENT(BulletBase) {
    Field("speed", &BulletBase::baseSpeed);
    Field("lifeTime", &BulletBase::lifeTime);
    Field("damage", &BulletBase::DamageDataSet);
    Field("passObstacle", &BulletBase::PassObstacle);
    Field("passUnit", &BulletBase::PassUnit);
    Field("hitUnitOnce", &BulletBase::hitUnitOnce);
    Field("deathTime", &BulletBase::AnimationDeathTime);
    Field("restTime", &BulletBase::DelaySetDead);
    Field("deathShake", &BulletBase::shakeOnHit);
    Field("hitZoom", &BulletBase::zoomOnHitTarget);
    Field("deathSound", &BulletBase::deadAudio);
}

// --- Setting up

void BulletBase::Init() {
    particles = object->GetAllBelow<ParticleSystem>(Which::All);
    // UpdateBullet gives each system a time scale every frame, the master's or the global one, so
    // the global scale must not come in by itself as well.
    for (const Ref<ParticleSystem>& system : particles) system->unscaled = true;
    trails = object->GetAllBelow<Trail>(Which::All);
    animator = Get<Animator>();
    checker = object->GetBelow<BulletCheckCollsionHelper>(Which::All);
    // Has to happen before anyone sets the bullet up, because ResetToDefault goes back to these
    // copies after each flight.
    templateDamage = DamageDataSet;
    templateSpeed = baseSpeed;
    templateLifeTime = lifeTime;
    InitStatus();
    // Without a checker nothing calls OnOtherEnter, and such a bullet ends by age or by a call of
    // SetDead.
    if (!checker) return;
    checker->OnTriggerEnterEvent.Add(this, &BulletBase::OnOtherEnter);
    TagLayerConfig::SetTargetLayer(checker->object, TagLayerConfig::IgnoreRayCastLayer);
}

// Having a master unit or skill counts as launched. A refused setter only logs and keeps the old
// value, so a chain of setters goes on.
static bool MaySetUp(const BulletBase& bullet, bool reset) {
    if (reset || !bullet.HasSet()) return true;
    Log::Warning(bullet.object->Name(), " 已经无法设置默认属性了");
    return false;
}

BulletBase& BulletBase::SetLifeTime(float time, bool reset) {
    if (MaySetUp(*this, reset)) lifeTime = time;
    return *this;
}

BulletBase& BulletBase::SetBaseSpeed(float speed, bool reset) {
    if (!MaySetUp(*this, reset)) return *this;
    baseSpeed = speed;
    // In flight the new speed must be carried into baseStatus at once; before the launch SetIn
    // does that.
    if (HasSet()) SetDefaultData();
    return *this;
}

BulletBase& BulletBase::SetCustomMove(bool flag) {
    customMove = flag;
    return *this;
}

// Asks for no permission, unlike the setters above, and so also works in flight. The values last
// until ResetToDefault.
BulletBase& BulletBase::ResetDefaultParameters(float speed, float time) {
    baseSpeed = speed;
    lifeTime = time;
    SetDefaultData();
    return *this;
}

BulletBase& BulletBase::SetTarget(Ref<UnitBase> target) {
    TargetUnit = target;
    return *this;
}

BulletBase& BulletBase::SetForward(const Vec3& forward) {
    object->SetForward(forward);
    return *this;
}

BulletBase& BulletBase::SetPosition(const Vec3& pos, bool useRigMove) {
    if (useRigMove) SelfRig();   // it pushes what it meets on the way
    object->SetPosition(pos);
    return *this;
}

Ref<Body> BulletBase::SelfRig() {
    if (!body) body = Get<Body>();
    if (!body) {
        body = object->Add<Body>();
        // A body made here is kinematic, so gravity and forces don't disturb the movement by
        // position. One that the template brought keeps its own setting.
        body->isKinematic = true;
    }
    return body;
}

void BulletBase::ComeToRest() {
    // SelfRig also fills the field body, which the next line uses directly.
    SelfRig()->velocity = Zero;
    body->isKinematic = true;
    object->SetUp(Up);
}

Ref<SceneObject> BulletBase::DeadObj() {
    // The flag remembers a failed search too, so a bullet without such a child is searched once
    // only.
    if (!isDeadObjectKnown) deadObject = object->FindChild("Dead");
    isDeadObjectKnown = true;
    return deadObject;
}

// --- Launch

void BulletBase::SetIn(Ref<SkillBase> skill, const Vec3& direction) {
    // Set before the other overload runs, so that whoever hears of the launch there can already
    // ask for the skill.
    MasterSkill = skill;
    SetIn(skill->MasterUnit(), direction);
}

void BulletBase::SetIn(Ref<UnitBase> master, const Vec3& direction) {
    MasterUnit = master;
    SetForward(direction);
    // The values are worked out before the skill manager hears of the bullet, so skills start from
    // the speed and damage of this flight. Nodes that were hung on before the launch are kept and
    // summed here.
    SetDefaultData();
    master->SkillManager()->OnBulletStart(this);
    StartRoutine(RunAction());
}

void BulletBase::SetDefaultData() {
    baseStatus->Speed = baseSpeed;
    baseStatus->Damage = DamageDataSet.Damage;
    baseStatus->Calculate();
    OnSetDefaultData();
}

void BulletBase::SetBirth() {
    if (animator) animator->SetTrigger("Birth");
}

Routine BulletBase::RunAction() {
    SetBirth();
    // Until the frame ends State stays Clear, so the bullet neither moves nor reacts to contacts.
    co_await EndOfFrame();
    // What it overlaps already was met too early.
    if (checker) checker->RefreshTrigger();
    State = BulletState::Stand;
    BulletManager::instance->OnBulletStart(this);
}

// --- Flight

void BulletBase::OnUpdate() {
    // On the master's clock a slowed unit has slowed bullets too.
    UpdateBullet(MasterUnit ? MasterUnit->TimeComponent()->DeltaTime() : Time::Delta());
}

void BulletBase::UpdateBullet(float deltaTime) {
    // It would circle round the place where the target has died.
    if (TargetUnit && TargetUnit->IsDead()) TargetUnit = nullptr;
    // Turning comes before Move, so this frame's step already goes in the new direction.
    OnFollowTarget();
    if (!particles.empty()) {
        float scale = MasterUnit ? MasterUnit->TimeComponent()->RealTimeScale() : Time::Scale();
        for (const Ref<ParticleSystem>& system : particles) {
            if (system) system->timeScale = scale;
        }
    }
    // Runs in every state and ahead of the switch, so a speed changed by a buff counts for this
    // frame's step.
    UpdateBuff(deltaTime);
    switch (State) {
        case BulletState::Stand:
            timer += deltaTime;
            if (FreezeDealtCount > 0) {
                // The timer has run on above, so frozen frames still age the bullet and only put
                // its death off. With a lifeTime of 2, a timer of 1.99 and 3 frozen frames of 0.02
                // seconds, it dies in the fourth frame, at 2.07.
                --FreezeDealtCount;
            } else if (Time::HasCome(timer, lifeTime)) {
                SetDead(false);
            } else {
                Move(deltaTime);
            }
            break;
        // Nothing is counted here: the routine started in SetDead ends this state by calling
        // DeadAction.
        case BulletState::Pause: timer = 0; break;
        case BulletState::Dead:
            timer += deltaTime;
            if (timer <= AnimationDeathTime) break;
            SetDeadOver();
            timer = 0;
            break;
        case BulletState::Clear: break;
        default: throw std::out_of_range("the state of a bullet");
    }
}

void BulletBase::OnFollowTarget() {
    if (TargetUnit) object->LookAt(TargetUnit->AttachPoints.Chest->Position());
}

void BulletBase::Move(float dealtTime) {
    if (customMove) return;
    // MaxSpeed includes what buffs add: 20 units a second over 0.02 seconds make a step of 0.4.
    lastStepMoveDistance = baseStatus->MaxSpeed * dealtTime;
    // A NaN added to the position would stay in it through every later step.
    if (std::isnan(lastStepMoveDistance)) return;
    object->SetPosition(Position() + object->Forward() * lastStepMoveDistance);
}

// --- Contacts

bool BulletBase::HitTriggerCondition(Ref<UnitBase> unit) { return unit->IsAlive(); }

bool BulletBase::IsLivingEnemy(Ref<UnitBase> unit) const {
    return unit->IsAlive() && MasterUnit && unit->IsEnemyToUnit(MasterUnit);
}

void BulletBase::OnOtherEnter(Ref<Collider>, Ref<Collider> other) {
    if (State != BulletState::Stand || !canCheckCollider) return;
    // Obstacles are sorted out first and don't use up the one hit of hitUnitOnce.
    if (other->object->Tag() == TagLayerConfig::ObstacleTag) {
        OnHitObstacle(other);
        return;
    }
    Ref<UnitBase> unit = EngineExtensions::TryGetUnitFromCollider(other);
    if (!unit || unit == MasterUnit || !HitTriggerCondition(unit)) return;
    // Comes after the checks above, so the master, or a unit that HitTriggerCondition turns down,
    // doesn't use up the one hit.
    if (hitUnitOnce && hasHitUnit) return;
    // Stays false when several hits are allowed. It is set before OnHitUnit, so a contact that
    // arises in there is refused already.
    hasHitUnit = hitUnitOnce;
    OnHitUnit(unit);
}

void BulletBase::OnHitObstacle(Ref<Collider> wall) {
    if (PassObstacle) return;
    // Only the ground allows a delayed death; on any other obstacle the bullet dies at once. The
    // body is asked for with Get, since SelfRig would add one.
    const bool isGround = TagLayerConfig::IsLayer(wall->object, TagLayerConfig::GroundLayer);
    // What lies there for a while must not sink in.
    if (isGround && DelaySetDead > 0 && Get<Body>()) ComeToRest();
    SetDead(isGround);
}

void BulletBase::OnHitUnit(Ref<UnitBase> hitUnit) {
    HitFeedback::Zoom(zoomOnHitTarget, hitUnit, TimeScaleKeyConfig::BULLET_HIT_UNIT);
    // With PassUnit the bullet flies on, but while hitUnitOnce is set later units no longer get
    // this far. Striking several takes PassUnit true and hitUnitOnce false.
    if (!PassUnit) SetDead(false);
}

float BulletBase::GetCriChance() {
    float ofMaster = MasterUnit ? MasterUnit->UnitStatus().CriChanceMax : 0;
    return ofMaster + baseStatus->MaxCriChance;
}

UnitDamageInfo BulletBase::DamageTo(Ref<UnitBase> target) {
    UnitDamageInfo info;
    info.SetBaseData(DamageDataSet).SetUnits(target, this);
    // Adds just the surplus, because the template's damage comes with DamageDataSet: with 8 of its
    // own and 3 from a buff node, MaxDamage is 11 and 3 is added.
    info.Damage += baseStatus->MaxDamage - baseStatus->Damage;
    return info;
}

// Each call draws luck and broadcasts, so it belongs to a real hit and isn't fit for a preview.
// The draw uses a throwaway UnitDamageInfo, which leaves the returned one untouched.
UnitDamageInfo BulletBase::GetDamageInfo(Ref<UnitBase> damageTarget) {
    DamageDataSet.AtkType = AtkType::BulletAtk;
    // Damage of bullets is never critical, but skills wait for the luck of the draw.
    bool isLucky = UnitDamageInfo(GetCriChance()).IsCriDamage;
    UnitDamageInfo info = DamageTo(damageTarget);
    MessageBus::Broadcast("BulletEvent_AnyBulletCauseDamage", Ref<BulletBase>(this));
    if (isLucky) MessageBus::Broadcast("BulletEvent_AnyBulletGetCriticalDamage", Ref<BulletBase>(this));
    return info;
}

// --- Death

void BulletBase::SetDead(bool delay) {
    // Also stops a RunAction that still waits, which would otherwise set a dying bullet flying
    // again. It has to precede StartRoutine below, or it would cancel the delayed death too.
    StopAllRoutines();
    if (delay && DelaySetDead > 0) {
        State = BulletState::Pause;
        StartRoutine(CommonUtil::DelayDoAction(DelaySetDead, [this] { DeadAction(); }));
    } else {
        DeadAction();
    }
}

void BulletBase::DeadAction() {
    HitFeedback::Shake(shakeOnHit);
    Sound::Post(deadAudio, object);
    if (animator) {
        // A Birth trigger not yet consumed would otherwise stay set and could start the birth
        // animation during the death.
        animator->ResetTrigger("Birth");
        animator->SetTrigger("Death");
    }
    State = BulletState::Dead;
    // AnimationDeathTime is measured from here, not from the launch.
    timer = 0;
}

void BulletBase::SetDeadOver() {
    // Listeners come first, while the master, the target and the buffs are still in place.
    OnDeadOver();
    BulletManager::instance->Despawn(this);
    ResetToDefault();
}

void BulletBase::OnDeadOver() {
    for (const auto& listener : object->GetAllBelow<IBulletDeadOverListener>()) listener->OnBulletDeadOver();
}

void BulletBase::ResetToDefault() {
    for (const Ref<Trail>& trail : trails) {
        // Otherwise the next flight could begin with a streak from the place where this one ended.
        if (trail) trail->Clear();
    }
    Tween::Kill(object);   // steering that would go on with the next flight
    DamageDataSet = templateDamage;
    baseSpeed = templateSpeed;
    lifeTime = templateLifeTime;
    hasHitUnit = false;
    // Goes before ResetToPool, so that a buff's OnRemove still finds the master and its own nodes.
    RemoveAllBuff();
    ResetToPool();
    FreezeDealtCount = 0;
    State = BulletState::Clear;
    TargetUnit = nullptr;
    if (DeadObj()) deadObject->SetActive(false);
    timer = 0;
}

void BulletBase::ResetToPool() {
    MasterUnit = nullptr;
    MasterSkill = nullptr;
    // Drops the nodes without summing again; the maxima in baseStatus keep their old sums until
    // the next Calculate, at the latest in SetDefaultData at the launch.
    buffStatus->ReSet();
}
