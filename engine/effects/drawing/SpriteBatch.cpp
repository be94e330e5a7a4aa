/*
 * Draws many flat pictures as instances of one four-cornered strip; their outlines are computed in
 * the fragment shader instead of read from a texture. A caller takes the shared list from Begin,
 * fills it and calls Draw, which uploads it. Since there is only one list, filling and drawing
 * must be finished before the next Begin. Draw leaves the list as it is.
 */
#include "engine/effects/drawing/SpriteBatch.h"

#include "engine/effects/drawing/EffectShader.h"
#include "engine/effects/drawing/VertexStream.h"
#include "engine/graphics/Drawable.h"

#include <epoxy/gl.h>

namespace {

// No corner is stored: gl_VertexID 0 to 3 gives place (-1, -1), (1, -1), (-1, 1) and (1, 1), which
// right and up stretch from the center. Only the depth is taken from a point moved toward the eye;
// multiplying by the corner's own w undoes the later division, so the place on the screen stays. A
// picture is a signed distance that cover turns into a smooth edge. For Frame, 0.86 to 0.97 is
// full and the inside has 0.22 of that. A negative light darkens: -0.25 leaves three quarters of
// the tint.
EffectShader spriteShader("sprites", R"(
    layout(location = 0) in vec3 center;
    layout(location = 1) in vec3 right;
    layout(location = 2) in vec3 up;
    layout(location = 3) in vec4 color;
    uniform mat4 clip;
    uniform vec4 eye;   // w: 1 for pictures that face it
    uniform float ahead;
    out vec2 place;
    out vec4 tint;
    void main() {
        place = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
        tint = color;
        vec3 corner = center + right * place.x + up * place.y;
        gl_Position = clip * vec4(corner, 1.0);
        // Hidden only by what is nearer than a ball of that size would be: the ground does not cut it off.
        vec4 nearer = clip * vec4(corner + normalize(eye.xyz - corner) * (length(up) * eye.w + ahead), 1.0);
        gl_Position.z = nearer.z / nearer.w * gl_Position.w;
    })",
                          R"(
    // Distances to the outlines of the pictures, so that their edges are sharp at any size. The numbers are
    // those of ParticleSprite.
    uniform int picture;
    uniform float glow;
    in vec2 place;
    in vec4 tint;
    out vec4 color;

    // 1 inside, 0 outside, one pixel between; `d` is below 0 inside.
    float cover(float d) { return clamp(0.5 - d / max(fwidth(d), 0.0001), 0.0, 1.0); }

    void main() {
        float r = length(place);
        vec2 side = abs(place);
        float alpha = 0.0, light = 0.0;   // light: how far it goes to white
        if (picture == 0) {                // Round
            alpha = cover(r - 0.97);
        } else if (picture == 1) {         // Soft
            float near = max(1.0 - r, 0.0);
            alpha = near * near * (3.0 - 2.0 * near);
        } else if (picture == 2) {         // Spark: a drop that flies to the right
            float along = place.x * 0.5 + 0.5;
            float width = 1.5 * pow(along, 0.8) * sqrt(max(1.0 - along, 0.0)) + 0.02;
            alpha = cover((side.y - width) * 0.6);
            light = 0.75 * cover((side.y - width * 0.45) * 0.6);
        } else if (picture == 3) {         // Star with four points
            float d = sqrt(side.x) + sqrt(side.y);
            alpha = cover(d - 0.97);
            light = 0.85 * cover(d - 0.6);
        } else if (picture == 4) {         // Ring
            alpha = cover(abs(r - 0.89) - 0.08);
        } else if (picture == 5) {         // Square
            alpha = cover(max(side.x, side.y) - 0.97);
        } else if (picture == 6) {         // Frame
            float edge = max(side.x, side.y);
            alpha = cover(edge - 0.97) * mix(0.22, 1.0, cover(0.86 - edge));
        } else if (picture == 7) {         // Plus
            alpha = cover(max(max(side.x, side.y) - 0.9, min(side.x, side.y) - 0.3));
        } else if (picture == 10) {        // Crack: a hollow, torn open in seven directions
            float turn = atan(place.y, place.x) * (7.0 / 6.2831853) + 0.5 * abs(fract(r * 2.6) - 0.5);
            float reach = 0.72 + 0.28 * cos(mod(floor(turn), 7.0) * 2.4);
            float beside = abs(fract(turn) - 0.5) * (6.2831853 / 7.0) * r;
            float hollow = r - 0.3 - 0.1 * abs(fract(turn * 2.0) - 0.5);
            alpha = cover(min(beside - 0.1 * (reach - r), hollow));
            light = -0.25 * cover(hollow + 0.1);
        } else {                           // Puff: lit from above
            alpha = cover(r - 0.97);
            light = -0.16 * cover(0.98 - length(place - vec2(0.12, 0.3)));
        }
        vec3 shown = light > 0.0 ? mix(tint.rgb, vec3(1.0), light) : tint.rgb * (1.0 + light);
        alpha *= tint.a;
        if (alpha < 0.004) discard;
        color = vec4(shown * alpha, alpha * (1.0 - glow));
    })");

std::vector<SpriteBatch::Sprite> sprites;
// Must match Sprite: 3 + 3 + 3 + 4 floats, one set for each instance.
VertexStream spriteStream({3, 3, 3, 4}, true);

}   // namespace

std::vector<SpriteBatch::Sprite>& SpriteBatch::Begin() {
    sprites.clear();
    return sprites;
}

void SpriteBatch::Draw(const DrawView& view, ParticleSprite picture, float glow, bool facesEye, float ahead) {
    Shader* program = sprites.empty() ? nullptr : spriteShader.Use();
    if (!program) return;
    program->Set("clip", view.projection * view.view);
    // With w at 1 the length of up is added to the depth shift; at 0 only `ahead` remains.
    program->Set("eye", Vec4(view.position, facesEye ? 1 : 0));
    program->Set("ahead", ahead);
    // The shader compares plain numbers, so a new ParticleSprite needs its own branch there; a
    // number without one comes out as Puff.
    program->Set("picture", static_cast<int>(picture));
    program->Set("glow", glow);
    // Colours are already multiplied by alpha. With alpha 0.8 and glow 0.25 the shader gives out
    // 0.6, so 0.4 of the background stays; with glow 1 all of it.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    spriteStream.Use(sprites.data(), sprites.size());
    glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, static_cast<int>(sprites.size()));
    VertexStream::Release();
}
