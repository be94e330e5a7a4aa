#include "battle/matches/menu/ChallengeMatchTypeSelector.h"

#include "battle/matches/menu/ChallengeMatchTypeItem.h"
#include "engine/Templates.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"

REGISTER_COMPONENT(ChallengeMatchTypeSelector) {
    Field("entry", &ChallengeMatchTypeSelector::typeItemPrefab);
}

void ChallengeMatchTypeSelector::Config(const std::vector<ChallengeMatchConfigInfo>& types) {
    object->DestroyChildren();
    typeItems.clear();
    for (const ChallengeMatchConfigInfo& type : types) {
        auto item = Instantiate<ChallengeMatchTypeItem>(typeItemPrefab, Ref(object));
        Ref<Toggle> toggle = item->Get<Toggle>();
        toggle->SetGroup(Get<ToggleGroup>());
        toggle->onChanged.Add(this, [this, item](bool on) {
            if (!on || item == m_CurrentSelectedTypeItem) return;
            m_CurrentSelectedTypeItem = item;
            OnSelectedTypeChanged(item);
        });
        item->SetConfigInfo(type);
        typeItems.push_back(item);
    }
}

void ChallengeMatchTypeSelector::RefreshUI() {
    for (const Ref<ChallengeMatchTypeItem>& item : typeItems) item->RefreshUI();
    ForceSendEvent();
}

void ChallengeMatchTypeSelector::ForceSendEvent() {
    if (m_CurrentSelectedTypeItem) OnSelectedTypeChanged(m_CurrentSelectedTypeItem);
}

void ChallengeMatchTypeSelector::ResetCurrentProgress() {
    if (m_CurrentSelectedTypeItem) m_CurrentSelectedTypeItem->ResetProgress();
    ForceSendEvent();
}
