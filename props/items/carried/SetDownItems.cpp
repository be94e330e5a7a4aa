#include "props/items/carried/SetDownItems.h"

#include "arena/audience/AudienceManager.h"
#include "battle/BattleManager.h"
#include "core/templates/BattlePrefabRepertory.h"
#include "core/util/CommonUtil.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/UnpausedTime.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "props/PickablePropManager.h"
#include "props/PropAddRigPower.h"
#include "units/addons/DropActions.h"
#include "units/models/UnitExtraModel.h"

REGISTER_COMPONENT(PropChestSkill) {}
REGISTER_COMPONENT(SlammedItemSkillBase) {}
REGISTER_COMPONENT(PropDrillSkill) {}
REGISTER_COMPONENT(PropFireworkSkill) {}
REGISTER_COMPONENT(Boss1BreakBoxSkill) {}
REGISTER_COMPONENT(PropFireworkItem) { Field("fx", &PropFireworkItem::fx); }
REGISTER_COMPONENT(Boss1BoxExplose) {
    Field("goldCount", &Boss1BoxExplose::goldNum);
    Field("force", &Boss1BoxExplose::exploseForce);
    Field("radius", &Boss1BoxExplose::exploseRadius);
    Field("center", &Boss1BoxExplose::explosePosition);
    Field("goldPlace", &Boss1BoxExplose::GoldPosition);
    Field("gold", &Boss1BoxExplose::GoldPrefab);
    Field("health", &Boss1BoxExplose::HpPrefab);
    Field("drift", &Boss1BoxExplose::RandomPowerPositionRadius);
}

static constexpr float SlamTime = 0.7f;   // seconds until what he has lifted is on the ground

// --- The chest

PropChestSkill::PropChestSkill() {
    SetTexts("宝箱", "随机获得一块武器部件", "宝箱");
    SetTimes(0.5f, 0, 1);
    IsTempRewardSkill = true;
    ExtraModelName = "ChestModel";
}

void PropChestSkill::OnStarting() {
    ItemSkillBase::OnStarting();
    m_PropChestItem =
        Instantiate(BattlePrefabRepertory::instance->propChest, Ahead(1), MasterUnit()->object->Rotation());
    AtEnd([this] { m_PropChestItem->Destroy(); });
}

void PropChestSkill::OnStartEffect() {
    constexpr float Rim = 0.7f;
    ItemSkillBase::OnStartEffect();
    ShineAt(m_PropChestItem);
    Vec3 place = m_PropChestItem->Position() + Up * Rim;
    int part = ChooseSwordPart();
    if (part == -1) return SpillGold(place);
    PickablePropManager::DropSwordPart(part, place, true);
    if (BattleManager::instance) BattleManager::instance->AddTempDropSwordPartID(part);
}

int PropChestSkill::ChooseSwordPart() {
    constexpr int FirstFamily = 302, LastFamily = 314;
    std::vector<int> parts;
    for (int family = FirstFamily; family <= LastFamily; ++family) {
        int part = UnitAction_DeadDropSwordPart::GetCanDropSwordPartID(family);
        if (part != -1) parts.push_back(part);
    }
    return parts.empty() ? -1 : Random::Pick(parts);
}

void PropChestSkill::SpillGold(const Vec3& place) {
    constexpr int Count = 20;
    constexpr float Scatter = 0.1f, Power = 5;
    Ref<SceneObject> gold = AudienceManager::instance ? AudienceManager::instance->GoldPropLevel3() : nullptr;
    for (int i = 0; gold && i < Count; ++i) {
        Vec3 offset{Random::Range(-Scatter, Scatter), Random::Range(-Scatter, Scatter), 0};
        PickablePropManager::instance->CreatePickableProp(gold, place + offset)
            ->object->Add<PropAddRigPower>()
            ->Power = Power;
    }
}

// --- Drill and firework

void SlammedItemSkillBase::OnStartEffect() {
    ItemSkillBase::OnStartEffect();
    ForbidActions();
    Hold(&PlayerWeaponHelper::box);
    m_PlayerAnimator->Play("ThrowBox");
}

PropDrillSkill::PropDrillSkill() {
    SetTexts("金刚石钻头",
             "使用后向地面砸钻头，钻头旋转变大，地面出现一个大坑。造成10%BOSS "
             "HP的伤害。钻头会一直插在地面，作为一个无法通过的障碍物。",
             "金刚石钻头");
    SetTimes(0, 0.8f, 0);
    ExtraModelName = "DrillModel";
}

void PropDrillSkill::OnEndding() {
    constexpr float ShareOfBoss = 0.1f;   // its blows add up to its attack
    auto drill =
        Instantiate<UnitBase>(BattlePrefabRepertory::instance->propDrill,
                              PlayerWeaponHelper()->box->Position(), MasterUnit()->object->Rotation());
    if (Ref<UnitBase> boss = RandomBoss())
        drill->ResetDefaultStatus(drill->StatusData.HpData, Truncate(ShareOfBoss * boss->HpMax()));
}

PropFireworkSkill::PropFireworkSkill() {
    SetTexts("烟花", "使观众兴奋的烟花", "烟花");
    SetTimes(0, 0, SlamTime);
    IsTempRewardSkill = true;
    ExtraModelName = "FireworkModel";
}

void PropFireworkSkill::OnStartEffect() {
    constexpr float Reach = 2, m_IncreaseAudienceExcitementAmount = 15;
    SlammedItemSkillBase::OnStartEffect();
    // The item may be gone a moment before.
    auto light = [place = Ahead(Reach), rotation = MasterUnit()->object->Rotation()] {
        Instantiate(BattlePrefabRepertory::instance->propFirework, place, rotation);
        if (!AudienceManager::instance) Log::Error("无法更改观众情绪值");
        Excite(m_IncreaseAudienceExcitementAmount);
    };
    Timers::AfterUnpaused(SlamTime, light, MasterUnit());
}

Routine PropFireworkItem::Burn() {
    constexpr float Fuse = 1, Lifetime = 5;   // real seconds
    co_await UnpausedSeconds(Fuse);
    Sound::Post("Play_Scene_BlowFire", object);
    fx->SetActive(true);
    co_await UnpausedSeconds(Lifetime - Fuse);
    object->Destroy();
}

// --- The box

Boss1BreakBoxSkill::Boss1BreakBoxSkill() {
    SetTimes(0, 1, 0);
    CommentaryPropName = "Bag";
    ExtraModelName = "ExploseBox";
}

void Boss1BreakBoxSkill::OnStartEffect() {
    SlammedItemSkillBase::OnStartEffect();
    ForbidAttacks();
    if (!ExtraModel) return;
    StartRoutine(CommonUtil::DelayDoAction(
        SlamTime, [this] { ExtraModel->object->GetBelow<Boss1BoxExplose>()->Explose(); }));
}

void Boss1BoxExplose::Explose() {
    constexpr float HealthWaits = 1;   // seconds
    Log::Info("Box Explose");
    Sound::Post("Play_BOSS_PartBreak", object);
    for (const Ref<SceneObject>& board : object->Children()) {
        Ref<Body> body = board->Get<Body>();
        if (!body) continue;
        board->SetParent(nullptr);
        board->Get<Collider>()->SetTrigger(false);
        body->isKinematic = false;
        body->useGravity = true;
        body->AddExplosion(exploseForce, explosePosition->Position(), exploseRadius);
    }
    for (int i = 0; i < goldNum; ++i) ThrowOut(GoldPrefab);
    ThrowOut(HpPrefab)->Get<PickableProp>()->DelayPickableTime = HealthWaits;
}

Ref<SceneObject> Boss1BoxExplose::ThrowOut(Ref<SceneObject> original) {
    GoldPosition->SetPosition(GoldPosition->Position() + Random::InSphere() * RandomPowerPositionRadius);
    Ref<PickableProp> prop =
        PickablePropManager::instance->CreatePickableProp(original, GoldPosition->Position());
    prop->Rig()->AddExplosion(exploseForce, explosePosition->Position(), exploseRadius);
    return prop->object;
}
