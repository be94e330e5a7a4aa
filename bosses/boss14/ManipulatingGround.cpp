#include "arena/stage/ArenaManager.h"
#include "bosses/BossCoreBase.h"
#include "bosses/boss14/BossCommentaryDeskController.h"
#include "bosses/tasks/BossBehaviorTreeActionBase.h"
#include "engine/navigation/Agent.h"
#include "player/PlayerUnit.h"
#include "player/effects/EffectFactory.h"
#include "units/actions/ActionManagerBase.h"

// The commentary desk floats onto a piece of the ground, glows blue and has it lifted. The task is over then; the
// slam that follows strikes the whole arena, unless the player is at least as high as the piece when it starts to fall.
class ManipulatingGround : public BossBehaviorTreeActionBase<BossCommentaryDeskController> {
public:
    void OnWake() override;
    void OnStart() override;
    TreeStatus OnUpdate() override;
    void OnEnd() override;

private:
    void Glow();
    void Slam();

    Ref<SceneObject> m_GroundTransform;
    Tween way;
    bool m_ReachFlag = false;
    float m_HasReachedDuration = 0;
    bool isRaised = false;   // by this task, and has not come down yet
    bool m_NeedToCauseDamage = true;
};

REGISTER_RECORD(ManipulatingGround) {}

void ManipulatingGround::OnWake() {
    BossBehaviorTreeActionBase::OnWake();
    constexpr float Tolerance = 0.1f;   // whoever stands on the piece is as high as it
    ArenaManager& arena = *ArenaManager::instance;
    arena.onGroundPieceStartSink.Add(this, [this](float height) {
        m_NeedToCauseDamage = PlayerUnit::Current()->Position().y < height - Tolerance;
    });
    arena.onGroundPieceSinked.Add(this, [this] { Slam(); });
}

void ManipulatingGround::OnStart() {
    constexpr float Speed = 8;
    m_ReachFlag = false;
    m_HasReachedDuration = 0;
    m_GroundTransform = ArenaManager::instance->GetRandomCentralGroundPiece();
    if (!m_GroundTransform) return;
    Vec3 place = m_GroundTransform->Position();
    way = Tween::MoveTo(object, {place.x, Unmoved, place.z}, PerSecond(Speed));
    way.OnComplete([self = Ref(this)] {
        if (self) self->Glow();
    });
}

void ManipulatingGround::Glow() {
    m_ReachFlag = true;
    bossController->SetCasting(true);
    bossController->ManipulatingGround();
}

TreeStatus ManipulatingGround::OnUpdate() {
    constexpr float GlowTime = 1.5f;
    if (!m_GroundTransform) return Failure;
    if (!m_ReachFlag && !way) return Failure;   // something has thrown it off its way
    if (m_ReachFlag) m_HasReachedDuration += Time::Delta();
    if (m_HasReachedDuration <= GlowTime) return Running;
    isRaised = true;
    bossController->BaseAnimator->SetTrigger("Ride");
    ArenaManager::instance->GroundPieceRaiseAndSink(m_GroundTransform);
    return Success;
}

void ManipulatingGround::OnEnd() {
    way.Kill();
    if (m_ReachFlag && !isRaised)
        bossController->ResetAdBoardAndScreenColor(BossCommentaryDeskController::Blue);
}

void ManipulatingGround::Slam() {
    if (!std::exchange(isRaised, false)) return;
    if (Ref<EffectBase> wave = EffectFactory::CreateEffect("Boss17_GroundAttack")) {
        wave->SetScale(1.5f).object->SetPosition({0, 2, 0});
    }
    Ref<UnitBase> desk = bossController->bossUnit;
    if (m_NeedToCauseDamage && desk->IsAlive()) desk->ActionManager()->ActiveAttackObj("GroundPieceAttack");
    bossController->ResetAdBoardAndScreenColor(BossCommentaryDeskController::Blue);
}
