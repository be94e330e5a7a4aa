#include "arena/requests/kinds/PlaceMissions.h"

#include "arena/audience/AudienceManager.h"
#include "arena/commentary/CommentaryDesk.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "battle/BattleManager.h"
#include "core/config/BattleFieldSize.h"
#include "core/templates/BattlePrefabRepertory.h"
#include "engine/Templates.h"
#include "engine/effects/particles/ParticleSystem.h"
#include "player/PlayerUnit.h"
#include "units/addons/TriggerHelpers.h"
#include "units/damage/CollisionCheckHelper.h"

// --- Points

NAM_1014_走位::NAM_1014_走位() : CountedMission(3) {
    audienceMissionDifficulty = AudienceMissionDifficulty::Medium;
    skinPassiveSkillType = SkinPassiveSkillType::Mobility;
}

void NAM_1014_走位::OnStart() {
    CountedMission::OnStart();
    for (int i = 0; i < targetCount; ++i) {
        Ref<SceneObject> point = Instantiate(BattlePrefabRepertory::instance->missionMoveToHint,
                                             AudienceManager::instance->GetArenaRandomPos(0));
        point->Get<SetActiveOnTriggerEnter>()->onTriggerEnter.Add(this, [this] { AddCount(); });
        m_HintList.push_back(point);
    }
}

void NAM_1014_走位::OnSuccess() {
    CountedMission::OnSuccess();
    OnStop();
}

void NAM_1014_走位::OnStop() {
    for (const Ref<SceneObject>& point : std::exchange(m_HintList, {})) {
        if (point) point->Destroy();
    }
}

// --- The ring

NAM_1019_站位::NAM_1019_站位() : LastingMission(5) { skinPassiveSkillType = SkinPassiveSkillType::Actor; }

void NAM_1019_站位::OnStart() {
    constexpr float StayRadius = 4;
    LastingMission::OnStart();
    if (!m_StayHintTran) MakeRing();
    m_StayHintTran->SetPosition(AudienceManager::instance->GetArenaRandomPos(StayRadius));
    m_StayHintTran->SetActive(true);
}

void NAM_1019_站位::MakeRing() {
    m_StayHintTran = Instantiate(BattlePrefabRepertory::instance->stayInAreaHint);
    std::vector<Ref<ParticleSystem>> effects = m_StayHintTran->GetAllBelow<ParticleSystem>(Which::All);
    // The first keeps its colour.
    for (size_t i = 1; i < effects.size(); ++i) m_OutsideColors.emplace_back(effects[i], effects[i]->color);

    auto crossing = [this](bool leaves) {
        return [this, leaves](Ref<Collider>, Ref<Collider> other) {
            if (other->object->Tag() == "Player") SetOutside(leaves);
        };
    };
    Ref<CollisionCheckHelper> area = m_StayHintTran->GetBelow<CollisionCheckHelper>(Which::All);
    area->OnTriggerEnterEvent.Add(this, crossing(false));
    area->OnTriggerExitEvent.Add(this, crossing(true));
}

void NAM_1019_站位::SetOutside(bool isOutside) {
    constexpr Color Inside{0, 1, 0, 1};
    m_IsOutsideOfRange = isOutside;
    for (auto& [effect, outside] : m_OutsideColors) {
        if (effect) effect->color = isOutside ? outside : Inside;
    }
}

void NAM_1019_站位::OnSuccess() {
    LastingMission::OnSuccess();
    OnStop();
}

void NAM_1019_站位::OnStop() {
    SetOutside(true);
    if (m_StayHintTran) m_StayHintTran->SetActive(false);
}

// --- The clock

NAM_1021_看计时::NAM_1021_看计时() { skinPassiveSkillType = SkinPassiveSkillType::Performance; }

static bool IsDeskThere() {
    Ref<CommentaryDeskControl> desk = CommentaryDeskControl::Current();
    return desk && !desk->CommentaryDesk->isFlyAway;
}

// A request that can't be met would be the last of its battle.
bool NAM_1021_看计时::IsAvailable() const {
    constexpr float LongFight = 180;   // seconds
    return BattleManager::GetCurrentRecordTime() > LongFight && IsDeskThere();
}

Ref<SceneObject> NAM_1021_看计时::Goal() const {
    return IsDeskThere() ? CommentaryDeskControl::Current()->CommentaryDesk->object->Child(0) : nullptr;
}

bool NAM_1021_看计时::CheckFailure() { return !IsDeskThere(); }

bool NAM_1021_看计时::CheckSuccess() {
    constexpr float Near = 3;
    Ref<CommentaryDeskControl> desk = CommentaryDeskControl::Current();
    return desk &&
           Distance(PlayerUnit::Current()->Position(), desk->CommentaryDesk->ActualPosition()) <= Near;
}

// --- The adverts

NAM_1022_看广告::NAM_1022_看广告() : LastingMission(5) {
    audienceMissionDifficulty = AudienceMissionDifficulty::Medium;
    skinPassiveSkillType = SkinPassiveSkillType::Mobility;
}

bool NAM_1022_看广告::CheckRestart() {
    constexpr float NearDistance = 4;
    return Distance(PlayerUnit::Current()->Position(), BattleFieldSize::CENTER) <=
           BattleFieldSize::MAX_RADIUS - NearDistance;
}
