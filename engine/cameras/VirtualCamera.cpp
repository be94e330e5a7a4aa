#include "engine/cameras/VirtualCamera.h"

#include "engine/cameras/BlendListCamera.h"
#include "engine/cameras/CameraNoise.h"
#include "engine/cameras/bodies/CameraBody.h"

REGISTER_COMPONENT(VirtualCamera) {
    Field("fieldOfView", &VirtualCamera::fieldOfView);
    Field("orthographicSize", &VirtualCamera::orthographicSize);
    Field("follow", &VirtualCamera::follow);
    Field("lookAt", &VirtualCamera::lookAt);
}

// The cameras of a blend list are shown by the list alone.
bool VirtualCamera::Competes() const { return !object->GetAbove<BlendListCamera>(); }

CameraView VirtualCamera::Move(const CameraFrame& frame) {
    CameraView view;
    view.position = object->Position();
    view.rotation = object->Rotation();
    view.fieldOfView = fieldOfView;
    view.orthographicSize = orthographicSize;

    Ref<CameraBody> body = Get<CameraBody>();
    if (body && body->IsEnabled()) {
        body->Place(view, follow.Get(), frame);
    } else if (follow) {
        view.position = follow->Position();
        view.rotation = follow->Rotation();
    }
    if (lookAt) {
        Vec3 direction = lookAt->Position() - view.position;
        if (Length(direction) > 1e-4f) view.rotation = LookRotation(direction);
    }
    // Written only when it changes, so that a resting camera keeps its pose to the last bit.
    if (view.position != object->Position()) object->SetPosition(view.position);
    if (view.rotation != object->Rotation()) object->SetRotation(view.rotation);
    CameraNoise::Apply(*object, view);
    return view;
}
