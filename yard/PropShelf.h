#pragma once

#include "engine/Component.h"

class PickableProp;

// Throws in one of every prop there is, each to a place of its own with its name over it, and another one when
// that is gone.
class PropShelf : public Component {
public:
    int columns = 10;
    float spacing = 3.6f;
    std::vector<std::string> without;   // templates that don't lie still

    void OnStart() override;

private:
    Routine KeepStocked(Ref<SceneObject> original, Vec3 place);
};
