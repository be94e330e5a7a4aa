/*
 * Turns each band into pairs of left and right corners, appends them to one triangle strip and
 * draws that with a single call. The strip is shared by all batches, so a batch has to end with
 * Draw, which empties it, before another one begins. The view is held by reference and must
 * outlive the batch.
 */
#include "engine/effects/drawing/RibbonBatch.h"

#include "engine/effects/drawing/EffectShader.h"
#include "engine/effects/drawing/VertexStream.h"
#include "engine/graphics/Drawable.h"

#include <epoxy/gl.h>

namespace {

EffectShader ribbonShader("ribbons", R"(
    layout(location = 0) in vec3 position;
    layout(location = 1) in vec4 color;
    layout(location = 2) in vec2 across;   // -1 to 1, and the glow
    uniform mat4 clip;
    out vec4 tint;
    out vec2 place;
    void main() {
        tint = color;
        place = across;
        gl_Position = clip * vec4(position, 1.0);
    })",
                          R"(
    in vec4 tint;
    in vec2 place;
    out vec4 color;
    void main() {
        float edge = abs(place.x);
        float alpha = tint.a * clamp((1.0 - edge) / max(fwidth(edge), 0.0001), 0.0, 1.0);
        color = vec4(tint.rgb * alpha, alpha * (1.0 - place.y));
    })");

struct Vertex {
    Vec3 position;
    Color color;
    Vec2 across;
};

std::vector<Vertex> vertices;   // of one long strip; doubled corners part the bands
VertexStream ribbonStream({3, 4, 2}, false);

}   // namespace

void RibbonBatch::Add(const std::vector<Point>& band, float glow) {
    if (band.size() < 2) return;
    bool isFirst = true;
    for (size_t i = 0; i < band.size(); ++i) {
        const Point& point = band[i];
        Vertex left{point.position, point.color, {-1, glow}}, right{point.position, point.color, {1, glow}};
        Vec3 half = point.span * 0.5f;
        if (half == Zero) {
            // At an end the direction comes from one neighbour, in between from both: of three
            // points the middle one takes 2 minus 0. Crossed with the way to the viewer it gives
            // the sideways direction; width 0.1 puts the corners 0.05 to each side.
            Vec3 way = band[std::min(i + 1, band.size() - 1)].position - band[i > 0 ? i - 1 : 0].position;
            half = Normalized(Cross(way, view.position - point.position)) * (point.width * 0.5f);
        } else {
            // A swept surface fades toward its inner edge. Its thin triangles are no good for smooth edges.
            left.color.a = left.across.x = right.across.x = 0;
        }
        left.position -= half;
        right.position += half;
        // Two bands of two points give 4 + 2 + 4 corners; triangles with a repeated corner have no
        // area.
        if (isFirst && !vertices.empty()) {
            vertices.push_back(vertices.back());
            vertices.push_back(left);
        }
        isFirst = false;
        vertices.push_back(left);
        vertices.push_back(right);
    }
}

void RibbonBatch::Draw() {
    Shader* program = vertices.empty() ? nullptr : ribbonShader.Use();
    if (program) {
        program->Set("clip", view.projection * view.view);
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        ribbonStream.Use(vertices.data(), vertices.size());
        glDrawArrays(GL_TRIANGLE_STRIP, 0, static_cast<int>(vertices.size()));
        VertexStream::Release();
    }
    // Also when there is no context, or the corners would pile up.
    vertices.clear();
}
