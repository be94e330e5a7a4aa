#pragma once

#include "engine/Component.h"

#include <vector>

class Animator;
class BattleResultPanel;
class Commentator;
class UnitBase;
class VirtualCamera;

// The desk that hovers at the rim, with the commentator on it and a board for the time and the result. Its object
// stays in the middle of the arena; its first child is what is seen.
class CommentaryDesk : public Component {
public:
    Ref<SceneObject> m_CommentatorParentTransform;
    Ref<::BattleResultPanel> BattleResultPanel;

    std::vector<Ref<Commentator>> commentators;
    bool isFlyAway = false;   // from being knocked out until it is brought back

    Ref<UnitBase> Unit() const;
    Vec3 ActualPosition() const { return object->Child(0)->Position(); }

    void ShowResult();
    void PlayJump();
    void PlaySwing();
    void UpAndDown();
    void DeadFlyAway();
    void ReturnBack();
    void LoadCommentator();

    void OnCreate() override;
    void OnStart() override;
    void OnLateUpdate() override;

private:
    bool Hides(const Vec3& eye) const;   // the arena from there

    Ref<Animator> m_Animator;
    Ref<VirtualCamera> lastCamera;   // that was to be shown
    bool wasInTheWay = false;        // of the camera
};
