// A unit's numbers: hit points, healing, what buffs add.
#include "units/UnitBase.h"

#include "engine/Log.h"
#include "ui/hud/FloatingTextCreater.h"

#include <cstdlib>

void UnitBase::InitStatus() {
    if (!statusBase.HasInit) {
        statusBase.SetData(StatusData);
        statusBase.Calculate(true);
    }
    statusBase.AddNode(statusBuff);
    statusBase.Calculate(true);
    statusBase.OnUnitStatusChanged.Add(this, &UnitBase::OnStatusChangeEvent);
}

void UnitBase::AddBuffNode(const std::shared_ptr<UnitAttributeNode>& buffNode) {
    statusBuff->AddNode(buffNode);
    statusBase.Calculate();
}

void UnitBase::RemoveBuffNode(const std::shared_ptr<UnitAttributeNode>& buffNode) {
    statusBuff->RemoveNode(buffNode);
    statusBase.Calculate();
}

void UnitBase::OnStatusChangeEvent(StatusChangeType type) {
    if (Has(type, StatusChangeType::Hp)) TriggerDeathCheck();
    if (Has(type, StatusChangeType::HitDefend)) OnHitDefendChange();
    if (Has(type, StatusChangeType::MoveSpdMax)) OnMoveSpdChanged();
}

void UnitBase::OnHitDefendChange() {
    if (HitDefendCur() <= 0) Log::Info(object->Name(), "@ Defend Break!");
}

// A player who lies dead under the first-aid offer stays so until Revive, whatever heals around there.
void UnitBase::Heal(int count) {
    if (IsPlayerUnit() && m_HasDead) return;
    int before = HpCurrent();
    SetHpCurrent(before + count);
    ShowHealText(HpCurrent() - before);
}

void UnitBase::Heal(float percent, bool shouldDisplay) {
    if (IsPlayerUnit() && m_HasDead) return;
    int before = HpCurrent();
    SetHpPercent(HpPercent() + percent);
    if (shouldDisplay) ShowHealText(HpCurrent() - before);
}

void UnitBase::ShowHealText(int healCount) {
    bool isLoss = healCount < 0;
    Ref<FloatingText> text = FloatingTextCreater::CreateWithRandomDirection(-30, 30);
    if (!text) return;
    text->SetColor(isLoss ? FloatingText::playerDamagedColor : FloatingText::healingColor)
        .SetIntegerTextType(isLoss ? FloatingText::TextType::PlayerDamaged : FloatingText::TextType::Healing)
        .SetTarget(object, true)
        .SetDistance(100)
        .Show((isLoss ? "-" : "+") + std::to_string(std::abs(healCount)));
}

void UnitBase::RecoverPerSecond() {
    if (!IsAlive()) return;
    if (statusBase.HpRecoverMax != 0) SetHpCurrent(HpCurrent() + statusBase.HpRecoverMax);
    if (statusBase.MpRecoverMax != 0) statusBase.SetMpCur(statusBase.MpCur() + statusBase.MpRecoverMax);
}

void UnitBase::ResetDefaultStatus(int hp, int atk) {
    statusBase.Hp = hp;
    statusBase.Attack = atk;
    statusBase.Calculate(true);
    TriggerSimpleUnitEvent(SimpleUnitEventType::ResetDefaultStatus);
}
