/*
 * Draws a picture as a unit quad that Placing stretches and shifts; WorldBounds uses the same
 * matrix, so that culling fits what is painted. When the sprite faces the camera, Draw puts the
 * camera's axes in place of the object's, and the bounds then have to hold for any direction.
 */
#include "engine/graphics/models/SpriteRenderer.h"

#include "engine/graphics/Texture.h"
#include "engine/graphics/meshes/Meshes.h"
#include "engine/graphics/models/MeshQueue.h"

#include <epoxy/gl.h>
#include <glm/gtc/matrix_transform.hpp>

REGISTER_COMPONENT(SpriteRenderer) {
    Property("picture", &SpriteRenderer::PicturePath, &SpriteRenderer::SetPicture);
    Field("height", &SpriteRenderer::height);
    Field("pivot", &SpriteRenderer::pivot);
    Field("color", &SpriteRenderer::color);
    Field("facesCamera", &SpriteRenderer::facesCamera);
    Field("flipped", &SpriteRenderer::flipped);
}

void SpriteRenderer::SetPicture(const std::string& value) {
    path = value;
    texture = path.empty() ? nullptr : Texture::Find(path);
}

// A texture given directly has no path, so PicturePath turns empty.
void SpriteRenderer::SetTexture(std::shared_ptr<Texture> value) {
    path.clear();
    texture = std::move(value);
}

// Needs a texture, as the width comes from it: 200 x 100 pixels at height 1 are 2 units wide.
// Pivot (0.5, 0) then shifts the quad up by 0.5, which puts its lower edge on the object.
Mat4 SpriteRenderer::Placing(const Mat4& object) const {
    float width =
        height * static_cast<float>(texture->Width()) / static_cast<float>(std::max(texture->Height(), 1));
    Vec3 size{flipped ? -width : width, height, 1};
    return object * glm::translate(Mat4(1), Vec3((0.5f - pivot.x) * width, (0.5f - pivot.y) * height, 0)) *
           glm::scale(Mat4(1), size);
}

Bounds SpriteRenderer::WorldBounds() const {
    if (!texture) return {};
    Bounds bounds = Bounds{Zero, Vec3(0.5f, 0.5f, 0)}.Transformed(Placing(object->Matrix()));
    if (facesCamera) {   // whatever the direction
        // Far enough for the farthest corner, as the picture turns about the object and not about
        // its own middle.
        float reach = Length(bounds.extent) + Distance(bounds.center, Position());
        return {Position(), Vec3(reach)};
    }
    return bounds;
}

void SpriteRenderer::Draw(const DrawView& view) {
    Mat4 base = object->Matrix();
    if (facesCamera) {
        Vec3 scale = object->Scale();
        base = Mat4(Vec4(view.right * scale.x, 0), Vec4(view.up * scale.y, 0),
                    Vec4(view.forward * scale.z, 0), Vec4(Position(), 1));
    }
    Material material;
    material.shading = Shading::Unlit;
    material.color = color;
    material.texture = texture;
    static const MeshPointer quad = Meshes::Find("quad");
    MeshQueue& queue = MeshQueue::Shared();
    queue.Add(*quad, material, Placing(base));
    queue.Send();
    queue.Draw(MeshLook::Materials);   // from both sides: nothing is culled in this pass
    queue.Clear();
}
