// Lines of flowcharts that stage a scene: who may move, who looks where, whose turn it is.
#include "battle/rest/characters/NpcBase.h"
#include "battle/story/StoryTeller.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/data/Format.h"
#include "engine/flowcharts/Dialogs.h"
#include "engine/flowcharts/FlowCommand.h"
#include "engine/flowcharts/FlowTrigger.h"
#include "engine/flowcharts/Flowchart.h"
#include "engine/services/Service.h"
#include "engine/tween/Tween.h"
#include "frontend/BattleResultRewardDetailPanel.h"
#include "player/input/PlayerInputManager.h"
#include "ui/rewards/UnlockFansPanel.h"
#include "units/UnitBase.h"

namespace {

// ARotateToB Tavrek Player duration=0.3 waitForEnd
class ARotateToB : public FlowCommand {
public:
    Ref<SceneObject> objectA, objectB;
    Vec3 targetPosition{0};   // without B
    FlowValue<float> duration = 1;
    bool waitForEnd = false;

    void OnEnter() override {
        if (!objectA || !waitForEnd) Continue();
        if (!objectA) return;
        Vec3 point = objectB ? objectB->Position() : targetPosition;
        Ref<UnitBase> unit = objectA->GetBelow<UnitBase>();
        std::function<void()> goOn = Continuation();
        Tween::FaceTo(objectA, point, Get(duration)).OnKill(goOn).OnComplete([unit, point, goOn] {
            if (unit) unit->FacePosition(point);
            goOn();
        });
    }
    std::string Summary() const override {
        if (!objectA) return "Error: 未指定物体A，无法使用转向命令";
        std::string goal =
            objectB ? objectB->Name()
                    : Format("({0}, {1}, {2})", targetPosition.x, targetPosition.y, targetPosition.z);
        return Format("{0} 用时 {1} 秒转向 {2}", objectA->Name(), Get(duration), goal);
    }
};
REGISTER_RECORD(ARotateToB) {
    Field("objectA", &ARotateToB::objectA);
    Field("objectB", &ARotateToB::objectB);
    Field("duration", &ARotateToB::duration);
    Field("targetPosition", &ARotateToB::targetPosition);
    Field("waitForEnd", &ARotateToB::waitForEnd);
}

// SetPlayerInputState false
//
// Off holds against whatever closes meanwhile, until a line switches it on or the flowchart has come to an end
// in any way.
class SetPlayerInputState : public FlowCommand {
public:
    bool State = true;

    void OnEnter() override {
        if (!State) {
            Routines::Stop(nullptr, HoldName);
            Routines::Start(Hold(chart), HoldName);
            Continue();
        } else if (Service<Dialogs>().Say().IsShown()) {
            StartRoutine(ReleaseAfterDialog(Continuation()));
        } else {
            Release();
            Continue();
        }
    }

private:
    static constexpr const char* HoldName = "HoldPlayerForFlowchart";

    // It belongs to nobody, so that it sees the end of a flowchart that is switched off or destroyed.
    static Routine Hold(Ref<Flowchart> chart) {
        while (chart && chart->IsBusy()) {
            PlayerInputManager::SetPlayerActionEnabled(false);
            co_await NextFrame();
            if (SceneSwitchManager::IsLoadingScene() && !chart)
                co_return;   // the next scene decides for itself
        }
        PlayerInputManager::SetPlayerActionEnabled(true);
    }
    static void Release() {
        Routines::Stop(nullptr, HoldName);
        PlayerInputManager::SetPlayerActionEnabled(true);
    }
    // The press that has closed the dialog must not be a blow as well.
    static Routine ReleaseAfterDialog(std::function<void()> goOn) {
        co_await Until([] { return !Service<Dialogs>().Say().IsShown(); });
        co_await Seconds(0.2);
        Release();
        goOn();
    }
};
REGISTER_RECORD(SetPlayerInputState) { Field("State", &SetPlayerInputState::State); }

// TellStory told [Marquee]
//
// Plays what the story has for this character, the flowchart's own unless named, and says whether there was any.
class TellStory : public FlowCommand {
public:
    FlowVariableName told;
    Ref<SceneObject> who;

    void OnEnter() override {
        Ref<NpcBase> teller = who ? who->Get<NpcBase>() : chart->Get<NpcBase>();
        StartRoutine(Tell(teller->HintTran, Continuation()));
    }

private:
    Routine Tell(Ref<SceneObject> place, std::function<void()> goOn) {
        bool wasTold = co_await StoryTeller::instance->Tell(place);
        Set(told, wasTold);
        goOn();
    }
};
REGISTER_RECORD(TellStory) {
    Field("told", &TellStory::told);
    Field("who", &TellStory::who);
}

// Arrival on PlotStarted
//
// Once in each scene, when the results of the last battle and what they have brought are off the screen.
class PlotStarted : public FlowTrigger {
public:
    void OnStart() override { StartRoutine(PlotStartCoroutine()); }

private:
    Routine PlotStartCoroutine() {
        co_await Until([] {
            return !BattleResultRewardDetailPanel::needShow && !UnlockFansPanel::hasFansToShow &&
                   !SceneSwitchManager::IsLoadingScene();
        });
        Run();
    }
};
REGISTER_RECORD(PlotStarted) {}

}   // namespace
