#pragma once

#include "engine/Component.h"

#include <memory>
#include <string>

struct LuaState;

// Names that a script knows beside the globals of its environment.
class LuaNames {
public:
    virtual ~LuaNames() = default;
    // These go before globals. False when there is no such name.
    virtual bool ReadName(const std::string& name, Value& value) = 0;
    virtual bool WriteName(const std::string& name, const Value& value) = 0;
    // What is no global either is an operation of this object, or another object by name as seen from it.
    virtual SceneObject* NamesFrom() = 0;
};

// Where the Lua scripts of a scene run. Game code binds its objects:
//
//     environment->Bind("savedata", manager);        savedata.GetInt("visits") + 1
//
// Scripts reach the registered operations and fields of bound and scene objects, and nothing outside the
// game: no files, no processes. One that runs on for too long or takes too much memory is ended with an
// error. Random numbers and the order of pairs are the same in each repeated run.
class LuaEnvironment : public Component {
public:
    LuaEnvironment();
    ~LuaEnvironment() override;

    void Bind(const std::string& name, Ref<Referable> object) { Set(name, Value(object)); }
    void Set(const std::string& name, const Value& value);

    // Runs statements, which may return a value. `line` is where they begin in `source`. Mistakes are thrown
    // as std::runtime_error with both.
    Value Run(const std::string& code, const std::string& source = "a script", int line = 1,
              LuaNames* names = nullptr);
    // What is wrong with the way the code is written, with its place; empty when nothing is.
    static std::string FindMistake(const std::string& code, const std::string& source, int line);

private:
    std::unique_ptr<LuaState> state;
};
