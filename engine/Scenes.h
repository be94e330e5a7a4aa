#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

#include <string>
#include <vector>

// A loaded scene: a file assets/scenes/<name>.json with a list of objects.
class Scene {
public:
    const std::string name;
    std::vector<SceneObject*> roots;

    explicit Scene(std::string name) : name(std::move(name)) {}
};

// A scene on its way. It comes alive at the start of a frame, once it is read and allowed to; the scenes
// added to it come alive with it.
class SceneLoading : public Referable {
public:
    SceneLoading(const std::string& name, bool allowed);

    // Up to 0.9 while the activation is held.
    float Progress() const;
    bool IsReady() const;
    void Allow() { allowed = true; }
    bool IsAllowed() const { return allowed; }
    // False when there is no such scene.
    bool AddScene(const std::string& added);

private:
    friend class SceneLoader;
    struct Part;
    std::vector<std::shared_ptr<Part>> parts;
    bool allowed;
};

namespace Scenes {

// In the background, also while the game is paused. Absent when there is no such scene; the loader can
// be used on. With `hold` the scene waits for Allow().
Ref<SceneLoading> Load(const std::string& name, bool hold = false);
bool Exists(const std::string& name);

Scene* Active();
Scene* Lasting();   // holds what survives scene changes
const std::string& ActiveName();
std::vector<SceneObject*> AllRoots();   // the lasting ones first

// After each scene has come alive, the main one first; before the start hooks.
extern Event<const std::string&> Loaded;

// The first match over all loaded scenes, in the order of the hierarchy; active objects only.
template <class T>
Ref<T> Find() {
    for (SceneObject* root : AllRoots()) {
        if (Ref<T> found = root->GetBelow<T>()) return found;
    }
    return nullptr;
}
// Active ones only, unless all are asked for.
template <class T>
std::vector<Ref<T>> FindAll(Which which = Which::Active) {
    std::vector<Ref<T>> all;
    for (SceneObject* root : AllRoots()) {
        std::vector<Ref<T>> more = root->GetAllBelow<T>(which);
        all.insert(all.end(), more.begin(), more.end());
    }
    return all;
}
Ref<SceneObject> FindByTag(std::string_view tag);
std::vector<Ref<SceneObject>> FindAllByTag(std::string_view tag);
Ref<SceneObject> FindByName(std::string_view name);
// "Arena/Lamp", also of inactive objects.
Ref<SceneObject> FindPath(std::string_view path);

// For the frame loop.
void Start();
void Activate();
void Stop();

}   // namespace Scenes
