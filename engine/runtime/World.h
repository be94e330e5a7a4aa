#pragma once

#include "engine/Type.h"

#include <cstdint>
#include <vector>

class Component;
class Scene;
class SceneObject;

// Runs the hooks of all components, for the scenes and the frame loop.
class World {
public:
    // Brings objects alive that have just been made or switched on: all creation hooks, services
    // first, then all enable hooks.
    static void Awaken(const std::vector<SceneObject*>& roots);
    static void Awaken(const std::vector<Scene*>& scenes);   // all of them as one
    static void Awaken(Component* component);                // added to an object that is alive
    // Puts a copy into the active scene or under a parent and brings it alive.
    static void Place(SceneObject* copy, SceneObject* parent, const Vec3* position = nullptr,
                      const Quat* rotation = nullptr);
    static void Place(const std::vector<SceneObject*>& roots, Scene* scene);
    static void MarkAsTemplate(SceneObject* original, const std::string& name);
    static void PutToSleep(SceneObject* root);
    static void Switched(Component* component);   // on or off by its own flag

    static void RunStarts();
    static void RunHook(Type::Hook hook);
    static void RunQuitHooks();

    static void DestroyAtFrameEnd(SceneObject* object);
    static void DestroyAtFrameEnd(Component* component);
    static void FreeDestroyed();
    static void DestroyedChanged(Component* component);   // absent, or saved from it
    // Whole trees, without waiting for the frame's end.
    static void Free(const std::vector<SceneObject*>& roots);

    // Objects were added, or moved within the hierarchy.
    static void OrderChanged(bool moved);

private:
    static void Create(Component* component);
    static void Enable(Component* component);
    static void Disable(Component* component);
    static void EnterLists(Component* component);
    static void LeaveLists(Component* component);
    static void Sort(std::vector<Component*>& components);
    static void Number(SceneObject* object, uint32_t& next);
    // Without destroyed objects, and with them.
    static void CollectPresent(const SceneObject* root, std::vector<Component*>& components);
    static void CollectAll(SceneObject* root, std::vector<SceneObject*>& objects);
    // False when all of them had ended before.
    static bool RunEndHooks(const std::vector<Component*>& components);
    static void Free(const std::vector<Component*>& components);
};
