#include "bosses/e1/E1BossTasks.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "arena/stage/AdBoardContainer.h"
#include "engine/navigation/Agent.h"
#include "engine/tween/Tween.h"
#include "player/PlayerManager.h"

#include <algorithm>

REGISTER_RECORD(Performance) {}
REGISTER_RECORD(ReverseDashStab) {}

TreeStatus Performance::OnUpdate() {
    return bossController->m_PerformanceSuccess || bossController->m_PerformanceFail ? Success : Running;
}

void ReverseDashStab::OnStart() {
    constexpr float RunUp = 3;   // the boards hang on the fence, where nobody can walk
    OnReset();
    m_DelayTimer = 0;
    if (PlayerManager::instance) m_PlayerTransform = PlayerManager::instance->PlayerObject();
    m_NearestBoardTran = NearestBoard();
    if (!m_NearestBoardTran) return;
    Vec3 board = m_NearestBoardTran->Position();
    Tween::FaceTo(object, board, 0.25f);
    bossController->MoveToPosition(board + m_NearestBoardTran->Forward() * RunUp);
}

Ref<SceneObject> ReverseDashStab::NearestBoard() const {
    Ref<AdBoardContainer> ring = AdBoardContainer::instance;
    if (!ring || ring->adboardTransforms.empty()) return nullptr;
    return std::ranges::min(ring->adboardTransforms, {}, [&](const Ref<SceneObject>& board) {
        return Distance(board->Position(), object->Position());
    });
}

TreeStatus ReverseDashStab::OnUpdate() {
    constexpr float DashSeconds = 2;
    if (!m_NearestBoardTran) return Failure;
    if (!HasArrived()) return Running;
    if (!m_PlayerTransform) return Failure;
    if (!m_HasDashStab) SpringOntoBoard();
    m_DashStabTimer += Time::Delta();
    return m_DashStabTimer >= DashSeconds ? Success : Running;
}

bool ReverseDashStab::HasArrived() {
    constexpr float LeastSeconds = 0.5f, Near = 0.1f;
    if (m_StartDashStab) return true;
    m_DelayTimer += Time::Delta();
    m_StartDashStab = m_DelayTimer >= LeastSeconds && navMeshAgent->IsPathComplete() &&
                      navMeshAgent->RemainingDistance() <= Near;
    return m_StartDashStab;
}

void ReverseDashStab::SpringOntoBoard() {
    m_HasDashStab = true;
    bossController->UseReverseDashStab(m_PlayerTransform);
    Vec3 foothold = m_NearestBoardTran->Position() + m_NearestBoardTran->Forward() * 0.1f;
    Tween::PathTo(object, {foothold}, 0.5f).Delay(0.25f);
}

void ReverseDashStab::OnEnd() {
    if (!m_HasDashStab) return;
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("Jump");
}

void ReverseDashStab::OnReset() {
    m_StartDashStab = m_HasDashStab = false;
    m_DashStabTimer = 0;
}
