#pragma once

#include "engine/Component.h"

#include <map>
#include <string>

// Lends out copies of templates and takes them back. References from Spawn read as absent once the copy
// is back, also when it is lent out again.
//
// A spawned copy is switched on, so its enable hooks have to put everything back to the start; creation
// and start hooks run only the first time.
class Pool : public Component {
public:
    std::string poolName;   // "FX", "Bullet", ...

    // None when there is no such pool, or not yet.
    static Ref<Pool> Find(std::string_view name);

    // None and one log line for an unknown template. Without a parent the copy stands in the pool.
    Ref<SceneObject> Spawn(const std::string& name, const Vec3& position, const Quat& rotation = NoRotation,
                           Ref<SceneObject> parent = nullptr);
    template <class T>
    Ref<T> Spawn(const std::string& name, const Vec3& position, const Quat& rotation = NoRotation,
                 Ref<SceneObject> parent = nullptr) {
        Ref<SceneObject> made = Spawn(name, position, rotation, parent);
        return made ? Ref<T>::Leased(made->Get<T>().Get()) : nullptr;
    }
    bool HasTemplate(const std::string& name) const;
    // Makes copies ahead of time.
    void Prepare(const std::string& name, int count);

    // Harmless for what is back already, and for strangers, which are destroyed.
    static void Return(Ref<SceneObject> object);
    void ReturnAll();
    int CountLent() const { return static_cast<int>(lent.size()); }

    void OnCreate() override;
    void OnDestroy() override;

private:
    friend class PoolMember;
    Ref<SceneObject> Make(const std::string& name);

    std::map<std::string, std::vector<Ref<SceneObject>>> resting;   // by template name
    std::vector<Ref<SceneObject>> lent;
};
