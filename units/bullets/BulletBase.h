#pragma once

#include "core/util/ZoomParams.h"
#include "units/bullets/BulletAttributeNode.h"
#include "units/damage/CollisionCheckHelper.h"
#include "units/damage/DamageData.h"
#include "units/damage/DamagebleGameObj.h"
#include "units/damage/ShakeParams.h"
#include "units/damage/UnitDamageInfo.h"

#include <memory>
#include <string>
#include <vector>

class Animator;
class Body;
class ParticleSystem;
class SimpleBulletBuff;
class SkillBase;
class Trail;
class UnitBase;

// The trigger with which a bullet meets others; on a child of the bullet.
class BulletCheckCollsionHelper : public CollisionCheckHelper {};

// Parts of a bullet that react when its death is over.
class IBulletDeadOverListener {
public:
    virtual void OnBulletDeadOver() = 0;
    virtual ~IBulletDeadOverListener() = default;
};

class DeActiveSelfOnBulletDeadOver : public Component, public IBulletDeadOverListener {
public:
    void OnBulletDeadOver() override { object->SetActive(false); }
};

// Everything that is shot or thrown. A bullet comes from a pool (BulletManager::CreateBullet), is set up, and
// launched with SetIn. Then it flies by itself on its master's time, meets walls and units, dies, and goes
// back.
//
// Kinds of bullet decide what a hit does: this class only ends their flight. They override the hooks at the
// end and call these.
//
//     { "name": "Bolt", "template": "Bullet",
//       "Bullet_SingleTarget": { "speed": 20, "lifeTime": 2, "damage": { "damage": 8 } },
//       "children": [{ "name": "Look", "MeshRenderer": { "mesh": "gem", "color": "energy" } }] }
class BulletBase : public DamagebleGameObj {
public:
    // Flying, waiting for a delayed death, dying, in the pool or not yet launched.
    enum class BulletState { Stand = 0, Pause = 1, Dead = 2, Clear = 3 };

    // --- Set in data
    float baseSpeed = 10;   // units a second
    float lifeTime = -1;    // seconds; it has to be set
    DamageData DamageDataSet;
    bool PassObstacle = false;      // walls don't stop it
    bool PassUnit = false;          // units don't stop it
    bool hitUnitOnce = true;        // only the first unit that it touches counts
    float AnimationDeathTime = 1;   // seconds that its death takes
    float DelaySetDead = 0;         // seconds that it lies on the ground before
    ShakeParams shakeOnHit;         // of the camera, when it dies
    ZoomParams zoomOnHitTarget;
    std::string deadAudio;

    // --- In flight
    BulletState State = BulletState::Clear;
    bool customMove = false;   // moved by its own kind
    bool canCheckCollider = true;
    int FreezeDealtCount = 0;   // frames in which it stands still and doesn't die of age
    Ref<UnitBase> MasterUnit;
    Ref<SkillBase> MasterSkill;   // may be none
    Ref<UnitBase> TargetUnit;     // that it turns to

    // --- Setting up. The first two are refused after the launch, unless `reset` is true.
    BulletBase& SetLifeTime(float time, bool reset = false);
    BulletBase& SetBaseSpeed(float speed, bool reset = false);
    BulletBase& SetCustomMove(bool flag);
    BulletBase& ResetDefaultParameters(float speed, float time);
    BulletBase& SetTarget(Ref<UnitBase> target);
    BulletBase& SetForward(const Vec3& forward);
    BulletBase& ChangeDirection(const Vec3& direction) { return SetForward(direction); }
    BulletBase& SetPosition(const Vec3& pos, bool useRigMove);

    // --- Launch and end
    void SetIn(Ref<SkillBase> skill, const Vec3& direction);
    void SetIn(Ref<UnitBase> master, const Vec3& direction);
    void SetDefaultData();
    void SetDead(bool delay);
    void ResetToPool();

    // --- What it is worth now
    BulletAttributeNode& Status() { return *baseStatus; }
    float SpeedBase() const { return baseStatus->Speed; }
    float Speed() const { return baseStatus->MaxSpeed; }
    float LifeTimeBase() const { return lifeTime; }
    bool HasSet() const { return MasterSkill || MasterUnit; }
    bool IsWorkable() const { return IsRunning() && HasSet() && State == BulletState::Stand; }
    float GetLastStepMoveDistance() const { return lastStepMoveDistance; }
    Ref<Body> SelfRig();
    Ref<SceneObject> DeadObj();   // the child "Dead", if there is one
    Ref<CollisionCheckHelper> BulletCheckHelper() const { return checker; }

    // --- What skills add: values, and changes for a while
    void InitStatus();
    void AddBuffNode(const BulletAttributeNode::Node& node);
    void RemoveBuffNode(const BulletAttributeNode::Node& node);
    void AddBuff(const std::shared_ptr<SimpleBulletBuff>& buff);
    void RemoveBuff(const std::shared_ptr<SimpleBulletBuff>& buff, bool waitForNextFrame);
    void RemoveAllBuff();
    void UpdateBuff(float interval);

    // --- For kinds of bullet
    Ref<UnitBase> GetOwner() override { return MasterUnit; }
    UnitDamageInfo GetDamageInfo(Ref<UnitBase> damageTarget) override;
    float GetCriChance() override;
    virtual void Init();   // once for each object
    virtual bool HitTriggerCondition(Ref<UnitBase> unit);
    virtual void OnHitObstacle(Ref<Collider> wall);
    virtual void OnHitUnit(Ref<UnitBase> hitUnit);
    virtual void OnSetDefaultData() {}
    virtual void DeadAction();
    virtual void SetDeadOver();
    virtual void OnDeadOver();
    virtual void SetBirth();
    virtual void ResetToDefault();
    virtual void UpdateBullet(float deltaTime);   // seconds of the master
    virtual void OnFollowTarget();
    virtual void Move(float dealtTime);

    void OnCreate() override { Init(); }
    void OnUpdate() override;

protected:
    // Alive and an enemy of the master: what most kinds strike.
    bool IsLivingEnemy(Ref<UnitBase> unit) const;
    // A hit with the template's damage and what skills have added to it.
    UnitDamageInfo DamageTo(Ref<UnitBase> target);
    // For those that fly by their body: it stands still and upright.
    void ComeToRest();

    float timer = 0;   // seconds in the present state

private:
    Routine RunAction();
    void OnOtherEnter(Ref<Collider> own, Ref<Collider> other);

    BulletAttributeNode::Node baseStatus = std::make_shared<BulletAttributeNode>();
    BulletAttributeNode::Node buffStatus = std::make_shared<BulletAttributeNode>();
    std::vector<std::shared_ptr<SimpleBulletBuff>> buffs;
    // As the template has them; guns and skills write over them for one flight.
    DamageData templateDamage;
    float templateSpeed = 0, templateLifeTime = 0;
    Ref<CollisionCheckHelper> checker;
    Ref<Animator> animator;
    Ref<Body> body;
    std::vector<Ref<ParticleSystem>> particles;
    std::vector<Ref<Trail>> trails;
    Ref<SceneObject> deadObject;
    bool isDeadObjectKnown = false;
    bool hasHitUnit = false;
    float lastStepMoveDistance = 0;
};
