/*
 * Fills one shared InputConfig from input.json and answers look-ups in it. The record
 * registrations name the fields that the converter reads into the structs; Load then completes
 * labels that the data left out and hands the repeat times to Repeater. Current gives the shared
 * object, so Load has to run before its values are of use.
 */
#include "engine/input/InputConfig.h"

#include "engine/Type.h"
#include "engine/input/Repeater.h"
#include "engine/runtime/DataFile.h"

namespace Input {

REGISTER_RECORD(ActionInfo) {
    Field("id", &ActionInfo::id);
    Field("name", &ActionInfo::name);
    Field("axis", &ActionInfo::axis);
    Field("assignable", &ActionInfo::assignable);
    Field("label", &ActionInfo::label);
    Field("positiveLabel", &ActionInfo::positiveLabel);
    Field("negativeLabel", &ActionInfo::negativeLabel);
    Field("keyboard", &ActionInfo::keyboard);
    Field("mouse", &ActionInfo::mouse);
    Field("gamepad", &ActionInfo::gamepad);
}

REGISTER_RECORD(ActionCategory) {
    Field("id", &ActionCategory::id);
    Field("name", &ActionCategory::name);
    Field("assignable", &ActionCategory::assignable);
    Field("actions", &ActionCategory::actions);
}

REGISTER_RECORD(InputConfig) {
    Field("deadZone", &InputConfig::deadZone);
    Field("repeatDelay", &InputConfig::repeatDelay);
    Field("repeatInterval", &InputConfig::repeatInterval);
    Field("fiveFingers", &InputConfig::fiveFingers);
    Field("layout", &InputConfig::layout);
    Field("categories", &InputConfig::categories);
    Field("layouts", &InputConfig::layouts);
    Field("glyphs", &InputConfig::glyphs);
}

namespace {
InputConfig current;
}

const InputConfig& InputConfig::Current() { return current; }

void InputConfig::Load() {
    // Starting from the defaults drops what an earlier Load read. Pointers that Find gave out from
    // the shared config end here, so keep an id across a Load, not a pointer.
    current = InputConfig();
    // A program without actions is fine.
    if (AssetExists("input.json")) {
        Reader reader;
        reader.source = "input.json";
        Value data = LoadData(reader.source);
        if (!data.IsNone()) Converter<InputConfig>::Read(data, current, reader);
    }
    for (ActionCategory& category : current.categories) {
        for (ActionInfo& action : category.actions) {
            // Not a registered field: it follows from where the action stands in the data.
            action.category = category.id;
            // The label comes first because the sides build on it: an axis "Move" without labels
            // gets "Input.Move.Positive", one labelled "Walk" gets "Walk.Positive".
            if (action.label.empty()) action.label = "Input." + action.name;
            if (action.positiveLabel.empty()) action.positiveLabel = action.label + ".Positive";
            if (action.negativeLabel.empty()) action.negativeLabel = action.label + ".Negative";
        }
    }
    Repeater::delay = current.repeatDelay;
    Repeater::interval = current.repeatInterval;
}

// The first match in the data's order wins, so a second action with the same id is hidden.
const ActionInfo* InputConfig::Find(int id) const {
    for (const ActionCategory& category : categories) {
        for (const ActionInfo& action : category.actions) {
            if (action.id == id) return &action;
        }
    }
    return nullptr;
}

const ActionInfo* InputConfig::Find(std::string_view name) const {
    for (const ActionCategory& category : categories) {
        for (const ActionInfo& action : category.actions) {
            if (action.name == name) return &action;
        }
    }
    return nullptr;
}

const ActionCategory* InputConfig::FindCategory(int id) const {
    for (const ActionCategory& category : categories) {
        if (category.id == id) return &category;
    }
    return nullptr;
}

}   // namespace Input
