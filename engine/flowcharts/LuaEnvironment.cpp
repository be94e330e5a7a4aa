/*
 * Runs Lua code within limits of instructions and memory. The constructor opens a few libraries,
 * replaces some functions and prepares the table of names; Run compiles a piece of code, gives it
 * that table as its environment and calls it. Its global names then pass through ReadName and
 * WriteName, which ask the LuaNames of the current run before the real globals. LuaState holds
 * what the allocator, the hook and these functions share. Run sets it for one script and puts the
 * former values back afterwards, since scripts can nest.
 */
#include "engine/flowcharts/LuaEnvironment.h"

#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/flowcharts/LuaValues.h"

#include <lua.hpp>

#include <cstdlib>
#include <stdexcept>

REGISTER_COMPONENT(LuaEnvironment) {}

namespace {

constexpr int LongestRun = 1'000'000;     // instructions, some 10 ms
constexpr int CheckedEvery = 1000;        // instructions
constexpr size_t MostMemory = 16 << 20;   // bytes

// What scripts have in place of the parts of the language that reach outside, never end, or differ from run
// to run.
constexpr const char* Prelude = R"(
    local next, sort, type, tostring = next, table.sort, type, tostring
    local setmetatable, rawget, error = setmetatable, rawget, error
    function pairs(t)
        local keys = {}
        for key in next, t do keys[#keys + 1] = key end
        sort(keys, function(a, b)
            if type(a) == type(b) and (type(a) == 'number' or type(a) == 'string') then return a < b end
            return type(a) < type(b)
        end)
        local i = 0
        return function()
            i = i + 1
            if keys[i] ~= nil then return keys[i], t[keys[i]] end
        end
    end
    _G.setmetatable = function(t, m)
        if m and rawget(m, '__gc') then error('__gc is not allowed', 2) end
        return setmetatable(t, m)
    end
    for _, name in ipairs {'next', 'load', 'loadfile', 'dofile', 'collectgarbage', 'warn', 'getmetatable'} do
        _G[name] = nil
    end
    string.dump, math.randomseed = nil, nil
)";

}   // namespace

struct LuaState {
    lua_State* lua = nullptr;
    LuaNames* names = nullptr;
    int instructionsLeft = 0;
    size_t memory = 0;
    bool isInScript = false;   // the limits are for scripts, not for what they call

    // Lua hands its callbacks only the lua_State, so the constructor keeps a pointer to this
    // struct in the extra space that belongs to it.
    static LuaState& Of(lua_State* lua) { return **static_cast<LuaState**>(lua_getextraspace(lua)); }
};

namespace {

// Serves all memory of the Lua state and keeps count of it. In a script, growth past 16777216
// bytes is refused with null, which Lua turns into a memory error; shrinking and freeing are never
// refused by the limit.
void* Allocate(void* self, void* block, size_t oldSize, size_t newSize) {
    auto* state = static_cast<LuaState*>(self);
    if (!block) oldSize = 0;   // Lua tells the kind of object instead
    bool isTooMuch = newSize > oldSize && state->memory + newSize - oldSize > MostMemory;
    if (isTooMuch && state->isInScript) return nullptr;
    void* result = nullptr;
    if (newSize == 0) {
        std::free(block);
    } else if (!(result = std::realloc(block, newSize))) {
        return nullptr;
    }
    // The difference may wrap around, but the sum is still right: shrinking from 100 to 40 bytes
    // takes 60 off the count.
    state->memory += newSize - oldSize;
    return result;
}

// Lua calls this after every 1000 instructions. With a budget of 1000000 the thousandth call
// brings the rest to 0 and raises the error.
void CountInstructions(lua_State* lua, lua_Debug*) {
    LuaState& state = LuaState::Of(lua);
    state.instructionsLeft -= CheckedEvery;
    if (state.instructionsLeft > 0) return;
    // From now on every instruction fails, so that no pcall can keep the script alive.
    lua_sethook(lua, CountInstructions, LUA_MASKCOUNT, 1);
    luaL_where(lua, 0);
    lua_pushliteral(lua, "the script runs for too long");
    lua_concat(lua, 2);
    lua_error(lua);
}

// While game code runs for a script, a refusal of memory would jump over its destructors.
class OutsideScript {
public:
    explicit OutsideScript(LuaState& state) : state(state), before(state.isInScript) {
        state.isInScript = false;
    }
    ~OutsideScript() { state.isInScript = before; }

private:
    LuaState& state;
    bool before;
};

// Looks a name up in a fixed order: names of the current run, real globals, members of the run's
// own object, and last other objects by name.
int ReadName(lua_State* lua) {
    return LuaValues::Guarded(lua, [lua] {
        LuaState& state = LuaState::Of(lua);
        OutsideScript outside(state);
        std::string name = lua_type(lua, 2) == LUA_TSTRING ? lua_tostring(lua, 2) : "";
        Value value;
        if (state.names && state.names->ReadName(name, value)) {
            LuaValues::Push(lua, value);
            return 1;
        }
        lua_pushglobaltable(lua);
        lua_pushvalue(lua, 2);
        // A raw read does not come back to this function. Without LuaNames the search ends here,
        // and an unknown name is nil.
        if (lua_rawget(lua, -2) != LUA_TNIL || !state.names) return 1;
        SceneObject* from = state.names->NamesFrom();
        if (from && LuaValues::PushMember(lua, from, name)) return 1;
        // An empty reference is pushed as nil, so a name that nothing knows reads as nil and
        // raises no error here.
        LuaValues::Push(lua, Value(Ref<Referable>(FindObject(name, from))));
        return 1;
    });
}

int WriteName(lua_State* lua) {
    return LuaValues::Guarded(lua, [lua] {
        LuaState& state = LuaState::Of(lua);
        OutsideScript outside(state);
        std::string name = lua_type(lua, 2) == LUA_TSTRING ? lua_tostring(lua, 2) : "";
        // Functions go straight to the globals, because LuaValues::Read throws for them. Without
        // this check a script with LuaNames couldn't define a global function.
        if (state.names && lua_type(lua, 3) != LUA_TFUNCTION &&
            state.names->WriteName(name, LuaValues::Read(lua, 3))) {
            return 0;
        }
        lua_pushglobaltable(lua);
        lua_pushvalue(lua, 2);
        lua_pushvalue(lua, 3);
        lua_rawset(lua, -3);
        return 0;
    });
}

// The language's own function, on the game's stream of random numbers.
int RandomNumber(lua_State* lua) {
    if (lua_gettop(lua) == 0) {
        lua_pushnumber(lua, Random::Value());
        return 1;
    }
    // One argument is the upper end and two are both ends: random(6) gives 1 to 6, random(3, 5)
    // gives 3 to 5.
    lua_Integer first = lua_gettop(lua) > 1 ? luaL_checkinteger(lua, 1) : 1;
    lua_Integer last = luaL_checkinteger(lua, lua_gettop(lua) > 1 ? 2 : 1);
    // Together the three conditions keep both ends within an int, so the casts below lose nothing.
    // random(0) fails, as 1 to 0 is no range.
    luaL_argcheck(lua, first <= last && first >= INT32_MIN && last <= INT32_MAX, 1, "no such range");
    lua_pushinteger(lua, Random::RangeTo(static_cast<int>(first), static_cast<int>(last)));
    return 1;
}

int Print(lua_State* lua) {
    int count = lua_gettop(lua);
    for (int i = 1; i <= count; ++i) {
        luaL_tolstring(lua, i, nullptr);
        if (i < count) lua_pushliteral(lua, " ");
    }
    // Joins everything above the arguments: three arguments leave three texts and two spaces, so
    // five pieces. Without arguments it makes an empty text.
    lua_concat(lua, lua_gettop(lua) - count);
    Log::Write(Log::Kind::Log, lua_tostring(lua, -1));
    return 0;
}

// Scripts see globals through an empty table, so that reading and writing a name always comes past here.
void AddNames(lua_State* lua) {
    lua_newtable(lua);
    lua_newtable(lua);
    lua_pushcfunction(lua, ReadName);
    lua_setfield(lua, -2, "__index");
    lua_pushcfunction(lua, WriteName);
    lua_setfield(lua, -2, "__newindex");
    lua_setmetatable(lua, -2);
    lua_setfield(lua, LUA_REGISTRYINDEX, "names");
}

// Line breaks before the code make Lua count lines as the file does.
int Load(lua_State* lua, const std::string& code, const std::string& source, int line) {
    std::string padded(static_cast<size_t>(std::max(0, line - 1)), '\n');
    padded += code;
    // The "=" makes Lua use the source as it stands in messages, and "t" accepts only text, no
    // precompiled code.
    return luaL_loadbufferx(lua, padded.data(), padded.size(), ("=" + source).c_str(), "t");
}

// The text is copied before the pop, since Lua may free the string after it. An error value such
// as a table has no text.
std::string TakeMessage(lua_State* lua) {
    const char* text = lua_tostring(lua, -1);
    std::string message = text ? text : "an error without a text";
    lua_pop(lua, 1);
    return message;
}

}   // namespace

LuaEnvironment::LuaEnvironment() : state(std::make_unique<LuaState>()) {
    lua_State* lua = state->lua = lua_newstate(Allocate, state.get());
    if (!lua) throw std::bad_alloc();
    *static_cast<LuaState**>(lua_getextraspace(lua)) = state.get();
    // Libraries for files, processes, modules and debugging are not opened, so scripts have no
    // names for them.
    const luaL_Reg libraries[] = {{"_G", luaopen_base},
                                  {"table", luaopen_table},
                                  {"string", luaopen_string},
                                  {"math", luaopen_math},
                                  {"utf8", luaopen_utf8}};
    for (const luaL_Reg& library : libraries) {
        luaL_requiref(lua, library.name, library.func, 1);
        lua_pop(lua, 1);
    }
    lua_getglobal(lua, "math");
    lua_pushcfunction(lua, RandomNumber);
    lua_setfield(lua, -2, "random");
    lua_pop(lua, 1);
    // This has to follow the libraries, as the prelude keeps the functions it needs in locals
    // before it removes the globals. It runs with the real globals, since the table of names is
    // only given to code in Run.
    if (luaL_dostring(lua, Prelude) != LUA_OK) throw std::runtime_error(TakeMessage(lua));
    lua_pushcfunction(lua, Print);
    lua_setglobal(lua, "print");
    LuaValues::AddObjects(lua);
    AddNames(lua);
}

// lua_close frees memory through Allocate, which still writes to the state, so Lua has to be
// closed before the state is destroyed.
LuaEnvironment::~LuaEnvironment() {
    if (state->lua) lua_close(state->lua);
}

// Writes to the real globals, so a variable of the same name in the LuaNames of a run hides the
// value.
void LuaEnvironment::Set(const std::string& name, const Value& value) {
    LuaValues::Push(state->lua, value);
    lua_setglobal(state->lua, name.c_str());
}

Value LuaEnvironment::Run(const std::string& code, const std::string& source, int line, LuaNames* names) {
    // A script may call game code that runs another one here.
    struct Restore {
        LuaState& state;
        // The outer script gets its own names and remaining instructions back. The copied memory
        // count is not put back, because it follows what the Lua state holds now.
        LuaState before = state;
        int top = lua_gettop(state.lua);
        ~Restore() {
            state.names = before.names;
            state.instructionsLeft = before.instructionsLeft;
            state.isInScript = before.isInScript;
            lua_settop(state.lua, top);
            // CountInstructions may have set the interval to 1, which would make the outer script
            // fail too early.
            lua_sethook(state.lua, CountInstructions, LUA_MASKCOUNT, CheckedEvery);
        }
    } restore{*state};
    lua_State* lua = state->lua;
    if (!lua_checkstack(lua, 20)) throw std::runtime_error(source + ": scripts call each other without end");
    if (Load(lua, code, source, line) != LUA_OK) throw std::runtime_error(TakeMessage(lua));
    lua_getfield(lua, LUA_REGISTRYINDEX, "names");
    // The first upvalue of a loaded chunk is its _ENV, the table in which it looks for globals.
    // Replacing it leads them to ReadName and WriteName.
    lua_setupvalue(lua, -2, 1);
    state->names = names;
    state->instructionsLeft = LongestRun;
    lua_sethook(lua, CountInstructions, LUA_MASKCOUNT, CheckedEvery);
    state->isInScript = true;
    int result = lua_pcall(lua, 0, 1, 0);
    // Reading the message or the result may need memory too, and a refusal outside lua_pcall would
    // have no handler here.
    state->isInScript = false;
    // Lua's own message for this has no place in it, so source and line are added here.
    if (result == LUA_ERRMEM) {
        throw std::runtime_error(source + ":" + std::to_string(line) + ": the script takes too much memory");
    }
    if (result != LUA_OK) throw std::runtime_error(TakeMessage(lua));
    // The result is converted before Restore clears the stack. A script without a return gives
    // none.
    return LuaValues::Read(lua, -1);
}

// Only compiles, in a Lua state of its own that later calls use again. Nothing runs, so no
// environment is needed and unknown names are not noticed.
std::string LuaEnvironment::FindMistake(const std::string& code, const std::string& source, int line) {
    static std::unique_ptr<lua_State, void (*)(lua_State*)> reader(luaL_newstate(), lua_close);
    std::string mistake = Load(reader.get(), code, source, line) == LUA_OK ? "" : TakeMessage(reader.get());
    lua_settop(reader.get(), 0);
    return mistake;
}
