/*
 * Takes bullets by name from the pool and gives them back, with a list of those in flight. A
 * bullet enters the list only when its launch routine calls OnBulletStart, so one that was created
 * but not launched isn't in it.
 */
#include "units/bullets/BulletManager.h"

#include "core/templates/PoolRepertory.h"
#include "units/bullets/BulletBase.h"

#include <algorithm>
#include <stdexcept>

REGISTER_COMPONENT(BulletManager) {}

Ref<SceneObject> BulletManager::Spawn(const std::string& name, const Vec3& pos, const Quat& qua) {
    Ref<SceneObject> made = PoolRepertory::BulletPool()->Spawn(name, pos, qua);
    if (!made) throw std::invalid_argument("there is no bullet '" + name + "'");
    return made;
}

Ref<BulletBase> BulletManager::CreateBullet(const std::string& name, const Vec3& pos, const Quat& qua) {
    return CreateBullet<BulletBase>(name, pos, qua);
}

void BulletManager::OnBulletStart(Ref<BulletBase> bullet) {
    auto& list = RunningBulletList;
    if (std::find(list.begin(), list.end(), bullet) == list.end()) list.push_back(bullet);
}

void BulletManager::OnBulletDespawn(Ref<BulletBase> bullet) { std::erase(RunningBulletList, bullet); }

void BulletManager::Despawn(Ref<BulletBase> bullet) {
    // A bullet that died before its launch routine finished isn't listed, and erasing it then does
    // nothing.
    OnBulletDespawn(bullet);
    Pool::Return(bullet->object);
}
