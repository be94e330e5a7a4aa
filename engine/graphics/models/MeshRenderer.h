#pragma once

#include "engine/graphics/Drawable.h"
#include "engine/graphics/meshes/Mesh.h"
#include "engine/graphics/models/Material.h"

class MeshQueue;

// Shows a mesh at its object. The short form is
//
//     "MeshRenderer": { "mesh": "roundedBox", "size": [1, 2, 1], "color": "steel" }
//
// with any field of a Material beside the ones below; a list [{...}, {...}] gives one object several meshes.
class MeshRenderer : public Drawable {
public:
    MeshRenderer();

    Vec3 offset{0};   // from the object's place, so that limbs can turn about their joints
    Quat turn = NoRotation;
    bool castsShadow = true;

    // A shape or a voxel model, see Meshes.h. The size stretches it beside the object's scale.
    void SetMesh(const std::string& name);
    const std::string& MeshName() const { return meshName; }
    void SetSize(const Vec3& value);
    const Vec3& Size() const { return size; }
    // One that was made at run time, at its own size.
    void SetMesh(MeshPointer value);
    const MeshPointer& GetMesh() const { return mesh; }

    // Materials as they are, maybe shared with others; there is always at least one. A kept list can be put
    // back as a whole.
    const std::vector<MaterialPointer>& Materials() const { return materials; }
    void SetMaterials(std::vector<MaterialPointer> list);
    void SetMaterial(MaterialPointer material, int index = 0);   // -1: the last one
    // This renderer's own copy, made when it is first asked for.
    Material& OwnMaterial(int index = 0);

    // Of the own material.
    Color GetColor() const { return materials[0]->color; }
    void SetColor(const Color& value) { OwnMaterial().color = value; }
    float Alpha() const { return materials[0]->color.a; }
    void SetAlpha(float alpha);   // of all materials
    void SetColorProperty(const std::string& name, const Color& value);
    Color ColorProperty(const std::string& name) const { return materials[0]->GetColor(name); }
    bool SetShader(const std::string& name);

    // As it is drawn.
    void AddTo(MeshQueue& queue) const;

    // From the mesh into the world.
    Mat4 MeshMatrix() const;

    Bounds WorldBounds() const override;
    void Draw(const DrawView& view) override;
    bool IsIn(Pass pass) const override;
    bool IsBody() const override { return true; }

    // Mesh and materials of another one: shared ones stay shared, own ones are copied.
    void CopyLook(const MeshRenderer& from);

private:
    bool Owns(const MaterialPointer& material) const { return material->owner.Get() == this; }

    MeshPointer mesh;
    std::string meshName;   // empty for one that was made at run time
    Vec3 size{1}, meshScale{1};
    std::vector<MaterialPointer> materials;
    std::vector<MaterialPointer> belowFlash;   // the look that a flash lies over; empty without one
};
