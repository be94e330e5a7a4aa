#include "battle/rest/maps/MapNpcObject.h"

#include "battle/rest/maps/MinimapSystem.h"

REGISTER_COMPONENT(MapNpcObject) {
    Field("icon", &MapNpcObject::m_NpcIcon);
    Field("isMovable", &MapNpcObject::isMovable);
}

void MapNpcObject::OnEnable() {
    if (markers.empty()) StartRoutine(AskForMarkers());
    for (const Ref<MapHintItem>& marker : markers) {
        if (marker) marker->object->SetActive(true);
    }
}

Routine MapNpcObject::AskForMarkers() {
    co_await Until([] { return bool(MinimapSystem::instance); });
    co_await NextFrame();
    MinimapSystem::instance->CreateNpcHintItem(*this, m_NpcIcon);
}

void MapNpcObject::OnDisable() {
    StopAllRoutines();
    for (const Ref<MapHintItem>& marker : markers) {
        if (marker) marker->object->SetActive(false);
    }
}

void MapNpcObject::OnDestroy() {
    for (const Ref<MapHintItem>& marker : markers) {
        if (marker) marker->object->Destroy();
    }
}
