#include "units/addons/UnitHpSlider.h"

#include "engine/ui/controls/Slider.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(UnitHpSlider) {
    Field("offset", &UnitHpSlider::followedOffset);
    Field("slider", &UnitHpSlider::hpSlider);
    Field("showOnFullHp", &UnitHpSlider::showOnFullHp);
}

void UnitHpSlider::OnStart() {
    targetUnit = object->GetAbove<UnitBase>();
    targetUnit->statusBase.OnUnitStatusChanged.Add(this, &UnitHpSlider::OnStatusChanged);
    hpSlider->SetRange(0, 1);
    hpSlider->SetValue(1);
    object->SetName(targetUnit->object->Name() + "-HpSlider");
    object->SetParent(nullptr);
    ShowOrHide();
}

void UnitHpSlider::OnStatusChanged(StatusChangeType type) {
    if (type != StatusChangeType::Hp || !targetUnit) return;
    ShowOrHide();
    hpSlider->SetValue(targetUnit->HpPercent());
}

void UnitHpSlider::ShowOrHide() {
    float part = targetUnit->HpPercent();
    hpSlider->object->SetActive(part > 0 && (part < 1 || showOnFullHp));
}

void UnitHpSlider::OnUpdate() {
    if (!targetUnit) {
        object->Destroy();
        return;
    }
    // It may be back in its pool, hurt as it was.
    if (!targetUnit->object->IsActiveInHierarchy()) hpSlider->object->SetActive(false);
    object->SetPosition(targetUnit->Position() + followedOffset);
}
