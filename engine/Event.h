#pragma once

#include "engine/Ref.h"
#include "engine/runtime/Guard.h"

#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>
#include <vector>

// Calls its handlers in the order in which they were added. A handler may add, remove or clear
// handlers, itself too: a raise finishes the list it began with. Handlers of destroyed objects drop out
// by themselves.
template <class... Arguments>
class Event {
public:
    using Function = std::function<void(Arguments...)>;

    // Without an owner a handler stays until it is removed. The result removes it.
    int Add(Function function) { return Insert({nullptr, false, {}, std::move(function)}); }
    int Add(Ref<Referable> owner, Function function) {
        return Insert({owner, true, {}, std::move(function)});
    }
    template <class Owner, class Base>
    int Add(Owner* owner, void (Base::*method)(Arguments...)) {
        return Insert({Ref<Referable>(owner), true, KeyOf(method),
                       [owner, method](Arguments... arguments) { (owner->*method)(arguments...); }});
    }

    void Remove(int id) {
        Change();
        std::erase_if(*handlers, [&](const Handler& handler) { return handler.id == id; });
    }
    // Of a method that was added several times, the last one goes.
    template <class Owner, class Base>
    void Remove(Owner* owner, void (Base::*method)(Arguments...)) {
        Change();
        Ref<Referable> target(owner);
        for (size_t i = handlers->size(); i-- > 0;) {
            if ((*handlers)[i].owner == target && (*handlers)[i].method == KeyOf(method)) {
                handlers->erase(handlers->begin() + static_cast<long>(i));
                return;
            }
        }
    }
    void Clear() { handlers.reset(); }
    bool IsEmpty() const { return !handlers || handlers->empty(); }

    void operator()(Arguments... arguments) {
        if (!handlers) return;
        std::shared_ptr<std::vector<Handler>> snapshot = handlers;
        bool ownersGone = false;
        for (const Handler& handler : *snapshot) {
            if (handler.owned && !handler.owner) {
                ownersGone = true;
                continue;
            }
            Guard::Run("an event handler", [&] { handler.function(arguments...); });
        }
        snapshot.reset();
        if (!ownersGone || !handlers) return;
        Change();
        std::erase_if(*handlers, [](const Handler& handler) { return handler.owned && !handler.owner; });
    }

private:
    using MethodKey = std::vector<char>;
    struct Handler {
        Ref<Referable> owner;
        bool owned;
        MethodKey method;   // the bytes of the method pointer, to find it again
        Function function;
        int id = 0;
    };

    template <class Method>
    static MethodKey KeyOf(Method method) {
        MethodKey key(sizeof method);
        std::memcpy(key.data(), &method, sizeof method);
        return key;
    }
    // A list that a raise is walking stays as it is; changes go to a copy.
    void Change() {
        if (!handlers) {
            handlers = std::make_shared<std::vector<Handler>>();
        } else if (handlers.use_count() > 1) {
            handlers = std::make_shared<std::vector<Handler>>(*handlers);
        }
    }
    int Insert(Handler handler) {
        Change();
        handler.id = ++lastId;
        handlers->push_back(std::move(handler));
        return lastId;
    }

    std::shared_ptr<std::vector<Handler>> handlers;
    int lastId = 0;
};
