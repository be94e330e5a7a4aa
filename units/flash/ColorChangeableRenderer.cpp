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

std::vector<MaterialPointer> ColorChangeableRenderer::OriginalMaterials() {
    if (meshes.empty()) InitOriginMaterial();
    std::vector<MaterialPointer> all;
    for (const Mesh& mesh : meshes) all.insert(all.end(), mesh.own.begin(), mesh.own.end());
    return all;
}

void ColorChangeableRenderer::SetOriginalMaterials(const std::vector<MaterialPointer>& materials) {
    auto next = materials.begin();
    for (Mesh& mesh : meshes) {
        for (MaterialPointer& own : mesh.own) {
            if (next != materials.end()) own = *next++;
        }
    }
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
    // A skin or a glow may have changed them since they were remembered.
    for (Mesh& mesh : meshes) {
        if (mesh.renderer && mesh.renderer->Materials()[0] != red) mesh.own = mesh.renderer->Materials();
    }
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
