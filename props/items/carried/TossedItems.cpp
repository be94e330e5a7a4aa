#include "props/items/carried/TossedItems.h"

#include "bosses/boss13/C1BossFloatCannon.h"
#include "bosses/boss6/Boss6FlyDisk.h"
#include "core/config/TimeScaleKeyConfig.h"
#include "core/templates/BattlePrefabRepertory.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/sound/Sound.h"
#include "props/PickablePropManager.h"
#include "props/PropAddRigPower.h"
#include "units/models/UnitExtraModel.h"

REGISTER_COMPONENT(SummonFloatCannonSkill) {}
REGISTER_COMPONENT(SummonBossCFloatCannonSkill) {}
REGISTER_COMPONENT(SummonBoss13FloatCannonSkill) {}
REGISTER_COMPONENT(Boss6FlyDiskSkill) {}
REGISTER_COMPONENT(PropRandomPropSkill) {}

// --- Float cannons

SummonFloatCannonSkill::SummonFloatCannonSkill() {
    SetTexts("召唤浮游炮", "召唤一个浮游炮", "A0");
    SetTimes(0.5f, 0.2f, 0);
    SkillCd = 60;
    ActiveConditionType.PermitActiveInSlience = true;
    CommentaryPropName = "Funnel";
    ExtraModelName = "FloatCannonModel";
}

void SummonFloatCannonSkill::OnStarting() {
    ItemSkillBase::OnStarting();
    ForbidActions();
    m_PlayerAnimator->Play("ThrowUpItem");
    Hold(&PlayerWeaponHelper::RightHand);
}

void SummonFloatCannonSkill::OnStartEffect() {
    ItemSkillBase::OnStartEffect();
    ShowOff(TimeScaleKeyConfig::PROP_FLOAT_CANNON, SkillAffectLastTime + SkillEndLastTime);
}

void SummonFloatCannonSkill::OnEndding() {
    BackHolder()->SetShowState(false);
    ShineAt(PlayerWeaponHelper()->RightHand);
}

void SummonBossCFloatCannonSkill::OnEndding() {
    SummonFloatCannonSkill::OnEndding();
    SummonManager::SummonUnit(MasterUnit(), BattlePrefabRepertory::instance->floatCannon, Position() + Up);
}

SummonBoss13FloatCannonSkill::SummonBoss13FloatCannonSkill() {
    SetTimes(0, 0.59f, 0.75f);
    ExtraModelName = "Boss13FloatCannonModel";
}

void SummonBoss13FloatCannonSkill::OnEndding() {
    constexpr float Lifetime = 10;   // scaled seconds
    SummonFloatCannonSkill::OnEndding();
    auto cannon = SummonManager::SummonUnit(MasterUnit(), BattlePrefabRepertory::instance->boss13FloatCannon,
                                            Position() + Up);
    cannon->SetEnabled(true);
    cannon->Get<C1BossFloatCannon>()->Init();
    auto expire = [cannon] {
        if (cannon->IsAlive()) cannon->SetDead();
    };
    Timers::After(Lifetime, expire, cannon);
}

// --- The disk

Boss6FlyDiskSkill::Boss6FlyDiskSkill() {
    SetTimes(0, 1, 0);
    CommentaryPropName = "Frisbee";
    ExtraModelName = "FlyDiskModel";
}

void Boss6FlyDiskSkill::OnStartEffect() {
    constexpr float TurnTime = 0.1f;
    ItemSkillBase::OnStartEffect();
    if (Ref<UnitBase> boss = RandomBoss()) MasterUnit()->FaceToTarget(boss->object, TurnTime);
    m_PlayerAnimator->Play("Boss6FlyDiskSkill");
    Hold(&PlayerWeaponHelper::RightHand);
    ForbidActions();
    StartRoutine(Throw());
}

Routine Boss6FlyDiskSkill::Throw() {
    constexpr float WindUp = 0.5f;
    co_await Seconds(WindUp);
    BackHolder()->SetShowState(false);
    Sound::Post("Play_BOSS6_ThrowDisk", object);
    Instantiate<Boss6FlyDisk>("Models/FlyDisk", MasterUnit()->Position(), MasterUnit()->object->Rotation())
        ->StartFlyAttack();
}

// --- The surprise

PropRandomPropSkill::PropRandomPropSkill() {
    SetTexts("随机道具", "随机扔出一种道具", "随机道具");
    IsTempRewardSkill = true;
}

void PropRandomPropSkill::OnStartEffect() {
    constexpr float Upward = 5, Aside = 2;
    ItemSkillBase::OnStartEffect();
    Ref<PickablePropManager> props = PickablePropManager::instance;
    std::vector<Ref<PickableProp>> choice = props->AllAudienceThrowPropList;
    std::erase_if(choice, [](const Ref<PickableProp>& prop) { return prop->Get<PropRandomPropSkill>(); });
    if (choice.empty()) return;
    Ref<SceneObject> overhead = MasterUnit()->AttachPoints.Overhead;
    Ref<PickableProp> surprise =
        props->CreatePickableProp(Random::Pick(choice)->object, overhead->Position());
    surprise->object->Add<PropAddRigPower>()->SetPower(Upward, Aside, true);
    ShineAt(overhead);
    Sound::Post("Play_Item_Pop", object);
}
