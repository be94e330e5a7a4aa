#pragma once

#include "ui/framework/BaseUIForm.h"

class MissionProgressSlider;
enum class MissionType;

// Keeps the bars of the requests over the player's head.
class MissionProgressSliderPanel : public BaseUIForm {
public:
    Ref<MissionProgressSlider> normalMissionProgressSlider;
    Ref<MissionProgressSlider> timedMissionProgressSlider;   // may be absent

    Ref<MissionProgressSlider> SliderFor(MissionType type) const;

    void OnAwake() override { uiType.UIForms_Type = UIFormType::Fixed; }
    void OnLateUpdate() override;
};
