#pragma once

#include "engine/Component.h"
#include "engine/ResetAtStop.h"

// Puts the player back where they stood before a battle. What is to be restored waits for the next scene with
// this component.
class PlayerStartPos : public Component {
public:
    static inline Vec3 playerStartPos{0};
    static inline Quat playerStartRot = NoRotation;
    static inline bool needSetPlayerPos = false;
    static inline const ResetAtStop reset{playerStartPos, playerStartRot, needSetPlayerPos};

    static void SetPlayerStartPos();   // before the battle is loaded

    void OnStart() override;
};
