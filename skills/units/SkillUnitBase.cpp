/*
 * Takes a skill unit from its template through showing and hiding to removal, and tells the
 * listeners on its object about these steps. A unit starts out hidden, since creation ends by
 * switching it off. Show and Hide do nothing when the object is already in that state. WorkEnd
 * closes a piece of work and then hides or removes the unit as its two flags say.
 */
#include "skills/units/SkillUnitBase.h"

#include "core/util/CommonUtil.h"
#include "engine/Log.h"
#include "engine/Templates.h"
#include "engine/sound/Sound.h"
#include "player/effects/EffectFactory.h"
#include "skills/units/SimpleSkillUnitBase.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(SkillUnitBase) {
    Field("EffectOnHide", &SkillUnitBase::EffectOnHide);
    Field("hideAudio", &SkillUnitBase::hideAudio);
    Field("SfxOnHide", &SkillUnitBase::SfxOnHide);
    Field("RemoveOnWorkEnd", &SkillUnitBase::RemoveOnWorkEnd);
    Field("HideOnWorkEnd", &SkillUnitBase::HideOnWorkEnd);
    Operation("WorkEnd", &SkillUnitBase::WorkEnd);
}
REGISTER_COMPONENT(SimpleSkillUnitBase) {}

Ref<SkillUnitBase> SkillUnitBase::GetSkillUnit(const std::string& skillUnitName) {
    if (skillUnitName.empty()) Log::Warning("skillUnitName is null");
    return Instantiate<SkillUnitBase>("SkillUnit/" + skillUnitName, Zero);
}

void SkillUnitBase::OnCreate() {
    // Subclasses set up their hooks here, before the listeners hear of Init.
    OnAwake();
    ListenerList = object->GetAll<ISkillUnitBaseListener>();
    TriggerListener(SkillUnitEventType::Init);
    object->SetActive(false);
}

void SkillUnitBase::TriggerListener(SkillUnitEventType eventType) {
    // Goes from last to first, so a listener that drops out during its own event shifts none of
    // those still to be told. The test comes before the decrement, so an empty list makes no pass.
    for (size_t i = ListenerList.size(); i-- > 0;) {
        if (ListenerList[i]) ListenerList[i]->OnSkillUnitEvent(eventType);
    }
}

void SkillUnitBase::Show() {
    if (object->IsActive()) return;
    TriggerListener(SkillUnitEventType::Show);
    object->SetActive(true);
}

void SkillUnitBase::Hide(float time, std::function<void()> callback) {
    if (!object->IsActive()) return;
    if (time == 0) return HideNow(callback);
    // Waits in real time, so slowed game time doesn't stretch the delay. The callback is copied
    // because it outlives this call.
    StartRoutine(
        CommonUtil::DelayDoActionWithRealTimeCoroutine(time, [this, callback] { HideNow(callback); }));
}

void SkillUnitBase::HideNow(const std::function<void()>& callback) {
    // Listeners are told while the object is still on.
    TriggerListener(SkillUnitEventType::Hide);
    object->SetActive(false);
    if (!EffectOnHide.empty()) {
        if (Ref<EffectBase> effect = EffectFactory::CreateEffect(EffectOnHide)) effect->SetToTarget(object);
    }
    Sound::Post(hideAudio, object);
    if (callback) callback();
}

void SkillUnitBase::Remove(bool waitCompleteOnWorkingState) {
    if (waitCompleteOnWorkingState && IsWorking()) {
        // Only puts the removal off: WorkEnd sees the flag and calls Remove again.
        RemoveOnWorkEnd = true;
        return;
    }
    TriggerListener(SkillUnitEventType::Remove);
    object->Destroy();
}

void SkillUnitBase::WorkEnd() {
    OnWorkEndAction();
    // Hiding has to come first, as Remove destroys the object that it works on.
    if (HideOnWorkEnd) Hide();
    if (RemoveOnWorkEnd) Remove();
}
