// Lines of flowcharts that read and write the save, and that speak to other flowcharts.
#include "core/save/CurrentPlot.h"
#include "engine/flowcharts/FlowCommand.h"
#include "engine/flowcharts/Flowchart.h"
#include "engine/trees/BehaviourTree.h"

namespace {

// SetSavePlotId plot
class SetSavePlotId : public FlowCommand {
public:
    FlowVariableName PlotId;

    void OnEnter() override {
        Continue();
        CurrentPlot().SetStoryPlotIndex(static_cast<int>(Get(PlotId).AsInt()));
    }
};
REGISTER_RECORD(SetSavePlotId) { Field("PlotId", &SetSavePlotId::PlotId); }

// LoadSavePlotId plot
class LoadSavePlotId : public FlowCommand {
public:
    FlowVariableName PlotId;

    void OnEnter() override {
        Continue();
        int index = CurrentPlot().StoryPlotIndex();
        // Who talks to the player has the tutorial behind them.
        Set(PlotId, index == 0 ? GamePlotData::AFTER_TUTORIAL : index);
    }
};
REGISTER_RECORD(LoadSavePlotId) { Field("PlotId", &LoadSavePlotId::PlotId); }

// SetIsHardMode isHardMode
class SetIsHardMode : public FlowCommand {
public:
    bool isHardMode = false;

    void OnEnter() override {
        Continue();
        CurrentPlot().GameDifficulty = isHardMode ? 1 : 0;
        BehaviourTrees::SetGlobal("IsHardMode", isHardMode);
    }
};
REGISTER_RECORD(SetIsHardMode) { Field("isHardMode", &SetIsHardMode::isHardMode); }

// SendFlowchartMessage Keeper Start
class SendFlowchartMessage : public FlowCommand {
public:
    Ref<Flowchart> targetFlowchart;
    std::string message;

    void OnEnter() override {
        Continue();
        targetFlowchart->Send(message);
    }
};
REGISTER_RECORD(SendFlowchartMessage) {
    Field("targetFlowchart", &SendFlowchartMessage::targetFlowchart);
    Field("message", &SendFlowchartMessage::message);
}

}   // namespace
