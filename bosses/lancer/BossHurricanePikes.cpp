#include "bosses/lancer/BossHurricaneActionManager.h"
#include "bosses/lancer/BossHurricanePikeGun.h"
#include "bosses/lancer/Bullet_BossHurricane_PikeDown.h"
#include "engine/Random.h"
#include "engine/graphics/Drawable.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sound.h"
#include "units/UnitBase.h"

#include <algorithm>

// --- Which pikes he has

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

// Those in flight stay known, so that they find their way back.
void BossHurricaneActionManager::Rampage() { m_AvailablePikesList = m_RampagePikesList; }

void BossHurricaneActionManager::DestructRandomPike() {
    Ref<SceneObject> pike;
    if (!m_AvailablePikesList.empty()) {
        pike = Random::Pick(m_AvailablePikesList);
        std::erase(m_AvailablePikesList, pike);
    } else if (!m_CurrentlyUsedPikesBulletMapList.empty()) {
        const PikeBulletMap thrown = Random::Pick(m_CurrentlyUsedPikesBulletMapList);
        pike = thrown.pike;
        std::erase_if(m_CurrentlyUsedPikesBulletMapList,
                      [&](const PikeBulletMap& one) { return one.pike == pike; });
        pike->SetPosition(thrown.bullet->Position());
        thrown.bullet->Get<BulletBase>()->SetDead(false);
    }
    if (pike) pike->Get<UnitBase>()->KillSelf();
}

// --- Throws

Ref<SceneObject> BossHurricaneActionManager::Launch(GunBase& gun, Ref<SceneObject> pike) {
    gun.object->SetPosition(pike->Position());
    gun.object->SetForward(pike->Up());
    Ref<SceneObject> bullet = gun.FireOneRoundBulletNow(true)->object;
    UseOrReturnPike(true, pike, bullet);
    return bullet;
}

void BossHurricaneActionManager::KeyEvent_PikeThrowPrepare() {
    if (m_AvailablePikesList.empty()) return;
    m_BossHurricanePikeGun->SetPrepareTime(0.4167f, 0.6667f);
    Launch(*m_BossHurricanePikeGun, Random::Pick(m_AvailablePikesList));
}

void BossHurricaneActionManager::ThrowNextInColor(float moveToHandTime, float delayStartMove) {
    if (m_CurrentPikeIndex >= m_RampagePikesList.size()) return;
    m_BossHurricanePikeGun->SetPrepareTime(moveToHandTime, delayStartMove);
    m_BossHurricanePikeGun->SetPikeColor(static_cast<PikeColor>(m_CurrentPikeIndex + 1));
    Launch(*m_BossHurricanePikeGun, m_RampagePikesList[m_CurrentPikeIndex++]);
}

void BossHurricaneActionManager::KeyEvent_PikeThrowRanpage() {
    ThrowNextInColor(0.1667f, 0);
    if (m_CurrentPikeIndex >= m_RampagePikesList.size()) m_CurrentPikeIndex = 0;
}

void BossHurricaneActionManager::KeyEvent_PikeDown() {
    Sound::Post("Play_BOSSQ_FivePike", object);
    for (int color = 1; const Ref<SceneObject>& pike : m_RampagePikesList) {
        auto falling = Launch(*m_PikeDownGun, pike)->Get<Bullet_BossHurricane_PikeDown>();
        falling->SetPikeColor(static_cast<PikeColor>(color++));
        falling->SetStartRotation(pike->Up());
    }
}
