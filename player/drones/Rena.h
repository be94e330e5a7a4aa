#pragma once

#include "engine/Component.h"

class Animator;
class RenaActionManagerBase;
class TimeComponent;
class UnitBase;

// A drone that flies behind the player, or behind the drone before it, with its nose on the boss. How it attacks
// is up to its model, the child "Offset/Model", which carries an animator and a RenaActionManagerBase.
class Rena : public Component {
public:
    static constexpr const char* MODEL_OFFSET_NAME = "Offset";
    static constexpr const char* MODEL_TRANS_NAME = "Model";

    float followDistance = 2;
    float followSpeed = 2, lookAtSpeed = 2;   // shares of the way in a second
    bool useFollow = true, useLook = true;
    bool forceSetCriticalAttack = false;   // that of the first one counts for all

    static bool IsForcedCritical();   // of the player's drones
    // They fly beside the player, out of the way of a camera that looks along `view`. Each frame, or they are
    // behind him again.
    static void KeepAside(const Quat& view);

    Ref<UnitBase> Master() const { return master; }
    void SetMaster(Ref<UnitBase> unit);
    void SetFollowTarget(Ref<SceneObject> target);
    void InitRenaPosition();   // beside whom it follows

    // A copy of a skin's drone model takes the place of the present one.
    void ChangeSkin(Ref<SceneObject> modelTemplate);
    Ref<SceneObject> SkinModel() const { return skinModel; }   // that template; absent with the first model
    Ref<SceneObject> modelTrans() const { return model; }
    Ref<Animator> animator() const { return modelAnimator; }

    // The nearest boss, or without bosses an enemy close by. None outside battles.
    Ref<UnitBase> GetAimUnit() const;
    Ref<SceneObject> GetAimTarget();   // the last one stays when there is no other
    void DoAttack();
    void StopAttack();

    void OnCreate() override;
    void OnStart() override;
    void OnStep() override;
    void OnUpdate() override;

private:
    void TakeModel(Ref<SceneObject> newModel);
    void HoverAt(float height);

    Ref<UnitBase> master;
    bool isOwned = false;   // then it goes with its master
    Ref<SceneObject> followed, aimTarget;
    float restHeight = 0;   // as its template has it
    Ref<SceneObject> offset, model, skinModel;
    Ref<Animator> modelAnimator;
    Ref<TimeComponent> time;
};
