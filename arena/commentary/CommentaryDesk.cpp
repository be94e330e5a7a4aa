#include "arena/commentary/CommentaryDesk.h"

#include "arena/CommentatorManager.h"
#include "arena/commentary/Commentator.h"
#include "core/save/CurrentPlot.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/animation/Animator.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/models/Models.h"
#include "engine/tween/Ease.h"
#include "ui/battlehud/BattleResultPanel.h"
#include "units/UnitBase.h"

#include <utility>

REGISTER_COMPONENT(CommentaryDesk) {
    Field("commentatorPlace", &CommentaryDesk::m_CommentatorParentTransform);
    Field("board", &CommentaryDesk::BattleResultPanel);
}

Ref<UnitBase> CommentaryDesk::Unit() const { return Get<UnitBase>(); }

void CommentaryDesk::OnCreate() { m_Animator = object->GetBelow<Animator>(); }

void CommentaryDesk::OnStart() {
    BattleResultPanel->ShowTime();
    Timers::AfterFrames(0, [self = Ref(this)] {
        if (self) self->LoadCommentator();
    });
}

// It hovers along the rim after the player. A camera that looks over his shoulder there may stand in it or behind it,
// and would see nothing else.
void CommentaryDesk::OnLateUpdate() {
    Ref<Camera> camera = Camera::Main();
    // The main camera may cut to it in this frame. One that follows somebody still stands where it was last used.
    Ref<VirtualCamera> next = dynamic_cast<VirtualCamera*>(CandidateCamera::Best().Get());
    const bool isNew = next != std::exchange(lastCamera, next);
    const bool isPlaced = next && !(isNew && next->follow);
    const bool isInTheWay = (camera && Hides(camera->Position())) || (isPlaced && Hides(next->Position()));
    if (isInTheWay != std::exchange(wasInTheWay, isInTheWay)) Models::Show(*m_Animator->object, !isInTheWay);
}

bool CommentaryDesk::Hides(const Vec3& eye) const {
    constexpr float Reach = 5.5f, Front = 2;   // from its middle to beyond its horns, and to its screen
    const Vec3 place = m_Animator->object->ToLocal(eye);
    return place.z < Front && Length(place) < Reach;
}

void CommentaryDesk::LoadCommentator() {
    std::string name = CommentatorManager::CurrentCommentatorInfo().ModelTemplate();
    Ref<SceneObject> model = Instantiate(name, m_CommentatorParentTransform);
    if (!model) return;
    for (const Ref<Commentator>& speaker : model->GetAllBelow<Commentator>(Which::All))
        commentators.push_back(speaker);
    // Who has left the choice to chance gets another one next time.
    if (HasCurrentPlot()) CommentatorManager::SetCurrentCommentator(CurrentPlot().commentatorId);
}

void CommentaryDesk::ShowResult() { BattleResultPanel->ShowResult(); }
void CommentaryDesk::PlayJump() { m_Animator->SetTrigger("Jump"); }
void CommentaryDesk::PlaySwing() { m_Animator->SetTrigger("Swing"); }

void CommentaryDesk::UpAndDown() {
    constexpr float Lift = 5, WayTime = 0.5f, TimeAbove = 1;
    // Begun on its way, it would take a passing height for its own.
    if (isFlyAway || Tween::IsPlaying(object)) return;
    float height = Position().y;
    Tween::Sequence()
        .Then(Tween::MoveTo(object, {Unmoved, height + Lift, Unmoved}, WayTime))
        .Wait(TimeAbove)
        .Then(Tween::MoveTo(object, {Unmoved, height, Unmoved}, WayTime));
}

void CommentaryDesk::DeadFlyAway() {
    constexpr Vec3 FarAway{0, 50, 200}, FiveTurns{0, 1800, 0};
    Tween::Kill(object);
    Tween::MoveTo(object, FarAway, 5).Ease(Ease::InOutSine);
    Tween::SpinTo(object, object->LocalEuler() + FiveTurns, 2.5f);
    isFlyAway = true;
}

void CommentaryDesk::ReturnBack() {
    Tween::Kill(object);
    Tween::MoveLocalTo(object, Zero, 1);
    Tween::RotateLocalTo(object, {0, 180, 0}, 1);
    isFlyAway = false;
}
