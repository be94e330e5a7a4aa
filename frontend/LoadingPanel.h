#pragma once

#include "ui/framework/BaseUIForm.h"

// Covers the screen while a scene loads.
class LoadingPanel : public BaseUIForm {
public:
    static inline Ref<LoadingPanel> instance;

    void ShowOrHideLoadingIcon(bool show);
    void DoFade(float start, float end, float duration);   // on real time
    void UpdateLoadingProgress(int progress);              // percent
};
