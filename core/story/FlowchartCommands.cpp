// Lines of flowcharts that read and write the save, and that speak to other flowcharts.
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/flowcharts/FlowCommand.h"
#include "engine/flowcharts/Flowchart.h"
#include "engine/trees/BehaviourTree.h"

namespace {

GamePlotData& Plot() { return GameSaveDataManager::Instance().currentGameSaveData->GamePlotData; }

// SetSavePlotId plot
class SetSavePlotId : public FlowCommand {
public:
    FlowVariableName PlotId;

    void OnEnter() override {
        Continue();
        Plot().SetStoryPlotIndex(static_cast<int>(Get(PlotId).AsInt()));
    }
};
REGISTER_RECORD(SetSavePlotId) { Field("PlotId", &SetSavePlotId::PlotId); }

// LoadSavePlotId plot
class LoadSavePlotId : public FlowCommand {
public:
    FlowVariableName PlotId;

    void OnEnter() override {
        constexpr int afterTutorial = 10;   // who talks to the player has it behind them
        Continue();
        int index = Plot().StoryPlotIndex();
        Set(PlotId, index == 0 ? afterTutorial : index);
    }
};
REGISTER_RECORD(LoadSavePlotId) { Field("PlotId", &LoadSavePlotId::PlotId); }

// SetIsHardMode isHardMode
class SetIsHardMode : public FlowCommand {
public:
    bool isHardMode = false;

    void OnEnter() override {
        Continue();
        Plot().GameDifficulty = isHardMode ? 1 : 0;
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
