#pragma once

#include "engine/Component.h"
#include "engine/data/OrderedMap.h"

#include <string>
#include <vector>

// Templates by name, for whoever has no reference to them.
class PrefabsManager : public Component {
public:
    std::vector<Ref<SceneObject>> PrefabList;   // their names are unique

    static inline Ref<PrefabsManager> instance;

    const OrderedMap<std::string, Ref<SceneObject>>& PrefabDict();
    Ref<SceneObject> GetPrefab(const std::string& name);   // none for an unknown name

    void OnCreate() override { instance = this; }

private:
    OrderedMap<std::string, Ref<SceneObject>> prefabDict;   // made on first use
};
