#pragma once

#include "engine/Ref.h"

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <tuple>
#include <vector>

// The part of an event that does not depend on its arguments.
class EventHandlers {
public:
    void Remove(int id);
    void Clear() { handlers.reset(); }
    bool IsEmpty() const { return !handlers || handlers->empty(); }

protected:
    using MethodKey = std::array<char, 2 * sizeof(void*)>;   // the bytes of a method pointer
    struct Handler {
        std::function<void(void* arguments)> call;
        bool isOwned = false;   // then it ends with its owner
        Ref<Referable> owner{};
        MethodKey method{};   // to find it again
        int id = 0;

        bool IsGone() const { return isOwned && !owner; }
    };

    template <class Method>
    static MethodKey KeyOf(Method method) {
        MethodKey key{};
        static_assert(sizeof method <= sizeof key);
        std::memcpy(key.data(), &method, sizeof method);
        return key;
    }

    int Insert(Handler handler);
    void Remove(const Ref<Referable>& owner, const MethodKey& method);
    void Raise(void* arguments);

private:
    void Change();
    void DropGone();

    std::shared_ptr<std::vector<Handler>> handlers;
    int lastId = 0;
};

// Calls its handlers in the order in which they were added. A handler may add, remove or clear
// handlers, itself too: a raise finishes the list it began with. Handlers of destroyed objects drop out
// by themselves.
template <class... Arguments>
class Event : public EventHandlers {
public:
    // Without an owner a handler stays until it is removed. The result removes it.
    template <class Function>
    int Add(Function function) {
        return Insert({Unpacking(std::move(function))});
    }
    template <class Function>
    int Add(Ref<Referable> owner, Function function) {
        return Insert({Unpacking(std::move(function)), true, owner});
    }
    template <class Owner, class Base>
    int Add(Owner* owner, void (Base::*method)(Arguments...)) {
        auto call = [owner, method](auto&... arguments) { (owner->*method)(arguments...); };
        return Insert({Unpacking(call), true, owner, KeyOf(method)});
    }

    using EventHandlers::Remove;
    // Of a method that was added several times, the last one goes.
    template <class Owner, class Base>
    void Remove(Owner* owner, void (Base::*method)(Arguments...)) {
        EventHandlers::Remove(Ref<Referable>(owner), KeyOf(method));
    }

    void operator()(Arguments... arguments) {
        Packed packed(arguments...);
        Raise(&packed);
    }

private:
    using Packed = std::tuple<Arguments&...>;

    template <class Function>
    static auto Unpacking(Function function) {
        return [function = std::move(function)](void* packed) mutable {
            std::apply(function, *static_cast<Packed*>(packed));
        };
    }
};
