#pragma once

#include "engine/Component.h"

class Label;

// The board on the commentary desk: the running time during a fight, the result after it.
class BattleResultPanel : public Component {
public:
    Ref<SceneObject> battleTimeGO, battleResultGO;   // the two views
    Ref<Label> battleTimeLabel;
    Ref<Label> bossKilledCountText;   // its parent shows in boss rushes only
    Ref<Label> FinishTimeText, EvaluateText, RewardsText;
    Ref<SceneObject> EvaluateRookieIcon;   // for a battle that was made easy

    void ShowTime();
    void ShowResult();

    void OnUpdate() override;
};
