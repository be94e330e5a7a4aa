/*
 * Holds the skills of one unit and decides which of them may be cast. SetIn binds the unit and
 * collects the skills that already lie below the object; until they are collected, OnUpdate does
 * nothing. After that each frame polls the buttons of active skills and counts down cooldowns, and
 * both can lead to StartCastSkill, where MayCast decides. currentCastingSkill is the one in the
 * foreground; auto passives run beside it without taking its place. Calls into skills may change
 * the list, so loops that make them use a copy or check their index again.
 */
#include "skills/SkillManager.h"

#include "engine/Log.h"
#include "player/input/PlayerInputManager.h"
#include "props/PropSkillBase.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/StateBuffs.h"
#include "skills/player/Action_Dash.h"
#include "units/UnitBase.h"

#include <algorithm>

REGISTER_COMPONENT(SkillManager) {
    Field("SkillContent", &SkillManager::SkillContent);
    Field("IsSkillNoCD", &SkillManager::IsSkillNoCD);
    Operation("InterruptCurrentSkill", &SkillManager::InterruptCurrentSkill);
    Operation("RefreshAllSkill", &SkillManager::RefreshAllSkill);
}

void SkillManager::SetIn(Ref<UnitBase> unit) {
    // As long as a unit is set, further calls are ignored, even with a different unit.
    if (MasterUnit) return;
    IsSkillNoCD = false;
    MasterUnit = unit;
    if (!SkillContent) SkillContent = object;
    InitSkills();
}

void SkillManager::InitSkills() {
    if (hasInit) return;
    skills = object->GetAllBelow<SkillBase>();
    // SetMasterMgr runs each skill's OnInit, which may add or remove skills, so the loop needs its
    // own copy.
    std::vector<Ref<SkillBase>> found = skills;
    for (const Ref<SkillBase>& skill : found) {
        skill->IsDefaultSkill = true;
        skill->SetMasterMgr(this);
    }
    hasInit = true;
}

// --- Adding and removing

Ref<SkillBase> SkillManager::AddSkill(const Type& skillType, bool removeSamePositionSkill) {
    if (!skillType.Is<SkillBase>()) {
        Log::Error(Describe(), ": ", skillType.Name(), " is no skill");
        return nullptr;
    }
    Ref<SkillBase> skill = static_cast<SkillBase*>(SkillContent->Add(skillType).Get());
    // The skill is built first and judged afterwards, because LimitOne is a field of the instance.
    // If it is refused, the overload destroys it again.
    AddSkill(skill, removeSamePositionSkill);
    return skill;
}

Ref<SkillBase> SkillManager::AddSameSkill(Ref<SkillBase> skill, bool removeSamePositionSkill) {
    return AddSkill(skill->GetType(), removeSamePositionSkill);
}

Ref<SkillBase> SkillManager::AddSameSkill(const Type& skillType, bool removeSamePositionSkill) {
    return AddSkill(skillType, removeSamePositionSkill);
}

void SkillManager::AddSkill(Ref<SkillBase> skill, bool removeSamePositionSkill) {
    bool isHeld = std::any_of(skills.begin(), skills.end(), [&](const Ref<SkillBase>& other) {
        return other && other != skill && &other->GetType() == &skill->GetType();
    });
    if (skill->LimitOne && isHeld) {
        Log::Warning(skill->SkillName, " ：该技能不允许重复/已经被自动删除");
        skill->Destroy();
        return;
    }
    // Hidden skills all have the button None; without this exception each new one would push out
    // another.
    if (removeSamePositionSkill && !skill->IsHiddenSkill()) {
        if (Ref<SkillBase> former = GetSkillWithSkillHotButton(skill->skillHotButton)) {
            former->RemoveAction();
            std::erase(skills, former);
        }
    }
    // Listeners hear of a new skill before it is in the list and before it has a manager, so they
    // can't get at its unit through it yet.
    OnSkillAdded(skill);
    skills.push_back(skill);
    skill->SetMasterMgr(this);
}

void SkillManager::RemoveSkill(Ref<SkillBase> skill) {
    // A skill stays tied to its manager after it has been removed, so a second Remove ends here
    // and does nothing.
    if (!skill || std::find(skills.begin(), skills.end(), skill) == skills.end()) return;
    OnSkillRemoved(skill);
    skill->RemoveAction();
    std::erase(skills, skill);
}

// Takes the first skill of this type or of one derived from it, and only that one. FindSkill, in
// contrast, wants exactly the given class.
void SkillManager::RemoveSkill(const Type& type) {
    auto isOfType = [&](const Ref<SkillBase>& skill) { return skill && skill->GetType().Is(type); };
    auto found = std::ranges::find_if(skills, isOfType);
    if (found != skills.end()) RemoveSkill(*found);
}

void SkillManager::RemoveAll() {
    std::vector<Ref<SkillBase>> all = skills;
    for (const Ref<SkillBase>& skill : all) RemoveSkill(skill);
}

// --- Look-ups

Ref<SkillBase> SkillManager::GetSkillWithSkillHotButton(SkillHotButton hotButton) const {
    for (const Ref<SkillBase>& skill : skills) {
        if (skill && skill->skillHotButton == hotButton) return skill;
    }
    return nullptr;
}

Ref<SkillBase> SkillManager::FindSkill(const Type& type) const {
    for (const Ref<SkillBase>& skill : skills) {
        if (skill && &skill->GetType() == &type) return skill;
    }
    return nullptr;
}

Ref<SkillBase> SkillManager::FindSkill(std::string_view typeShortName) const {
    const Type* type = Type::Find(typeShortName);
    if (!type) Log::ErrorOnce("there is no skill '" + std::string(typeShortName) + "'");
    return type ? FindSkill(*type) : nullptr;
}

bool SkillManager::IsHoldTempRewardSkill() const {
    return std::any_of(skills.begin(), skills.end(),
                       [](const Ref<SkillBase>& skill) { return skill && skill->IsTempRewardSkill; });
}

// --- Casting

bool SkillManager::StartCastSkill(Ref<SkillBase> skill) {
    if (!skill || !MayCast(*skill)) return false;
    // An auto passive reports false although it has started: true means that the skill has become
    // the current one.
    if (skill->IsAutoPassiveSkill) {
        skill->StartSkill();
        return false;
    }
    // Both must agree, the running skill to be interrupted and the new one to interrupt. Otherwise
    // the older run goes on in the background and merely loses its place as the current one.
    if (IsCasting() && currentCastingSkill->InterruptType.InterruptByNewSkillOrder &&
        skill->InterruptType.InterruptPerviousSkill) {
        InterruptCurrentSkill();
    }
    // Set before StartSkill, because a skill without phase lengths ends inside that call.
    // OnCastSkillEnd must then find it here, or the place would stay taken by a skill that is
    // over.
    currentCastingSkill = skill;
    skill->StartSkill();
    return true;
}

// CheckAvailable asks for the skill's own needs, this for the state of the unit and the skill
// being cast. During a cast the current skill must allow others and the new one must permit it
// too, which also goes for auto passives. A skill can't be cast over itself.
bool SkillManager::MayCast(SkillBase& skill) const {
    auto* prop = CastComponent<PropSkillBase>(&skill);
    if (prop && prop->isPlayingSkill) return false;
    if (MasterUnit->IsDead()) return false;
    const SkillActiveConditionType& permits = skill.ActiveConditionType;
    if (IsCasting()) {
        if (currentCastingSkill.Get() == &skill || !currentCastingSkill->AllowNewSkillEndSelf) return false;
        if (!permits.PermitActiveInOtherSkill) return false;
    }
    if (MasterUnit->ForbidCastSkillWhileSilenceState.IsActive() && !permits.PermitActiveInSlience) {
        return false;
    }
    if (MasterUnit->ForbidCastSkillState.IsActive()) return false;
    return permits.PermitActiveInStun || !MasterUnit->BuffManager()->ContainsBuff<Buff_Stun>();
}

// Needs a current skill, so ask IsCasting first, as StartCastSkill does.
void SkillManager::InterruptCurrentSkill() {
    Log::Info(currentCastingSkill->SkillName, "Interrupt");
    currentCastingSkill->ForceInterrupt();
}

void SkillManager::InterruptAllSkills() {
    std::vector<Ref<SkillBase>> all = skills;
    for (const Ref<SkillBase>& skill : all) {
        // Reaches passives and overtaken runs as well. Skills at rest are left out, since
        // ForceInterrupt would fire their end event.
        if (skill && skill->State != SkillBase::SkillRunningState::Ready) skill->ForceInterrupt();
    }
    // Usually empty by now, but an overridden interrupt hook need not reach OnEndSkill.
    currentCastingSkill = nullptr;
}

void SkillManager::OnCastSkillEnd(Ref<SkillBase> castSkill) {
    // Passives and overtaken runs end here too and must not free a place that belongs to another
    // skill.
    if (castSkill == currentCastingSkill) currentCastingSkill = nullptr;
}

void SkillManager::RefreshAllSkill() {
    std::vector<Ref<SkillBase>> all = skills;
    for (const Ref<SkillBase>& skill : all) {
        if (skill) skill->RefreshSkillCd();
    }
}

// --- Each frame

// Skills come and go while they act, so the list is read anew at every place.
void SkillManager::OnUpdate() {
    if (!hasInit) return;
    // Goes from the back and checks the index again. If the last of 5 skills removes three, 3 and
    // 2 are passed over and the loop goes on at 1. A skill that is merely added lands behind the
    // index and waits for the next frame.
    for (size_t i = skills.size(); i-- > 0;) {
        if (i >= skills.size()) continue;
        Ref<SkillBase> skill = skills[i];
        if (!skill) continue;
        if (skill->SkillType == SkillType::Active) PollInput(*skill);
        // Counted after the polling, so a cooldown that ends now lets a button through from the
        // next frame on.
        if (skill) skill->UpdateCd(Time::Delta());
    }
}

void SkillManager::PollInput(SkillBase& skill) {
    int action = skill.PlayerActionID();
    if (action < 0) return;
    auto* dash = CastComponent<Action_Dash>(&skill);
    bool isForced = dash && dash->forceCasted;
    bool isPressed = isForced || PlayerInputManager::GetButtonDown(action);
    if (isPressed) {
        if (MasterUnit->IsAlive()) skill.OnKeyPressed();   // or it would tell the fallen what to do first
        skill.earlyPressLeft = 0;
    } else if (!IsWaiting(skill)) {
        return;
    }
    if (skill.CheckAvailable() && StartCastSkill(&skill)) {
        // One press gives at most one cast. Until then a waiting press is tried again each frame.
        skill.earlyPressLeft = 0;
    } else if (isPressed && !isForced && skill.KeepsEarlyPress()) {
        skill.earlyPressLeft = EarlyPress;
    }
    // Taken back whether or not the dash came about, so one request means one attempt.
    if (isForced) dash->forceCasted = false;
}

// Fingers are a little ahead of a landing or of the end of a cooldown.
bool SkillManager::IsWaiting(SkillBase& skill) {
    if (skill.earlyPressLeft <= 0) return false;
    // Counts real time, so slow motion doesn't stretch the wait.
    skill.earlyPressLeft -= Time::UnpausedDelta();
    // A press must not go off later, when the player gets control back.
    if (!PlayerInputManager::PlayerActionEnabled()) skill.earlyPressLeft = 0;
    return skill.earlyPressLeft > 0;
}
