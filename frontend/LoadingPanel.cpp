#include "frontend/LoadingPanel.h"

REGISTER_COMPONENT(LoadingPanel) {}

void LoadingPanel::ShowOrHideLoadingIcon(bool) {}
void LoadingPanel::DoFade(float, float, float) {}
void LoadingPanel::UpdateLoadingProgress(int) {}
