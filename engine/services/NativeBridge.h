#pragma once

#include "engine/Ref.h"
#include "engine/Value.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

// An object of the telephone's system or of a library that only exists there.
class NativeObject : public Referable {
public:
    const std::string classPath;
    explicit NativeObject(std::string classPath) : classPath(std::move(classPath)) {}
};

// Calls into the telephone's own libraries, by class path and method name. Arguments and results are values;
// objects among them are NativeObjects, which live until the program ends. Calls on an absent object do
// nothing.
//
// The stand-in writes down every call. What `answer` gives for it is the result; without one, a call on an
// object gives that object, so that chains of calls go on, and any other gives none.
class NativeBridge {
public:
    struct Call {
        std::string classPath;
        std::string method;   // "new", "field NAME" and "listen" for those
        Value::List arguments;
    };
    // On the thread on which a call of the library arrives; AddFromThread in engine/runtime/EndOfFrame.h
    // leads back.
    using Handler = std::function<void(const std::string& method, const Value::List& arguments)>;

    std::vector<Call> calls;
    std::function<Value(const Call&)> answer;

    virtual ~NativeBridge() = default;
    virtual Ref<NativeObject> New(const std::string& classPath, Value::List arguments = {});
    virtual Value CallOn(Ref<NativeObject> object, const std::string& method, Value::List arguments = {});
    virtual Value CallStatic(const std::string& classPath, const std::string& method,
                             Value::List arguments = {});
    virtual Value StaticField(const std::string& classPath, const std::string& name);
    // An object with an interface of the library, whose calls come to `handler`.
    virtual Ref<NativeObject> Listen(const std::string& interfacePath, Handler handler);
    // On the thread that alone may touch the system's views; the stand-in does it at once.
    virtual void RunOnUiThread(std::function<void()> action) { action(); }

    // For tests: the library calls all listeners of this interface, from a thread of its own.
    void Fire(const std::string& interfacePath, const std::string& method, const Value::List& arguments = {});
    // For tests: how often the method was called.
    int CountOf(const std::string& method) const;

protected:
    Ref<NativeObject> Keep(std::unique_ptr<NativeObject> object);

private:
    Value Note(Call call);

    struct Listener {
        std::string interfacePath;
        Handler handler;
    };
    std::vector<std::unique_ptr<NativeObject>> objects;
    std::vector<Listener> listeners;
};
