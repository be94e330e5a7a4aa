#pragma once

#include "engine/Component.h"

class AudienceBase;
class FansCarriedPropInfoPanel;

// Shows what the nearest fan would throw, for as long as the player can still perform for it. Beside the
// AudienceManager.
class FansPropMarkers : public Component {
public:
    void Bind();   // a marker for each fan

    void OnCreate() override;
    void OnUpdate() override;

private:
    Ref<FansCarriedPropInfoPanel> panel;
    Ref<AudienceBase> marked;
};
