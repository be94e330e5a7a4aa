/*
 * Records calls to native classes and answers them from a replaceable function. New, CallOn,
 * CallStatic, StaticField and Listen pass through Note, which appends to the list that CountOf
 * searches. The bridge owns the objects made here, so the references it gives out last as long as
 * it does. Fire goes the other way, from the library to the stored handlers.
 */
#include "engine/services/NativeBridge.h"

#include "engine/runtime/Guard.h"

#include <algorithm>
#include <thread>

Ref<NativeObject> NativeBridge::Keep(std::unique_ptr<NativeObject> object) {
    objects.push_back(std::move(object));
    return objects.back().get();
}

Value NativeBridge::Note(Call call) {
    calls.push_back(call);
    // The call is already listed here, so an `answer` that counts calls sees the current one too.
    return answer ? answer(call) : Value();
}

Ref<NativeObject> NativeBridge::New(const std::string& classPath, Value::List arguments) {
    // The answer to "new" is dropped; the caller gets a fresh object in any case.
    Note({classPath, "new", std::move(arguments)});
    return Keep(std::make_unique<NativeObject>(classPath));
}

Value NativeBridge::CallOn(Ref<NativeObject> object, const std::string& method, Value::List arguments) {
    // Returns before Note, so a call on an absent object isn't counted either.
    if (!object) return {};
    Value result = Note({object->classPath, method, std::move(arguments)});
    return result.IsNone() ? Value(Ref<Referable>(object)) : result;
}

Value NativeBridge::CallStatic(const std::string& classPath, const std::string& method,
                               Value::List arguments) {
    return Note({classPath, method, std::move(arguments)});
}

Value NativeBridge::StaticField(const std::string& classPath, const std::string& name) {
    return Note({classPath, "field " + name, {}});
}

Ref<NativeObject> NativeBridge::Listen(const std::string& interfacePath, Handler handler) {
    Note({interfacePath, "listen", {}});
    listeners.push_back({interfacePath, std::move(handler)});
    return Keep(std::make_unique<NativeObject>(interfacePath));
}

void NativeBridge::Fire(const std::string& interfacePath, const std::string& method,
                        const Value::List& arguments) {
    // Handlers run off the caller's thread, yet the join below makes Fire wait, so what the lambda
    // holds by reference outlives its use.
    std::thread library([&] {
        for (const Listener& listener : listeners) {
            if (listener.interfacePath != interfacePath) continue;
            Guard::Run(method.c_str(), [&] { listener.handler(method, arguments); });
        }
    });
    library.join();
}

int NativeBridge::CountOf(const std::string& method) const {
    return static_cast<int>(
        std::count_if(calls.begin(), calls.end(), [&](const Call& call) { return call.method == method; }));
}
