#include "player/camera/TransparentController.h"

#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/physics/Physics.h"

#include <algorithm>

REGISTER_COMPONENT(TransparentController) {
    Field("targetObject", &TransparentController::targetObject);
    Field("height", &TransparentController::height);
    Field("destTransparent", &TransparentController::destTransparent);
    Field("fadeInTime", &TransparentController::fadeInTime);
    Field("transparentLayer", &TransparentController::transparentLayer);
    Field("windowRadius", &TransparentController::windowRadius);
    Field("windowOffset", &TransparentController::windowOffset);
    Field("windowFor", &TransparentController::windowFor);
}

void TransparentController::OnUpdate() {
    if (!targetObject) return;
    if (windowRadius > 0) MoveWindow();
    FadeScenery();
}

// It opens and closes like an eye, since cameras blend as well.
void TransparentController::MoveWindow() {
    constexpr float OpeningTime = 0.4f;
    Ref<CameraBrain> brain = Get<CameraBrain>();
    const bool isWanted =
        windowFor.empty() || (brain && std::ranges::find(windowFor, brain->Active()) != windowFor.end());
    Ref<Camera> camera = Get<Camera>();
    camera->inSight = targetObject;
    camera->sightOffset = windowOffset;
    camera->sightRadius = MoveToward(camera->sightRadius, isWanted ? windowRadius : 0,
                                     windowRadius * Time::UnscaledDelta() / OpeningTime);
}

void TransparentController::FadeScenery() {
    std::erase_if(transparentList, [](const TransparentParam& faded) { return !faded.renderer; });
    for (TransparentParam& faded : transparentList) Fade(faded);

    Vec3 way = targetObject->Position() + Up * height - Position();
    for (const RayHit& hit :
         Physics::RaycastAll(Position(), Normalized(way), Length(way), transparentLayer)) {
        for (const Ref<MeshRenderer>& renderer : hit.collider->object->GetAllBelow<MeshRenderer>())
            Hide(renderer);
    }

    std::erase_if(transparentList, [](const TransparentParam& faded) {
        if (!faded.isTransparent) faded.renderer->SetMaterials(faded.sharedMats);
        return !faded.isTransparent;
    });
}

void TransparentController::Fade(TransparentParam& faded) {
    faded.isTransparent = false;
    for (const std::shared_ptr<Material>& material : faded.materials) {
        faded.currentFadeTime += Time::Delta();
        material->color.a = Lerp(1, destTransparent, faded.currentFadeTime / fadeInTime);
    }
}

void TransparentController::Hide(Ref<MeshRenderer> renderer) {
    auto known = std::ranges::find(transparentList, renderer, &TransparentParam::renderer);
    if (known != transparentList.end()) {
        known->isTransparent = true;
        return;
    }
    TransparentParam faded{renderer, renderer->Materials(), {}};
    for (const std::shared_ptr<Material>& material : faded.sharedMats) {
        faded.materials.push_back(std::make_shared<Material>(*material));
        faded.materials.back()->SetShader("OcclusionTransparent");
    }
    renderer->SetMaterials(faded.materials);
    transparentList.push_back(std::move(faded));
}
