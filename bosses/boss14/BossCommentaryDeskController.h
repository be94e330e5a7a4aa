#pragma once

#include "bosses/BossControllerBase.h"
#include "engine/Color.h"

#include <any>

class EmissiveControl;
class MeshRenderer;
class PickableProp;
enum class PlayerEventType;

// The will of the last boss. As a desk it never lifts a finger: it turns the show against the player, and its
// screen, its antennae and the arena's lights tell by their colour what is coming. As a slime it fights by itself.
// The colours are in DeskColors.cpp, the gold in DeskGold.cpp.
class BossCommentaryDeskController : public BossControllerBase {
public:
    static constexpr Color Red{1, 0, 0, 1}, Yellow{1, 0.92f, 0.016f, 1}, Blue{0, 0, 1, 1}, Green{0, 1, 0, 1};

    Color m_OriginalColor{0, 1, 1, 1};
    Color m_OrangeColor{1, 185 / 255.0f, 0, 1};
    Ref<MeshRenderer> m_CommentaryDeskRenderer;                             // of the screen
    std::vector<Ref<SceneObject>> redEffects, yellowEffects, blueEffects;   // both antennae, and their rings
    float m_LightFlashDuration = 1.5f;                                      // the warning before most skills
    std::vector<Ref<SceneObject>> m_GoldUnitPrefabList;                     // by the worth of the gold
    Ref<SceneObject> goldMark, boardLane;   // templates: where they will strike
    std::vector<Ref<SceneObject>> mask;     // its faces

    int currentState = 0;   // 0 the desk, 1 the slime

    // --- The desk
    void ManipulatingAdBoards();
    void ManipulatingGolds();   // nothing without gold on the ground
    void ManipulatingGround() { ChangeAdBoardsAndScreenColor(Blue, true); }
    void Cheering();
    void Hissing();
    void SummonAudiences(int count);
    void Rotate();
    int GoldOnGround() const;

    // --- From one form to the other
    void TransformState();   // the desk gives up
    void OnStiff();          // it has broken
    void TransformToStateTwo();
    static void KillAudienceUnits();
    SecondLife NextLife() const override { return SecondLife::InStory; }

    // --- The slime
    void SlimeJumpAttack() { SetAnimatorTrigger("SlimeJump"); }
    void SlimeDashAttack();
    void SlimeShootAttack();

    // --- Colours. Red, yellow and blue have effects of their own.
    void SetCasting(bool isCasting) { SetAnimatorBool("CastSkill", isCasting); }
    void ChangeAdBoardsAndScreenColor(const Color& color, bool shouldFlash);
    void ResetAdBoardAndScreenColor();
    void ResetAdBoardAndScreenColor(const Color& color);

    void OnCreate() override;
    void OnStart() override;

private:
    struct GoldWeapon {
        Ref<SceneObject> object;
        Ref<SceneObject> gold;   // the template that it turns back into
        bool hasHurt = false;
    };

    void Cast();
    Routine SendAdBoards();
    void ArenaManager_onBoardsAttackEnd();
    Routine StirAudience(bool isCheering);
    Routine CallAudience(int count);
    Routine ChangeMask();
    void ShowMask(Ref<SceneObject> shown);

    Routine LiftGold(int count);
    Ref<SceneObject> TranslateGoldIntoWeapon(Ref<PickableProp> gold);
    Routine ThrowGold(Ref<SceneObject> weapon);
    void DropGold(Ref<SceneObject> weapon);
    void Instance_PlayerEvent(PlayerEventType type, const std::any& first, const std::any&);

    void Paint(const Color& color);
    void FlashAdBoardsAndScreen();
    void SwitchAntennaAndRingEffect(bool on, const Color& color);

    Ref<EmissiveControl> m_SelfLightObjGroupControl;   // absent outside of an arena
    std::vector<GoldWeapon> goldWeapons;               // that have not landed yet
    std::vector<Ref<SceneObject>> threats;             // marks of ad boards that have not been sent yet
    RoutineHandle flash;
};
