// What nearly every game class includes: components, scene objects, handles, clocks, routines.
#pragma once

#include "engine/Math.h"
#include "engine/Ref.h"
#include "engine/Routine.h"
#include "engine/SceneObject.h"
#include "engine/Time.h"
#include "engine/Type.h"
#include "engine/runtime/Slab.h"

#include <string>
#include <string_view>
#include <vector>

class Collider;
struct Contact;

// Base of all behaviour of scene objects. A class overrides the hooks it needs, as public members.
class Component : public Referable {
public:
    // The object that this is a part of, from the constructor on.
    SceneObject* const object;

    // When the fields have been read from a data file, also in templates, which never wake.
    virtual void OnRead() {}
    // Once, when the object becomes active for the first time, also if the component is off.
    virtual void OnCreate() {}
    // Once, at the top of the first frame in which the component is on, before its other callbacks.
    virtual void OnStart() {}
    // On every change of "the object is active and the component is on".
    virtual void OnEnable() {}
    virtual void OnDisable() {}
    // At the end of the frame in which the object or component was destroyed.
    virtual void OnDestroy() {}

    virtual void OnStep() {}         // before each physics step
    virtual void OnUpdate() {}       // every frame
    virtual void OnLateUpdate() {}   // every frame, after animators and tweens

    // From the colliders of the own object, also while the component is off.
    virtual void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other);
    virtual void OnTriggerStay(Ref<Collider> own, Ref<Collider> other);   // each physics step
    virtual void OnTriggerExit(Ref<Collider> own, Ref<Collider> other);
    virtual void OnContact(const Contact& contact);   // two solid bodies begin to touch
    virtual void OnContactEnd(const Contact& contact);
    virtual void OnParticleContact(Ref<SceneObject> hit);   // particles of the own object

    virtual void OnBecameVisible() {}
    virtual void OnBecameInvisible() {}
    virtual void OnDrawHelpers() {}   // for each picture: the place to add debug lines
    virtual void OnQuit() {}          // the program ends

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool value);
    bool IsRunning() const { return running; }   // the object is active and the component is on
    void Destroy();
    const Type& GetType() const { return *type; }
    // For messages: "Arena/Lamp: SpotlightSweep".
    std::string Describe() const;

    // Shortcuts to the object.
    template <class T>
    Ref<T> Get() const {
        return object->Get<T>();
    }
    Vec3 Position() const { return object->Position(); }

    RoutineHandle StartRoutine(Routine routine, std::string name = {}) {
        return Routines::Start(this, std::move(routine), std::move(name));
    }
    // A routine, or any other operation, by its registered name: for data, since code calls code by type. That there
    // is none is an error in the log, unless `found` asks for it.
    Value Call(std::string_view operation, const Value::List& arguments = {}, bool* found = nullptr);
    void StopRoutine(RoutineHandle routine) { Routines::Stop(routine); }
    void StopRoutine(std::string_view name) { Routines::Stop(this, name); }   // all runs of that name
    void StopAllRoutines() { Routines::StopAll(this); }

    // A registered operation after scaled seconds, then again every `interval` if one is given. They
    // survive deactivation; repeated ones rest meanwhile. Cancelling a name removes all its calls.
    void CallLater(std::string operation, float seconds, float interval = 0);
    void CancelCalls(std::string_view operation);

    static void* operator new(size_t size) { return Slab::Take(size); }
    static void operator delete(void* memory, size_t size) { Slab::Give(memory, size); }

protected:
    Component();

private:
    friend class World;
    friend class SceneObject;
    friend class Builder;
    friend class RunningRoutine;

    const Type* type = nullptr;
    uint32_t sequence = 0;   // place in the order of hooks
    bool enabled = true;
    bool created = false;
    bool started = false;
    bool running = false;
    bool destroyRequested = false;
    int places[4] = {-1, -1, -1, -1};   // in the lists of step, update, late and helper line hooks
    std::unique_ptr<std::vector<RunningRoutine*>> routines;   // made with the first one
};

// How far a base class lies from the start of each class of components, by the number of the class.
class BaseDistances {
public:
    static constexpr std::ptrdiff_t Unknown = PTRDIFF_MIN, None = PTRDIFF_MAX;

    std::ptrdiff_t Of(const Type& type) const {
        auto index = static_cast<size_t>(type.Index());
        return index < distances.size() ? distances[index] : Unknown;
    }
    void Note(const Component& component, const void* base);   // none: not derived from it

private:
    std::vector<std::ptrdiff_t> distances;
};

// The component as a class, base class or interface; none if it is not one. Each class is looked up only
// once.
template <class T>
T* CastComponent(Component* component) {
    static BaseDistances distances;
    std::ptrdiff_t distance = distances.Of(component->GetType());
    if (distance == BaseDistances::Unknown) {
        T* cast = dynamic_cast<T*>(component);
        distances.Note(*component, cast);
        return cast;
    }
    if (distance == BaseDistances::None) return nullptr;
    return reinterpret_cast<T*>(reinterpret_cast<char*>(component) + distance);
}

template <class T>
Ref<T> SceneObject::Add() {
    return static_cast<T*>(Add(Type::Of<T>()).Get());
}

template <class T>
Ref<T> SceneObject::Get() const {
    for (Component* component : components) {
        T* found = CastComponent<T>(component);
        if (found && !component->IsDestroyed()) return found;
    }
    return nullptr;
}

template <class T>
Ref<T> SceneObject::GetOrAdd() {
    Ref<T> found = Get<T>();
    return found ? found : Add<T>();
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAll() const {
    std::vector<Ref<T>> found;
    for (Component* component : components) {
        T* match = CastComponent<T>(component);
        if (match && !component->IsDestroyed()) found.push_back(match);
    }
    return found;
}

template <class T>
Ref<T> SceneObject::GetBelow(Which which) const {
    if (IsDestroyed() || (which == Which::Active && !activeInHierarchy)) return nullptr;
    if (Ref<T> own = Get<T>()) return own;
    for (SceneObject* child : children) {
        if (Ref<T> found = child->GetBelow<T>(which)) return found;
    }
    return nullptr;
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAllBelow(Which which) const {
    std::vector<Ref<T>> found;
    Collect(which, found);
    return found;
}

template <class T>
void SceneObject::Collect(Which which, std::vector<Ref<T>>& found) const {
    if (IsDestroyed() || (which == Which::Active && !activeInHierarchy)) return;
    for (Component* component : components) {
        T* match = CastComponent<T>(component);
        if (match && !component->IsDestroyed()) found.push_back(match);
    }
    for (SceneObject* child : children) child->Collect(which, found);
}

template <class T>
Ref<T> SceneObject::GetAbove() const {
    for (const SceneObject* at = this; at; at = at->parent) {
        if (Ref<T> found = at->Get<T>()) return found;
    }
    return nullptr;
}

template <class T>
Ref<T> PartOf(SceneObject* object) {
    if constexpr (std::is_same_v<T, SceneObject> || std::is_same_v<T, Referable>) {
        return object;
    } else {
        return object ? object->Get<T>() : nullptr;
    }
}
