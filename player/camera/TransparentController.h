#pragma once

#include "engine/Component.h"
#include "engine/Layers.h"

#include <memory>
#include <vector>

class Material;
class MeshRenderer;
class VirtualCamera;

// On a camera: keeps an object in sight. Scenery that hides it fades, and whoever stands before it has a soft
// round window.
class TransparentController : public Component {
public:
    Ref<SceneObject> targetObject;   // nothing happens without one
    float height = 3;                // of the point above it that has to be seen
    float destTransparent = 0.2f;    // alpha of what has faded
    float fadeInTime = 1;            // seconds; a renderer with several materials is faster
    LayerMask transparentLayer{0};

    float windowRadius = 0;                      // in units; no window without one
    Vec3 windowOffset{0, 1, 0};                  // of its middle from the object
    std::vector<Ref<VirtualCamera>> windowFor;   // only while one of these is shown; any if none is named

    void OnUpdate() override;

private:
    using Materials = std::vector<std::shared_ptr<Material>>;
    struct TransparentParam {
        Ref<MeshRenderer> renderer;
        Materials sharedMats;   // as they were
        Materials materials;    // copies that fade
        float currentFadeTime = 0;
        bool isTransparent = true;
    };

    void MoveWindow();
    void FadeScenery();
    void Fade(TransparentParam& faded);
    void Hide(Ref<MeshRenderer> renderer);

    std::vector<TransparentParam> transparentList;
};
