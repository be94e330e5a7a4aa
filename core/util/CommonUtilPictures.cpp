// Pictures of models for icons and previews.
#include "core/util/CommonUtil.h"

#include "core/util/CoroutineHelper.h"
#include "core/util/EngineExtendAPI.h"
#include "core/util/EngineExtensions.h"
#include "engine/data/Text.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/models/MeshRenderer.h"

namespace CommonUtil {
namespace {

const Vec3 FromAbove{-90, 0, 0};

// A camera at the middle of the model's bounds that sees nothing else.
Ref<Camera> PlaceCamera(const SceneObject& model, Ref<SceneObject> parent, const Bounds& bounds) {
    Ref<Camera> camera = parent->GetBelow<Camera>();
    if (!camera) {
        // Only a new camera gets the clear background; one that was found keeps its own.
        camera = SceneObject::New("Camera", parent)->Add<Camera>();
        camera->background = Clear;
    }
    // Emptied first, as a camera that was found may see other layers. Parts of the model that lie
    // on another layer than its root are not in the picture.
    camera->mask = LayerMask{0};
    camera->mask.Add(model.Layer());
    camera->showsSky = false;
    EngineExtendAPI::Reset(camera->object);
    // The picture in perspective replaces this with a local position of its own.
    camera->object->SetPosition(bounds.center);
    return camera;
}

// Gives the camera the rest of the frame to draw before it is switched off, and the model with it
// if so wished.
void PutAway(Ref<SceneObject> model, Ref<Camera> camera, bool hidesModel) {
    auto putAway = [=] {
        // Either may have been destroyed before the end of the frame.
        if (!model || !camera) return;
        // Must come before the switching off, or the texture could be left without its picture.
        camera->DrawIfMissed();
        camera->object->SetActive(false);
        if (hidesModel) model->SetActive(false);
    };
    DelayFrameDoAction(0, putAway);
}

Routine PutAwayOnceShown(Ref<SceneObject> model, Ref<Camera> camera, bool hidesModel) {
    // Also ends when the model or the camera is gone, so that the routine doesn't wait forever;
    // PutAway then finds nothing to do.
    co_await Until([=] { return !model || !camera || model->IsActiveInHierarchy(); });
    PutAway(model, camera, hidesModel);
}

// Hands the texture back at once. For a single frame the picture comes into it later: at the end
// of this frame, or of the one in which the model is found active.
std::shared_ptr<Texture> Film(Ref<SceneObject> model, Ref<Camera> camera, int width, int height, bool goesOn,
                              bool hidesModel) {
    camera->UseTexture(width, height);
    // Here `hidesModel` plays no part, since the model has to stay visible while it is filmed.
    if (goesOn) {
        model->SetActive(true);
        camera->object->SetActive(true);
    } else if (model->IsActiveInHierarchy()) {
        PutAway(model, camera, hidesModel);
    } else {
        CoroutineHelper::FastStartCoroutine(PutAwayOnceShown(model, camera, hidesModel));
    }
    return camera->Target();
}

}   // namespace

std::shared_ptr<Texture> GenerateRenderTextureByModel(Ref<SceneObject> model, Ref<SceneObject> cameraParent,
                                                      int width, int height, bool useTopView,
                                                      std::optional<float> clipPlane, bool needUpdate) {
    if (!model) return nullptr;
    Bounds bounds = EngineExtensions::GetBounds(model);
    Vec3 size = bounds.extent * 2.0f;
    Ref<Camera> camera = PlaceCamera(*model, cameraParent, bounds);
    camera->orthographic = true;
    if (useTopView) {
        camera->farPlane = std::max(size.x, size.y);
        // The size is half of what the picture shows from top to bottom, which seen from above is
        // the model's depth.
        camera->orthographicSize = size.z / 2;
        camera->object->SetLocalEuler(FromAbove);
    } else {
        camera->farPlane = clipPlane.value_or(bounds.extent.z);
        // The larger side counts, so that a square picture holds the whole front: a model 2 wide
        // and 4 high gives 2.
        camera->orthographicSize = std::max(size.x, size.y) / 2;
    }
    // The camera stands in the middle of the model, so it must also see what lies behind it. With
    // a depth of 1 the planes are at -0.5 and 0.5.
    camera->nearPlane = -camera->farPlane;
    return Film(model, camera, width, height, needUpdate, true);
}

std::shared_ptr<Texture> GenerateRenderTextureByModelPerspectively(
    Ref<SceneObject> model, Ref<SceneObject> cameraParent, int width, int height, const Vec3& localPosition,
    const Vec3& localRotation, bool usePhysicalCamera, float fieldOfViewOffset, bool useTopView,
    bool needUpdate, bool needModelSetDeactiveWhenNeedUpdate) {
    if (!model) return nullptr;
    Ref<Camera> camera = PlaceCamera(*model, cameraParent, EngineExtensions::GetBounds(model));
    camera->object->SetLocalPosition(localPosition);
    // With the view from above, `localRotation` is not used.
    camera->object->SetLocalEuler(useTopView ? FromAbove : localRotation);
    camera->orthographic = false;
    camera->physicalLens = usePhysicalCamera;
    // The offset counts from 10 degrees: 5 gives a field of view of 15.
    camera->fieldOfView = fieldOfViewOffset + 10;
    // Film looks at the last argument only when it takes a single frame.
    return Film(model, camera, width, height, needUpdate, needModelSetDeactiveWhenNeedUpdate);
}

void ReplaceShader(Ref<SceneObject> below, std::string_view from, std::string_view to) {
    for (const Ref<MeshRenderer>& renderer : below->GetAllBelow<MeshRenderer>()) {
        for (size_t i = 0; i < renderer->Materials().size(); ++i) {
            // Upper and lower case are the same here, so "lit" also finds "Lit".
            if (!Text::SameIgnoringCase(renderer->Materials()[i]->ShaderName(), from)) continue;
            renderer->OwnMaterial(static_cast<int>(i)).SetShader(to);
        }
    }
}

}   // namespace CommonUtil
