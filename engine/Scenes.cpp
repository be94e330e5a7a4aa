#include "engine/Scenes.h"

#include "engine/Log.h"
#include "engine/runtime/Builder.h"
#include "engine/runtime/DataFile.h"
#include "engine/runtime/Workers.h"
#include "engine/runtime/World.h"

#include <algorithm>

struct SceneLoading::Part {
    std::string name;
    Value data;
    std::shared_ptr<Workers::Job> job;
};

namespace {

std::vector<std::unique_ptr<Scene>> scenes;   // the main one first
std::unique_ptr<Scene> lasting;
std::vector<std::unique_ptr<SceneLoading>> loadings;

// Hooks may make new objects in the old scenes, which then have to go as well.
void Empty(const std::vector<Scene*>& old) {
    constexpr int MostRounds = 10;
    for (int round = 0; round < MostRounds; ++round) {
        std::vector<SceneObject*> roots;
        for (Scene* scene : old) roots.insert(roots.end(), scene->roots.begin(), scene->roots.end());
        if (roots.empty()) return;
        World::Free(roots);
    }
    Log::Error("some objects make each other anew whenever they are destroyed");
}

std::string FileOf(const std::string& name) { return "scenes/" + name + ".json"; }

// An entry { "scene": "ArenaBase" } stands for the objects of that scene; a later object with the name of one of
// these takes its place.
Value::List ReadObjects(const std::string& name) {
    const Value data = LoadData(FileOf(name));
    if (!data.IsList()) Log::Error(FileOf(name), ": expected a list of objects");
    Value::List objects;
    std::ptrdiff_t borrowed = 0;
    for (const Value& entry : data.AsList()) {
        if (entry.Has("scene")) {
            for (Value& object : ReadObjects(entry["scene"].AsText())) objects.push_back(std::move(object));
            borrowed = std::ssize(objects);
            continue;
        }
        auto end = objects.begin() + borrowed;
        auto same = std::find_if(objects.begin(), end, [&](const Value& object) {
            return object.Has("name") && object["name"].AsText() == entry["name"].AsText();
        });
        if (same != end) {
            *same = entry;
        } else {
            objects.push_back(entry);
        }
    }
    return objects;
}

}   // namespace

// Brings loaded files alive.
class SceneLoader {
public:
    static void Activate(SceneLoading& loading) {
        std::vector<std::string> names;
        std::vector<Scene*> fresh;
        FreeScenes();
        std::vector<Builder> builders;
        for (auto& part : loading.parts) {
            scenes.push_back(std::make_unique<Scene>(part->name));
            Scene* scene = scenes.back().get();
            fresh.push_back(scene);
            names.push_back(part->name);
            Builder& builder = builders.emplace_back(FileOf(part->name));
            std::vector<SceneObject*> roots;
            for (const Value& object : part->data.AsList()) roots.push_back(builder.Make(object));
            World::Place(roots, scene);
        }
        for (Builder& builder : builders) builder.ReadFields();
        World::Awaken(fresh);
        for (const std::string& name : names) Scenes::Loaded(name);
    }

    static void FreeScenes() {
        std::vector<Scene*> old;
        for (auto& scene : scenes) old.push_back(scene.get());
        Empty(old);
        scenes.clear();
        Slab::Tidy();
    }
};

SceneLoading::SceneLoading(const std::string& name, bool allowed) : allowed(allowed) { AddScene(name); }

bool SceneLoading::AddScene(const std::string& added) {
    if (!Scenes::Exists(added)) {
        Log::Error("there is no scene '", added, "'");
        return false;
    }
    auto part = std::make_shared<Part>();
    part->name = added;
    part->job = Workers::Start([part] { part->data = ReadObjects(part->name); });
    parts.push_back(std::move(part));
    return true;
}

bool SceneLoading::IsReady() const {
    return std::all_of(parts.begin(), parts.end(), [](auto& part) { return part->job->IsDone(); });
}

float SceneLoading::Progress() const {
    auto done = std::count_if(parts.begin(), parts.end(), [](auto& part) { return part->job->IsDone(); });
    return 0.9f * static_cast<float>(done) / static_cast<float>(std::max<size_t>(parts.size(), 1));
}

namespace Scenes {

Event<const std::string&> Loaded;

bool Exists(const std::string& name) { return AssetExists(FileOf(name)); }

Ref<SceneLoading> Load(const std::string& name, bool hold) {
    if (!Exists(name)) {
        Log::Error("there is no scene '", name, "'");
        return nullptr;
    }
    loadings.push_back(std::make_unique<SceneLoading>(name, !hold));
    return loadings.back().get();
}

Scene* Active() { return scenes.empty() ? Lasting() : scenes.front().get(); }

Scene* Lasting() {
    if (!lasting) lasting = std::make_unique<Scene>("");
    return lasting.get();
}

const std::string& ActiveName() { return Active()->name; }

std::vector<SceneObject*> AllRoots() {
    std::vector<SceneObject*> roots = Lasting()->roots;
    for (auto& scene : scenes) roots.insert(roots.end(), scene->roots.begin(), scene->roots.end());
    return roots;
}

// Visits every present object in the order of the hierarchy until `visit` returns true.
template <class Visit>
static bool Walk(SceneObject* object, const Visit& visit) {
    if (object->IsDestroyed() || !object->IsActiveInHierarchy()) return false;
    if (visit(object)) return true;
    const std::vector<SceneObject*>& children = object->ChildList();
    return std::any_of(children.begin(), children.end(),
                       [&](SceneObject* child) { return Walk(child, visit); });
}

template <class Test>
static std::vector<Ref<SceneObject>> Collect(const Test& test, bool firstOnly) {
    std::vector<Ref<SceneObject>> found;
    for (SceneObject* root : AllRoots()) {
        bool enough = Walk(root, [&](SceneObject* object) {
            if (test(object)) found.push_back(object);
            return firstOnly && !found.empty();
        });
        if (enough) break;
    }
    return found;
}

Ref<SceneObject> FindByTag(std::string_view tag) {
    auto found = Collect([&](SceneObject* object) { return object->Tag() == tag; }, true);
    return found.empty() ? nullptr : found.front();
}

std::vector<Ref<SceneObject>> FindAllByTag(std::string_view tag) {
    return Collect([&](SceneObject* object) { return object->Tag() == tag; }, false);
}

Ref<SceneObject> FindByName(std::string_view name) {
    auto found = Collect([&](SceneObject* object) { return object->Name() == name; }, true);
    return found.empty() ? nullptr : found.front();
}

Ref<SceneObject> FindPath(std::string_view path) {
    size_t slash = path.find('/');
    for (SceneObject* root : AllRoots()) {
        if (root->IsDestroyed() || root->Name() != path.substr(0, slash)) continue;
        if (slash == std::string_view::npos) return root;
        if (Ref<SceneObject> found = root->FindPath(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

void Start() { Lasting(); }

void Activate() {
    // A callback may ask for the next scene, which then waits for the next frame.
    std::vector<std::unique_ptr<SceneLoading>> ready;
    for (auto& loading : loadings) {
        if (loading->IsAllowed() && loading->IsReady()) ready.push_back(std::move(loading));
    }
    std::erase(loadings, nullptr);
    for (auto& loading : ready) SceneLoader::Activate(*loading);
}

void Stop() {
    loadings.clear();
    SceneLoader::FreeScenes();
    if (lasting) Empty({lasting.get()});
    lasting.reset();
    Loaded.Clear();
}

}   // namespace Scenes
