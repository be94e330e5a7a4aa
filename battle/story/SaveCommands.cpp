// Lines of flowcharts that change what the save remembers.
#include "core/save/GameSaveDataManager.h"
#include "engine/flowcharts/FlowCommand.h"
#include "engine/sound/Sound.h"
#include "player/PlayerUnit.h"
#include "social/skins/SkinReplacer.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/entities/SkinPart.h"
#include "ui/hud/HintMessagePanel.h"

namespace {

class ExtraVariableCommand : public FlowCommand {
public:
    FlowVariableName variable;

    Color ButtonColor() const override { return {235 / 255.0f, 191 / 255.0f, 217 / 255.0f, 1}; }

protected:
    std::string Describe(const std::string& before, const std::string& after) const {
        return variable.key.empty() ? "Error: No variable selected" : before + variable.key + after;
    }
};

// SaveExtraVariable hasMetDiriva
class SaveExtraVariable : public ExtraVariableCommand {
public:
    void OnEnter() override {
        Continue();
        if (!variable.key.empty() && !Get(variable).IsNone())
            GameSaveDataManager::SetVariable(variable.key, Get(variable));
    }
    std::string Summary() const override { return Describe("Save ", " to savedata."); }
};
REGISTER_RECORD(SaveExtraVariable) { Field("variable", &SaveExtraVariable::variable); }

// LoadExtraVariable hasMetDiriva
class LoadExtraVariable : public ExtraVariableCommand {
public:
    void OnEnter() override {
        using Saves = GameSaveDataManager;
        Continue();
        if (variable.key.empty()) return;
        switch (Variable(variable).kind) {
            case FlowVariable::Kind::Bool: return Set(variable, Saves::GetBool(variable.key));
            case FlowVariable::Kind::Int: return Set(variable, Saves::GetInt(variable.key));
            case FlowVariable::Kind::Float: return Set(variable, Saves::GetFloat(variable.key));
            case FlowVariable::Kind::String: return Set(variable, Saves::GetString(variable.key));
        }
    }
    std::string Summary() const override { return Describe("Load ", "from savedata."); }
};
REGISTER_RECORD(LoadExtraVariable) { Field("variable", &LoadExtraVariable::variable); }

// ChangeSkinColor 2 color
//
// Exchanges the worn part of a type for the same in another colour, which is the fourth digit of its id.
class ChangeSkinColor : public FlowCommand {
public:
    FlowValue<int> skinPart, color;

    void OnEnter() override {
        Continue();
        auto type = static_cast<SkinPartType>(Get(skinPart));
        Ref<SkinReplacer> skin = PlayerUnit::skinReplacer();
        BackpackData& backpack = BackpackData::Instance();
        const BackpackItemInfo* worn = backpack.Find(skin->currentUsingSkinPartDict[type]);
        std::optional<BackpackItemInfo> painted =
            worn ? SkinPart::GenerateParticularSkinPart(Recoloured(worn->itemId)) : std::nullopt;
        if (!painted) return HintMessagePanel::Instance()->ShowPopMessage("Hint.FailToGenerate");

        backpack.Remove(BackpackItemInfo(*worn), 1);
        backpack.Add(*painted, 1, true, false);
        backpack.Find(painted->itemId)->itemInfo.isUsing = true;   // he may have owned it already
        Sound::Post("Play_UI_NewSkin");
        skin->ChangePart(painted->itemId, type);
        skin->currentUsingSkinPartDict[type] = painted->itemId;
    }

private:
    int Recoloured(int id) const {
        return std::atoi(std::to_string(id).replace(3, 1, std::to_string(Get(color))).c_str());
    }
};
REGISTER_RECORD(ChangeSkinColor) {
    Field("skinPart", &ChangeSkinColor::skinPart);
    Field("color", &ChangeSkinColor::color);
}

}   // namespace
