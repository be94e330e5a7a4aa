#pragma once

#include "engine/Component.h"

#include <string>
#include <vector>

class BulletBase;

// Brings bullets into the battle and takes them back. There is one in each battle scene.
//
//     Ref<BulletBase> bullet = BulletManager::CreateBullet("EnergyBolt", place, rotation);
//     bullet->SetLifeTime(2).SetBaseSpeed(30);
//     bullet->SetIn(unit, direction);
class BulletManager : public Component {
public:
    static inline Ref<BulletManager> instance;

    std::vector<Ref<BulletBase>> RunningBulletList;   // born and not yet taken back

    // From the bullet pool. None when the template is no bullet; an unknown one throws.
    static Ref<BulletBase> CreateBullet(const std::string& name, const Vec3& pos, const Quat& qua);
    template <class T>
    static Ref<T> CreateBullet(const std::string& name, const Vec3& pos, const Quat& qua) {
        Ref<SceneObject> made = Spawn(name, pos, qua);
        return Ref<T>::Leased(made->Get<T>().Get());
    }

    void OnBulletStart(Ref<BulletBase> bullet);
    void OnBulletDespawn(Ref<BulletBase> bullet);
    void Despawn(Ref<BulletBase> bullet);

    void OnCreate() override { instance = this; }

private:
    static Ref<SceneObject> Spawn(const std::string& name, const Vec3& pos, const Quat& qua);
};
