/*
 * Holds the parts of Component that need World or the registered type: switching, destruction and
 * calls by name. It also fills the table of base class distances that CastComponent reads.
 */
#include "engine/Component.h"

#include "engine/runtime/World.h"

void Component::OnTriggerEnter(Ref<Collider>, Ref<Collider>) {}
void Component::OnTriggerStay(Ref<Collider>, Ref<Collider>) {}
void Component::OnTriggerExit(Ref<Collider>, Ref<Collider>) {}
void Component::OnContact(const Contact&) {}
void Component::OnContactEnd(const Contact&) {}
void Component::OnParticleContact(Ref<SceneObject>) {}

void BaseDistances::Note(const Component& component, const void* base) {
    auto index = static_cast<size_t>(component.GetType().Index());
    // Classes skipped by the growth stay Unknown, so CastComponent still looks them up. A failed
    // cast is noted as None and isn't tried again.
    if (index >= distances.size()) distances.resize(index + 1, Unknown);
    distances[index] =
        base ? static_cast<const char*>(base) - reinterpret_cast<const char*>(&component) : None;
}

void Component::SetEnabled(bool value) {
    if (enabled == value) return;
    enabled = value;
    World::Switched(this);
}

void Component::Destroy() {
    // Makes repeated calls harmless: the object is marked destroyed at once, but handed to World
    // for the end of the frame only once.
    if (destroyRequested) return;
    destroyRequested = true;
    SetDestroyed();
    World::DestroyedChanged(this);
    World::DestroyAtFrameEnd(this);
}

std::string Component::Describe() const { return object->Path() + ": " + type->Name(); }

Value Component::Call(std::string_view operation, const Value::List& arguments, bool* found) {
    const OperationInfo* info = type->FindOperation(operation);
    if (found) *found = info != nullptr;
    if (!info && !found) Log::ErrorOnce(Log::Join(type->Name(), " has no operation '", operation, "'"));
    if (!info) return {};
    Reader reader;
    // Mistakes in the arguments are logged under this name, and object paths among them are
    // searched from this component's object.
    reader.source = Describe() + "." + info->name;
    reader.origin = object;
    return info->call(this, arguments, reader);
}
