#include "units/flash/ColorChangeableRenderer.h"

#include "core/util/CommonUtil.h"
#include "engine/graphics/models/MeshRenderer.h"

REGISTER_COMPONENT(ColorChangeableRenderer) { Field("keepsColor", &ColorChangeableRenderer::m_UseTempColor); }

void ColorChangeableRenderer::InitOriginMaterial() {
    meshes.clear();
    for (const Ref<MeshRenderer>& renderer : object->GetAll<MeshRenderer>()) {
        meshes.push_back({renderer, renderer->Materials()});
    }
}

const std::vector<MaterialPointer>& ColorChangeableRenderer::OriginalMaterials() {
    static const std::vector<MaterialPointer> none;
    if (meshes.empty()) InitOriginMaterial();
    return meshes.empty() ? none : meshes[0].own;
}

void ColorChangeableRenderer::SetOriginalMaterials(std::vector<MaterialPointer> materials) {
    if (!meshes.empty()) meshes[0].own = std::move(materials);
}

Ref<MeshRenderer> ColorChangeableRenderer::Renderer() const {
    return meshes.empty() ? nullptr : meshes[0].renderer;
}

void ColorChangeableRenderer::ChangeMaterial(const MaterialPointer& material) { ChangeMaterials({material}); }

void ColorChangeableRenderer::ChangeMaterials(const std::vector<MaterialPointer>& materials) {
    if (!object->IsActive()) return;
    for (Mesh& mesh : meshes) {
        if (mesh.renderer) mesh.renderer->SetMaterials(materials);
    }
}

void ColorChangeableRenderer::ChangeMaterials(const MaterialPointer& material) {
    if (!object->IsActive()) return;
    for (Mesh& mesh : meshes) {
        if (mesh.renderer) mesh.renderer->SetMaterials({mesh.own.size(), material});
    }
}

void ColorChangeableRenderer::Restore() {
    if (!object->IsActive()) return;
    for (Mesh& mesh : meshes) {
        if (mesh.renderer) mesh.renderer->SetMaterials(mesh.own);
    }
}

void ColorChangeableRenderer::AutoChangeMaterial(bool shouldUseTransparentMaterial, float delay) {
    if (!object->IsActiveInHierarchy()) return;
    const char* name = shouldUseTransparentMaterial ? "RedTransParentMaterial" : "RedMaterial";
    MaterialPointer red = Material::Find(name);
    ChangeMaterials(red);
    Ref<ColorChangeableRenderer> self = this;
    // Real time: a flash in slow motion is as short as any.
    Timers::AfterReal(
        delay,
        [self, red] {
            if (self->m_UseTempColor) {
                self->ChangeMaterials(red);
            } else {
                self->Restore();
            }
        },
        self);
}
