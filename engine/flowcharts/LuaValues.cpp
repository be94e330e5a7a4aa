/*
 * Carries values and objects between C++ and Lua. Push and Read convert plain values, lists and
 * maps; an object travels as userdata that holds a Ref and has the metatable made by AddObjects,
 * which must therefore run before the first object is pushed. When a script uses a member,
 * ReadMember or WriteMember searches the registered types of the object's parts. A field is read
 * or set at once, while an operation becomes a function that keeps object and name until Call runs
 * it.
 */
#include "engine/flowcharts/LuaValues.h"

#include "engine/Component.h"

#include <lua.hpp>

#include <algorithm>
#include <new>
#include <stdexcept>

namespace LuaValues {
namespace {

constexpr const char* ObjectKind = "object";
constexpr int DeepestTable = 20;

// Gives null for anything that is not such an object, without raising a Lua error.
Ref<Referable>* ObjectAt(lua_State* lua, int index) {
    return static_cast<Ref<Referable>*>(luaL_testudata(lua, index, ObjectKind));
}

// Components know their type; other objects are looked up by class name, which may find nothing,
// so callers check for null.
const Type* TypeOf(const Referable& object) {
    auto* component = dynamic_cast<const Component*>(&object);
    return component ? &component->GetType() : Type::Find(ShortName(typeid(object)));
}

// The object itself, or for scene objects the components that make it up.
std::vector<Referable*> PartsOf(Referable* object) {
    auto* sceneObject = dynamic_cast<SceneObject*>(object);
    if (!sceneObject) return {object};
    // The list is a copy, so an operation that adds a component doesn't disturb a loop over it.
    std::vector<Referable*> parts;
    for (Component* component : sceneObject->Components()) {
        if (!component->IsDestroyed()) parts.push_back(component);
    }
    return parts;
}

// Calls the operation on each part that has it and returns the result of the last one.
Value CallOperation(lua_State* lua, Referable* object, const std::string& name) {
    Value::List arguments;
    // The arguments have to be read before luaL_where, which pushes a text that would count as one
    // more.
    for (int i = 1; i <= lua_gettop(lua); ++i) arguments.push_back(Read(lua, i));
    luaL_where(lua, 1);
    Reader reader;
    reader.source = lua_tostring(lua, -1) + name;
    reader.origin = dynamic_cast<SceneObject*>(object);
    if (reader.origin && name == "SetActive") {
        // The last argument is taken, so object.SetActive(true) and object:SetActive(true) do the
        // same.
        reader.origin->SetActive(!arguments.empty() && arguments.back().AsBool());
        return {};
    }
    Value result;
    for (Referable* part : PartsOf(object)) {
        const Type* type = TypeOf(*part);
        const OperationInfo* operation = type ? type->FindOperation(name) : nullptr;
        if (!operation) continue;
        // object:Operation() gives the object as the first argument too.
        Value::List given = arguments;
        // If Open takes one argument, Gate:Open(2) arrives as Gate and 2, and Gate is dropped.
        // Gate.Open(2) has just one and stays as it is, as does an object that is itself the only
        // argument.
        if (given.size() > static_cast<size_t>(operation->arguments) &&
            given[0].AsObject() == Ref<Referable>(object)) {
            given.erase(given.begin());
        }
        if (auto* component = dynamic_cast<Component*>(part)) reader.origin = component->object;
        result = operation->call(part, given, reader);
    }
    return result;
}

// Upvalues: the object and the name of the operation.
int Call(lua_State* lua) {
    return Guarded(lua, [lua] {
        Referable* object = ObjectAt(lua, lua_upvalueindex(1))->Get();
        std::string name = lua_tostring(lua, lua_upvalueindex(2));
        // A script can keep the function in a global and call it long after the object was
        // destroyed.
        if (!object) throw std::runtime_error("the object of '" + name + "' is gone");
        Push(lua, CallOperation(lua, object, name));
        return 1;
    });
}

std::string NameAt(lua_State* lua, int index) {
    if (lua_type(lua, index) != LUA_TSTRING) throw std::runtime_error("members of objects have names");
    return lua_tostring(lua, index);
}

std::string Describe(Referable* object) {
    if (auto* sceneObject = dynamic_cast<SceneObject*>(object)) return sceneObject->Path();
    return object ? ShortName(typeid(*object)) : "an object that is gone";
}

int ReadMember(lua_State* lua) {
    return Guarded(lua, [lua] {
        Referable* object = ObjectAt(lua, 1)->Get();
        std::string name = NameAt(lua, 2);
        if (!object) throw std::runtime_error("the object with '" + name + "' is gone");
        bool found = PushMember(lua, object, name);
        // A missing member is an error, unlike an unknown global name, which can read as nil.
        if (!found) throw std::runtime_error(Describe(object) + " has no '" + name + "'");
        return 1;
    });
}

int WriteMember(lua_State* lua) {
    return Guarded(lua, [lua] {
        Referable* object = ObjectAt(lua, 1)->Get();
        std::string name = NameAt(lua, 2);
        if (!object) throw std::runtime_error("the object with '" + name + "' is gone");
        // Only the first part with a field that can be set is changed, whereas an operation runs
        // on all parts that have it.
        for (Referable* part : PartsOf(object)) {
            const Type* type = TypeOf(*part);
            const FieldInfo* field = type ? type->FindField(name) : nullptr;
            if (!field || !field->set) continue;
            Reader reader;
            reader.source = Describe(object) + "." + name;
            field->set(part, Read(lua, 3), reader);
            return 0;
        }
        throw std::runtime_error(Describe(object) + " has no '" + name + "' that can be set");
    });
}

// Push makes new userdata each time, so without this two references to the same object would be
// unequal in a script.
int AreEqual(lua_State* lua) {
    Ref<Referable>* a = ObjectAt(lua, 1);
    Ref<Referable>* b = ObjectAt(lua, 2);
    lua_pushboolean(lua, a && b && *a == *b);
    return 1;
}

int ToText(lua_State* lua) {
    return Guarded(lua, [lua] {
        Push(lua, Value(Describe(ObjectAt(lua, 1)->Get())));
        return 1;
    });
}

Value ReadTable(lua_State* lua, int index, int depth);

Value Read(lua_State* lua, int index, int depth) {
    switch (lua_type(lua, index)) {
        case LUA_TBOOLEAN: return lua_toboolean(lua, index) != 0;
        case LUA_TNUMBER:
            // Keeps integers and floats apart, so 2 and 2.0 arrive as different kinds of number.
            return lua_isinteger(lua, index) ? Value(int64_t{lua_tointeger(lua, index)})
                                             : Value(double{lua_tonumber(lua, index)});
        case LUA_TSTRING: {
            size_t length = 0;
            const char* text = lua_tolstring(lua, index, &length);
            return std::string(text, length);
        }
        // ReadTable pushes onto the stack, which would shift a negative index, so it gets an
        // absolute one.
        case LUA_TTABLE: return ReadTable(lua, lua_absindex(lua, index), depth + 1);
        case LUA_TUSERDATA: {
            Ref<Referable>* object = ObjectAt(lua, index);
            // An object that is gone is read as none, like nil.
            return object && *object ? Value(*object) : Value();
        }
        case LUA_TFUNCTION: throw std::runtime_error("a function can't leave the script");
        default: return {};
    }
}

// A table becomes a list of its items 1 to n, or a map as soon as it has one text key; the items
// are then left out. {1, 2, name = "a"} gives only name, and {} gives an empty list.
Value ReadTable(lua_State* lua, int index, int depth) {
    // The outermost table has depth 1, so the 21st level throws. This also ends the walk through a
    // table that holds itself.
    if (depth > DeepestTable) throw std::runtime_error("a table holds itself, or too many others");
    lua_Integer count = static_cast<lua_Integer>(lua_rawlen(lua, index));
    Value::List list;
    for (lua_Integer i = 1; i <= count; ++i) {
        lua_rawgeti(lua, index, i);
        list.push_back(Read(lua, -1, depth));
        lua_pop(lua, 1);
    }
    Value::Map map;
    for (lua_pushnil(lua); lua_next(lua, index); lua_pop(lua, 1)) {
        // The type is checked first because lua_tostring would turn a number key into text in
        // place, which confuses lua_next.
        if (lua_type(lua, -2) == LUA_TSTRING) map.emplace_back(lua_tostring(lua, -2), Read(lua, -1, depth));
    }
    if (map.empty()) return Value(std::move(list));
    // lua_next has no fixed order; sorting makes the same table give the same map each time.
    std::sort(map.begin(), map.end(), [](auto& a, auto& b) { return a.first < b.first; });
    return Value(std::move(map));
}

}   // namespace

// Expects the message on top of the stack, puts the place of the calling script line before it and
// raises it as a Lua error. It does not return to its caller.
int Fail(lua_State* lua) {
    luaL_where(lua, 1);
    lua_insert(lua, -2);
    lua_concat(lua, 2);
    return lua_error(lua);
}

void Push(lua_State* lua, const Value& value) {
    // Push calls itself for nested values, so each level reserves its own room on the Lua stack.
    luaL_checkstack(lua, 4, "too many values inside each other");
    if (value.IsBool()) {
        lua_pushboolean(lua, value.AsBool());
    } else if (value.IsInt()) {
        // Ints are asked for before other numbers, so that they stay integers in Lua and 2 prints
        // as 2, not 2.0.
        lua_pushinteger(lua, value.AsInt());
    } else if (value.IsNumber()) {
        lua_pushnumber(lua, value.AsNumber());
    } else if (value.IsText()) {
        lua_pushlstring(lua, value.AsText().data(), value.AsText().size());
    } else if (value.IsObject() && value.AsObject()) {
        // The Ref is built in memory that Lua owns and frees without calling a destructor, which
        // AddObjects checks at compile time. A reference to an object that is gone falls through
        // to nil.
        new (lua_newuserdatauv(lua, sizeof(Ref<Referable>), 0)) Ref<Referable>(value.AsObject());
        luaL_setmetatable(lua, ObjectKind);
    } else if (value.IsList()) {
        lua_newtable(lua);
        lua_Integer index = 0;
        for (const Value& item : value.AsList()) {
            Push(lua, item);
            // Lua lists begin at 1, so the index is raised before its first use.
            lua_rawseti(lua, -2, ++index);
        }
    } else if (value.IsMap()) {
        lua_newtable(lua);
        for (auto& [key, member] : value.AsMap()) {
            lua_pushlstring(lua, key.data(), key.size());
            Push(lua, member);
            lua_rawset(lua, -3);
        }
    } else {
        lua_pushnil(lua);
    }
}

Value Read(lua_State* lua, int index) { return Read(lua, index, 0); }

void AddObjects(lua_State* lua) {
    static_assert(std::is_trivially_destructible_v<Ref<Referable>>, "Lua frees them without a word");
    luaL_newmetatable(lua, ObjectKind);
    const luaL_Reg functions[] = {{"__index", ReadMember},
                                  {"__newindex", WriteMember},
                                  {"__eq", AreEqual},
                                  {"__tostring", ToText},
                                  {nullptr, nullptr}};
    luaL_setfuncs(lua, functions, 0);
    lua_pushboolean(lua, 0);
    lua_setfield(lua, -2, "__metatable");   // scripts can't reach it
    lua_pop(lua, 1);
}

// Pushes one value and returns true, or pushes nothing and returns false. The first part that
// knows the name decides, and within a part an operation goes before a field.
bool PushMember(lua_State* lua, Referable* object, const std::string& name) {
    bool isOperation = name == "SetActive" && dynamic_cast<SceneObject*>(object);
    for (Referable* part : PartsOf(object)) {
        const Type* type = TypeOf(*part);
        if (!type || isOperation) break;
        if (type->FindOperation(name)) {
            isOperation = true;
        } else if (const FieldInfo* field = type->FindField(name)) {
            Push(lua, field->get(part));
            return true;
        }
    }
    if (!isOperation) return false;
    // The function keeps the whole object, not the part, so Call can reach all components and
    // notice when the object is gone. The order of the two values must match the upvalues that
    // Call reads.
    Push(lua, Value(Ref<Referable>(object)));
    lua_pushlstring(lua, name.data(), name.size());
    lua_pushcclosure(lua, Call, 2);
    return true;
}

}   // namespace LuaValues
