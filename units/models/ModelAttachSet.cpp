#include "units/models/ModelAttachSet.h"

REGISTER_COMPONENT(ModelAttachSet) {
    Field("position", &ModelAttachSet::OffsetPosition);
    Field("angles", &ModelAttachSet::OffsetEulerAngle);
    Field("size", &ModelAttachSet::OffsetSize);
    Operation("RecordTransformData", &ModelAttachSet::RecordTransformData);
}

void ModelAttachSet::RecordTransformData() {
    OffsetPosition = object->LocalPosition();
    OffsetEulerAngle = object->LocalEuler();
    OffsetSize = object->Scale().x;
}
