// Handles to scene objects, components and other engine things.
#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <type_traits>
#include <typeinfo>
#include <utility>

// Thrown when an absent reference is used.
class AbsentReference : public std::runtime_error {
public:
    explicit AbsentReference(const std::type_info& type);
};

// Base of everything a Ref can point at. Each such object has a slot in one table; a Ref compares its
// own numbers with the slot's and so learns that the object is gone without touching its memory.
class Referable {
public:
    Referable();
    virtual ~Referable();
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;

    // From the destroy call on.
    bool IsDestroyed() const { return !slots[slot].alive; }

    struct Slot {
        uint32_t generation = 1;   // goes up when the object's memory is freed
        uint32_t lease = 1;        // goes up when a pooled object is handed back
        bool alive = false;
    };
    static Slot* slots;

    // While a tree of objects is copied, each original knows its copy.
    static void SetTwin(const Referable* original, Referable* copy);
    static void ForgetTwins();

    // Makes the Refs made by Ref::Leased read as absent.
    void EndLease() { ++slots[slot].lease; }

protected:
    // Makes every Ref read as absent, while the object can still be used by those who have it in hand.
    void SetDestroyed(bool destroyed = true) { slots[slot].alive = !destroyed; }

private:
    template <class T>
    friend class Ref;
    static Referable* TwinOf(uint32_t slot, const Referable** original);
    uint32_t slot;
};

// A reference that reads as absent once its object is destroyed; using it then throws. Within the
// frame of the destroy call `->` still works, so that a handler can finish its work.
//
// Of a pooled object, `Leased` gives a reference that also ends when the object returns to its pool;
// pools hand out such ones. References between the parts of one instance are plain and stay.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : pointer(target) {
        if (!target) return;
        slot = AsReferable(target)->slot;
        generation = Referable::slots[slot].generation;
    }
    template <class U, class = std::enable_if_t<std::is_convertible_v<U*, T*>>>
    Ref(const Ref<U>& other)
        : pointer(other.pointer), slot(other.slot), generation(other.generation), lease(other.lease) {}

    static Ref Leased(T* target) {
        Ref ref(target);
        if (target) ref.lease = Referable::slots[ref.slot].lease;
        return ref;
    }

    explicit operator bool() const {
        const Referable::Slot& now = Referable::slots[slot];
        return generation == now.generation && now.alive && (lease == 0 || lease == now.lease);
    }
    T* operator->() const { return Checked(); }
    T& operator*() const { return *Checked(); }
    // The plain pointer for use within one call; none when absent.
    T* Get() const { return *this ? pointer : nullptr; }
    // Also of an object that was destroyed in this frame.
    T* GetUntilFreed() const { return generation == Referable::slots[slot].generation ? pointer : nullptr; }

    template <class U>
    bool operator==(const Ref<U>& other) const {
        return slot == other.slot && generation == other.generation;
    }
    bool operator==(std::nullptr_t) const { return !*this; }
    size_t Hash() const { return slot * 31u + generation; }

    // A reference to something inside a tree that is being copied goes over to its copy.
    void PointAtTwin() {
        if (!*this) return;
        const Referable* original = nullptr;
        Referable* twin = Referable::TwinOf(slot, &original);
        if (!twin) return;
        // Both are of one class, so the target lies equally far from the start of each.
        auto distance = reinterpret_cast<const char*>(pointer) - reinterpret_cast<const char*>(original);
        pointer = reinterpret_cast<T*>(reinterpret_cast<char*>(twin) + distance);
        slot = twin->slot;
        generation = Referable::slots[slot].generation;
    }

private:
    template <class U>
    friend class Ref;

    static const Referable* AsReferable(T* target) {
        if constexpr (std::is_base_of_v<Referable, T>) {
            return target;
        } else {
            return dynamic_cast<const Referable*>(target);   // an interface
        }
    }
    T* Checked() const {
        const Referable::Slot& now = Referable::slots[slot];
        if (generation != now.generation || (lease != 0 && lease != now.lease)) {
            throw AbsentReference(typeid(T));
        }
        return pointer;
    }

    T* pointer = nullptr;
    uint32_t slot = 0;   // slot 0 belongs to nobody
    uint32_t generation = 0;
    uint32_t lease = 0;   // 0: for as long as the object lives
};

template <class T>
struct std::hash<Ref<T>> {
    size_t operator()(const Ref<T>& ref) const { return ref.Hash(); }
};
