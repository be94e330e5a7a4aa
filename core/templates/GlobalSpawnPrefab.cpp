/*
 * Swaps a placeholder object for a copy of its template, made below the same parent so that it
 * outlives the placeholder.
 */
#include "core/templates/GlobalSpawnPrefab.h"

#include "engine/Templates.h"

REGISTER_COMPONENT(GlobalSpawnPrefab) { Field("Prefab", &GlobalSpawnPrefab::Prefab); }

void GlobalSpawnPrefab::OnCreate() {
    Instantiate(Prefab, Ref<SceneObject>(object->Parent()));
    object->Destroy();
}
