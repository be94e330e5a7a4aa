/*
 * Answers lookups by name from a map that is filled out of the scene's list at the first request.
 */
#include "core/templates/PrefabsManager.h"

REGISTER_COMPONENT(PrefabsManager) { Field("prefabs", &PrefabsManager::PrefabList); }

const OrderedMap<std::string, Ref<SceneObject>>& PrefabsManager::PrefabDict() {
    // Once filled, the map no longer follows changes of the list.
    if (prefabDict.IsEmpty()) {
        for (const Ref<SceneObject>& prefab : PrefabList) prefabDict[prefab->Name()] = prefab;
    }
    return prefabDict;
}

Ref<SceneObject> PrefabsManager::GetPrefab(const std::string& name) {
    const Ref<SceneObject>* prefab = PrefabDict().Find(name);
    return prefab ? *prefab : nullptr;
}
