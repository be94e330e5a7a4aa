#pragma once

#include "engine/SceneObject.h"
#include "units/hitboxes/AtkHelperObj.h"

// Closes all hit boxes below the object, with their effects: those that last would stay open when a move is cut short.
inline void EndBlows(SceneObject& holder) {
    for (const Ref<AtkHelperObj>& blow : holder.GetAllBelow<AtkHelperObj>()) {
        if (!blow->IsSelecting()) continue;
        blow->EndWork();
        if (blow->OneShotEffect) blow->OneShotEffect->SetActive(false);
    }
}
