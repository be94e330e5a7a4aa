#include "engine/Templates.h"

#include "engine/Log.h"
#include "engine/runtime/Builder.h"
#include "engine/runtime/DataFile.h"
#include "engine/runtime/World.h"

#include <map>

namespace {

struct Entry {
    std::string file;
    Value data;   // of list entries; files with one object are read on first use
    Ref<SceneObject> original;
    bool making = false;
};

std::map<std::string, Entry> entries;
std::map<std::string, std::string> shortNames;   // file name without folders -> entry
bool indexed = false;

// Whether the text is a list []; comments may stand before it.
bool IsList(const std::string& text) {
    size_t at = 0;
    while ((at = text.find_first_not_of(" \t\r\n", at)) != std::string::npos &&
           text.compare(at, 2, "//") == 0) {
        at = text.find('\n', at);
    }
    return at != std::string::npos && text[at] == '[';
}

void Index() {
    indexed = true;
    const std::string folder = "templates/", ending = ".json";
    for (const std::string& file : ListAssets("templates", ending)) {
        std::string path = file.substr(folder.size(), file.size() - folder.size() - ending.size());
        std::string text;
        ReadFile(AssetFolder() + "/" + file, text);
        if (IsList(text)) {
            Value list = ParseData(text, file);
            for (const Value& data : list.AsList()) {
                const std::string& name = data["name"].AsText();
                if (!entries.emplace(name, Entry{file, data, nullptr}).second) {
                    Log::Error(file, ":", data.line, ": a second template '", name, "'");
                }
            }
            continue;
        }
        entries[path].file = file;
        size_t slash = path.rfind('/');
        if (slash != std::string::npos) shortNames.emplace(path.substr(slash + 1), path);
    }
}

Entry* FindEntry(const std::string& name) {
    if (!indexed) Index();
    auto found = entries.find(name);
    if (found == entries.end()) {
        auto full = shortNames.find(name);
        if (full != shortNames.end()) found = entries.find(full->second);
    }
    return found == entries.end() ? nullptr : &found->second;
}

}   // namespace

Ref<SceneObject> Templates::Find(const std::string& name) {
    Entry* entry = FindEntry(name);
    if (!entry) {
        Log::ErrorOnce("there is no template '" + name + "'");
        return nullptr;
    }
    if (entry->original) return entry->original;
    if (entry->making) {
        Log::Error(entry->file, ": the template '", name, "' contains itself");
        return nullptr;
    }
    entry->making = true;
    Value data = entry->data.IsNone() ? LoadData(entry->file) : entry->data;
    if (!data.Has("name")) data.Set("name", name.substr(name.rfind('/') + 1));
    Builder builder(entry->file);
    SceneObject* original = builder.Make(data);
    builder.ReadFields();
    World::MarkAsTemplate(original, name.substr(name.rfind('/') + 1));
    entry->making = false;
    entry->original = original;
    return original;
}

bool Templates::Has(const std::string& name) { return FindEntry(name) != nullptr; }

std::vector<std::string> Templates::Names() {
    if (!indexed) Index();
    std::vector<std::string> names;
    for (auto& [name, entry] : entries) names.push_back(name);
    return names;
}

void Templates::Clear() {
    std::vector<SceneObject*> originals;
    for (auto& [name, entry] : entries) {
        if (entry.original) originals.push_back(entry.original.Get());
    }
    World::Free(originals);
    entries.clear();
    shortNames.clear();
    indexed = false;
}

Ref<SceneObject> Instantiate(Ref<SceneObject> original, const Vec3& position, const Quat& rotation,
                             Ref<SceneObject> parent) {
    if (!original) return nullptr;
    SceneObject* copy = Builder::Copy(*original);
    World::Place(copy, parent.Get(), &position, &rotation);
    return copy;
}

Ref<SceneObject> Instantiate(Ref<SceneObject> original, Ref<SceneObject> parent) {
    if (!original) return nullptr;
    SceneObject* copy = Builder::Copy(*original);
    World::Place(copy, parent.Get());
    return copy;
}

Ref<SceneObject> Instantiate(const std::string& name, const Vec3& position, const Quat& rotation,
                             Ref<SceneObject> parent) {
    return Instantiate(Templates::Find(name), position, rotation, parent);
}

Ref<SceneObject> Instantiate(const std::string& name, Ref<SceneObject> parent) {
    return Instantiate(Templates::Find(name), parent);
}

Ref<Component> CopyComponent(Ref<Component> original, Ref<SceneObject> target) {
    Component* copy = Builder::Copy(*original, *target);
    if (copy && target->IsActiveInHierarchy()) World::Awaken(copy);
    return copy;
}
