#pragma once

#include "units/UnitBase.h"

// The desk as something that can be struck: it recoils, protests, and shows no numbers.
class CommentaryDeskUnit : public UnitBase {
public:
    Ref<SceneObject> m_Offset;   // what recoils

    void Hit(const UnitDamageInfo& info) override;
    bool OnBeingDamaged(const UnitDamageInfo& info) override;
    void Damaged(const UnitDamageInfo& info) override;
};

// Whether the player has dealt it with his own hands, and not through a bullet or a drone.
bool IsByPlayerUnit(const UnitDamageInfo& info);
