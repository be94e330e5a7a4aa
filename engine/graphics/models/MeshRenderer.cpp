/*
 * A renderer joins a mesh, its materials and the place of its object, and hands them to a
 * MeshQueue when drawn. Materials may be shared, so changes to single fields go through
 * OwnMaterial, which swaps in a private copy at the first write. While the first material is a
 * flash, the earlier list waits in belowFlash and decides both the pass and the look, with the
 * flash added as light. The properties registered for data files use the same setters as code
 * does.
 */
#include "engine/graphics/models/MeshRenderer.h"

#include "engine/graphics/Texture.h"
#include "engine/graphics/meshes/Meshes.h"
#include "engine/graphics/models/MeshQueue.h"

namespace {

// The pointer has to pass through Referable, the type it was erased from: a direct cast would skip
// any shift between base and derived class.
MeshRenderer& Renderer(void* object) { return *static_cast<MeshRenderer*>(static_cast<Referable*>(object)); }

// A field of the renderer's own material.
template <class T>
std::pair<std::function<T(MeshRenderer&)>, std::function<void(MeshRenderer&, T)>> Own(T Material::*member) {
    // Reading looks at the first material without copying it; only writing makes it the renderer's
    // own.
    return {[member](MeshRenderer& renderer) { return (*renderer.Materials()[0]).*member; },
            [member](MeshRenderer& renderer, T value) { renderer.OwnMaterial().*member = value; }};
}

}   // namespace

REGISTER_COMPONENT(MeshRenderer) {
    auto nothing = [](const void*, void*) {};   // CopyLook has done it
    auto own = [&](std::string_view name, auto member) {
        auto [get, set] = Own(member);
        Property(name, get, set).copy = nothing;
    };
    // Copying a renderer takes the whole look over in this one step. If the properties below
    // copied themselves too, their setters would turn shared materials into own ones.
    Property("mesh", &MeshRenderer::MeshName, [](MeshRenderer& renderer, const std::string& name) {
        renderer.SetMesh(name);
    }).copy = [](const void* from, void* to) { Renderer(to).CopyLook(Renderer(const_cast<void*>(from))); };
    Property("size", &MeshRenderer::Size, &MeshRenderer::SetSize).copy = nothing;
    Property("materials", &MeshRenderer::Materials, &MeshRenderer::SetMaterials).copy = nothing;
    Property(
        "material", [](MeshRenderer& renderer) { return renderer.Materials()[0]; },
        [](MeshRenderer& renderer, MaterialPointer material) { renderer.SetMaterial(material); })
        .copy = nothing;
    own("color", &Material::color);
    own("emission", &Material::emission);
    own("glow", &Material::glow);
    own("shine", &Material::shine);
    own("shader", &Material::shading);
    own("textureScale", &Material::textureScale);
    own("textureOffset", &Material::textureOffset);
    Property(
        "texture", [](MeshRenderer&) { return std::string(); },
        [](MeshRenderer& renderer, const std::string& path) {
            renderer.OwnMaterial().texture = Texture::Find(path);
        })
        .copy = nothing;
    Property("alpha", &MeshRenderer::Alpha, &MeshRenderer::SetAlpha).copy = nothing;
    Field("offset", &MeshRenderer::offset);
    Field("turn", &MeshRenderer::turn);
    Field("castsShadow", &MeshRenderer::castsShadow);
    Operation("SetColorProperty", &MeshRenderer::SetColorProperty);
    Operation("ColorProperty", &MeshRenderer::ColorProperty);
    Operation("SetShader", &MeshRenderer::SetShader);
}

// The list starts with one material, which everything that reads materials[0] relies on. Being
// owned already, it is changed in place without a copy.
MeshRenderer::MeshRenderer() : materials{std::make_shared<Material>()} {
    materials[0]->owner = this;
    SetMesh("box");
}

void MeshRenderer::SetMesh(const std::string& name) {
    meshName = name;
    mesh = Meshes::Find(name, size, meshScale);
}

void MeshRenderer::SetSize(const Vec3& value) {
    size = meshScale = value;
    // A mesh made at run time has no name to look up, so it stays and is only stretched by
    // meshScale.
    if (!meshName.empty()) mesh = Meshes::Find(meshName, size, meshScale);
}

void MeshRenderer::SetMesh(MeshPointer value) {
    meshName.clear();
    size = meshScale = One;
    mesh = std::move(value);
}

void MeshRenderer::SetMaterials(std::vector<MaterialPointer> list) {
    // Nulls are dropped, and a list with nothing left changes nothing, so there is still at least
    // one material.
    std::erase(list, nullptr);
    if (list.empty()) return;
    if (list[0]->shading != Shading::Flash) {
        belowFlash.clear();
    } else if (belowFlash.empty()) {
        // Only the first flash saves the look: [steel], then [flash] keeps steel below; another
        // flash list leaves it there, and a list that starts with any other shading clears it.
        belowFlash = std::move(materials);
    }
    materials = std::move(list);
}

void MeshRenderer::SetMaterial(MaterialPointer material, int index) {
    int count = static_cast<int>(materials.size());
    // Negative numbers count from the end: of three materials -1 is number 2, while -4 becomes -1
    // and is ignored.
    if (index < 0) index += count;
    if (material && index >= 0 && index < count) materials[static_cast<size_t>(index)] = std::move(material);
}

Material& MeshRenderer::OwnMaterial(int index) {
    MaterialPointer& material = materials.at(static_cast<size_t>(index));
    // A material owned by another renderer is copied just like a shared one. An index out of range
    // throws from at().
    if (!Owns(material)) {
        material = std::make_shared<Material>(*material);
        material->owner = this;
        material->name.clear();
    }
    return *material;
}

void MeshRenderer::CopyLook(const MeshRenderer& from) {
    mesh = from.mesh;
    meshName = from.meshName;
    size = from.size;
    meshScale = from.meshScale;
    materials = from.materials;
    belowFlash = from.belowFlash;
    for (size_t i = 0; i < materials.size(); ++i) {
        // The list now points at materials that belong to `from`; as their owner is another
        // renderer, OwnMaterial replaces them with copies.
        if (from.Owns(materials[i])) OwnMaterial(static_cast<int>(i));
    }
}

void MeshRenderer::SetAlpha(float alpha) {
    // An alpha below 1 also moves the renderer into the transparent pass, see IsIn.
    for (size_t i = 0; i < materials.size(); ++i) OwnMaterial(static_cast<int>(i)).color.a = alpha;
}

void MeshRenderer::SetColorProperty(const std::string& name, const Color& value) {
    OwnMaterial().SetColor(name, value);
}

bool MeshRenderer::SetShader(const std::string& name) {
    bool known = true;
    // &= does not stop at the first failure, so every material gets the shader.
    for (size_t i = 0; i < materials.size(); ++i) known &= OwnMaterial(static_cast<int>(i)).SetShader(name);
    return known;
}

Mat4 MeshRenderer::MeshMatrix() const {
    Mat4 matrix = object->Matrix();
    // The offset is scaled and turned by the object but not by `turn` or meshScale: at x = 10 with
    // scale 2, an offset of 1 along x ends at 12.
    if (offset != Zero) matrix[3] = matrix * Vec4(offset, 1);
    if (turn != NoRotation) matrix *= glm::mat4_cast(turn);
    for (int axis = 0; axis < 3; ++axis) matrix[axis] *= meshScale[axis];
    return matrix;
}

Bounds MeshRenderer::WorldBounds() const {
    return mesh ? mesh->LocalBounds().Transformed(MeshMatrix()) : Bounds();
}

bool MeshRenderer::IsIn(Pass pass) const {
    // The first material speaks for all parts. Under a flash the look below is asked, so a solid
    // body stays in its pass and keeps its shadow.
    bool isTransparent = (belowFlash.empty() ? materials : belowFlash)[0]->IsTransparent();
    if (pass == Pass::Shadow) return castsShadow && !isTransparent;
    return isTransparent == (pass == Pass::Transparent);
}

// Needs a mesh. A white flash with glow 0.5 adds 0.5 to each colour channel of every part.
void MeshRenderer::AddTo(MeshQueue& queue) const {
    if (belowFlash.empty()) {
        queue.Add(*mesh, materials, MeshMatrix());
    } else {
        queue.Add(*mesh, belowFlash, MeshMatrix(), materials[0]->color * materials[0]->glow);
    }
}

void MeshRenderer::Draw(const DrawView&) { AddTo(MeshQueue::Shared()); }
