// How values go to Lua and back.
#pragma once

#include "engine/Value.h"

struct lua_State;

namespace LuaValues {

void Push(lua_State* lua, const Value& value);
Value Read(lua_State* lua, int index);
// Must be called once for each new state.
void AddObjects(lua_State* lua);
// Pushes the operation or field of that name; nothing, and false, when the object has none.
bool PushMember(lua_State* lua, Referable* object, const std::string& name);

// Runs `work`, which gives the number of results that it has pushed, and turns what it throws into an error
// of the script. Lua leaves functions by a jump, so nothing that needs a destructor may be alive around this.
template <class Work>
int Guarded(lua_State* lua, Work work);
int Fail(lua_State* lua);   // with the message on top

}   // namespace LuaValues

#include "engine/Log.h"

#include <exception>

template <class Work>
int LuaValues::Guarded(lua_State* lua, Work work) {
    int results = -1;
    try {
        results = work();
    } catch (const std::exception& error) {
        Push(lua, Value(error.what()));
    }
    return results < 0 ? Fail(lua) : results;
}
