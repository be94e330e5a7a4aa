/*
 * Stores named values and writes each into a field, looked up by name, of components on this
 * object or a child. OnCreate applies the starting values; the setters change the stored value and
 * apply it at once. Switching the component off hides the drawables below and remembers them for
 * OnEnable.
 */
#include "engine/effects/VisualEffect.h"

#include "engine/Log.h"
#include "engine/graphics/Drawable.h"

#include <algorithm>

REGISTER_RECORD(EffectParameter) {
    Field("name", &EffectParameter::name);
    Field("value", &EffectParameter::value);
    Field("object", &EffectParameter::object);
    Field("field", &EffectParameter::field);
}

REGISTER_COMPONENT(VisualEffect) {
    Field("parameters", &VisualEffect::parameters);
    Operation("SetBool", &VisualEffect::SetBool);
    Operation("SetFloat", &VisualEffect::SetFloat);
    Operation("SetVector", &VisualEffect::SetVector);
    Operation("Restart", &VisualEffect::Restart);
}

void VisualEffect::OnCreate() {
    for (const EffectParameter& parameter : parameters) Apply(parameter);
}

// An inactive object is out of sight anyway: its parts keep their own switches.
void VisualEffect::OnDisable() {
    if (!object->IsActiveInHierarchy()) return;
    for (const Ref<Drawable>& part : object->GetAllBelow<Drawable>(Which::All)) {
        // Parts that are off already are not remembered, so OnEnable won't switch them on.
        if (!part->IsEnabled()) continue;
        part->SetEnabled(false);
        hidden.push_back(part);
    }
}

void VisualEffect::OnEnable() {
    std::vector<Ref<Drawable>> parts = std::move(hidden);
    hidden.clear();
    for (const Ref<Drawable>& part : parts) {
        // A part may have been destroyed in the meantime.
        if (part) part->SetEnabled(true);
    }
}

void VisualEffect::Restart() {
    // The whole object is switched, not just this component; OnDisable then finds it inactive and
    // leaves the parts alone. An object that was inactive ends up active.
    object->SetActive(false);
    object->SetActive(true);
}

bool VisualEffect::Has(std::string_view name, Kind kind) const {
    return std::any_of(parameters.begin(), parameters.end(), [&](const EffectParameter& parameter) {
        return parameter.name == name && (parameter.value.*kind)();
    });
}

void VisualEffect::Set(std::string_view name, const Value& value, Kind kind) {
    for (EffectParameter& parameter : parameters) {
        // Goes on after a match, since parameters may share a name; one of another kind is passed
        // over.
        if (parameter.name != name || !(parameter.value.*kind)()) continue;
        parameter.value = value;
        Apply(parameter);
    }
}

void VisualEffect::SetVector(std::string_view name, const Vec3& value) {
    Set(name, Converter<Vec3>::Write(value), &Value::IsList);
}

void VisualEffect::Apply(const EffectParameter& parameter) {
    Ref<SceneObject> part = object;
    if (!parameter.object.empty()) part = object->FindPath(parameter.object);
    bool found = false;
    // A path that leads nowhere gives an empty list and so ends in the error below.
    for (Component* component : part ? part->Components() : std::vector<Component*>()) {
        const FieldInfo* field = component->GetType().FindField(parameter.field);
        // The effect itself is left out; every other component with a settable field of that name
        // gets the value.
        if (component == this || !field || !field->set) continue;
        Reader reader;
        reader.source = Describe();
        reader.origin = object;
        field->set(static_cast<Referable*>(component), parameter.value, reader);
        found = true;
    }
    if (!found) {
        Log::ErrorOnce(Describe() + ": '" + parameter.object + "' has no field '" + parameter.field + "'");
    }
}
