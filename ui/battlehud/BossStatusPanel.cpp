#include "ui/battlehud/BossStatusPanel.h"

#include "engine/ui/Rect.h"
#include "ui/battlehud/BossHpBarControl.h"
#include "ui/framework/UIManager.h"
#include "units/UnitBase.h"

#include <algorithm>

REGISTER_COMPONENT(BossStatusPanel) {
    Operation("SetShowingUnit", &BossStatusPanel::SetShowingUnit);
    Operation("AddAllBossGoodBuff", &BossStatusPanel::AddAllBossGoodBuff);
}

void BossStatusPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::Fixed;
    hpBars = object->GetAllBelow<BossHpBarControl>(Which::All);
    for (const Ref<BossHpBarControl>& bar : hpBars) bar->object->SetActive(false);
}

void BossStatusPanel::SetShowingUnit(Ref<UnitBase> unit) {
    if (!unit || std::ranges::find(ShowingUnits, unit) != ShowingUnits.end()) return;
    ShowingUnits.push_back(unit);
    auto free = std::ranges::find_if(hpBars, [](const auto& bar) { return bar->IsEmpty(); });
    if (free != hpBars.end()) (*free)->SetShowingUnit(unit);
}

Ref<BossHpBarControl> BossStatusPanel::GetBossHpBarControl(Ref<UnitBase> unit) const {
    auto found = std::ranges::find_if(hpBars, [&](const auto& bar) { return bar->ShowingUnit == unit; });
    return found == hpBars.end() ? nullptr : *found;
}

float BossStatusPanel::Ceiling(const Rect& screen) {
    float ceiling = screen.LocalBox().high.y;
    if (!UIManager::Instance()->IsPanelShow<BossStatusPanel>()) return ceiling;
    const SceneObject& bars = *UIManager::Instance()->GetUIForm<BossStatusPanel>()->object;
    for (const Ref<BossHpBarControl>& bar : bars.GetAllBelow<BossHpBarControl>())
        ceiling = std::min(ceiling, bar->Get<Rect>()->BoxIn(screen).low.y);
    return ceiling;
}

void BossStatusPanel::AddAllBossGoodBuff() {
    for (const Ref<BossHpBarControl>& bar : hpBars) {
        if (!bar->IsEmpty()) bar->StartGetGoodBuff();
    }
}
