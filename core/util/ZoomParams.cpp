/*
 * Registers the close-up cameras and the fields of the zoom settings by name, so that code working
 * on registered types can list and read them.
 */
#include "core/util/ZoomParams.h"

#include "engine/Type.h"

REGISTER_ENUM(CloseupCameras) {
    Member("CMCloseup0", CloseupCameras::CMCloseup0);
    Member("CMCloseup1", CloseupCameras::CMCloseup1);
}

REGISTER_RECORD(ZoomParams) {
    Field("active", &ZoomParams::active);
    Field("cameranum", &ZoomParams::cameranum);
    Field("zoomDuration", &ZoomParams::zoomDuration);
    Field("targetTimeScale", &ZoomParams::targetTimeScale);
    Field("timeScaleDuration", &ZoomParams::timeScaleDuration);
}
