// Small things that answer to the player, the camera or a blow. Each works alone.
#pragma once

#include "engine/Component.h"
#include "engine/graphics/models/Material.h"

// A board that stays parallel to the screen, turned a little to the player.
class PopDialogLimitedFacingToPlayer : public Component {
public:
    void OnUpdate() override;
};

// Has one of several looks each time it is switched on.
class RandomlyChooseMaterialOnEmoticon : public Component {
public:
    std::vector<MaterialPointer> materialList;

    void OnEnable() override;
};

// Sends the player to one of its destinations when he stays on it, and the cleaning robot at once.
class TeleportingFloor : public Component {
public:
    std::vector<Ref<SceneObject>> telePos;
    std::string playerConvery;   // a sound

    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;
    void OnTriggerStay(Ref<Collider> own, Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> own, Ref<Collider> other) override;

private:
    void Teleport(SceneObject& actor);

    double enteredAt = 0;
    bool m_Success = false;
};

// The player is slow while he wades through it.
class TempSlowDownDebuff : public Component {
public:
    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> own, Ref<Collider> other) override;
};

// A toy that spins whenever it is struck.
class ChaosHit : public Component {
public:
    void OnStart() override;
    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;
};

// A tile that is lit while the player stands on it.
class ChangeEmissionOnStep : public Component {
public:
    MaterialPointer lightMaterial, normalMaterial;

    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> own, Ref<Collider> other) override;
};

// Puts effects away until somebody wants them.
class CenterFxControler : public Component {
public:
    std::vector<Ref<SceneObject>> centerFX;

    void OnStart() override;
};

// Marks the place that such effects belong to.
class CenterTrigger : public Component {
public:
    Ref<CenterFxControler> m_centerFxControler;
};

class RotateObject : public Component {
public:
    float rotateSpeed = 5;   // degrees a frame

    void OnUpdate() override { object->Rotate({0, rotateSpeed, 0}); }
};

// A fish that is black and red by turns.
class DoubleFishChangeSkin : public Component {
public:
    std::string m_BlackMesh, m_RedMesh;
    MaterialPointer m_BlackMaterial, m_RedMaterial;
    float m_ChangeInterval = 1;

    void OnEnable() override { StartRoutine(ChangeSkin()); }

private:
    Routine ChangeSkin();
};
