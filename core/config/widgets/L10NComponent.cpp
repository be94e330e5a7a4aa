#include "core/config/widgets/L10NComponent.h"

void L10NComponent::OnCreate() {
    Init();
    L10NManager::OnLanguageChanged.Add(this, &L10NComponent::OnLanguageChanged);
    ForceRefresh();
}

void L10NComponent::ForceRefresh() {
    if (Ref<L10NManager> manager = L10NManager::instance)
        OnLanguageChanged(manager->CurrentLanguageCode(), *manager);
}
