#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "social/FansConfigData.h"
#include "units/AudienceUnitBase.h"

class AudienceCrowd;
class EffectBase;
class FansCarriedPropInfoItem;
class PickableProp;
class Seat;

enum class AudienceExciteState { Level1, Level2, Level3, Level4, Level5, Level6 };
enum class AudienceState { Idle, Swing, Sleep, Cheer, Despair };

// A member of the audience. The fans have bodies and animators; all others are bare objects that the AudienceCrowd
// draws, and get a body only while they are down in the arena. Throws and walks are in AudienceThrow.cpp and
// AudienceWalk.cpp.
class AudienceBase : public Component {
public:
    enum class AudienceDropItemType { NotSure, Rubbish, Item, Gold, Blocks, Gift };
    using UnitType = AudienceUnitBase::AudienceUnitBaseType;

    FansConfigData fansConfig;
    bool shouldLookAtPlayer = true;
    bool isModelOrSprite = true;   // false: the crowd draws it
    bool isSitting = true;
    Ref<Seat> seatedSeat;
    Ref<FansCarriedPropInfoItem> carriedPropInfoItem;   // the marker of a fan; may be absent
    Event<> OnLeaveSeat, OnBackToSeat;

    // --- Its mood
    float ExciteCount() const { return m_ExciteCount; }
    AudienceExciteState ExciteState() const { return m_ExciteState; }
    AudienceState State() const { return m_State; }
    void ChangeExciteCount(float count);
    void StateCheck(bool startCheck);
    void ChangeAnimationState(AudienceState state);
    // For some scaled seconds. With `stopSelfChange` it has no whims of its own meanwhile.
    void ChangeExtraAnimation(AudienceState state, float time, bool stopSelfChange);
    void ChangeEmoticonFx(const std::string& fxName);   // now and then
    void LookAtArenaCenter();

    // When none is left the fan falls back on its default prop, of which it has plenty.
    int FansCarriedPropLeftCount() const { return m_FansCarriedPropLeftCount; }
    void SetFansCarriedPropLeftCount(int count);

    // --- Throws. `obj` is a template, or with `isCreatedObj` a prop that exists; nothing happens without one.
    void DropItemToPlayer(Ref<SceneObject> obj, AudienceDropItemType type, bool isCreatedObj = false,
                          bool useRandomRange = true);
    void DropItemByExcite();   // gold, rarely rubbish
    void DropSthByExcite(float delayTime);
    void DropGoldToPlayer();
    void DropRubbishToPlayer();
    void DropThumbUpItemToPlayer();
    void DropGiftToPlayer(Ref<SceneObject> obj);
    void DropGoldInRestRoom();

    // --- Down into the arena
    void TranslateToUnit(UnitType type, const TencentEGameGift& gift = {});
    // A template; for a GiftSenderWithGift a prop that exists. May be absent.
    void BringItemToPlayer(Ref<SceneObject> obj, UnitType type, const TencentEGameGift& gift = {});
    void EndBringProp(bool shouldThrow);
    void SetPositionOnGround();   // it falls to the floor below it
    // When the death of the unit that it was in the arena is over.
    virtual void OnAudienceAttackerBaseDeadOver();
    virtual void OnAudienceUnitBaseDeadOver();

    // --- For those whom the crowd draws
    void JoinCrowd(Ref<AudienceCrowd> drawnBy, int number, Ref<SceneObject> body);
    void PutOnBody();   // the crowd leaves it out until it is back in its seat

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;

private:
    void OnEnterNewExciteState();
    void EnterState();
    void PlanWhim(float after);
    void FollowWhim();

    void SetItemMovement(Ref<SceneObject> item, AudienceDropItemType itemType, bool useRandomRange);
    Vec3 LandingPoint(AudienceDropItemType itemType, bool useRandomRange) const;
    static Ref<SceneObject> CreateProp(Ref<SceneObject> original, const Vec3& place);
    Routine ThrowRestRoomGold();

    Ref<AudienceUnitBase> BecomeUnit(UnitType type, const TencentEGameGift& gift);
    void Land(Ref<AudienceUnitBase> unit);
    void BackToSeat();
    Routine JumpingRepeatedly();
    Routine FixingPropOnHead(float height);

    float m_ExciteCount = 0;
    AudienceExciteState m_ExciteState = AudienceExciteState::Level1;
    AudienceState m_State = AudienceState::Idle;
    AudienceState stateOfLevel = AudienceState::Idle;   // which follows an extra animation
    // Scaled seconds. Moments instead of routines, as there are a thousand of these.
    double extraEndsAt = 0, nextWhimAt = 0, noWhimsUntil = 0;
    int m_FansCarriedPropLeftCount = 0;
    Ref<Animator> m_Animator;
    Ref<EffectBase> emoticonFx;
    Ref<SceneObject> m_PropBringWithAudienceBase;

    Ref<AudienceCrowd> crowd;
    int numberInCrowd = -1;
    Ref<SceneObject> bodyTemplate, wornBody;
};
