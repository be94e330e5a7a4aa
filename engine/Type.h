// One small registration table for each class names what data files and calls by name may use:
//
//     REGISTER_COMPONENT(SpotlightSweep) {
//         Field("period", &SpotlightSweep::period);
//         Property("yaw", &SpotlightSweep::Yaw, &SpotlightSweep::SetYaw);
//         Operation("Follow", &SpotlightSweep::Follow);
//     }
//
// What a class inherits is found by itself. REGISTER_RECORD does the same for plain structs that stand
// inside other data and for kinds chosen by name in a file, REGISTER_ENUM for the names of an
// enumeration.
#pragma once

#include "engine/Convert.h"
#include "engine/Ref.h"
#include "engine/Routine.h"
#include "engine/Value.h"

#include <cstring>
#include <functional>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

// The class name without namespaces.
std::string ShortName(const std::type_info& type);

// Small remarks on a class, field or operation that some feature reads: Note("chip", 104).
class Notes {
public:
    const Value& Note(std::string_view name) const { return notes[name]; }
    bool HasNote(std::string_view name) const { return notes.Has(name); }

protected:
    Value notes;
};

class FieldInfo : public Notes {
public:
    std::string name;
    std::string typeName;
    // `object` is the Referable* for classes that have one, otherwise the record itself.
    std::function<bool(void* object, const Value&, Reader&)> set;
    std::function<Value(const void* object)> get;
    std::function<void(const void* from, void* to)> copy;   // references go to the twin's parts
    std::function<void(void* object)> retarget;

    FieldInfo& With(std::string_view note, Value value) {
        notes.Set(note, std::move(value));
        return *this;
    }
};

class OperationInfo : public Notes {
public:
    std::string name;
    int arguments = 0;
    std::function<Value(Referable* object, const Value::List& arguments, Reader&)> call;

    OperationInfo& With(std::string_view note, Value value) {
        notes.Set(note, std::move(value));
        return *this;
    }
};

// A data member is where it lies and what is done with its type. The two are apart so that a field costs the
// compiler one tiny function; all the rest is shared by the fields of that type.
struct MemberPlace {
    void* (*locate)(void* object, std::ptrdiff_t pointer) = nullptr;
    std::ptrdiff_t pointer = 0;   // the bytes of the pointer to the member

    void* In(const void* object) const { return locate(const_cast<void*>(object), pointer); }
};
struct MemberAccess {
    bool (*read)(const Value&, void* member, Reader&);
    Value (*write)(const void* member);
    void (*assign)(const void* from, void* to);
    void (*retarget)(void* member);
};
template <class M>
inline constexpr MemberAccess MemberAccessFor = {
    [](const Value& value, void* to, Reader& reader) {
        return Converter<M>::Read(value, *static_cast<M*>(to), reader);
    },
    [](const void* from) -> Value { return Converter<M>::Write(*static_cast<const M*>(from)); },
    [](const void* from, void* to) { *static_cast<M*>(to) = *static_cast<const M*>(from); },
    [](void* member) { Converter<M>::Retarget(*static_cast<M*>(member)); }};

// What is known of a class at run time.
class Type : public Notes {
public:
    // Those that run in every frame, as flags.
    enum Hook : uint32_t { Step = 1, Update = 2, LateUpdate = 4, DrawHelpers = 8, Visibility = 16 };

    // By short class name; none when there is no such class.
    static const Type* Find(std::string_view name);
    template <class T>
    static Type& Of() {
        static Type& type = MakeFor<T>();
        return type;
    }
    // All registered classes derived from `base` that can be made, in declaration order.
    static std::vector<const Type*> DerivedFrom(const Type& base);

    const std::string& Name() const { return name; }
    bool Is(const Type& base) const;
    template <class T>
    bool Is() const {
        return Is(Of<T>());
    }
    bool IsComponent() const { return isComponent; }
    bool CanMake() const { return make != nullptr; }
    // A new instance, owned by the caller; components are made by SceneObject::Add alone.
    template <class Base>
    std::unique_ptr<Base> Make() const {
        return std::unique_ptr<Base>(make ? dynamic_cast<Base*>(make()) : nullptr);
    }

    // Inherited ones first, in the order of registration.
    const std::vector<const FieldInfo*>& Fields() const;
    const FieldInfo* FindField(std::string_view name, bool ignoreCase = false) const;
    const OperationInfo* FindOperation(std::string_view name) const;
    std::vector<const OperationInfo*> Operations() const;

    // Services come alive and update before others: lower numbers first, 0 unless set.
    int Order() const { return order; }
    uint32_t Hooks() const { return hooks; }
    int Index() const { return index; }

    // Enumerations: by name in any letter case or by number, and back.
    bool EnumValue(const Value& from, int64_t& value) const;
    std::string EnumName(int64_t value) const;
    const std::vector<std::pair<std::string, int64_t>>& EnumMembers() const { return members; }

private:
    template <class T>
    friend class Registration;
    friend class SceneObject;

    static Type& Add(const std::type_info& info);
    FieldInfo& AddField(std::string_view fieldName, const std::type_info& kind);
    FieldInfo& AddField(std::string_view fieldName, const std::type_info& kind, MemberPlace place,
                        const MemberAccess& access);
    OperationInfo& AddOperation(std::string_view operationName, int arguments);
    template <class T>
    static Type& MakeFor();
    const std::vector<const Type*>& Bases() const;

    std::string name;
    const std::type_info* info = nullptr;
    std::vector<FieldInfo> fields;
    std::vector<OperationInfo> operations;
    std::vector<std::pair<std::string, int64_t>> members;
    Referable* (*make)() = nullptr;
    int order = 0;
    int index = 0;
    uint32_t hooks = 0;
    bool isComponent = false;
    mutable std::vector<const FieldInfo*> allFields;   // made on first use
    mutable std::vector<const Type*> bases;
    mutable size_t basesAt = 0;   // how many types there were when they were looked up
};

template <class T>
const Type& TypeFor() {
    return Type::Of<T>();
}

class Component;
// Starts what a routine operation gave, under the operation's name.
void StartByName(Referable* object, const std::string& name, Routine routine);

// The base of the registration tables; offers what may stand in one.
template <class T>
class Registration {
protected:
    static Type& Info() { return Type::Of<T>(); }

    template <class Owner, class Member>
    static FieldInfo& Field(std::string_view name, Member Owner::*member) {
        MemberPlace place;
        static_assert(sizeof member == sizeof place.pointer);
        std::memcpy(&place.pointer, &member, sizeof member);
        place.locate = [](void* object, std::ptrdiff_t pointer) -> void* {
            Member Owner::*kept;
            std::memcpy(&kept, &pointer, sizeof kept);
            return &(Target(object).*kept);
        };
        return Info().AddField(name, typeid(Member), place, MemberAccessFor<Member>);
    }

    // A value read and written through functions.
    template <class Getter, class Setter>
    static FieldInfo& Property(std::string_view name, Getter getter, Setter setter) {
        using Member = std::decay_t<std::invoke_result_t<Getter, T&>>;
        FieldInfo& field = Info().AddField(name, typeid(Member));
        field.set = [getter, setter](void* object, const Value& value, Reader& reader) {
            Member member{};
            // New entries join the old ones.
            if (reader.stored) member = std::invoke(getter, Target(object));
            if (!Converter<Member>::Read(value, member, reader)) return false;
            std::invoke(setter, Target(object), std::move(member));
            return true;
        };
        field.get = [getter](const void* object) {
            return Converter<Member>::Write(std::invoke(getter, Target(const_cast<void*>(object))));
        };
        field.copy = [getter, setter](const void* from, void* to) {
            Member member = std::invoke(getter, Target(const_cast<void*>(from)));
            Converter<Member>::Retarget(member);
            std::invoke(setter, Target(to), std::move(member));
        };
        field.retarget = [](void*) {};
        return field;
    }

    // A value that data may read (conditions, the console) but not write.
    template <class Getter>
    static FieldInfo& Property(std::string_view name, Getter getter) {
        using Member = std::decay_t<std::invoke_result_t<Getter, T&>>;
        FieldInfo& field = Info().AddField(name, typeid(Member));
        field.get = [getter](const void* object) {
            return Converter<Member>::Write(std::invoke(getter, Target(const_cast<void*>(object))));
        };
        return field;
    }

    template <class Owner, class Result, class... Arguments>
    static OperationInfo& Operation(std::string_view name, Result (Owner::*method)(Arguments...)) {
        return AddOperation<Result, Arguments...>(name, method, std::index_sequence_for<Arguments...>());
    }
    template <class Owner, class Result, class... Arguments>
    static OperationInfo& Operation(std::string_view name, Result (Owner::*method)(Arguments...) const) {
        return AddOperation<Result, Arguments...>(name, method, std::index_sequence_for<Arguments...>());
    }

    static void Member(std::string_view name, T value) {
        Info().members.emplace_back(name, static_cast<int64_t>(value));
    }
    static void Note(std::string_view name, Value value) { Info().notes.Set(name, std::move(value)); }
    static void Order(int order) { Info().order = order; }

private:
    static T& Target(void* object) {
        if constexpr (std::is_base_of_v<Referable, T>) {
            return *static_cast<T*>(static_cast<Referable*>(object));
        } else {
            return *static_cast<T*>(object);
        }
    }

    template <class Result, class... Arguments, class Method, size_t... I>
    static OperationInfo& AddOperation(std::string_view name, Method method, std::index_sequence<I...>) {
        OperationInfo& operation = Info().AddOperation(name, sizeof...(Arguments));
        operation.call = [method, name = std::string(name)](Referable* object, const Value::List& given,
                                                            Reader& reader) -> Value {
            std::tuple<std::decay_t<Arguments>...> arguments;
            bool fits = ((I >= given.size() || Converter<std::decay_t<Arguments>>::Read(
                                                   given[I], std::get<I>(arguments), reader)) &
                         ... & true);
            if (!fits) return {};
            T& target = Target(object);
            if constexpr (std::is_same_v<Result, Routine>) {
                StartByName(object, name, (target.*method)(std::get<I>(arguments)...));
                return {};
            } else if constexpr (std::is_void_v<Result>) {
                (target.*method)(std::get<I>(arguments)...);
                return {};
            } else {
                return Converter<std::decay_t<Result>>::Write((target.*method)(std::get<I>(arguments)...));
            }
        };
        return operation;
    }
};

template <class T>
Type& Type::MakeFor() {
    Type& type = Add(typeid(T));
    if constexpr (std::is_base_of_v<Referable, T> && std::is_default_constructible_v<T> &&
                  !std::is_abstract_v<T>) {
        type.make = [] { return static_cast<Referable*>(new T); };
    }
    // A hook that a class does not override is never called: its pointer still has the base's type.
    // (Hooks have to be public for this.)
    if constexpr (std::is_base_of_v<Component, T>) {
        type.isComponent = true;
        if (!std::is_same_v<decltype(&T::OnStep), void (Component::*)()>) type.hooks |= Step;
        if (!std::is_same_v<decltype(&T::OnUpdate), void (Component::*)()>) type.hooks |= Update;
        if (!std::is_same_v<decltype(&T::OnLateUpdate), void (Component::*)()>) type.hooks |= LateUpdate;
        if (!std::is_same_v<decltype(&T::OnDrawHelpers), void (Component::*)()>) type.hooks |= DrawHelpers;
        if (!std::is_same_v<decltype(&T::OnBecameVisible), void (Component::*)()> ||
            !std::is_same_v<decltype(&T::OnBecameInvisible), void (Component::*)()>) {
            type.hooks |= Visibility;
        }
    }
    return type;
}

#define REGISTER_TYPE(T)                                          \
    namespace {                                                   \
    struct T##Table : Registration<T> {                           \
        static void Fill();                                       \
        static inline const bool filled = (Info(), Fill(), true); \
    };                                                            \
    [[maybe_unused]] const bool& T##Filled = T##Table::filled;    \
    }                                                             \
    void T##Table::Fill()

#define REGISTER_COMPONENT(T) REGISTER_TYPE(T)
#define REGISTER_RECORD(T) REGISTER_TYPE(T)
#define REGISTER_ENUM(T) REGISTER_TYPE(T)
