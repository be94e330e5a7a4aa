#pragma once

#include "ui/framework/BaseUIForm.h"

class CanvasGroup;
class Label;

// Covers the screen while a scene loads.
class LoadingPanel : public BaseUIForm {
public:
    Ref<SceneObject> LoadingIcon;
    Ref<Label> LoadingProgressLabel;

    static inline Ref<LoadingPanel> instance;   // the one made last

    void ShowOrHideLoadingIcon(bool show);
    void DoFade(float start, float end, float duration);   // on real time
    void UpdateLoadingProgress(int progress);              // percent

    void OnAwake() override;
    void OnShow() override;
};
