#pragma once

#include "engine/Component.h"

// The catalogue of everything that a player can own: a template "Items/<id>" for each item.
namespace ItemRepertory {

Ref<SceneObject> GetItemPrefabById(int id);   // absent for an unknown item

}   // namespace ItemRepertory
