#pragma once

#include "bosses/BossControllerBase.h"

// Triple Molt, who sheds one body after another.
class Boss2Controller : public BossControllerBase {
public:
    Ref<SceneObject> secondPieces;   // without a parent once it has been shed
};
