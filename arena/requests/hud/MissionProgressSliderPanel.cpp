#include "arena/requests/hud/MissionProgressSliderPanel.h"

#include "arena/requests/Mission.h"
#include "arena/requests/hud/MissionProgressSlider.h"
#include "engine/ui/Rect.h"
#include "player/PlayerUnit.h"
#include "ui/hud/FloatingTextCreater.h"

REGISTER_COMPONENT(MissionProgressSliderPanel) {
    Field("normalSlider", &MissionProgressSliderPanel::normalMissionProgressSlider);
    Field("timedSlider", &MissionProgressSliderPanel::timedMissionProgressSlider);
}

Ref<MissionProgressSlider> MissionProgressSliderPanel::SliderFor(MissionType type) const {
    return type == MissionType::Timed ? timedMissionProgressSlider : normalMissionProgressSlider;
}

void MissionProgressSliderPanel::OnLateUpdate() {
    constexpr float OverHead = 3;
    Ref<PlayerUnit> player = PlayerUnit::Current();
    for (const auto& slider : {normalMissionProgressSlider, timedMissionProgressSlider}) {
        if (player && slider && slider->IsRunning())
            slider->Get<Rect>()->SetScreenPosition(
                FloatingTextCreater::ScreenPoint(player->Position() + Up * OverHead));
    }
}
