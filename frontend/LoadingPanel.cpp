/*
 * Shows the loading cover with its icon, percentage and fades. OnAwake publishes the panel through
 * a static reference, so loading code can reach it without a search.
 */
#include "frontend/LoadingPanel.h"

#include "engine/data/Format.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(LoadingPanel) {
    Field("LoadingIcon", &LoadingPanel::LoadingIcon);
    Field("LoadingProgressLabel", &LoadingPanel::LoadingProgressLabel);
}

void LoadingPanel::OnAwake() {
    instance = this;
    uiType.UIForms_Type = UIFormType::Fixed;
}

void LoadingPanel::OnShow() {
    BaseUIForm::OnShow();
    ShowOrHideLoadingIcon(true);
}

void LoadingPanel::ShowOrHideLoadingIcon(bool show) {
    if (LoadingIcon->IsActive() != show) LoadingIcon->SetActive(show);
}

void LoadingPanel::DoFade(float start, float end, float duration) {
    // An earlier fade is ended first, or two tweens would write the same alpha. Real time keeps
    // the fade running when game time is stopped.
    Tween::Kill(canvasGroup);
    Tween::To(canvasGroup, &CanvasGroup::alpha, end, duration).From(start).RealTime();
}

void LoadingPanel::UpdateLoadingProgress(int progress) {
    LoadingProgressLabel->SetText(Format("{0}%", progress));
}
