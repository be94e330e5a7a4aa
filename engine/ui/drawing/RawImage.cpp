/*
 * Shows a part of a texture in one box. A camera, when set, replaces the texture at each Build,
 * and HasChanged notices when its target is another one.
 */
#include "engine/ui/drawing/RawImage.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Texture.h"

REGISTER_COMPONENT(RawImage) {
    Field("camera", &RawImage::camera);
    Field("part", &RawImage::part);
}

void RawImage::SetTexture(std::shared_ptr<Texture> value, bool top) {
    if (texture == value && beginsAtTop == top) return;
    texture = std::move(value);
    beginsAtTop = top;
    Rebuild();
}

bool RawImage::HasChanged() const { return part != builtPart || (camera && camera->Target() != texture); }

void RawImage::Build(UIMesh& mesh, const Box& box, float) {
    builtPart = part;
    if (camera) {
        texture = camera->Target();
        beginsAtTop = false;
    }
    if (!texture) return;
    mesh.picture = texture;
    Vec2 low{part.x, part.y}, high = low + Vec2(part.z, part.w);
    // Turns the part upside down: y from 0 to 0.25 becomes 1 to 0.75, so the first row lands at
    // the top.
    if (beginsAtTop) low.y = 1 - low.y, high.y = 1 - high.y;
    mesh.AddBox(box, {low, high}, UIMesh::From::Picture);
}

void RawImage::SetPicture(const Picture& picture) { SetTexture(std::make_shared<Texture>(picture), true); }
