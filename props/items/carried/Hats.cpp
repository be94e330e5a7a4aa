#include "props/items/carried/Hats.h"

#include "core/config/TimeScaleKeyConfig.h"
#include "engine/animation/Animator.h"
#include "player/PlayerManager.h"
#include "units/models/UnitExtraModel.h"

REGISTER_COMPONENT(HatSkillBase) {}
REGISTER_COMPONENT(J1BossHatSkill) {}
REGISTER_COMPONENT(Boss5HatBrownSkill) {}
REGISTER_COMPONENT(Boss5HatGreenSkill) {}
REGISTER_COMPONENT(EasterEggHatGreenSkill) {}

void HatSkillBase::SetHat(const char* model, Anchor onHead, const char* timeKey) {
    SetTimes(0, 0.6f, 0);
    CommentaryPropName = "Hat";
    ExtraModelName = model;
    worn = onHead;
    timeScaleKey = timeKey;
}

void HatSkillBase::OnStarting() {
    ItemSkillBase::OnStarting();
    ForbidActions();
}

void HatSkillBase::OnStartEffect() {
    ItemSkillBase::OnStartEffect();
    ShowOff(timeScaleKey, SkillAffectLastTime);
    Hold(&PlayerWeaponHelper::RightHand);
    m_PlayerAnimator->Play(pose);
}

// The slow motion of a part that breaks meanwhile holds his hands, but not the end of the show.
void HatSkillBase::OnEndding() {
    if (!isOnHead) OnKeyEventHatOnHead();
}

void HatSkillBase::OnKeyEventHatOnHead() {
    isOnHead = true;
    BackHolder()->SetShowState(false);
    PlaceOf(worn)->SetActive(true);
    ShineAt(PlaceOf(worn));
    if (excitement > 0) Excite(excitement);
}

J1BossHatSkill::J1BossHatSkill() {
    SetHat("BillHat", &PlayerWeaponHelper::hat, TimeScaleKeyConfig::PROP_BOSS_J1_HAT);
}

Boss5HatBrownSkill::Boss5HatBrownSkill() {
    SetTexts("棕帽子");
    SetHat("BillHatBrown", &PlayerWeaponHelper::hatBrown, TimeScaleKeyConfig::PROP_HAT_BROWN);
}

Boss5HatGreenSkill::Boss5HatGreenSkill() {
    SetTexts("绿帽子");
    SetHat("BillHatGreen", &PlayerWeaponHelper::hatGreen, TimeScaleKeyConfig::PROP_BOSS_5_HAT_GREEN);
}

EasterEggHatGreenSkill::EasterEggHatGreenSkill() {
    SetHat("BillHatGreen", &PlayerWeaponHelper::hatGreen, TimeScaleKeyConfig::PROP_HAT_GREEN);
    SkillAffectLastTime = 0.57f;
    CommentaryPropName = "GreenHat";
    pose = "EasterEggGreenHatSkill";
    excitement = 0;
}

void EasterEggHatGreenSkill::OnStartEffect() {
    HatSkillBase::OnStartEffect();
    PlayerManager::TriggerPlayerEvent(PlayerEventType::UseEasterEggItem, std::string("HatGreenSkill"));
}
