#include "arena/requests/kinds/ShowMissions.h"

#include "arena/audience/AudienceManager.h"
#include "arena/audience/Seat.h"
#include "arena/commentary/CommentaryDesk.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "arena/commentary/CommentaryDeskUnit.h"
#include "core/config/L10NManager.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/Random.h"
#include "engine/data/Format.h"
#include "player/PlayerEventType.h"
#include "player/PlayerUnit.h"
#include "props/PickablePropManager.h"
#include "props/items/carried/HeldUpItems.h"
#include "skills/SkillManager.h"
#include "skills/player/Action_Performance.h"

#include <algorithm>

// --- A boss's item

NAM_1005_道具::NAM_1005_道具() { skinPassiveSkillType = SkinPassiveSkillType::Performance; }

bool NAM_1005_道具::IsAvailable() const {
    auto canBePicked = [](const Ref<PickableProp>& prop) { return prop && !prop->ForbidPlayerPick; };
    Ref<PickablePropManager> props = PickablePropManager::instance;
    if (props && std::ranges::any_of(props->BossItemPropList, canBePicked)) return true;
    // The request board would end this very request.
    Ref<PlayerUnit> player = PlayerUnit::Current();
    return player->HasBossItemSkill() && !player->SkillManager()->FindSkill<PropMissionBoardSkill>();
}

void NAM_1005_道具::OnPlayerEvent(PlayerEventType event, const std::any&) {
    if (event == PlayerEventType::UseBossItem) m_IsSucceed = true;
}

// One whose use has begun just before counts, too: there may be no other.
void NAM_1005_道具::OnStart() {
    auto* held = dynamic_cast<PropSkillBase*>(
        PlayerUnit::Current()->SkillManager()->GetSkillWithSkillHotButton(SkillHotButton::Prop).Get());
    m_IsSucceed = held && held->isPlayingSkill && !dynamic_cast<PropMissionBoardSkill*>(held);
}

void NAM_1005_道具::OnReset() {
    SingleDeedMission::OnReset();
    goneFor = 0;
}

void NAM_1005_道具::OnUpdate(float deltaTime) { goneFor = IsAvailable() ? 0 : goneFor + deltaTime; }

// It may have been lost with a fall, or blown up. For a moment it is nowhere, too, while it changes hands.
bool NAM_1005_道具::CheckFailure() {
    constexpr float LostForGood = 3;
    return !m_IsSucceed && goneFor > LostForGood;
}

// --- Gold

static constexpr int GoldWorthAsking = 20;   // pieces

NAM_1010_捡钱::NAM_1010_捡钱() : CountedMission(GoldWorthAsking) {
    skinPassiveSkillType = SkinPassiveSkillType::Mobility;
}

static int GoldOnTheSand() {
    return PickablePropManager::instance ? PickablePropManager::instance->GoldPropCount() : 0;
}

bool NAM_1010_捡钱::IsAvailable() const { return GoldOnTheSand() > GoldWorthAsking; }

void NAM_1010_捡钱::OnStart() {
    constexpr float Share = 0.8f;
    targetCount = Truncate(static_cast<float>(GoldOnTheSand()) * Share);
    CountedMission::OnStart();
    RefreshRow();
}

void NAM_1010_捡钱::OnPlayerEvent(PlayerEventType event, const std::any& detail) {
    if (event != PlayerEventType::PickedProp || !IsRunning()) return;
    if (std::any_cast<Ref<PickableProp>>(detail)->IsGoldTypeProp()) AddCount();
}

// --- A show for one side

NAM_1023_某方表演::NAM_1023_某方表演() { skinPassiveSkillType = SkinPassiveSkillType::Performance; }

std::string NAM_1023_某方表演::SideName() const {
    std::string side = Type::Of<FansDirection>().EnumName(static_cast<int>(m_TargetDirection));
    return L10NManager::GetCurrentL10NContentByKey("Arena.Seat.Direction." + side);
}

std::string NAM_1023_某方表演::GetName() const { return Format(Mission::GetName(), SideName()); }
std::string NAM_1023_某方表演::GetDescription() const {
    return Format(Mission::GetDescription(), SideName());
}

bool NAM_1023_某方表演::IsAvailable() const {
    Ref<Action_Performance> show = PlayerUnit::Current()->action_Performance();
    return show && show->UseCount() > 1;
}

Ref<SceneObject> NAM_1023_某方表演::Goal() const {
    const Ref<Seat>* seat = AudienceManager::instance->fansSeatDic.Find(m_TargetDirection);
    return seat && *seat ? Ref<SceneObject>((*seat)->object) : nullptr;
}

void NAM_1023_某方表演::OnStart() {
    constexpr int Sides = 4;
    m_TargetDirection = static_cast<FansDirection>(Random::Range(0, Sides));
    RefreshRow();
}

// Only met requests bring new shows: after the last one for another side it would stay for the whole battle.
bool NAM_1023_某方表演::CheckFailure() {
    return !m_IsSucceed && PlayerUnit::Current()->action_Performance()->UseCount() < 1;
}

void NAM_1023_某方表演::OnPlayerEvent(PlayerEventType event, const std::any& detail) {
    if (event == PlayerEventType::StartPerformance &&
        std::any_cast<FansDirection>(detail) == m_TargetDirection)
        m_IsSucceed = true;
}

// --- The desk

TAM_2008_砍解说::TAM_2008_砍解说() { skinPassiveSkillType = SkinPassiveSkillType::Actor; }

void TAM_2008_砍解说::OnInit() {
    Ref<CommentaryDeskControl> desk = CommentaryDeskControl::Current();
    m_CommentaryDeskUnit = desk ? desk->CommentaryDesk->Unit() : nullptr;
}

bool TAM_2008_砍解说::IsAvailable() const { return m_CommentaryDeskUnit && m_CommentaryDeskUnit->IsAlive(); }

Ref<SceneObject> TAM_2008_砍解说::Goal() const {
    Ref<CommentaryDeskControl> desk = CommentaryDeskControl::Current();
    return desk ? desk->CommentaryDesk->object->Child(0) : nullptr;
}

void TAM_2008_砍解说::OnStart() {
    if (m_CommentaryDeskUnit) m_CommentaryDeskUnit->AddUnitEventListener(this);
}

void TAM_2008_砍解说::OnStop() {
    if (m_CommentaryDeskUnit) m_CommentaryDeskUnit->RemoveUnitEventListener(this);
}

// Something else may knock it out meanwhile.
bool TAM_2008_砍解说::CheckFailure() { return !m_IsSucceed && !IsAvailable(); }

UnitEventReturnInfo TAM_2008_砍解说::OnUnitBeingHit(const UnitDamageInfo& hit) {
    if (IsByPlayerUnit(hit)) m_IsSucceed = true;
    return {};
}

// --- The final battle

bool SPE_0000_死死死::IsAvailable() const { return bool(SceneStartSetting::FlowchartPlotController()); }
