#pragma once

#include "units/actions/ActionManagerBase.h"

// The moves of the hurricane boss. A pike that he throws is hidden on his body while a bullet flies in its
// place.
class BossHurricaneActionManager : public ActionManagerBase {
public:
    enum class PikeColor { Normal = 0, Red, Orange, Yellow, Green, Cyan, Blue, Purple };

    void UseOrReturnPike(bool use, Ref<SceneObject> pike, Ref<SceneObject> bullet);
    Ref<SceneObject> GetRelativeUsedPike(Ref<SceneObject> bullet) const;   // may be none

private:
    struct PikeBulletMap {
        Ref<SceneObject> pike, bullet;
    };

    std::vector<Ref<SceneObject>> m_AvailablePikesList;
    std::vector<PikeBulletMap> m_CurrentlyUsedPikesBulletMapList;
};
