#pragma once

#include "engine/Component.h"
#include "engine/Layers.h"

#include <memory>
#include <vector>

class Material;
class MeshRenderer;

// On a camera: lets the scenery fade that hides an object from it.
class TransparentController : public Component {
public:
    Ref<SceneObject> targetObject;   // nothing happens without one
    float height = 3;                // of the point above it that has to be seen
    float destTransparent = 0.2f;    // alpha of what has faded
    float fadeInTime = 1;            // seconds; a renderer with several materials is faster
    LayerMask transparentLayer{0};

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

    void Fade(TransparentParam& faded);
    void Hide(Ref<MeshRenderer> renderer);

    std::vector<TransparentParam> transparentList;
};
