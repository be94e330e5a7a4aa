// The player's chain of drones.
#include "engine/Templates.h"
#include "player/PlayerUnit.h"
#include "player/drones/Rena.h"

void PlayerUnit::SetRenaNumber(int number) {
    if (number == m_RenaNumber) return;
    m_RenaNumber = number;
    RenaInit();
    OnRenaCountChanged();
}

void PlayerUnit::RenaInit() {
    while (std::ssize(renaList) > std::max(m_RenaNumber, 0)) {
        if (renaList.back()) renaList.back()->object->Destroy();
        renaList.pop_back();
    }
    while (renaPrefab && std::ssize(renaList) < m_RenaNumber) {
        Ref<Rena> drone = Instantiate<Rena>(renaPrefab, Position(), object->Rotation());
        drone->SetMaster(this);
        Ref<SceneObject> skin = renaList.empty() ? nullptr : renaList.front()->SkinModel();
        if (skin) drone->ChangeSkin(skin);
        drone->SetFollowTarget(renaList.empty() ? object : renaList.back()->object);
        renaList.push_back(drone);
    }
}
