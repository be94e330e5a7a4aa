#include "props/items/melee/ItemSwords.h"

#include "bosses/boss11/Boss11Controller.h"
#include "core/util/CommonUtil.h"
#include "engine/Scenes.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/physics/BoxCollider.h"
#include "player/PlayerUnit.h"
#include "units/hitboxes/AtkHelperObj.h"

REGISTER_COMPONENT(Prop_AddFlySwordSkill) {}
REGISTER_COMPONENT(Prop_AddHeavySwordSkill) {}
REGISTER_COMPONENT(Prop_AddLongSwordSkill) {}
REGISTER_COMPONENT(LightSwordSkill) {}
REGISTER_COMPONENT(LightSwordRedSkill) {}
REGISTER_COMPONENT(Boss13SwordSkill) {}

// --- Flying swords

void Prop_AddFlySwordSkill::OnStarting() {
    constexpr float EachSword = 0.3f, Gesture = 0.25f;   // seconds
    Ref<Boss11Controller> owner = Scenes::Find<Boss11Controller>();
    SkillAffectLastTime = EachSword * static_cast<float>(owner ? owner->FlySwordsWithPlayer() : 0) + Gesture;
    ItemSkillBase::OnStarting();
    boss = RandomBoss();
}

void Prop_AddFlySwordSkill::OnStartEffect() {
    ItemSkillBase::OnStartEffect();
    ForbidActions();
    m_PlayerAnimator->SetTrigger("IsUsingBoss11FlySword");
}

void Prop_AddFlySwordSkill::OnAffectingUpdate(float, float) {
    if (boss) MasterUnit()->FacePosition(boss->Position());
}

// --- The heavy sword

Prop_AddHeavySwordSkill::Prop_AddHeavySwordSkill() {
    SetTexts("巨大重剑");
    SetTimes(0, 2.5f, 0);
    ExtraModelName = "HeavySwordModel";
}

void Prop_AddHeavySwordSkill::OnStartEffect() {
    ItemSkillBase::OnStartEffect();
    ForbidActions();
    Hold(&PlayerWeaponHelper::RightHand);
    m_PlayerAnimator->Play("HeavySword_Attack");
}

void Prop_AddHeavySwordSkill::OnAffectingUpdate(float, float) {
    if (Ref<UnitBase> boss = RandomBoss()) MasterUnit()->FacePosition(boss->Position());
}

// --- The rapier

Prop_AddLongSwordSkill::Prop_AddLongSwordSkill() {
    SetTexts("细剑突刺");
    SetTimes(0, 3, 0);
    ExtraModelName = "LongSwordModel";
}

void Prop_AddLongSwordSkill::OnStartEffect() {
    ItemSkillBase::OnStartEffect();
    ForbidActions();
    Hold(&PlayerWeaponHelper::RightHand);
    StartRoutine(Lunge(RandomBoss()));
    AtEnd([this] { lunge.Kill(); });
}

Routine Prop_AddLongSwordSkill::Lunge(Ref<UnitBase> boss) {
    constexpr int Lunges = 5;
    constexpr float TurnTime = 0.1f, LungeTime = 0.5f, Way = 10, WallMargin = 1;
    Ref<UnitBase> player = MasterUnit();
    for (int i = 0; i < Lunges; ++i) {
        m_PlayerAnimator->Play("LongSword_Spike");
        if (boss) player->FaceToTarget(boss->object, TurnTime);
        co_await Seconds(TurnTime);
        HitBox("Boss11LongSword")->DoWork();
        // Nothing stops who is moved like this, not even the fence.
        Vec3 forward = player->object->Forward();
        float way = CommonUtil::CheckIfMovementHitWall(player->Position() + Up, forward, Way, WallMargin);
        lunge = Tween::MoveBy(player->object, forward * way, LungeTime);
        co_await Seconds(LungeTime);
    }
}

// --- Swords of light

LightSwordSkill::LightSwordSkill() {
    SetTexts("光剑斩", "光剑斩击", "亮剑挑衅");
    SetTimes(0, 0.2f, 0.5f);
    SkillCd = 60;
    ExtraModelName = "LightSwordModel";
}

LightSwordRedSkill::LightSwordRedSkill() {
    ExtraModelName = "LightSwordRedModel";
    tint = {1, 0, 0, 0.5f};
}

void LightSwordSkill::OnStartEffect() {
    ItemSkillBase::OnStartEffect();
    PlayerWeaponHelper()->lightSword->FindChild("Sword")->Get<MeshRenderer>()->SetColorProperty("_TintColor",
                                                                                                tint);
    Show(&PlayerWeaponHelper::lightSword);
    m_PlayerAnimator->Play("LightSword");
    ForbidActions();
}

void LightSwordSkill::OnEndding() { HitBox("LightSword")->DoWork(); }

// --- The giant sword

Boss13SwordSkill::Boss13SwordSkill() {
    SetTexts("巨剑", "巨剑", "巨剑");
    SetTimes(0, 0.2f, 0.5f);
    ExtraModelName = "Boss13SwordModel";
}

void Boss13SwordSkill::OnStartEffect() {
    ItemSkillBase::OnStartEffect();
    SwitchSword();
    m_PlayerAnimator->Play("J3_LightSwordAttackBoss13");
    ForbidActions();
}

void Boss13SwordSkill::SwitchSword() {
    constexpr float ExtraDamage = 0.5f;
    Ref<PlayerUnit> player = MasterUnit()->Get<PlayerUnit>();
    player->ShowOrHidePlayerSword(false);
    player->ShowOrHideBoss13Sword(true);
    for (const char* blow : {"A1", "A2", "A3", "A4", "A5", "A1Air", "A2Air", "A3Air"}) {
        Ref<BoxCollider> reach = HitBox(blow)->object->GetBelow<BoxCollider>(Which::All);
        reach->SetSize(reach->Size() * ColliderSizeMultiply);
    }
    auto bonus = std::make_shared<UnitAttributeNode>();
    bonus->ExtraDamageExcludeRenaFactor = ExtraDamage;
    player->AddBuffNode(bonus);
    ShineAt(PlayerWeaponHelper()->RightHand);
}

void Boss13SwordSkill::OnEndding() { HitBox("LightSword")->DoWork(); }
