#include "props/items/carried/HeldUpItems.h"

#include "arena/requests/AudienceMissionManager.h"
#include "arena/stage/AdBoardContainer.h"
#include "arena/stage/ArenaManager.h"
#include "core/config/TimeScaleKeyConfig.h"
#include "engine/Scenes.h"
#include "engine/animation/Animator.h"
#include "engine/sound/Sound.h"
#include "player/effects/EffectFactory.h"
#include "props/PickableProp.h"
#include "props/actions/GoldActions.h"

REGISTER_COMPONENT(HeldUpItemSkillBase) {}
REGISTER_COMPONENT(PropFishEggFishSkill) {}
REGISTER_COMPONENT(PropMagnetSkill) {}
REGISTER_COMPONENT(PropMissionBoardSkill) {}
REGISTER_COMPONENT(Prop_AddBossCommentaryDeskAntennaSkill) {}

void HeldUpItemSkillBase::SetThing(const char* name, const char* description, const char* model,
                                   const char* timeKey) {
    SetTexts(name, description, name);
    SetTimes(0, 0.7f, 0);
    IsTempRewardSkill = true;
    ExtraModelName = model;
    timeScaleKey = timeKey;
}

void HeldUpItemSkillBase::OnStartEffect() {
    ItemSkillBase::OnStartEffect();
    ForbidActions();
    if (timeScaleKey) ShowOff(timeScaleKey, SkillAffectLastTime);
    m_PlayerAnimator->Play("J3_Fans_Hold");
    Hold(&PlayerWeaponHelper::RightHand, anglesInHand);
    ShineAt(MasterUnit()->AttachPoints.Overhead);
}

PropFishEggFishSkill::PropFishEggFishSkill() {
    SetThing("鱼", "提升20%攻击力，同时身上散发恶臭", "FishEggFishModel",
             TimeScaleKeyConfig::PROP_FISHEGG_FISH);
}

void PropFishEggFishSkill::OnStartEffect() {
    constexpr float Share = 0.2f, SmellTime = 20;
    HeldUpItemSkillBase::OnStartEffect();
    auto bonus = std::make_shared<UnitAttributeNode>();
    bonus->Attack = Truncate(Share * static_cast<float>(MasterUnit()->UnitStatus().AttackMax));
    MasterUnit()->AddBuffNode(bonus);
    if (Ref<EffectBase> smell = EffectFactory::CreateEffect("FishSmell"))
        smell->SetToTarget(MasterUnit()->object, true).SetLifeTime(SmellTime);
    Sound::Post("Play_Player_PowerUp", MasterUnit()->object);
}

PropMagnetSkill::PropMagnetSkill() {
    SetThing("磁铁", "吸走场内所有金币", "MagnetModel", TimeScaleKeyConfig::PROP_MAGNET);
}

void PropMagnetSkill::OnStartEffect() {
    HeldUpItemSkillBase::OnStartEffect();
    DrawGold();
}

void PropMagnetSkill::DrawGold() const {
    for (const Ref<PropAction_AddGold>& gold : Scenes::FindAll<PropAction_AddGold>()) {
        gold->Get<PickableProp>()->SetMoveToTarget(MasterUnit()->object);
    }
}

PropMissionBoardSkill::PropMissionBoardSkill() {
    SetThing("任务板", "使用后立刻刷新两个观众要求", "MissionBoardModel",
             TimeScaleKeyConfig::PROP_MISSION_BOARD);
    anglesInHand = Upright;
}

void PropMissionBoardSkill::OnStartEffect() {
    HeldUpItemSkillBase::OnStartEffect();
    Ref<AudienceMissionManager> requests = AudienceMissionManager::instance;
    if (!requests) return;
    requests->RefreshTimedMissionImmediate();
    requests->RestartAudienceMissionManager();
}

Prop_AddBossCommentaryDeskAntennaSkill::Prop_AddBossCommentaryDeskAntennaSkill() {
    SetTimes(0, 1.5f, 0);
    ExtraModelName = "AntennaModel";
    anglesInHand = Upright;
}

void Prop_AddBossCommentaryDeskAntennaSkill::OnStartEffect() {
    HeldUpItemSkillBase::OnStartEffect();
    if (!ArenaManager::instance || !AdBoardContainer::instance) return;
    ArenaManager::instance->BoardsAttack(AdBoardContainer::instance->GetRandomPairOfAdBoard(),
                                         UnitForce::Player);
}
