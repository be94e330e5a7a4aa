#pragma once

#include "bosses/BossCoreBase.h"

class BossCommentaryDeskController;

// The last boss has two lives: when the desk breaks, the slime inside it rises and shrinks with every blow. Both
// deaths are told by the Battle14PlotController.
//
// Alone the player can do little to the slime, which tosses him about. That changes when the whole house stands by
// him: GiveWay.
class BossCommentaryDeskCore : public BossCoreBase {
public:
    Ref<SceneObject> m_ShieldFx;   // until the real fight begins
    Ref<SceneObject> m_CommentaryDeskExplodeFx;

    bool isStateTwo() const;
    void OnRealBattleStart();
    void GiveWay();

    bool OnBeingDamaged(const UnitDamageInfo& info) override;
    void DeadAction() override;
    void OnReBirthAction() override;
    void OnCreate() override;
    void OnStart() override;

private:
    Routine HideHud();
    void BreakDesk();
    void BeginEnding();
    void SetDefence(int defence);
    Routine Soften();
    void Toss(Ref<UnitBase> unit);

    Ref<BossCommentaryDeskController> m_BossCommentaryDeskController;
    std::vector<Ref<UnitPart>> m_AntennaParts;
    std::shared_ptr<UnitAttributeNode> m_DefBuff;   // absent while it has no more than its own defence
    bool isTossing = false;
};
