#include "props/kinds/PickablePropFlyDisk.h"

#include "battle/BattleManager.h"
#include "engine/graphics/models/Outline.h"

REGISTER_COMPONENT(PickablePropFlyDisk) { Field("playersTime", &PickablePropFlyDisk::countDown); }

// The opening show has a camera down there, right before the disks that lie ready.
void PickablePropFlyDisk::ShowArrow() {
    PickableProp::ShowArrow();
    Ref<BattleManager> battle = BattleManager::instance;
    if (!m_ArrowGo || !battle || battle->isStarted) return;
    m_ArrowGo->SetActive(false);
    BattleManager::OnBattleStarted.Add(this, [this] {
        if (m_ArrowGo) m_ArrowGo->SetActive(canBePickedByPlayer);
    });
}

void PickablePropFlyDisk::SetCanBePickedByPlayer(bool value) {
    // The boss stoops for it: his touch alone would use it up as an item.
    Interactable = canBePickedByPlayer = PickForPlayerOnly = value;
    ForbidPlayerPick = !value;
    if (Ref<Outline> outline = object->GetBelow<Outline>())
        Color::Parse(value ? "green" : "red", outline->color);
    StartRoutine(UpdateArrow());
}

// A disk that was just made has none yet.
Routine PickablePropFlyDisk::UpdateArrow() {
    co_await Seconds(0.1f);
    if (m_ArrowGo) m_ArrowGo->SetActive(canBePickedByPlayer);
}

void PickablePropFlyDisk::OnUpdate() {
    PickableProp::OnUpdate();
    if (!canBePickedByPlayer) return;
    countDown -= Time::Delta();
    if (countDown <= 0) SetCanBePickedByPlayer(false);
}
