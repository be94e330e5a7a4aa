/*
 * Shows the living particles of a system, either as solid cubes handed to the shared mesh queue or
 * as flat sprites in a batch. Both ways take size and colour from SizeOf and ColorOf, which read
 * the lists over the life through Over. Particles of a local system are brought into the world
 * here, at drawing.
 */
#include "engine/effects/drawing/SpriteBatch.h"
#include "engine/effects/particles/ParticleSystem.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/meshes/Meshes.h"
#include "engine/graphics/models/MeshQueue.h"

namespace {

// The value at t (0 to 1) of a list that is evenly spread over the life.
template <class T, class Mix>
T Over(const std::vector<T>& list, float t, Mix mix) {
    // The list must not be empty, or size() - 1 would wrap round. For {0, 1, 0} at t = 0.75 the
    // place is 1.5, halfway between the last two, which gives 0.5.
    float place = t * static_cast<float>(list.size() - 1);
    size_t at = std::min(static_cast<size_t>(place), list.size() - 1);
    if (at + 1 >= list.size()) return list.back();
    return mix(list[at], list[at + 1], place - static_cast<float>(at));
}

float Mix(float a, float b, float t) { return a + (b - a) * t; }

// x and y have to be at right angles and 1 long. Callers pass y and -x for the second side, which
// turns both sides by the same angle.
Vec3 Turned(const Vec3& x, const Vec3& y, float degrees) {
    return x * std::cos(degrees * DegToRad) + y * std::sin(degrees * DegToRad);
}

}   // namespace

bool ParticleSystem::IsIn(Pass pass) const {
    if (sprite == ParticleSprite::Cube) return pass != Pass::Transparent;
    return pass == Pass::Transparent;
}

float ParticleSystem::SizeOf(const Particle& particle) const {
    float t = Clamp01(particle.age / particle.life);
    float size = sizeOverLife.empty() ? particle.size : particle.size * Over(sizeOverLife, t, Mix);
    // World particles got the object's scale in Bear; scaling them here again would count it
    // twice.
    return local ? size * object->Scale().x : size;
}

Color ParticleSystem::ColorOf(const Particle& particle) const {
    float t = Clamp01(particle.age / particle.life);
    Color color = particle.color;
    if (!colorOverLife.empty()) color = color * Over(colorOverLife, t, Color::Lerp);
    if (!alphaOverLife.empty()) color.a *= Over(alphaOverLife, t, Mix);
    return color;
}

void ParticleSystem::Draw(const DrawView& view) {
    sprite == ParticleSprite::Cube ? DrawCubes() : DrawSprites(view);
}

// They are bodies like others: lit, with shadows, and drawn together with all equal ones.
void ParticleSystem::DrawCubes() {
    static const MeshPointer box = Meshes::Find("box");
    Quat turn = local ? object->Rotation() : NoRotation;
    for (const Particle& particle : particles) {
        float size = SizeOf(particle);
        if (size <= 0) continue;
        // The columns are the cube's turned sides at full length; with the place as the fourth
        // they form its whole matrix.
        glm::mat3 axes = glm::mat3_cast(turn * FromEuler(particle.rotation)) * size;
        Vec3 place = local ? object->ToWorld(particle.position) : particle.position;
        MeshQueue::Instance cube;
        cube.Place(Mat4(Vec4(axes[0], 0), Vec4(axes[1], 0), Vec4(axes[2], 0), Vec4(place, 1)));
        cube.color = ColorOf(particle);
        cube.emission = Vec4(cube.color.r, cube.color.g, cube.color.b, 0) * glow;
        MeshQueue::Shared().Add(*box, cube);
    }
}

void ParticleSystem::DrawSprites(const DrawView& view) {
    Quat turn = local ? object->Rotation() : NoRotation;
    std::vector<SpriteBatch::Sprite>& sprites = SpriteBatch::Begin();
    for (const Particle& particle : particles) {
        float half = SizeOf(particle) * 0.5f;
        Vec3 center = local ? object->ToWorld(particle.position) : particle.position;
        if (largest > 0 && !view.camera->orthographic) {
            // At depth d the picture is 2 * d / projection[1][1] units high. With a depth of 4, a
            // projection of 2 and largest = 0.5, that is 4 units, and half is held to 1, so the
            // sprite covers at most 2 of them. Behind the eye the depth is negative, and the check
            // below drops the sprite.
            half =
                std::min(half, largest * Dot(center - view.position, view.forward) / view.projection[1][1]);
        }
        if (half <= 0) continue;
        SpriteBatch::Sprite& shown = sprites.emplace_back();
        shown.center = center;
        shown.color = ColorOf(particle);

        if (facing == ParticleFacing::Free) {
            Quat own = turn * FromEuler(particle.rotation);
            shown.right = own * (Right * half);
            shown.up = own * (Up * half);
        } else if (facing == ParticleFacing::Ground) {
            shown.right = Turned(Right, Forward, particle.rotation.y) * half;
            shown.up = Turned(Forward, -Right, particle.rotation.y) * half;
            shown.center.y += 0.03f;   // over the ground, not in it
        } else {
            shown.right = Turned(view.right, view.up, particle.rotation.z) * half;
            shown.up = Turned(view.up, -view.right, particle.rotation.z) * half;
        }
        if (facing != ParticleFacing::Motion) continue;
        Vec3 way = turn * particle.velocity;
        float speed = Length(way);
        Vec3 side = Cross(way, view.position - shown.center);
        // Without a clear way, or when it flies straight along the line of sight, the sprite keeps
        // the sides that face the camera.
        if (speed < 0.01f || Length(side) < 1e-4f) continue;
        // A size of 0.2 at speed 5 with a stretch of 0.1 gives 0.1 + 0.25 = 0.35 to either side:
        // 0.7 long and still 0.2 wide.
        shown.right = way / speed * (half + speed * stretch * 0.5f);
        shown.up = Normalized(side) * half;
    }
    bool facesEye = facing == ParticleFacing::Camera || facing == ParticleFacing::Motion;
    SpriteBatch::Draw(view, sprite, glow, facesEye, ahead);
}
