#include "engine/Event.h"

#include "engine/runtime/Guard.h"

// A list that a raise is walking stays as it is; changes go to a copy.
void EventHandlers::Change() {
    if (!handlers) {
        handlers = std::make_shared<std::vector<Handler>>();
    } else if (handlers.use_count() > 1) {
        handlers = std::make_shared<std::vector<Handler>>(*handlers);
    }
}

void EventHandlers::DropGone() {
    std::erase_if(*handlers, [](const Handler& handler) { return handler.IsGone(); });
}

int EventHandlers::Insert(Handler handler) {
    Change();
    // An event that is never raised would keep the handlers of all objects that ever were.
    if (handlers->size() == handlers->capacity()) DropGone();
    handler.id = ++lastId;
    handlers->push_back(std::move(handler));
    return lastId;
}

void EventHandlers::Remove(int id) {
    if (IsEmpty()) return;
    Change();
    std::erase_if(*handlers, [&](const Handler& handler) { return handler.id == id; });
}

void EventHandlers::Remove(const Ref<Referable>& owner, const MethodKey& method) {
    if (IsEmpty()) return;
    Change();
    auto last = std::find_if(handlers->rbegin(), handlers->rend(), [&](const Handler& handler) {
        return handler.owner == owner && handler.method == method;
    });
    if (last != handlers->rend()) handlers->erase(last.base() - 1);
}

void EventHandlers::Raise(void* arguments) {
    if (!handlers) return;
    std::shared_ptr<std::vector<Handler>> snapshot = handlers;
    bool areSomeGone = false;
    for (const Handler& handler : *snapshot) {
        if (handler.IsGone()) {
            areSomeGone = true;
            continue;
        }
        try {
            handler.call(arguments);
        } catch (...) {
            Guard::Report(handler.owner.GetUntilFreed(), "an event handler");
        }
    }
    snapshot.reset();
    if (!areSomeGone || !handlers) return;
    Change();
    DropGone();
}
