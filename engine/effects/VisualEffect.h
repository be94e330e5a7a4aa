#pragma once

#include "engine/Component.h"

#include <string>
#include <string_view>
#include <vector>

class Drawable;

// A knob of an effect. It sets a field of a component on the object or below it.
struct EffectParameter {
    std::string name;     // several may share one
    Value value;          // to begin with; its kind is the parameter's kind
    std::string object;   // path of a child; empty for the own object
    std::string field;    // "rate", "emitting", "extent" ...
};

// An effect of several parts that is steered by named parameters:
//
//     "VisualEffect": { "parameters": [
//         { "name": "rampage", "value": false, "object": "Flames", "field": "loops" } ] }
//
// Switched off it is not seen; switched on, or restarted, it begins anew.
class VisualEffect : public Component {
public:
    std::vector<EffectParameter> parameters;

    bool HasBool(std::string_view name) const { return Has(name, &Value::IsBool); }
    bool HasFloat(std::string_view name) const { return Has(name, &Value::IsNumber); }
    bool HasVector(std::string_view name) const { return Has(name, &Value::IsList); }
    // Nothing happens when there is no such parameter.
    void SetBool(std::string_view name, bool value) { Set(name, value, &Value::IsBool); }
    void SetFloat(std::string_view name, float value) { Set(name, value, &Value::IsNumber); }
    void SetVector(std::string_view name, const Vec3& value);
    void Restart();

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    using Kind = bool (Value::*)() const;
    bool Has(std::string_view name, Kind kind) const;
    void Set(std::string_view name, const Value& value, Kind kind);
    void Apply(const EffectParameter& parameter);

    std::vector<Ref<Drawable>> hidden;   // while this component alone is off
};
