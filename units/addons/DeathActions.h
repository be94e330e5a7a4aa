// What happens to a unit's object and to other things when it dies. They stand on the unit's own object; those
// that drop something are in DropActions.h.
#pragma once

#include "engine/Component.h"
#include "units/UnitEvents.h"

class PiecesController;

// Acts at the death, and keeps nobody else from hearing of it.
class DeathAction : public Component, public IUnitEventOnDead {
public:
    virtual void Act() = 0;
    UnitEventReturnInfo OnUnitDead() final;
};

class UnitAction_DeadDropPieces : public DeathAction {
public:
    Ref<PiecesController> hipPieces;
    void Act() override;
};

class UnitAction_DeadHideOthers : public DeathAction {
public:
    std::vector<Ref<SceneObject>> others;
    void Act() override;
};

class UnitAction_DeadHideSelf : public DeathAction {
public:
    void Act() override { object->SetActive(false); }
};

// On the object and below it.
class UnitAction_DeadDeactiveColliders : public DeathAction {
public:
    void Act() override;
};

// On the object and below it.
class UnitAction_DeadDeactiveGroupRenderer : public DeathAction {
public:
    void Act() override;
};

// Of the object alone.
class UnitAction_DeadDeactiveRenderer : public DeathAction {
public:
    void Act() override;
};

// It stands where the pool puts it.
class UnitAction_DeadCreateEffect : public DeathAction {
public:
    std::string EffectObjType;
    void Act() override;
};

// A picture of the fallen, for a post of the social app.
class UnitAction_DeadCaptureScreen : public DeathAction {
public:
    int microblogID = 0;
    float delayCaptureTime = 0.5f;   // real seconds
    void Act() override;
};

class UnitAction_DeadGetAchievement : public DeathAction {
public:
    std::string m_AchievementName;
    void Act() override;
};
