/*
 * Lays six sprites with the Frame picture on the faces of the cube, through the shared list of
 * SpriteBatch.
 */
#include "engine/effects/HintCube.h"

#include "engine/effects/drawing/SpriteBatch.h"

REGISTER_COMPONENT(HintCube) { Field("color", &HintCube::color); }

Bounds HintCube::WorldBounds() const { return Bounds{Zero, Vec3(0.5f)}.Transformed(object->Matrix()); }

void HintCube::Draw(const DrawView& view) {
    std::vector<SpriteBatch::Sprite>& faces = SpriteBatch::Begin();
    Vec3 half = object->Scale() * 0.5f;
    Vec3 axes[] = {object->Right() * half.x, object->Up() * half.y, object->Forward() * half.z};
    for (int axis = 0; axis < 3; ++axis) {
        for (float side : {-1.0f, 1.0f}) {
            Vec3 center = Position() + axes[axis] * side;
            // The two other half axes span the face: for axis 1, up, they are forward and right.
            faces.push_back({center, axes[(axis + 1) % 3], axes[(axis + 2) % 3], color});
        }
    }
    SpriteBatch::Draw(view, ParticleSprite::Frame, 0, false);
}
