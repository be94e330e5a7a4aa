#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

#include <functional>
#include <string>
#include <vector>

class UnitBase;

enum class SkillUnitEventType { Init = 0, Show = 1, Hide = 2, Remove = 3, StartWork = 4, StopWork = 5 };

// For components on a skill unit's object that follow its life.
class ISkillUnitBaseListener {
public:
    virtual void OnSkillUnitEvent(SkillUnitEventType eventType) = 0;
    virtual ~ISkillUnitBaseListener() = default;
};

// What works and tells when it has finished.
class ISkillUnit {
public:
    virtual bool IsWorking() const = 0;
    virtual void WorkEnd() = 0;
    virtual ~ISkillUnit() = default;
};

// The thing that does the visible work of a skill: a gun, a launcher, a flame. It is off until it is shown.
//
//     Ref<SkillUnitBase> gun = SkillUnitBase::GetSkillUnit("CannonSkillUnit");
//     gun->SetIn(unit);
//     gun->OnWorkEndAction.Add(this, &Cannon::OnFired);
//     gun->Show();
//     gun->StartWork();
class SkillUnitBase : public Component, public ISkillUnit {
public:
    std::string EffectOnHide;   // of the effect pool; stays where the unit was
    std::string hideAudio;
    std::string SfxOnHide;   // unread: hideAudio is played
    bool RemoveOnWorkEnd = false;
    bool HideOnWorkEnd = false;

    Ref<UnitBase> MasterUnit;
    Event<> OnWorkEndAction;

    // A copy of the template "SkillUnit/<name>" at the world's origin; none and a log line without one.
    static Ref<SkillUnitBase> GetSkillUnit(const std::string& skillUnitName);

    virtual void SetIn(Ref<UnitBase> master) { MasterUnit = master; }
    virtual void Show();
    // After real seconds. The callback is not called for a unit that is hidden already.
    virtual void Hide(float time = 0, std::function<void()> callback = {});
    virtual void Remove(bool waitCompleteOnWorkingState = false);

    virtual void StartWork() { TriggerListener(SkillUnitEventType::StartWork); }
    virtual void StopWork() { TriggerListener(SkillUnitEventType::StopWork); }
    void WorkEnd() override;   // the unit has finished by itself
    bool IsWorking() const override { return false; }

    virtual void OnAwake() {}
    void OnCreate() override;

protected:
    void TriggerListener(SkillUnitEventType eventType);

private:
    void HideNow(const std::function<void()>& callback);

    std::vector<Ref<ISkillUnitBaseListener>> ListenerList;
};
