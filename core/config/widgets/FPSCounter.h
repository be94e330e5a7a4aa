#pragma once

#include "core/config/widgets/FrameRate.h"
#include "engine/Component.h"

class Label;

// Shows the frame rate in the label of its object. Hidden until the developer console shows it.
class FPSCounter : public Component {
public:
    static inline Ref<FPSCounter> instance;

    bool IsShow() const { return object->IsActive(); }
    void SetIsShow(bool show) { object->SetActive(show); }
    void ToggleActive() { SetIsShow(!IsShow()); }

    void OnCreate() override;
    void OnUpdate() override;

private:
    FrameRate frameRate;
};
