#pragma once

#include "core/util/IDescriptor.h"
#include "engine/Event.h"

#include <any>
#include <string>

class SceneObject;
enum class PlayerEventType;
struct UnitDamageInfo;

enum class MissionType { Normal = 0, Timed = 1 };

// A row of cfg_AudienceMissionData.
struct MissionInfo {
    int id = 0;
    std::string nameKey, descriptionKey, countDescriptionKey;
};

// Something that the player is asked to do. One object serves all runs of its kind in a battle; a kind overrides
// the hooks, and whoever shows it listens to the events.
class Mission : public Referable, public IDescriptor {
public:
    enum class MissionStatus { Inactive = 0, Running = 1, Restart = 2, Success = 3, Failure = 4 };
    static constexpr int INVALID_ID = -1;

    // 1001 of "NAM_1001_无伤"; INVALID_ID and a warning for a name without a number.
    static int IdOfClass(const std::string& className);

    int m_ID = INVALID_ID;
    MissionType type = MissionType::Normal;
    MissionInfo info;

    // All of them lose their listeners when it is stopped.
    Event<> onStarted, onReset, onSucceed, onFailed, onStopped;
    Event<float> onUpdate;   // with the timer
    Event<const std::string&> onCountDescriptionUpdate;

    MissionStatus Status() const { return status; }
    bool IsRunning() const { return status == MissionStatus::Running && !isHeld; }
    bool HasEnded() const { return status == MissionStatus::Success || status == MissionStatus::Failure; }
    float Timer() const { return m_Timer; }   // seconds since it began or began again

    void Start();
    void Update(float deltaTime);
    void Stop();
    void SetHeld(bool held);   // nothing counts until it is let go
    void ChangeStatus(MissionStatus newStatus);
    void UpdateCountDescriptionUI();

    std::string GetName() const override;
    std::string GetDescription() const override;
    virtual std::string GetOriginCountDescription() const;
    virtual std::string GetCountDescription() const;   // with the timer, unless a kind counts something else
    std::string GetHint() const;                       // the same in other words; may be empty
    virtual Ref<SceneObject> Goal() const { return nullptr; }   // where it is met, unless that bears a mark
    virtual bool IsAvailable() const { return true; }
    virtual void OnInit() {}   // whenever the manager begins to run

protected:
    virtual void OnReset() { m_Timer = 0; }   // before each start too
    virtual void OnStart() {}
    virtual void OnUpdate(float /*deltaTime*/) {}
    virtual void OnSuccess();
    virtual void OnFailure() {}
    virtual void OnStop() {}
    virtual bool CheckSuccess() { return false; }
    virtual bool CheckFailure() { return false; }
    virtual bool CheckRestart() { return false; }

    // From its start until it is stopped, which is some time after it has ended.
    virtual void OnPlayerEvent(PlayerEventType /*event*/, const std::any& /*detail*/) {}
    virtual void OnAnyUnitDamaged(const UnitDamageInfo& /*damage*/) {}

    float m_Timer = 0;

private:
    void SetListening(bool listens);
    void HearPlayer(PlayerEventType event, const std::any& detail, const std::any&);

    MissionStatus status = MissionStatus::Inactive;
    bool isHeld = false;
};
