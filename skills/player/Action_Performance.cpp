#include "skills/player/Action_Performance.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "arena/audience/FansDirection.h"
#include "arena/audience/Seat.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "arena/stage/ArenaManager.h"
#include "battle/BattleManager.h"
#include "battle/TimeInFight.h"
#include "core/config/L10NManager.h"
#include "core/config/TimeScaleKeyConfig.h"
#include "core/save/CurrentPlot.h"
#include "core/startup/SceneStartSetting.h"
#include "core/util/EngineExtendAPI.h"
#include "core/util/EngineExtensions.h"
#include "engine/Random.h"
#include "engine/navigation/Agent.h"
#include "engine/sound/Sound.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "player/camera/FansVirtualCameraManager.h"
#include "player/drones/Rena.h"
#include "player/input/TouchControllerManager.h"
#include "skills/player/IdleOrRun.h"
#include "social/fans/FansCarriedPropInfoItem.h"
#include "social/fans/FansDisplayController.h"
#include "ui/hud/HintMessagePanel.h"
#include "units/actions/ActionManagerBase.h"

#include <algorithm>
#include <array>

REGISTER_COMPONENT(Action_Performance) {
    Property("useCount", &Action_Performance::UseCount, &Action_Performance::SetUseCount);
}

Action_Performance::Action_Performance() {
    skillHotButton = SkillHotButton::Perform;
    SkillIcon = "表演";
    SkillAffectLastTime = 5;
    SkillEndLastTime = 0.5f;
    SkillCd = 4;
    InterruptType.InterruptBySilence = false;
    InterruptType.InterruptByNewSkillOrder = false;
    AllowNewSkillEndSelf = false;
}

void Action_Performance::SetUseCount(int count) {
    useCount = count;
    OnUseCountChanged(count);
}

// Only the first four of each are drawn.
static constexpr std::array PerformanceIndexArrLv1{6, 7, 8, 9};
static constexpr std::array PerformanceIndexArrLv2{1, 2, 3, 4, 5};

int Action_Performance::GetUnAniRandomRangeByUnLockLevel(int) { return 4; }

int Action_Performance::RandomPickPerformanceIndex(int level) {
    const auto drawn = static_cast<size_t>(Random::Range(0, GetUnAniRandomRangeByUnLockLevel(level)));
    return level == 1 ? PerformanceIndexArrLv1[drawn] : level == 2 ? PerformanceIndexArrLv2[drawn] : -1;
}
int Action_Performance::RandomPickPerformanceIndex() { return Random::RangeTo(1, 9); }

// --- Whether it is possible

bool Action_Performance::CanPerform() const { return IsIdleOrRun(MasterUnit()->Animator()); }

bool Action_Performance::CheckAvailable() {
    return SkillBase::CheckAvailable() && useCount > 0 && CanPerform();
}

void Action_Performance::OnKeyPressed() {
    SkillBase::OnKeyPressed();
    if (MasterUnit()->ForbidCastSkillState.IsActive()) return;
    const char* refusal = "Hint.ActionPerformance.NotReady";
    if (useCount <= 0) {
        refusal = "Hint.ActionPerformance.NotEnoughUseCount";
    } else if (IsReady()) {
        if (CanPerform()) return;
        refusal = "Hint.ActionPerformance.InAction";
    }
    if (SceneStartSetting::IsInBattle()) {
        HintMessagePanel::Instance()->ShowFixedMessage(L10NManager::GetCurrentL10NContentByKey(refusal),
                                                       FixedLabelType::LeftCenter, true, 2, true);
    }
    Sound::Post("Play_UI_Error", object);
}

// --- The show

static constexpr float OthersPace = 0.5f;

void Action_Performance::OnStarting() {
    SkillBase::OnStarting();
    if (!isHolding) MasterUnit()->ForbidUnitAllActionState(true);
    isHolding = true;
    CompletePerformance();
    if (!SceneStartSetting::IsInBattle()) return;
    Time::SetScale(OthersPace);
    EngineExtendAPI::AddChangeTimeScaleExcept(TimeManager::instance, "Player",
                                              TimeScaleKeyConfig::PERFORMANCE, OthersPace, false, 0);
}

void Action_Performance::OnStartEffect() {
    int move = 0;
    if (SceneStartSetting::IsInBattle()) {
        SkillCd = 8;
        move = RandomPickPerformanceIndex(BattleManager::instance && BattleManager::instance->hasEnd ? 2 : 1);
        if (auto desk = CommentaryDeskControl::Current()) desk->UpAndDown();
        if (ArenaManager::instance) ArenaManager::instance->ShowPerformanceSpotlight();
    } else {
        SkillCd = 1;
        move = RandomPickPerformanceIndex();
    }
    SetDronesPerforming(true);
    if (Ref<ActionManagerBase> actions = MasterUnit()->ActionManager()) {
        actions->UsedAnimator()->SetFloat("PerformanceAnimationIndex", static_cast<float>(move));
        actions->TryPutPerformanceOrder();
    }
    SkillBase::OnStartEffect();
}

void Action_Performance::OnAffectingUpdate(float, float) {
    if (SceneStartSetting::IsInBattle()) TimeInFight::KeepSlow(OthersPace);
}

void Action_Performance::OnEndSkill() {
    SkillBase::OnEndSkill();
    Release();
}

// An end may come twice, or without a start.
void Action_Performance::Release() {
    if (!isHolding) return;
    isHolding = false;
    MasterUnit()->ForbidUnitAllActionState(false);
    SetDronesPerforming(false);
    if (!SceneStartSetting::IsInBattle()) return;
    if (ArenaManager::instance) ArenaManager::instance->HideSpotlights();
    Ref<AudienceBase> fan = std::exchange(m_NearestAudience, nullptr);
    if (fan && fan->carriedPropInfoItem) fan->carriedPropInfoItem->ShowPanel();
    if (FansVirtualCameraManager::instance) FansVirtualCameraManager::instance->ClearTarget();
    Time::SetScale(1);
    EngineExtendAPI::RemoveChangeTimeScaleExcept(TimeManager::instance, "Player",
                                                 TimeScaleKeyConfig::PERFORMANCE, false, 0);
}

int Action_Performance::RandomPickRenaPerformanceIndex() { return Random::Range(0, 5); }

void Action_Performance::SetDronesPerforming(bool isPerforming) {
    Ref<PlayerUnit> player = MasterUnit()->Get<PlayerUnit>();
    if (!player) return;
    for (const Ref<Rena>& drone : player->renaList) {
        if (Ref<SceneObject> engines = drone->object->FindPath("Offset/Fx"))
            engines->SetActive(!isPerforming);
        Ref<Animator> animator = drone->object->GetBelow<Animator>();
        if (!isPerforming || !animator) continue;
        animator->SetFloat("PerformanceIndex", static_cast<float>(RandomPickRenaPerformanceIndex()));
        animator->SetTrigger("Performance");
    }
}

// --- The audience

void Action_Performance::CompletePerformance() {
    if (SceneStartSetting::IsInBattle() && AudienceManager::instance) {
        PerformToAudience();
    } else {
        PerformInRestRoom();
    }
}

void Action_Performance::Face(Ref<SceneObject> spectator) {
    MasterUnit()->FacePosition(spectator->Position());
    if (FansVirtualCameraManager::instance) FansVirtualCameraManager::instance->SetTargetFans(spectator);
}

static bool IsCloseToBoss(const Vec3& place) {
    constexpr float Close = 3;   // units from its edge
    if (!BattleManager::instance) return false;
    return std::ranges::any_of(BattleManager::instance->BossUnitList, [&](const Ref<UnitBase>& boss) {
        if (!boss) return false;
        float size = boss->Agent() ? boss->Agent()->radius : 0;
        return Distance(boss->Position(), place) - size <= Close;
    });
}

// To the nearest fan, unless the middle of a stand is nearer. A fan's show costs nothing without a gift.
void Action_Performance::PerformToAudience() {
    constexpr float Excitement = 10;
    constexpr float Preference = 0.1f;   // units
    Ref<AudienceManager> audience = AudienceManager::instance;
    audience->ResetBoringTimer();
    audience->ChangeExciteCount(Excitement);

    Ref<AudienceBase> fan = audience->FindNearestFans();
    Ref<Seat> seat = audience->GetNearestCenterSeat();
    PlayerManager::TriggerPlayerEvent(PlayerEventType::StartPerformance,
                                      seat ? seat->GetFansDirection() : FansDirection::N);
    Vec3 here = MasterUnit()->Position();
    auto distance = [&](const auto& one) { return Distance(one->object->Position(), here); };
    bool isForFan = fan && (!seat || distance(fan) <= distance(seat) + Preference);
    if (isForFan) {
        Face(fan->object);
    } else if (seat) {
        Face(seat->object);
    }

    bool hasEnd = BattleManager::instance && BattleManager::instance->hasEnd;
    if (!isForFan || hasEnd) {
        SetUseCount(useCount - 1);
    } else {
        PerformToFan(fan);
    }
    if (hasEnd) return;
    if (auto desk = CommentaryDeskControl::Current(); desk && IsCloseToBoss(here))
        desk->OnPlayerPerformanceWithinDistanceComment();
    PlayerManager::TriggerPlayerEvent(PlayerEventType::PerformanceSuccess);
}

void Action_Performance::PerformToFan(Ref<AudienceBase> fan) {
    m_NearestAudience = fan;
    if (fan->carriedPropInfoItem) fan->carriedPropInfoItem->HidePanel();
    if (ArenaManager::instance) ArenaManager::instance->ShowAudienceSpotlight(fan->object);
    const FansConfigData& config = fan->fansConfig;
    if (!config.carriedProp) return;
    fan->ChangeEmoticonFx("Emoticon_Prop");
    int count = std::min(fan->FansCarriedPropLeftCount(), config.ThrowPropPerTime());
    if (count <= 0) return;
    bool isOneByOne = config.audienceDropItemMethod == AudienceDropItemMethod::RandomPositionAndOneByOne;
    StartRoutine(!isOneByOne && WalksOver(*fan) ? BringProp(fan) : ThrowProps(fan, count, isOneByOne));
}

// Now and then a small fan with something special does.
bool Action_Performance::WalksOver(const AudienceBase& fan) {
    constexpr float Chance = 0.07f, SmallHalfHeight = 0.85f;
    return Random::Chance(Chance) && fan.isSitting &&
           fan.fansConfig.carriedProp != fan.fansConfig.defaultCarriedProp &&
           EngineExtensions::GetBounds(fan.object).extent.y < SmallHalfHeight;
}

Routine Action_Performance::ThrowProps(Ref<AudienceBase> fan, int count, bool isOneByOne) {
    co_await Seconds(0.4f);
    for (int i = 0; i < count && fan; ++i) {
        fan->DropItemToPlayer(fan->fansConfig.carriedProp, AudienceBase::AudienceDropItemType::Item);
        if (isOneByOne) co_await Seconds(1);
    }
    if (fan) PayFor(*fan, count);
}

Routine Action_Performance::BringProp(Ref<AudienceBase> fan) {
    if (fan->FansCarriedPropLeftCount() > 1) {
        fan->DropItemToPlayer(fan->fansConfig.carriedProp, AudienceBase::AudienceDropItemType::Item);
        fan->SetFansCarriedPropLeftCount(fan->FansCarriedPropLeftCount() - 1);
    }
    co_await Seconds(0.5f);
    if (!fan) co_return;
    fan->BringItemToPlayer(fan->fansConfig.carriedProp, AudienceBase::UnitType::Normal);
    PayFor(*fan, 1);
}

void Action_Performance::PayFor(AudienceBase& fan, int props) {
    SetUseCount(useCount - 1);
    fan.SetFansCarriedPropLeftCount(fan.FansCarriedPropLeftCount() - props);
}

// Once after each battle the fans pay for a show.
void Action_Performance::PerformInRestRoom() {
    if (isGoldRewardInRestroomAvailable && HasCurrentPlot() &&
        CurrentPlot().isPerformanceWithGoldRewardInRestroomAvailable && DelightFansNearby()) {
        isGoldRewardInRestroomAvailable = false;
        CurrentPlot().isPerformanceWithGoldRewardInRestroomAvailable = false;
        using ButtonType = TouchControllerManager::ButtonType;
        Ref<TouchControllerManager> controls = TouchControllerManager::instance;
        if (controls) controls->ShowButton(ButtonType::PerformButton, false);
    }
    PlayerManager::TriggerPlayerEvent(PlayerEventType::PerformanceSuccess);
}

// Whether there were any.
bool Action_Performance::DelightFansNearby() {
    constexpr float Earshot = 10;
    constexpr float CheersFor = 3;
    if (!FansDisplayController::instance) return false;
    std::vector<Ref<AudienceBase>> fans = FansDisplayController::instance->UnlockedFansList();
    std::erase_if(fans, [&](const Ref<AudienceBase>& fan) {
        return Distance(fan->object->Position(), MasterUnit()->Position()) > Earshot;
    });
    for (const Ref<AudienceBase>& fan : fans) {
        fan->ChangeExtraAnimation(AudienceState::Cheer, CheersFor, true);
        fan->DropGoldInRestRoom();
    }
    return !fans.empty();
}
