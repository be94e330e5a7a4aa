#pragma once

#include "engine/animation/AnimatorController.h"
#include "engine/animation/authoring/PoseBook.h"

// Reads an animator file, and before it the one that it is "like".
class ControllerReader {
public:
    explicit ControllerReader(AnimatorController& controller) : controller(controller) {}

    // False when the file or one of those that it builds on can't be read.
    bool Read(const std::string& file);

private:
    // States and layers as written, collected from all files.
    struct StateText {
        std::string name;
        Pieces members, transitions;
    };
    struct LayerText {
        std::string name;
        Pieces members, fromAny;
        std::vector<StateText> states;
        StateText* Find(const std::string& state);
    };

    bool Collect(const std::string& file);
    void CollectLayer(LayerText& layer, const Value& data, const std::string& source);
    LayerText& LayerOf(const std::string& name);
    void ReadParameters(const Value& data, const std::string& source);

    void ReadLimbs();
    void ReadSupports();
    void BuildLayer(LayerText& text);
    void BuildState(const StateText& text, LayerText& layer, AnimatorState& state);
    Pieces MotionOf(const StateText& text, LayerText& layer, int depth = 0) const;
    void ReadEvents(const Piece& piece, AnimatorState& state);
    void ReadBehaviour(const std::string& name, const Value& fields, const AnimatorState& state,
                       Reader& reader);

    std::vector<Transition> ReadTransitions(const Pieces& texts, const AnimatorLayer& layer, float length);
    Transition ReadTransition(const Value& text, float length, Reader& reader);
    bool ReadCondition(std::string_view clause, Transition& transition) const;

    AnimatorController& controller;
    PoseBook book;
    Pieces general;   // members of the file itself
    std::vector<LayerText> layers;
    int depth = 0;   // of files that build on others
};
