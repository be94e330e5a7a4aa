/*
 * Puts the camera at the track's point for `position`, damped along the view's own axes; without a
 * track the view stays put.
 */
#include "engine/cameras/bodies/DollyBody.h"

#include "engine/cameras/bodies/DollyTrack.h"

REGISTER_COMPONENT(DollyBody) {
    Field("track", &DollyBody::track);
    Field("position", &DollyBody::position);
}

void DollyBody::Place(CameraView& view, const SceneObject*, const CameraFrame& frame) {
    if (track) view.position = Approach(view.position, track->PointAt(position), view.rotation, frame);
}
