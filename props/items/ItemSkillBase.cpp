#include "props/items/ItemSkillBase.h"

#include "arena/audience/AudienceManager.h"
#include "battle/BattleManager.h"
#include "battle/TimeInFight.h"
#include "bosses/BossControllerBase.h"
#include "core/util/EngineExtendAPI.h"
#include "player/camera/CameraController.h"
#include "player/effects/EffectFactory.h"
#include "skills/SkillManager.h"
#include "skills/player/Action_Attack.h"
#include "skills/player/Action_Dash.h"
#include "units/actions/ActionManagerBase.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/models/UnitExtraModel.h"

REGISTER_COMPONENT(ItemSkillBase) {}

void ItemSkillBase::SetTexts(std::string name, std::string description, std::string icon) {
    SkillName = std::move(name);
    SkillDesc = std::move(description);
    SkillIcon = std::move(icon);
}

void ItemSkillBase::SetTimes(float start, float affect, float end) {
    SkillStartLastTime = start;
    SkillAffectLastTime = affect;
    SkillEndLastTime = end;
}

// --- The end

void ItemSkillBase::OnEndSkill() {
    bool wasInUse = isPlayingSkill;
    PropSkillBase::OnEndSkill();
    if (wasInUse) Remove();
}

void ItemSkillBase::OnRemove() {
    GiveBack();
    PropSkillBase::OnRemove();
}

void ItemSkillBase::GiveBack() {
    StopAllRoutines();
    while (!debts.empty()) {
        std::function<void()> giveBack = std::move(debts.back());
        debts.pop_back();
        giveBack();
    }
}

// --- What lasts until then

void ItemSkillBase::Raise(BaseCountState& state) {
    state.SetState(true);
    AtEnd([&state] { state.SetState(false); });
}

void ItemSkillBase::ForbidActions() {
    MasterUnit()->ForbidUnitAllActionState(true);
    AtEnd([this] { MasterUnit()->ForbidUnitAllActionState(false); });
}

void ItemSkillBase::ForbidAttacks() {
    Ref<Action_Attack> attack = MasterSkillManager()->FindSkill<Action_Attack>();
    if (!attack) return;
    attack->canAttack = false;
    AtEnd([attack] {
        if (attack) attack->canAttack = true;
    });
}

void ItemSkillBase::DashWithoutAnimation() {
    Ref<Action_Dash> dash = MasterSkillManager()->FindSkill<Action_Dash>();
    if (!dash) return;
    dash->canEnterAnimationState = false;
    AtEnd([dash] {
        if (dash) dash->canEnterAnimationState = true;
    });
}

void ItemSkillBase::RaiseAnimatorBool(const char* name) {
    m_PlayerAnimator->SetBool(name, true);
    AtEnd([this, name] { m_PlayerAnimator->SetBool(name, false); });
}

void ItemSkillBase::Show(Anchor anchor) {
    PlaceOf(anchor)->SetActive(true);
    AtEnd([this, anchor] { PlaceOf(anchor)->SetActive(false); });
}

void ItemSkillBase::Hold(Anchor anchor, const Vec3& angles) {
    if (!ExtraModel) return;
    ExtraModel->object->SetParent(PlaceOf(anchor), Keep::Nothing);
    ExtraModel->object->SetLocalEuler(angles);
    ExtraModel->object->SetActive(true);
    AtEnd([this] { BackHolder()->ResetCurrentModelPosition(); });
}

void ItemSkillBase::ShowOff(const char* timeScaleKey, float closeUpTime) {
    constexpr float Slow = 0.3f;
    EngineExtendAPI::AddChangeTimeScaleExcept(TimeManager::instance, "Player", timeScaleKey, Slow, false, 0);
    AtEnd([timeScaleKey] {
        Time::SetScale(1);
        EngineExtendAPI::RemoveChangeTimeScaleExcept(TimeManager::instance, "Player", timeScaleKey, false, 0);
    });
    useUnscaledTime = true;   // it doesn't last longer for that
    StartRoutine(SlowBossesMinds(Slow));
    if (CameraController::instance)
        CameraController::instance->ZoomInCameraShortTime(0, MasterUnit()->object,
                                                          closeUpTime * Time::Scale());
}

// They go by the engine's clock: a blow would come before the body has shown it.
Routine ItemSkillBase::SlowBossesMinds(float scale) {
    while (true) {
        TimeInFight::KeepSlow(scale);
        co_await EndOfFrame();
    }
}

// --- Around it

Ref<AtkHelperObj> ItemSkillBase::HitBox(const std::string& name) const {
    return MasterUnit()->ActionManager()->GetAtkActionController()->FindAtkObjWithName(name);
}

Ref<UnitBase> ItemSkillBase::RandomBoss() {
    Ref<BossControllerBase> boss =
        BattleManager::instance ? BattleManager::instance->GetRandomBoss() : nullptr;
    return boss ? boss->Get<UnitBase>() : nullptr;
}

void ItemSkillBase::Excite(float count) {
    if (AudienceManager::instance) AudienceManager::instance->ChangeExciteCount(count);
}

void ItemSkillBase::ShineAt(Ref<SceneObject> place) {
    if (Ref<EffectBase> shine = EffectFactory::CreateEffect("ItemShine")) shine->SetToTarget(place);
}
