#include "engine/physics/core/PairFinder.h"

#include <BulletCollision/CollisionDispatch/btCollisionObject.h>

#include <algorithm>

namespace Physics {

struct PairFinder::Proxy : btBroadphaseProxy {
    using btBroadphaseProxy::btBroadphaseProxy;

    btDbvtNode* leaf = nullptr;
    btDbvt* tree = nullptr;
    bool hasMoved = false;
};

btBroadphaseProxy* PairFinder::createProxy(const btVector3& low, const btVector3& high, int, void* object,
                                           int group, int mask, btDispatcher* dispatcher) {
    auto* proxy = new Proxy(low, high, object, group, mask);
    proxy->m_uniqueId = ++lastNumber;
    proxy->tree = static_cast<btCollisionObject*>(object)->isStaticOrKinematicObject() ? &others : &pushed;
    setAabb(proxy, low, high, dispatcher);
    return proxy;
}

void PairFinder::destroyProxy(btBroadphaseProxy* given, btDispatcher* dispatcher) {
    auto* proxy = static_cast<Proxy*>(given);
    pairs.removeOverlappingPairsContainingProxy(proxy, dispatcher);
    proxy->tree->remove(proxy->leaf);
    if (proxy->hasMoved) std::erase(moved, proxy);
    delete proxy;
}

void PairFinder::setAabb(btBroadphaseProxy* given, const btVector3& low, const btVector3& high,
                         btDispatcher*) {
    auto* proxy = static_cast<Proxy*>(given);
    btVector3 motion = low - proxy->m_aabbMin;
    proxy->m_aabbMin = low;
    proxy->m_aabbMax = high;
    btDbvtVolume volume = btDbvtVolume::FromMM(low, high);
    if (proxy->leaf && proxy->leaf->volume.Contain(volume)) return;
    volume.Expand({0.05f, 0.05f, 0.05f});
    if (motion.length2() < 1) volume.SignedExpand(motion * 2);   // it will go on like this
    if (proxy->leaf) {
        proxy->tree->update(proxy->leaf, volume);
    } else {
        proxy->leaf = proxy->tree->insert(volume, proxy);
    }
    if (!proxy->hasMoved) moved.push_back(proxy);
    proxy->hasMoved = true;
}

void PairFinder::getAabb(btBroadphaseProxy* proxy, btVector3& low, btVector3& high) const {
    low = proxy->m_aabbMin;
    high = proxy->m_aabbMax;
}

void PairFinder::calculateOverlappingPairs(btDispatcher* dispatcher) {
    if (moved.empty()) return;
    btBroadphasePairArray& all = pairs.getOverlappingPairArray();
    for (int i = all.size() - 1; i >= 0; --i) {   // the last one takes the place of a removed one
        auto *a = static_cast<Proxy*>(all[i].m_pProxy0), *b = static_cast<Proxy*>(all[i].m_pProxy1);
        if (!Intersect(a->leaf->volume, b->leaf->volume)) pairs.removeOverlappingPair(a, b, dispatcher);
    }

    struct Adder : btDbvt::ICollide {
        btHashedOverlappingPairCache& pairs;
        Proxy* proxy = nullptr;
        explicit Adder(btHashedOverlappingPairCache& pairs) : pairs(pairs) {}
        void Process(const btDbvtNode* leaf) override {
            auto* other = static_cast<Proxy*>(leaf->data);
            if (other != proxy) pairs.addOverlappingPair(proxy, other);
        }
    } adder(pairs);
    for (Proxy* proxy : moved) {
        adder.proxy = proxy;
        pushed.collideTV(pushed.m_root, proxy->leaf->volume, adder);
        if (proxy->tree == &pushed) others.collideTV(others.m_root, proxy->leaf->volume, adder);
        proxy->hasMoved = false;
    }
    moved.clear();
}

void PairFinder::getBroadphaseAabb(btVector3& low, btVector3& high) const {
    low.setValue(-1e6f, -1e6f, -1e6f);
    high = -low;
}

}   // namespace Physics
