#include "arena/requests/kinds/BlowMissions.h"

#include "battle/BattleManager.h"
#include "bosses/BossCoreBase.h"
#include "engine/data/Format.h"
#include "engine/data/Text.h"
#include "player/PlayerEventType.h"
#include "player/PlayerUnit.h"
#include "units/actions/ActionManagerBase.h"
#include "units/bullets/BulletBase.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"

#include <algorithm>

namespace {

constexpr float LongestPauseInSeries = 2;   // seconds
constexpr float AskedShareOfHp = 0.2f;

bool IsFromPlayersSide(const UnitDamageInfo& damage) {
    Ref<UnitBase> owner = damage.DamageSource ? damage.DamageSource->GetOwner() : nullptr;
    return owner && owner->UnitForce == UnitForce::Player;
}

bool IsBlowOnEnemy(const UnitDamageInfo& damage) {
    // A part that this very blow has broken off is gone already.
    UnitBase* target = damage.DamagedUnit.GetUntilFreed();
    return target && target->UnitForce == UnitForce::Enemy && IsFromPlayersSide(damage) &&
           !dynamic_cast<BulletBase*>(damage.DamageSource.Get());
}

template <class Test>
bool IsAnyBoss(Test test) {
    return BattleManager::instance &&
           std::ranges::any_of(BattleManager::instance->BossUnitList,
                               [&](const Ref<UnitBase>& boss) { return boss && test(*boss); });
}

int AskedDamage() { return Truncate(PlayerUnit::Current()->HpMax() * AskedShareOfHp); }

}   // namespace

// --- No damage

NAM_1001_无伤::NAM_1001_无伤() : LastingMission(10) { skinPassiveSkillType = SkinPassiveSkillType::Master; }

void NAM_1001_无伤::OnStart() {
    LastingMission::OnStart();
    PlayerUnit::Current()->AddUnitEventListener(this);
}

void NAM_1001_无伤::OnStop() {
    if (Ref<PlayerUnit> player = PlayerUnit::Current()) player->RemoveUnitEventListener(this);
}

UnitEventReturnInfo NAM_1001_无伤::OnUnitDamage(const UnitDamageInfo&) {
    if (IsRunning()) ChangeStatus(MissionStatus::Restart);
    return {};
}

// --- Blows in a row

NAM_1002_砍砍砍::NAM_1002_砍砍砍() : CountedMission(7) {
    skinPassiveSkillType = SkinPassiveSkillType::Offensive;
}

void NAM_1002_砍砍砍::OnAnyUnitDamaged(const UnitDamageInfo& damage) {
    if (m_SingleLimitFlag || !IsBlowOnEnemy(damage)) return;
    m_SingleLimitFlag = true;
    m_ComboBreakTimer = 0;
    AddCount();
}

void NAM_1002_砍砍砍::OnUpdate(float deltaTime) {
    m_SingleLimitFlag = false;
    m_ComboBreakTimer += deltaTime;
}

bool NAM_1002_砍砍砍::CheckRestart() { return count > 0 && m_ComboBreakTimer >= LongestPauseInSeries; }

// --- Knocked flying

bool NAM_1003_倒地::IsAvailable() const {
    return IsAnyBoss([](const UnitBase& boss) { return boss.HpPercent() < 0.7f; });
}

void NAM_1003_倒地::OnPlayerEvent(PlayerEventType event, const std::any&) {
    if (event == PlayerEventType::HitFly) m_IsSucceed = true;
}

// --- Damage taken

NAM_1009_挨打::NAM_1009_挨打() : CountedMission(0) { skinPassiveSkillType = SkinPassiveSkillType::Actor; }

std::string NAM_1009_挨打::GetName() const {
    std::vector<std::string> wordings = Text::Split(Mission::GetName(), ';');
    return wordings.empty() ? "" : wordings[std::min(availableCount, wordings.size() - 1)];
}

std::string NAM_1009_挨打::GetDescription() const { return Format(Mission::GetDescription(), AskedDamage()); }

bool NAM_1009_挨打::IsAvailable() const { return PlayerUnit::Current()->HpPercent() > AskedShareOfHp; }

void NAM_1009_挨打::OnStart() {
    ++availableCount;
    targetCount = AskedDamage();
    CountedMission::OnStart();
}

void NAM_1009_挨打::OnPlayerEvent(PlayerEventType event, const std::any& detail) {
    if (event == PlayerEventType::Damaged && IsRunning())
        AddCount(std::any_cast<const UnitDamageInfo&>(detail).Damage);
}

// Nobody has to fall for the show: whoever has fewer hit points left than are still asked for is let off.
bool NAM_1009_挨打::CheckFailure() { return targetCount - count >= PlayerUnit::Current()->HpCurrent(); }

// --- Thrusts

NAM_1017_突刺::NAM_1017_突刺() : CountedMission(3) {
    audienceMissionDifficulty = AudienceMissionDifficulty::Medium;
    skinPassiveSkillType = SkinPassiveSkillType::Offensive;
}

void NAM_1017_突刺::OnStart() {
    CountedMission::OnStart();
    // Some swords make a whirling rush of it. An item in use may have hit boxes of its own.
    Ref<AtkActionController> blows = PlayerUnit::Current()->ActionManager()->GetAtkActionController();
    for (const char* name : {"Sting", "LuoXuanTuCi"}) {
        Ref<AtkHelperObj> thrust = blows->FindAtkObjWithName(name);
        int handler =
            thrust->OnAtkHelperObjSelectedEndEvent.Add(this, [this, thrust] { OnThrustEnded(*thrust); });
        thrusts.emplace_back(thrust, handler);
    }
}

void NAM_1017_突刺::OnStop() {
    for (const auto& [thrust, handler] : std::exchange(thrusts, {})) {
        if (thrust) thrust->OnAtkHelperObjSelectedEndEvent.Remove(handler);
    }
}

void NAM_1017_突刺::OnThrustEnded(const AtkHelperObj& thrust) {
    auto isEnemy = [](const Ref<UnitBase>& unit) { return unit && unit->UnitForce == UnitForce::Enemy; };
    if (IsRunning() && std::ranges::any_of(thrust.GetSelectorSelectedUnitList(), isEnemy)) AddCount();
}

// --- Blows in the air

NAM_1018_跳砍::NAM_1018_跳砍() : CountedMission(6) {
    audienceMissionDifficulty = AudienceMissionDifficulty::Hard;
    skinPassiveSkillType = SkinPassiveSkillType::Offensive;
}

bool NAM_1018_跳砍::IsAvailable() const {
    return IsAnyBoss([](const UnitBase& boss) {
        auto* core = dynamic_cast<const BossCoreBase*>(&boss);
        return core && core->CanStandOnHead();
    });
}

void NAM_1018_跳砍::OnAnyUnitDamaged(const UnitDamageInfo& damage) {
    if (IsRunning() && !PlayerUnit::Current()->IsOnGround() && !damage.isUsedDamage && IsBlowOnEnemy(damage))
        AddCount();
}

// --- Swings at nothing

NAM_1020_砍空气::NAM_1020_砍空气() : CountedMission(7) { skinPassiveSkillType = SkinPassiveSkillType::Actor; }

void NAM_1020_砍空气::OnStart() {
    CountedMission::OnStart();
    m_Flag = false;
}

void NAM_1020_砍空气::OnAnyUnitDamaged(const UnitDamageInfo& damage) {
    UnitBase* target = damage.DamagedUnit.GetUntilFreed();
    if (!IsRunning() || damage.isUsedDamage || !IsFromPlayersSide(damage)) return;
    if (!target || target->UnitForce == UnitForce::Npc) return;
    m_Flag = true;
    ChangeStatus(MissionStatus::Restart);
}

void NAM_1020_砍空气::OnPlayerEvent(PlayerEventType event, const std::any&) {
    if (event != PlayerEventType::AttackEnd || !IsRunning() || std::exchange(m_Flag, false)) return;
    AddCount();
    m_Timer = 0;
}

bool NAM_1020_砍空气::CheckRestart() { return m_Timer >= LongestPauseInSeries; }

// --- The drones

NAM_1025_瑞纳::NAM_1025_瑞纳() : CountedMission(5) { skinPassiveSkillType = SkinPassiveSkillType::Offensive; }

void NAM_1025_瑞纳::OnPlayerEvent(PlayerEventType event, const std::any&) {
    if (event == PlayerEventType::RenaAttackDamage) AddCount();
}
