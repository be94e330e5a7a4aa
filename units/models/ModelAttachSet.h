#pragma once

#include "engine/Component.h"

// How a model wants to lie on the place that holds it.
class ModelAttachSet : public Component {
public:
    Vec3 OffsetPosition{0};
    Vec3 OffsetEulerAngle{0};
    float OffsetSize = 1;

    void RecordTransformData();   // as it lies now
};
