#pragma once

#include "player/SpinDetector.h"
#include "units/UnitBase.h"

class Action_Performance;
class Action_Rena;
class SkinReplacer;
class BossHurricaneNormalGun;
class GhostEffectGenerator;
class ModelObject;
enum class CubeType;
class PlayerThrowActionController;
class Rena;
class Sword;

// The fighter that the player steers.
class PlayerUnit : public UnitBase {
public:
    // That of the present scene; absent without one. PlayerManager knows it as a plain unit.
    static Ref<PlayerUnit> Current();

    // --- Set in data. The hats are shown while the player carries one; each has a template that flies off.
    Ref<Collider> headCollilder;
    Ref<Sword> currentSword;
    Ref<SceneObject> billHat, billHatBrown, billHatGreen;
    Ref<SceneObject> hatPrefab, hatBrownPrefab, hatGreenPrefab;
    Ref<GhostEffectGenerator> ghostEffectGenerator1;   // after a perfect dodge
    Ref<GhostEffectGenerator> ghostEffectGenerator2;   // in super armour
    Ref<SceneObject> m_DiySwordRef, m_Boss13Sword;     // his own sword, and the giant one of an item
    Ref<SceneObject> m_HurricaneNormalGunUnit;         // a template

    // --- What the score asks for. Seconds are scaled time.
    bool IsPerfectState = true;   // has taken no damage in this battle
    float DamageTakenInTotal = 0;
    float LastingTimeWithoutDamage = 0;   // in battles

    std::vector<Ref<SceneObject>> flySwordSurroundingList;   // won from a boss; they circle the player

    // --- The drones, the nearest first. Each follows the one before it.
    Ref<SceneObject> renaPrefab;
    std::vector<Ref<Rena>> renaList;
    Event<> OnRenaCountChanged;
    void SetRenaNumber(int number);

    BaseCountState PlayerThrowActionState;   // aims a throw
    Ref<PlayerThrowActionController> ThrowActionController() const { return _throwActionController; }

    float MoveSpeed() const { return statusBase.MoveSpdMax; }
    float TurnSpeed() const { return StatusData.TurnSpdData; }
    bool IsMoving();
    bool HasBossItemSkill();
    Ref<Action_Performance> action_Performance();
    Ref<Action_Rena> action_Rena();
    static Ref<SkinReplacer> skinReplacer();   // of the present player; absent without one

    // The skills of the chips that the save has installed.
    void AddChipSkills();
    void ClearChipSkills();
    void StartCheckEndBattleCheerBehaviour();
    void StopCheckEndBattleCheerBehaviour();

    // --- What items, bosses and swords do to what he carries
    void DropOrPickSword(bool drop);   // without it he can't strike
    void ShowOrHidePlayerSword(bool show) { m_DiySwordRef->SetActive(show); }
    void ShowOrHideBoss13Sword(bool show) { m_Boss13Sword->SetActive(show); }
    bool HasPlayerSword() const { return m_DiySwordRef->IsActive(); }
    Vec3 GetPlayerSwordPosition() const { return m_DiySwordRef->Position(); }
    // A small copy of the cube boss appears at him. A trigger of the animator says what it does.
    Ref<::Animator> TransferToCubeModel(CubeType type, bool isUponHead);
    void DestroyInstantiatedCubeModel();
    // Cubes that he has taken from that boss circle until they merge. `count` runs from 1 to 8.
    Ref<SceneObject> surroundingCubeTrans();
    Vec3 surroundingCubeTransPostion() { return surroundingCubeTrans()->Position(); }
    Ref<ModelObject> AddBossCubeSurroundings(const std::string& modelObjectName, int count);
    void SurroundCubesGathering();
    void CreateMagicProp();
    void CreateHurricane();

    // --- Movement and facing
    Vec2 inputAxis{0};   // of this frame: of length 1, or zero
    void UpdateMoveControlOrder();
    Vec3 GetCameraRelativeDirection() const;   // of the input
    void TranslateInputToCameraRelativeMovement() { m_MoveDirection = GetCameraRelativeDirection(); }
    void RoteToInputDirection();                   // at once
    void RoteToMoveDirection();                    // a part of the way, each frame
    void SetRoteActionListenerState(bool state);   // whether full turns are counted and reported
    float totalRotateYInAir() const { return spin.TurnedInAir(); }

    void UpdateMovement() override;
    void CheckGroundStatus() override;
    Tween FaceToTarget(Ref<SceneObject> target, float time) override;
    Vec3 FacePosition(const Vec3& tarPos) override;
    void SetToTransform(Ref<SceneObject> tar) override;
    void FaceEulerAngle(const Vec3& dir) override;

    // --- Struck, hurt, killed
    void HitFlyBillHat(Ref<SceneObject> hat, Ref<SceneObject> flyingHat);
    void Hit(const UnitDamageInfo& info) override;
    void Damaged(const UnitDamageInfo& info) override;
    void DeadAction() override;
    void NoticeHitFly() override;

    void InitStatus() override;
    void OnMoveSpdChanged() override;
    void ResetToDefault() override;
    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;

private:
    void RenaInit();
    void ApplyItemProperty();
    void OnBuffItemAdded(int) { ApplyItemProperty(); }
    void OnThrowStateChanged(bool);
    void CountTimeWithoutDamage();
    Routine CheckEndBattleCheerBehaviour();
    bool LoseHats();
    Routine PassThroughOthers();
    Routine Surrounding();

    Ref<SceneObject> m_InstantiatedCubeModel, m_SurroundingCubeTrans;
    Ref<BossHurricaneNormalGun> m_HurricaneNormalGun;

    std::shared_ptr<UnitAttributeNode> extraItemPropertyNode;
    bool m_IsBattleScene = false;
    Ref<PlayerThrowActionController> _throwActionController;
    Ref<Collider> wholeCollider;
    Ref<Action_Performance> m_Action_Performance;
    Ref<Action_Rena> m_Action_Rena;

    Vec3 m_MoveDirection{0};   // of the last physics step
    Vec3 m_FaceDirection{0};   // to which it turns; zero: it stays as it is
    SpinDetector spin;
    int m_RenaNumber = 0;
};
