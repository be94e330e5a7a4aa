#pragma once

#include "battle/rest/maps/MapHintItem.h"

// Puts its object on both maps of the rest room for as long as it is active.
class MapNpcObject : public Component {
public:
    Sprite m_NpcIcon;
    bool isMovable = false;

    void SetHintItem(Ref<MapHintItem> mini, Ref<MapHintItem> large) { markers = {mini, large}; }

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    Routine AskForMarkers();

    std::vector<Ref<MapHintItem>> markers;
};
