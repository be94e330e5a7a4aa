/*
 * Builds trees of objects from data, and copies of trees that exist. Reading takes two stages:
 * Make and its helpers set up objects and components and note each mentioned component in
 * `unread`, then ReadFields fills in their fields and calls their hooks. The notes point into the
 * data, which must therefore outlive the call of ReadFields. Copying is split likewise: CopyTree
 * makes all objects and components and registers them as twins, and only then are field values
 * carried over.
 */
#include "engine/runtime/Builder.h"

#include "engine/Component.h"
#include "engine/Layers.h"
#include "engine/Templates.h"
#include "engine/runtime/Guard.h"

#include <cctype>

// Gives back an object even for faulty data, so that callers need no check: "?" when the data is
// no map, a new one when the template can't be had. It has no parent yet; ReadChildren attaches
// it.
SceneObject* Builder::Make(const Value& data) {
    if (!data.IsMap()) {
        reader.Expected("an object {}", data);
        return new SceneObject("?");
    }
    SceneObject* object = nullptr;
    const std::string& from = data["template"].AsText();
    if (!from.empty()) {
        if (!Templates::Has(from)) {
            reader.Mistake(data["template"], "there is no template '" + from + "'");
        } else if (Ref<SceneObject> original = Templates::Find(from)) {
            object = Copy(*original);
        }
    }
    if (!object) object = new SceneObject("Object");
    // Comes after the copy, so that the data overrides what the template has set.
    ReadInto(*object, data);
    return object;
}

void Builder::ReadInto(SceneObject& object, const Value& data) {
    for (auto& [key, value] : data.AsMap()) {
        if (key.empty()) continue;
        // A capital marks a component, so a misspelt key is reported by ReadComponent or ReadPose,
        // depending on its first letter. The cast is needed because isupper is undefined for
        // negative chars.
        if (std::isupper(static_cast<unsigned char>(key[0]))) {
            ReadComponent(object, key, value);
        } else if (key == "name") {
            object.name = value.AsText();
        } else if (key == "tag") {
            object.SetTag(value.AsText());
        } else if (key == "layer") {
            object.SetLayer(Layers::Number(value.AsText()));
        } else if (key == "active") {
            object.active = value.AsBool(true);
        } else if (key == "children") {
            ReadChildren(object, value);
        } else if (key != "template") {
            ReadPose(object, key, value);
        }
    }
}

void Builder::ReadPose(SceneObject& object, const std::string& key, const Value& data) {
    if (key == "position") {
        Converter<Vec3>::Read(data, object.localPosition, reader);
    } else if (key == "rotation") {
        Converter<Quat>::Read(data, object.localRotation, reader);
    } else if (key == "scale") {
        Converter<Vec3>::Read(data, object.localScale, reader);
    } else {
        reader.Mistake(data, "'" + key +
                                 "' means nothing here; expected name, tag, layer, active, position, "
                                 "rotation, scale, template, children or a component");
    }
}

// An entry with the name of a child that a template has given already changes that child; names may be
// paths such as "Model/Head".
void Builder::ReadChildren(SceneObject& object, const Value& list) {
    if (!list.IsList()) reader.Expected("a list of objects", list);
    for (const Value& data : list.AsList()) {
        const std::string& name = data["name"].AsText();
        Ref<SceneObject> present = name.empty() ? nullptr : object.FindPath(name);
        // An entry with a template of its own is made anew even if a child of that name is
        // present.
        if (present && !data.Has("template")) {
            // The entry's name may be a path: without this, ReadInto would rename the child "Head"
            // to "Model/Head".
            std::string keptName = present->name;
            ReadInto(*present, data);
            present->name = keptName;
            continue;
        }
        Make(data)->Attach(&object);
    }
}

void Builder::ReadComponent(SceneObject& object, const std::string& name, const Value& data) {
    if (data.IsList()) {   // several of one class
        for (const Value& one : data.AsList()) ReadComponent(object, name, one);
        return;
    }
    // Only `enabled` is read at once; the other fields wait for ReadFields.
    const Type* type = Type::Find(name);
    if (!type || !type->IsComponent()) {
        reader.Mistake(data, "there is no component '" + name + "'");
        return;
    }
    // The first mention of a class that came with the template changes that component.
    auto isMentioned = [&](const Component* present) {
        return std::any_of(unread.begin(), unread.end(),
                           [&](const Unread& entry) { return entry.component == present; });
    };
    // A component counts as mentioned once it is in `unread`. If the template brought one of the
    // class and the data lists two, the first entry changes that one and the second makes another.
    // The class must match exactly.
    auto given = std::find_if(object.components.begin(), object.components.end(), [&](Component* present) {
        return present->type == type && !isMentioned(present);
    });
    Component* component = given == object.components.end() ? object.Make(*type) : *given;
    if (!component) return;
    // Left as it is when the data doesn't say, so a template's choice survives.
    component->enabled = data["enabled"].AsBool(component->enabled);
    unread.push_back({component, &data});
}

// To be called once the objects are made. Components that a template brought but the data doesn't
// mention are not in the list, and get no hook here.
void Builder::ReadFields() {
    for (const Unread& entry : unread) {
        reader.origin = entry.component->object;
        ReadRecord(*entry.fields, static_cast<Referable*>(entry.component), *entry.component->type, reader);
    }
    // A loop of its own, so that each hook finds the fields of all listed components filled in.
    // Nothing may be added to `unread` meanwhile, as growth would break the loop.
    for (const Unread& entry : unread) {
        Guard::Run(entry.component, "the read hook", [&] { entry.component->OnRead(); });
    }
    unread.clear();
}

// Leaves out whatever is destroyed, and carries over no component fields except `enabled`.
SceneObject* Builder::CopyTree(const SceneObject& original) {
    auto* copy = new SceneObject(original.name);
    copy->tag = original.tag;
    copy->templateName = original.templateName;
    copy->layer = original.layer;
    copy->active = original.active;
    copy->localPosition = original.localPosition;
    copy->localRotation = original.localRotation;
    copy->localScale = original.localScale;
    Referable::SetTwin(&original, copy);
    copy->components.reserve(original.components.size());
    for (const Component* component : original.components) {
        if (component->IsDestroyed()) continue;
        Component* twin = copy->Make(*component->type);
        if (!twin) continue;
        twin->enabled = component->enabled;
        Referable::SetTwin(component, twin);
    }
    copy->children.reserve(original.children.size());
    for (const SceneObject* child : original.children) {
        if (child->IsDestroyed()) continue;
        SceneObject* twin = CopyTree(*child);
        twin->parent = copy;
        copy->children.push_back(twin);
    }
    return copy;
}

void Builder::CopyFields(const Component& original, Component& copy) {
    const auto* from = static_cast<const Referable*>(&original);
    auto* to = static_cast<Referable*>(&copy);
    for (const FieldInfo* field : original.type->Fields()) {
        // A field without a copy function keeps the value that the new component started with.
        if (field->copy) field->copy(from, to);
    }
}

// Walks both trees in step, skipping the destroyed ones just as CopyTree did; nothing may be added
// or destroyed in between.
void Builder::CopyFields(const SceneObject& original, const SceneObject& copy) {
    size_t next = 0;
    for (const Component* component : original.components) {
        if (component->IsDestroyed()) continue;
        // Make may have failed for one. With A, B, C against A, C, B finds C and is passed over,
        // and C then meets its own twin.
        if (next < copy.components.size() && copy.components[next]->type == component->type) {
            CopyFields(*component, *copy.components[next++]);
        }
    }
    next = 0;
    for (const SceneObject* child : original.children) {
        if (!child->IsDestroyed()) CopyFields(*child, *copy.children[next++]);
    }
}

SceneObject* Builder::Copy(const SceneObject& original) {
    SceneObject* copy = CopyTree(original);
    CopyFields(original, *copy);
    // The twins are kept in one place for all copying, so they must be gone before the next tree
    // is copied.
    Referable::ForgetTwins();
    return copy;
}

// Registers no twins, unlike the copy of a tree. Null when the target can't make the component.
Component* Builder::Copy(const Component& original, SceneObject& target) {
    Component* copy = target.Make(*original.type);
    if (copy) CopyFields(original, *copy);
    return copy;
}
