// The commands and triggers that every game has. Their words are explained in Flowchart.h.
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/flowcharts/FlowCommand.h"
#include "engine/flowcharts/FlowTrigger.h"
#include "engine/flowcharts/Flowchart.h"

namespace {

class WaitCommand : public FlowCommand {
public:
    FlowValue<float> seconds = 1;
    bool real = false;

    // The seconds are read once, on entering; a variable that changes during the wait doesn't
    // alter it.
    void OnEnter() override { StartRoutine(Wait(Get(seconds), real, Continuation())); }

private:
    static Routine Wait(float seconds, bool real, std::function<void()> goOn) {
        if (real) {
            co_await RealSeconds(seconds);
        } else {
            co_await Seconds(seconds);
        }
        goOn();
    }
};
REGISTER_RECORD(WaitCommand) {
    Field("seconds", &WaitCommand::seconds);
    Field("real", &WaitCommand::real);
}

class RunCommand : public FlowCommand {
public:
    std::string other;

    void OnEnter() override {
        chart->Run(other);
        // A block that is already over when Run returns needs no routine, and the next line can
        // follow at once.
        if (chart->IsBusy(other)) {
            StartRoutine(WaitFor(chart, other, Continuation()));
        } else {
            Continue();
        }
    }

private:
    static Routine WaitFor(Ref<Flowchart> chart, std::string block, std::function<void()> goOn) {
        // The lambda may refer to `chart` and `block` because parameters of a coroutine live as
        // long as the coroutine itself.
        co_await Until([&] { return !chart->IsBusy(block); });
        goOn();
    }
};
REGISTER_RECORD(RunCommand) { Field("block", &RunCommand::other); }

class StopCommand : public FlowCommand {
public:
    void OnEnter() override { StopBlock(); }
};
REGISTER_RECORD(StopCommand) {}

class SendCommand : public FlowCommand {
public:
    std::string message;
    std::optional<Ref<SceneObject>> to;

    void OnEnter() override {
        // This only sets a flag. Set after the sending, it would count for a new run if a receiver
        // had started this line again.
        Continue();
        // Without `to` everybody gets the message. With a `to` that is null or has no flowchart,
        // nobody does.
        if (!to) {
            Flowchart::SendToAll(message);
        } else if (Ref<Flowchart> other = *to ? (*to)->Get<Flowchart>() : nullptr) {
            other->Send(message);
        }
    }
};
REGISTER_RECORD(SendCommand) {
    Field("message", &SendCommand::message);
    Field("to", &SendCommand::to);
}

class EventCommand : public FlowCommand {
public:
    std::string operation;

    void OnEnter() override {
        Continue();
        bool isAnswered = false;
        for (Ref<Component> component : Scenes::FindAll<Component>()) {
            bool found = false;
            // The list was made before the first call, and an operation may destroy components
            // further on in it. One answer among all is enough to avoid the error.
            if (component) component->Call(operation, {}, &found);
            isAnswered |= found;
        }
        if (!isAnswered) Log::ErrorOnce("nothing answers the flowchart's event '" + operation + "'");
    }
};
REGISTER_RECORD(EventCommand) { Field("operation", &EventCommand::operation); }

class MessageTrigger : public FlowTrigger {
public:
    std::string message;

    void OnMessage(const std::string& sent) override {
        // Without a message of its own the trigger listens for the name of its block: one on the
        // block Alarm runs at "Alarm", and letter case counts.
        if (sent == (message.empty() ? block : message)) Run();
    }
};
REGISTER_RECORD(MessageTrigger) { Field("message", &MessageTrigger::message); }

class ActivationTrigger : public FlowTrigger {
public:
    void OnActivate() override { Run(); }
};
REGISTER_RECORD(ActivationTrigger) {}

}   // namespace
