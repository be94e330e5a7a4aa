/*
 * Describes classes at run time: registration appends one record per class to a shared list and
 * fills it with fields and operations, and lookups by name search that list. Inheritance comes
 * from the compiler's type information, matched against the list, and is worked out again once the
 * list has grown. The joined field list is kept when made, so a class and its bases have to be
 * filled before their fields are first asked for.
 */
#include "engine/Type.h"

#include "engine/Component.h"
#include "engine/data/Text.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <deque>

namespace {

// In declaration order. Leaked on purpose: static objects use it until the very end.
std::deque<Type>& All() {
    // A deque, because growing at the end leaves its elements where they are: references and
    // pointers to a Type are kept for good.
    static auto* types = new std::deque<Type>;
    return *types;
}

// The base classes as the compiler has noted them for dynamic_cast; so nobody has to repeat them in a
// registration table, where a forgotten one would silently lose fields.
void DirectBases(const std::type_info& info, std::vector<const std::type_info*>& bases) {
    // The ABI has one description for a single plain base and another for several or virtual ones.
    // A class without bases matches neither and adds nothing.
    if (auto* single = dynamic_cast<const abi::__si_class_type_info*>(&info)) {
        bases.push_back(single->__base_type);
    } else if (auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(&info)) {
        for (unsigned i = 0; i < several->__base_count; ++i) {
            bases.push_back(several->__base_info[i].__base_type);
        }
    }
}

}   // namespace

std::string ShortName(const std::type_info& info) {
    int status = 0;
    char* full = abi::__cxa_demangle(info.name(), nullptr, nullptr, &status);
    std::string name = full ? full : info.name();
    std::free(full);
    // The search for "::" stops at the template arguments: `a::Box<b::Item>` gives `Box<b::Item>`,
    // not `Item>`.
    size_t end = name.find('<');
    size_t colon = name.rfind("::", end);
    return colon == std::string::npos ? name : name.substr(colon + 2);
}

Type& Type::Add(const std::type_info& info) {
    Type& type = All().emplace_back();
    type.index = static_cast<int>(All().size()) - 1;
    type.name = ShortName(info);
    type.info = &info;
    return type;
}

// The result points into a vector, so it holds until the next field is added to this class. The
// access functions stay empty here; the caller sets those it offers.
FieldInfo& Type::AddField(std::string_view fieldName, const std::type_info& kind) {
    FieldInfo& field = fields.emplace_back();
    field.name = fieldName;
    field.typeName = ShortName(kind);
    return field;
}

FieldInfo& Type::AddField(std::string_view fieldName, const std::type_info& kind, MemberPlace place,
                          const MemberAccess& access) {
    FieldInfo& field = AddField(fieldName, kind);
    // `place` is copied, but `access` is kept by reference and has to outlive the field, as the
    // static MemberAccessFor tables do.
    field.set = [place, &access](void* object, const Value& value, Reader& reader) {
        return access.read(value, place.In(object), reader);
    };
    field.get = [place, &access](const void* object) { return access.write(place.In(object)); };
    field.copy = [place, &access](const void* from, void* to) {
        // Retargeting changes the copy in place, so it has to come after the assignment.
        access.assign(place.In(from), place.In(to));
        access.retarget(place.In(to));
    };
    field.retarget = [place, &access](void* object) { access.retarget(place.In(object)); };
    return field;
}

OperationInfo& Type::AddOperation(std::string_view operationName, int arguments) {
    OperationInfo& operation = operations.emplace_back();
    operation.name = operationName;
    operation.arguments = arguments;
    return operation;
}

const Type* Type::Find(std::string_view name) {
    // Looked up for every component in every data file, so the names are kept in a table.
    static std::unordered_map<std::string_view, const Type*> byName;
    static size_t known = 0;
    // Enters the types added since the last call. Of two classes with the same short name the
    // first one registered is found.
    for (; known < All().size(); ++known) byName.emplace(All()[known].name, &All()[known]);
    auto found = byName.find(name);
    return found == byName.end() ? nullptr : found->second;
}

std::vector<const Type*> Type::DerivedFrom(const Type& base) {
    std::vector<const Type*> derived;
    for (const Type& type : All()) {
        if (&type != &base && type.CanMake() && type.Is(base)) derived.push_back(&type);
    }
    return derived;
}

const std::vector<const Type*>& Type::Bases() const {
    // A base class may become known only later, when somebody first asks for it.
    if (basesAt == All().size()) return bases;
    basesAt = All().size();
    bases.clear();
    std::vector<const std::type_info*> direct;
    DirectBases(*info, direct);
    for (size_t i = 0; i < direct.size(); ++i) {
        // Walked by index, as growing may move the list. The nearest bases come first, and a base
        // that is not registered is left out while its own bases are still reached.
        DirectBases(*direct[i], direct);   // grows the list that is being walked
        for (const Type& type : All()) {
            if (*type.info == *direct[i]) bases.push_back(&type);
        }
    }
    return bases;
}

bool Type::Is(const Type& base) const {
    if (this == &base) return true;
    const std::vector<const Type*>& all = Bases();
    return std::find(all.begin(), all.end(), &base) != all.end();
}

const std::vector<const FieldInfo*>& Type::Fields() const {
    if (!allFields.empty()) return allFields;
    const std::vector<const Type*>& above = Bases();
    // Backwards, so that the farthest base comes first: with C from B from A the order is A, B, C.
    for (size_t i = above.size(); i-- > 0;) {
        for (const FieldInfo& field : above[i]->fields) allFields.push_back(&field);
    }
    for (const FieldInfo& field : fields) allFields.push_back(&field);
    return allFields;
}

const FieldInfo* Type::FindField(std::string_view wanted, bool ignoreCase) const {
    const std::vector<const FieldInfo*>& all = Fields();
    // From the end, so a field of the derived class hides an inherited one of the same name. An
    // exact match anywhere goes before one in another letter case.
    auto found = std::find_if(all.rbegin(), all.rend(), [&](auto* field) { return field->name == wanted; });
    if (found == all.rend() && ignoreCase) {
        found = std::find_if(all.rbegin(), all.rend(),
                             [&](auto* field) { return Text::SameIgnoringCase(field->name, wanted); });
    }
    return found == all.rend() ? nullptr : *found;
}

const OperationInfo* Type::FindOperation(std::string_view wanted) const {
    // Own operations first, then the nearest base: a derived class hides what it inherits.
    for (const OperationInfo& operation : operations) {
        if (operation.name == wanted) return &operation;
    }
    for (const Type* base : Bases()) {
        for (const OperationInfo& operation : base->operations) {
            if (operation.name == wanted) return &operation;
        }
    }
    return nullptr;
}

// Unlike FindOperation this hides nothing: a name registered in both a class and its base appears
// twice.
std::vector<const OperationInfo*> Type::Operations() const {
    std::vector<const OperationInfo*> all;
    for (const OperationInfo& operation : operations) all.push_back(&operation);
    for (const Type* base : Bases()) {
        for (const OperationInfo& operation : base->operations) all.push_back(&operation);
    }
    return all;
}

bool Type::EnumValue(const Value& from, int64_t& value) const {
    // A number is taken even if no member has it; 2.7 becomes 2. On failure `value` keeps what it
    // held.
    if (from.IsNumber()) {
        value = from.AsInt();
        return true;
    }
    for (auto& [member, number] : members) {
        if (Text::SameIgnoringCase(member, from.AsText())) {
            value = number;
            return true;
        }
    }
    return false;
}

std::string Type::EnumName(int64_t value) const {
    // Where several names share a number, the first registered is given; a number without a name
    // comes back as digits.
    for (auto& [member, number] : members) {
        if (number == value) return member;
    }
    return std::to_string(value);
}

void StartByName(Referable* object, const std::string& name, Routine routine) {
    // For an object that is not a component the cast gives null, and this null is passed on.
    Routines::Start(dynamic_cast<Component*>(object), std::move(routine), name);
}
