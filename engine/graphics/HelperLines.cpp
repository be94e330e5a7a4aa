/*
 * Collects coloured line segments while a hook runs and draws them in one batch. Each shape is
 * broken down into calls of Line, which adds two points to a shared list. Draw opens that list,
 * runs the hook, closes it, uploads the points and empties it for the next view. The GL objects
 * are made at the first draw that has lines and last until Stop.
 */
#include "engine/graphics/HelperLines.h"

#include "engine/World.h"
#include "engine/graphics/Drawable.h"
#include "engine/graphics/Shader.h"

#include <epoxy/gl.h>

namespace HelperLines {
namespace {

// Uploaded as it lies in memory: the attribute pointers in Draw rely on the place coming first and
// the colour directly behind it.
struct Point {
    Vec3 place;
    Color color;
};

const char* const vertexSource = R"(
layout(location = 0) in vec3 place;
layout(location = 1) in vec4 ownColor;
uniform mat4 worldToClip;
out vec4 shown;
void main() {
    shown = ownColor;
    gl_Position = worldToClip * vec4(place, 1.0);
})";

const char* const fragmentSource = R"(
in vec4 shown;
out vec4 color;
void main() { color = shown; })";

std::vector<Point> points;
bool shown = false, collecting = false;
std::unique_ptr<Shader> shader;
unsigned array = 0, buffer = 0;

}   // namespace

void Line(const Vec3& from, const Vec3& to, const Color& color) {
    // Calls from outside the hook are dropped here; otherwise their points would pile up while the
    // lines are hidden.
    if (!collecting) return;
    points.push_back({from, color});
    points.push_back({to, color});
}

void Arrow(const Vec3& from, const Vec3& to, const Color& color) {
    Line(from, to, color);
    Quat turn = LookRotation(to - from);
    float size = Distance(from, to) * 0.15f;
    // Four strokes from the tip, each going back by 15 % of the length and aside by half of that:
    // an arrow of length 10 gets strokes 1.5 back and 0.75 out.
    for (Vec3 side : {Right, -Right, Up, -Up}) Line(to, to + turn * ((side * 0.5f - Forward) * size), color);
}

void Circle(const Vec3& center, const Vec3& axis, float radius, const Color& color) {
    constexpr int Sides = 32;
    Quat turn = LookRotation(axis);
    auto at = [&](int i) {
        float angle = TwoPi * static_cast<float>(i) / Sides;
        return center + turn * (Vec3(std::cos(angle), std::sin(angle), 0) * radius);
    };
    // The last side ends at i = 32, a full turn, which closes the ring.
    for (int i = 0; i < Sides; ++i) Line(at(i), at(i + 1), color);
}

void Sphere(const Vec3& center, float radius, const Color& color) {
    for (const Vec3& axis : {Right, Up, Forward}) Circle(center, axis, radius, color);
}

void Box(const Bounds& box, const Color& color) {
    Mat4 matrix(1);
    // The other Box starts from a cube of size 1, so half a size of 3 becomes a scale of 6.
    for (int axis = 0; axis < 3; ++axis) matrix[axis][axis] = box.extent[axis] * 2;
    matrix[3] = Vec4(box.center, 1);
    Box(matrix, color);
}

void Box(const Mat4& matrix, const Color& color) {
    // Each axis gives the four edges parallel to it, 12 in all. For axis 1 the remainders pick 2
    // and 0, so side.x goes to z and side.y to x.
    for (int axis = 0; axis < 3; ++axis) {
        for (Vec2 side : {Vec2(-0.5f, -0.5f), Vec2(0.5f, -0.5f), Vec2(-0.5f, 0.5f), Vec2(0.5f, 0.5f)}) {
            Vec3 from;
            from[axis] = -0.5f;
            from[(axis + 1) % 3] = side.x;
            from[(axis + 2) % 3] = side.y;
            Vec3 to = from;
            to[axis] = 0.5f;
            Line(Vec3(matrix * Vec4(from, 1)), Vec3(matrix * Vec4(to, 1)), color);
        }
    }
}

void SetShown(bool value) { shown = value; }
bool IsShown() { return shown; }

void Draw(const DrawView& view) {
    if (!shown) return;
    collecting = true;
    World::RunHook(Type::DrawHelpers);
    collecting = false;
    if (points.empty()) return;
    if (!shader) {
        shader = std::make_unique<Shader>("helper lines", vertexSource, fragmentSource);
        glGenVertexArrays(1, &array);
        glGenBuffers(1, &buffer);
    }
    shader->Use();
    shader->Set("worldToClip", view.projection * view.view);
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    // GL copies the points here, so the list may be emptied after the draw.
    glBufferData(GL_ARRAY_BUFFER, static_cast<long>(points.size() * sizeof(Point)), points.data(), GL_STREAM_DRAW);
    glEnableVertexAttribArray(0);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Point), nullptr);
    glEnableVertexAttribArray(1);
    glVertexAttribPointer(1, 4, GL_FLOAT, GL_FALSE, sizeof(Point), reinterpret_cast<const void*>(sizeof(Vec3)));
    glDrawArrays(GL_LINES, 0, static_cast<int>(points.size()));
    glBindVertexArray(0);
    points.clear();
}

void Stop() {
    // Draw looks at the shader alone to decide whether to create all three objects, so they must
    // go together.
    shader.reset();
    if (array) glDeleteVertexArrays(1, &array);
    if (buffer) glDeleteBuffers(1, &buffer);
    array = buffer = 0;
}

}   // namespace HelperLines
