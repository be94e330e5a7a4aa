#include "bosses/hurricane/BossHurricaneActionManager.h"

#include "engine/graphics/Drawable.h"
#include "engine/physics/Collider.h"

#include <algorithm>

REGISTER_COMPONENT(BossHurricaneActionManager) {}

void BossHurricaneActionManager::UseOrReturnPike(bool use, Ref<SceneObject> pike, Ref<SceneObject> bullet) {
    if (!pike) return;
    std::erase(m_AvailablePikesList, pike);
    if (use) {
        m_CurrentlyUsedPikesBulletMapList.push_back({pike, bullet});
    } else {
        auto used = std::ranges::find(m_CurrentlyUsedPikesBulletMapList, pike, &PikeBulletMap::pike);
        if (used != m_CurrentlyUsedPikesBulletMapList.end()) m_CurrentlyUsedPikesBulletMapList.erase(used);
        m_AvailablePikesList.push_back(pike);
    }
    for (const Ref<Drawable>& look : pike->GetAllBelow<Drawable>(Which::All)) look->SetEnabled(!use);
    for (const Ref<Collider>& collider : pike->GetAllBelow<Collider>(Which::All)) collider->SetEnabled(!use);
}

Ref<SceneObject> BossHurricaneActionManager::GetRelativeUsedPike(Ref<SceneObject> bullet) const {
    auto used = std::ranges::find(m_CurrentlyUsedPikesBulletMapList, bullet, &PikeBulletMap::bullet);
    return used == m_CurrentlyUsedPikesBulletMapList.end() ? nullptr : used->pike;
}
