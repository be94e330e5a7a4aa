/*
 * Takes components through their life: creation, enabling, start, frame hooks, disabling and
 * destruction. Awaken calls Create and Enable; Enable queues what has not started, RunStarts
 * starts it, and only then does it enter the lists that RunHook walks. The flags `created`,
 * `running` and `started` keep these steps from repeating what is done, and `places` tells where a
 * component stands in each list. Destruction is put off: DestroyAtFrameEnd collects, FreeDestroyed
 * calls the end hooks and deletes. Lists hold plain pointers, so a component must leave them
 * before it is deleted.
 */
#include "engine/runtime/World.h"

#include "engine/Component.h"
#include "engine/Scenes.h"
#include "engine/Standstill.h"
#include "engine/runtime/Guard.h"

#include <algorithm>
#include <bit>

namespace {

// The components that have one of the frame hooks and run now, in the order in which they are called.
// One that leaves lets its place stand empty, so that a pass over the list needs no other test.
struct HookList {
    const char* name;
    void (*callAll)(HookList& list);
    std::vector<Component*> items = {};
    // Set when something enters or the order changes; RunHook then tidies the list before its next
    // pass.
    bool unsorted = false;
};

void Prefetch(const Component* component) {
    const char* memory = reinterpret_cast<const char*>(component);
    __builtin_prefetch(memory);
    __builtin_prefetch(memory + 64);
}

template <void (Component::*Hook)()>
void CallAll(HookList& list) {
    constexpr size_t Ahead = 8;
    size_t count = list.items.size();   // what comes in meanwhile waits for the next frame
    // The guard stands outside the loop, so that a frame without errors pays nothing for it.
    for (size_t i = 0; i < count; ++i) {
        // Declared outside the try block so that the handler knows whose hook threw. The outer
        // loop then goes on with the one after it.
        Component* component = nullptr;
        try {
            for (; i < count; ++i) {
                // Components lie scattered; the memory of the next few is on its way meanwhile.
                if (i + Ahead < count) Prefetch(list.items[i + Ahead]);
                component = list.items[i];
                if (component && !Standstill::Holds(component->object)) (component->*Hook)();
            }
        } catch (...) {
            Guard::Report(component, list.name);
        }
    }
}

// In the order of Type::Hook.
HookList lists[] = {
    {"the step hook", CallAll<&Component::OnStep>},
    {"the update hook", CallAll<&Component::OnUpdate>},
    {"the late hook", CallAll<&Component::OnLateUpdate>},
    {"drawing helper lines", CallAll<&Component::OnDrawHelpers>},
};

// Enabled but not started yet. A component can stand here twice, when it is switched off and on
// again before its start.
std::vector<Component*> toStart;
std::vector<Ref<SceneObject>> destroyedObjects;
std::vector<Ref<Component>> destroyedComponents;
bool numbersAreOld = false;

}   // namespace

// Parents come before their children. A destroyed object is left out with everything below it, but
// a component destroyed on its own is included, so callers that care have to test for it.
void World::CollectPresent(const SceneObject* root, std::vector<Component*>& components) {
    if (root->IsDestroyed()) return;
    components.insert(components.end(), root->components.begin(), root->components.end());
    for (const SceneObject* child : root->children) CollectPresent(child, components);
}

void World::Awaken(const std::vector<SceneObject*>& roots) {
    std::vector<Component*> components;
    for (SceneObject* root : roots) CollectPresent(root, components);
    auto byOrder = [](Component* a, Component* b) { return a->type->Order() < b->type->Order(); };
    if (!std::is_sorted(components.begin(), components.end(), byOrder)) {
        // Stable, so that components of equal order stay in the order of the tree.
        std::stable_sort(components.begin(), components.end(), byOrder);
    }
    // A hook may switch off or destroy what comes after it.
    for (Component* component : components) {
        // Creation hooks run for the whole group before the first enable hook, which can therefore
        // rely on the others being created.
        if (component->object->activeInHierarchy && !component->IsDestroyed()) Create(component);
    }
    for (Component* component : components) {
        if (component->object->activeInHierarchy && !component->IsDestroyed()) Enable(component);
    }
}

void World::Awaken(Component* component) {
    // Unlike in the version for trees, creation doesn't depend on the object being active; only
    // enabling does.
    Create(component);
    if (component->object->activeInHierarchy) Enable(component);
}

void World::Place(SceneObject* copy, SceneObject* parent, const Vec3* position, const Quat* rotation) {
    copy->Attach(parent);
    // Set after attaching, when the parent is already in place. A null pointer skips the step.
    if (position) copy->SetPosition(*position);
    if (rotation) copy->SetRotation(*rotation);
    copy->UpdateActive();
}

void World::Place(const std::vector<SceneObject*>& roots, Scene* scene) {
    for (SceneObject* root : roots) {
        root->scene = scene;
        root->Attach(nullptr);
    }
}

void World::Awaken(const std::vector<Scene*>& scenes) {
    std::vector<SceneObject*> roots;
    for (Scene* scene : scenes) {
        for (SceneObject* root : scene->roots) {
            // Skipping roots that are already active lets this be called again for the same scene
            // without waking them twice.
            if (!root->active || root->activeInHierarchy) continue;
            root->SetActiveInHierarchy(true);
            roots.push_back(root);
        }
    }
    // Comes after the loop, so that hooks in one scene find the active roots of the other scenes
    // switched on.
    Awaken(roots);
}

void World::MarkAsTemplate(SceneObject* original, const std::string& name) {
    original->SetTemplateName(name);
}

// Expects the objects to be marked inactive already; components on those still active are skipped.
void World::PutToSleep(SceneObject* root) {
    std::vector<Component*> components;
    CollectPresent(root, components);
    for (Component* component : components) {
        if (component->object->activeInHierarchy) continue;   // an earlier hook switched it on again
        Disable(component);
        component->StopAllRoutines();
    }
}

void World::Switched(Component* component) {
    // Before creation, or on an inactive object, the changed `enabled` is only remembered; Enable
    // reads it when the component wakes.
    if (!component->created || !component->object->activeInHierarchy) return;
    component->enabled ? Enable(component) : Disable(component);
}

void World::Create(Component* component) {
    if (component->created) return;
    // Set before the hook, so that a call back into Create does nothing and a hook that throws
    // isn't repeated.
    component->created = true;
    Guard::Run(component, "the creation hook", [&] { component->OnCreate(); });
}

void World::Enable(Component* component) {
    if (component->running || !component->enabled || !component->created) return;
    component->running = true;
    if (!component->started) toStart.push_back(component);
    // Has no effect before the start. A component that has started and is switched on again gets
    // its frame hooks back here.
    EnterLists(component);
    // Comes last, when flags and lists are complete, so that the hook may switch the component off
    // again and Disable undoes everything.
    Guard::Run(component, "the enable hook", [&] { component->OnEnable(); });
}

void World::Disable(Component* component) {
    if (!component->running) return;
    component->running = false;
    LeaveLists(component);
    Guard::Run(component, "the disable hook", [&] { component->OnDisable(); });
}

void World::EnterLists(Component* component) {
    if (!component->running || !component->started || component->IsDestroyed()) return;
    for (size_t i = 0; i < std::size(lists); ++i) {
        // Bit i of Hooks belongs to lists[i]: the value 5 means the step and late hooks. A place
        // of 0 or more means that it is in the list already.
        if (!(component->type->Hooks() >> i & 1u) || component->places[i] >= 0) continue;
        component->places[i] = static_cast<int>(lists[i].items.size());
        lists[i].items.push_back(component);
        lists[i].unsorted = true;
    }
}

void World::LeaveLists(Component* component) {
    for (size_t i = 0; i < std::size(lists); ++i) {
        if (component->places[i] < 0) continue;
        // Erasing would shift the others, whose `places` would then be wrong, and would disturb a
        // pass that is under way.
        lists[i].items[static_cast<size_t>(component->places[i])] = nullptr;
        component->places[i] = -1;
    }
}

void World::DestroyedChanged(Component* component) {
    // The mark can also be taken back; the component then returns to its lists if it is still
    // running and started.
    component->IsDestroyed() ? LeaveLists(component) : EnterLists(component);
}

void World::OrderChanged(bool moved) {
    // Numbering waits until Sort needs it, so many changes in a row cost one walk over the trees.
    numbersAreOld = true;
    if (!moved) return;
    for (HookList& list : lists) list.unsorted = true;
}

// Counts depth first: a root with two components and a child with one get 0, 1 and 2.
void World::Number(SceneObject* object, uint32_t& next) {
    for (Component* component : object->components) component->sequence = next++;
    for (SceneObject* child : object->children) Number(child, next);
}

void World::Sort(std::vector<Component*>& components) {
    if (numbersAreOld) {
        uint32_t next = 0;
        for (SceneObject* root : Scenes::AllRoots()) Number(root, next);
        numbersAreOld = false;
    }
    auto comesFirst = [](Component* a, Component* b) {
        // The order of the type outweighs the place in the tree: order 5 with number 9 comes
        // before order 10 with number 2.
        if (a->type->Order() != b->type->Order()) return a->type->Order() < b->type->Order();
        return a->sequence < b->sequence;
    };
    if (!std::is_sorted(components.begin(), components.end(), comesFirst)) {
        std::stable_sort(components.begin(), components.end(), comesFirst);
    }
}

void World::RunStarts() {
    // What a start hook makes is started in the same pass.
    while (!toStart.empty()) {
        std::vector<Component*> batch;
        // Start hooks may add to `toStart`, which must not change under the loop.
        batch.swap(toStart);
        Sort(batch);
        for (Component* component : batch) {
            // One that is switched off is dropped here; Enable queues it again. The test of
            // `started` catches those queued twice.
            if (!component->running || component->started || component->IsDestroyed()) continue;
            component->started = true;
            Guard::Run(component, "the start hook", [&] { component->OnStart(); });
            EnterLists(component);   // unless it has switched itself off
        }
    }
}

void World::RunHook(Type::Hook hook) {
    // The hook is a single bit, and its position is the index: 4 gives 2, the late hook.
    auto which = static_cast<size_t>(std::countr_zero(uint32_t{hook}));
    HookList& list = lists[which];
    if (list.unsorted) {
        // Empty places must go before Sort, which looks into every component.
        std::erase(list.items, nullptr);
        Sort(list.items);
        // Erasing and sorting have moved the items, and LeaveLists finds them by these indexes.
        for (size_t i = 0; i < list.items.size(); ++i) list.items[i]->places[which] = static_cast<int>(i);
        list.unsorted = false;
    }
    list.callAll(list);
}

void World::RunQuitHooks() {
    std::vector<Component*> components;
    // Collected before the first hook runs, since hooks may change the trees.
    for (SceneObject* root : Scenes::AllRoots()) CollectPresent(root, components);
    for (Component* component : components) {
        if (component->created) Guard::Run(component, "the quit hook", [&] { component->OnQuit(); });
    }
}

void World::DestroyAtFrameEnd(SceneObject* object) { destroyedObjects.push_back(object); }
void World::DestroyAtFrameEnd(Component* component) { destroyedComponents.push_back(component); }

void World::FreeDestroyed() {
    // Destruction hooks may destroy more.
    while (!destroyedObjects.empty() || !destroyedComponents.empty()) {
        // Taken out first, so that what hooks destroy meanwhile lands in the emptied lists and
        // gets a round of its own.
        auto objects = std::exchange(destroyedObjects, {});
        auto components = std::exchange(destroyedComponents, {});
        std::vector<Component*> single;
        std::vector<SceneObject*> roots;
        for (auto& component : components) {
            if (Component* found = component.GetUntilFreed()) single.push_back(found);
        }
        for (auto& object : objects) {
            // Moved below another destroyed object, it goes with that one.
            SceneObject* found = object.GetUntilFreed();
            if (found && !(found->parent && found->parent->IsDestroyed())) roots.push_back(found);
        }
        // Single components go first and leave their objects, so that a tree freed next doesn't
        // delete them again.
        Free(single);
        Free(roots);
    }
}

// Tells whether any destruction hook ran, after which the trees may have changed.
bool World::RunEndHooks(const std::vector<Component*>& components) {
    bool hasRunAny = false;
    for (Component* component : components) {
        if (!component->IsDestroyed()) continue;   // an earlier hook has taken it out of its tree
        Disable(component);
        // Clearing the flag makes the hook run once, however often Free comes round. What was
        // never created gets no destruction hook.
        if (std::exchange(component->created, false)) {
            hasRunAny = true;
            Guard::Run(component, "the destruction hook", [&] { component->OnDestroy(); });
        }
        // After the hooks, so that routines they have started end too.
        component->StopAllRoutines();
    }
    // What is about to be deleted must not stay behind as a pointer waiting for its start.
    std::erase_if(toStart, [](Component* component) { return component->IsDestroyed(); });
    return hasRunAny;
}

void World::Free(const std::vector<Component*>& components) {
    if (components.empty()) return;
    // The hooks of the whole group run before the first delete, so they can still reach each
    // other.
    RunEndHooks(components);
    for (Component* component : components) {
        std::erase(component->object->components, component);
        delete component;
    }
}

// Repeats until a round runs no destruction hook: with three created components the first round
// calls three, the second none, and only then is anything deleted.
void World::Free(const std::vector<SceneObject*>& roots) {
    if (roots.empty()) return;
    std::vector<SceneObject*> objects;
    std::vector<Component*> components;
    // Hooks may take parts out of the trees, to save them, or add others that have to end as well.
    do {
        objects.clear();
        components.clear();
        for (SceneObject* root : roots) {
            // Marked again in each round, because RunEndHooks passes over what isn't marked, such
            // as parts added by a hook.
            root->MarkTree(true);
            CollectAll(root, objects);
        }
        for (SceneObject* object : objects) {
            components.insert(components.end(), object->components.begin(), object->components.end());
        }
    } while (RunEndHooks(components));
    // Unhooks the roots from what survives before their memory goes.
    for (SceneObject* root : roots) root->Detach();
    for (Component* component : components) delete component;
    for (SceneObject* object : objects) {
        Standstill::Forget(object);
        delete object;
    }
}

// Unlike CollectPresent, this includes destroyed objects, which are the ones to be freed.
void World::CollectAll(SceneObject* root, std::vector<SceneObject*>& objects) {
    objects.push_back(root);
    for (SceneObject* child : root->children) CollectAll(child, objects);
}
