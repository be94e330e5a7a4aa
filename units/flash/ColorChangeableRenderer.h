#pragma once

#include "engine/Component.h"
#include "engine/graphics/models/Material.h"

class MeshRenderer;

// Gives the meshes of its object other materials for a while.
class ColorChangeableRenderer : public Component {
public:
    bool m_UseTempColor = false;   // a flash leaves its colour behind

    // Those of all meshes, one after the other.
    std::vector<MaterialPointer> OriginalMaterials();
    void SetOriginalMaterials(const std::vector<MaterialPointer>& materials);
    Ref<MeshRenderer> Renderer() const;

    // While the object is switched on; of all meshes.
    virtual void ChangeMaterial(const MaterialPointer& material);
    virtual void ChangeMaterials(const std::vector<MaterialPointer>& materials);
    virtual void ChangeMaterials(const MaterialPointer& material);             // in every place
    void AutoChangeMaterial(bool shouldUseTransparentMaterial, float delay);   // real seconds

    virtual void InitOriginMaterial();
    void OnCreate() override { InitOriginMaterial(); }

private:
    struct Mesh {
        Ref<MeshRenderer> renderer;
        std::vector<MaterialPointer> own;
    };
    void Restore();

    std::vector<Mesh> meshes;
};
