#pragma once

#include "engine/Component.h"
#include "engine/ui/sprites/Sprite.h"

class Body;
class Collider;
class CollisionCheckHelper;
class IPropAction;
class UnitBase;

// A thing in the arena that a unit takes by touching it. What it does then is up to the IPropActions on its
// object. Made by the PickablePropManager, from copies of the template "Prop".
class PickableProp : public Component {
public:
    bool PickForPlayerOnly = true;   // otherwise bosses may take it too
    bool ForbidPlayerPick = false;
    bool Interactable = true;
    bool CheckBossSkillItemExistOnPick = false;   // not while the player has a skill on loan
    float LifeTime = -1;                          // seconds; 0 or less: it stays
    float DelayPickableTime = 0;   // seconds; below 0 it is open from the start, without arrow and floating
    bool CouldBeDraw = false;      // a gold magnet may pull it
    bool showArrow = false;
    bool useFloating = false;       // once it can be taken it stops where it is, and bobs over the ground
    std::string nameKey, descKey;   // texts or their keys
    Sprite icon;
    std::string SFX_Picked;

    virtual std::string GetName() const;
    virtual std::string GetDescription() const;

    // --- What it is, by the actions that it has. Templates can be asked too.
    bool IsGoldTypeProp() const;
    bool IsBossItemTypeProp() const;   // gives a skill
    bool IsRubbishItemTypeProp() const;
    bool IsThumbUpProp() const;
    bool IsAudienceRequestAirDropTypeProp() const;
    virtual bool IsGiftTypeProp() const { return false; }

    Ref<SceneObject> modelBaseTrans() const { return object->FindChild("Model"); }
    Ref<CollisionCheckHelper> Collsion() const;   // the trigger that takes the touch
    Ref<Body> Rig() const;

    // Tells the player why, when the hands are full.
    bool CheckCanBePick(Ref<UnitBase> unit) const;
    void OnEnter(Ref<Collider> own, Ref<Collider> other);
    bool IsPicked() const { return picked; }

    // It flies there for as long as the target exists. Only the first one counts.
    void SetMoveToTarget(Ref<SceneObject> target);
    bool FollowState() const { return following; }

    virtual void OnPropStart() {}   // before anything else in its first frame
    virtual void ShowArrow();
    virtual void DoAction(Ref<UnitBase> actionUnit);
    virtual void Remove();
    virtual void OnRemove() {}   // by the manager, while it is still listed

    void OnEnable() override { lifeTimer = 0; }
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override;

protected:
    void MakeArrow(Ref<SceneObject> original, const Vec3& offset);

    Ref<SceneObject> m_ArrowGo;

private:
    void PrepareTrigger(CollisionCheckHelper& trigger);
    Routine BecomePickable(Ref<CollisionCheckHelper> trigger);
    void StartFloating();
    void Follow();
    void OnStay(Ref<Collider> own, Ref<Collider> other);
    bool MayTake(UnitBase& unit) const;
    bool AreHandsFull(UnitBase& unit) const;
    void BeTaken(Ref<UnitBase> unit);

    std::vector<Ref<IPropAction>> propActions;
    Ref<SceneObject> moveTarget;
    float lifeTimer = 0;
    bool picked = false;
    bool following = false;
};
