#include "engine/graphics/crowd/CrowdPictures.h"

#include "engine/graphics/Drawable.h"
#include "engine/graphics/Shader.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/light/Lighting.h"

#include <epoxy/gl.h>
#include <glm/gtc/matrix_transform.hpp>

#include <map>

namespace CrowdPictures {
namespace {

constexpr int CellWidth = 64, CellHeight = 96;

// One picture for each pose, from the front. The lower row shows it with black in place of the members'
// colour, the upper one with white: any colour lies between the two.
struct Sheet {
    std::vector<MeshPointer> poses;
    std::unique_ptr<Texture> texture;
    Bounds bounds;   // of all poses
};
std::vector<Sheet> sheets;
std::unique_ptr<Shader> painter, spotShader;
std::map<int, std::unique_ptr<Shader>> shaders;   // by the variant of the light
unsigned buffer = 0, array = 0;

const char* const painterVertex = R"(
layout(location = 0) in vec3 corner;
layout(location = 1) in vec4 normal;
layout(location = 3) in vec4 cornerColor;
uniform mat4 toCell;
uniform vec4 color;
out vec3 shown;
void main() {
    shown = cornerColor.rgb * mix(color.rgb, vec3(1.0), normal.w) * (0.9 + 0.1 * normal.y);
    gl_Position = toCell * vec4(corner, 1.0);
})";

const char* const painterFragment = R"(
in vec3 shown;
out vec4 result;
void main() { result = vec4(shown, 1.0); })";

const char* const vertexSource = R"(
layout(location = 0) in vec4 member;   // place and number of the picture
layout(location = 1) in vec4 color;
uniform vec4 size;                     // half width, lower and upper end, 1 / number of pictures
uniform vec3 right, up;
out vec2 texturePlace;
out vec3 place;
flat out vec3 tint;
flat out vec3 light;
void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    place = member.xyz + right * ((corner.x * 2.0 - 1.0) * size.x);
    place += up * mix(size.y, size.z, corner.y);
    texturePlace = vec2((member.w + corner.x) * size.w, corner.y * 0.5);
    tint = color.rgb;
    vec3 toEye = normalize(eye.xyz - member.xyz);
    light = LightOn(member.xyz + vec3(0.0, 1.0, 0.0), normalize(toEye + vec3(0.0, 0.6, 0.0)), vec3(2.0));
    gl_Position = worldToClip * vec4(place, 1.0);
})";

const char* const fragmentSource = R"(
uniform sampler2D picture;
in vec2 texturePlace;
in vec3 place;
flat in vec3 tint;
flat in vec3 light;
out vec4 result;
void main() {
    vec4 withBlack = texture(picture, texturePlace);
    if (withBlack.a < 0.5) discard;
    vec3 withWhite = texture(picture, texturePlace + vec2(0.0, 0.5)).rgb;
    vec3 shown = mix(withBlack.rgb, withWhite, tint) / withBlack.a;
    result = vec4(Seen(shown * light, place), 1.0);
})";

const char* const spotVertex = R"(
layout(location = 0) in vec4 spot;   // place and radius
out vec2 corner;
void main() {
    corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
    gl_Position = worldToClip * vec4(spot.xyz + vec3(corner.x, 0.0, corner.y) * spot.w, 1.0);
})";

const char* const spotFragment = R"(
uniform float strength;
in vec2 corner;
out vec4 result;
void main() {
    float inside = max(1.0 - dot(corner, corner), 0.0);
    result = vec4(0.05, 0.05, 0.1, strength * inside);
})";

std::unique_ptr<Shader> MakeShader(const char* name, const char* vertex, const char* fragment,
                                   int variant = 0) {
    std::string head = Lighting::Defines(variant) + Lighting::frameBlock + Lighting::lightFunctions;
    auto made = std::make_unique<Shader>(name, head + vertex, head + fragment);
    made->BindBlock("Frame", Lighting::Slot);
    made->Use();
    made->Set("picture", 0);
    return made;
}

// Draws the poses into the cells of a new texture, in the middle of another picture.
void Paint(Sheet& sheet) {
    int target = 0, viewport[4];
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &target);
    glGetIntegerv(GL_VIEWPORT, viewport);
    bool hadScissor = glIsEnabled(GL_SCISSOR_TEST);
    glDisable(GL_SCISSOR_TEST);

    for (const MeshPointer& pose : sheet.poses) sheet.bounds.Include(pose->LocalBounds());
    sheet.bounds.center.x = 0;
    int count = static_cast<int>(sheet.poses.size());
    sheet.texture = std::make_unique<Texture>(CellWidth * count, CellHeight * 2);
    sheet.texture->DrawInto();
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    if (!painter) painter = std::make_unique<Shader>("crowd painter", painterVertex, painterFragment);
    painter->Use();
    // From the front: the viewer's right is the figure's left.
    Vec3 half = glm::max(sheet.bounds.extent, Vec3(0.01f)) * 1.02f;
    sheet.bounds.extent = half;
    painter->Set("toCell", glm::scale(Mat4(1), Vec3(-1 / half.x, 1 / half.y, -0.5f / half.z)) *
                               glm::translate(Mat4(1), -sheet.bounds.center));
    for (int i = 0; i < count * 2; ++i) {
        glViewport(i % count * CellWidth, i / count * CellHeight, CellWidth, CellHeight);
        painter->Set("color", i < count ? Black : White);
        const Mesh& mesh = *sheet.poses[static_cast<size_t>(i % count)];
        mesh.Bind();
        // Instance attributes of an earlier drawing don't matter to this shader.
        glDrawElements(GL_TRIANGLES, static_cast<int>(mesh.Indices().size()), GL_UNSIGNED_INT, nullptr);
    }
    glBindVertexArray(0);
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<unsigned>(target));
    glViewport(viewport[0], viewport[1], viewport[2], viewport[3]);
    if (hadScissor) glEnable(GL_SCISSOR_TEST);
}

const Sheet& SheetFor(const std::vector<MeshPointer>& poses) {
    for (const Sheet& sheet : sheets) {
        if (sheet.poses == poses) return sheet;
    }
    if (sheets.size() == 4) sheets.erase(sheets.begin());   // of scenes that are long gone
    Sheet& sheet = sheets.emplace_back();
    sheet.poses = poses;
    Paint(sheet);
    return sheet;
}

// Instances of one or two vectors each, drawn as squares.
void DrawSquares(const void* data, size_t count, unsigned vectors) {
    if (!array) {
        glGenVertexArrays(1, &array);
        glGenBuffers(1, &buffer);
    }
    auto stride = static_cast<int>(vectors * sizeof(Vec4));
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<long>(count) * stride, data, GL_STREAM_DRAW);
    for (unsigned i = 0; i < 2; ++i) {
        i < vectors ? glEnableVertexAttribArray(i) : glDisableVertexAttribArray(i);
        glVertexAttribDivisor(i, 1);
        glVertexAttribPointer(i, 4, GL_FLOAT, GL_FALSE, stride,
                              reinterpret_cast<const void*>(i * sizeof(Vec4)));
    }
    glDisable(GL_CULL_FACE);
    glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, static_cast<int>(count));
    glBindVertexArray(0);
}

}   // namespace

void Draw(const std::vector<MeshPointer>& poses, const std::vector<Member>& members, const DrawView& view) {
    if (members.empty()) return;
    const Sheet& sheet = SheetFor(poses);
    int variant = Lighting::WithoutShadows(Lighting::Variant());
    std::unique_ptr<Shader>& shader = shaders[variant];
    if (!shader) shader = MakeShader("crowd", vertexSource, fragmentSource, variant);
    shader->Use();
    shader->Set("size", Vec4(sheet.bounds.extent.x, sheet.bounds.Min().y, sheet.bounds.Max().y,
                             1 / static_cast<float>(poses.size())));
    shader->Set("right", Normalized(Flat(view.right)));
    // Seen from far above they lean back, or they would be lines.
    constexpr float Upright = 0.64f, Leaning = 0.4f;   // the height of the picture's own up at 50 and at 66 degrees
    shader->Set("up", Normalized(Lerp(Up, view.up, Clamp01((Upright - view.up.y) / (Upright - Leaning)))));
    sheet.texture->Bind(0);
    static_assert(sizeof(Member) == 2 * sizeof(Vec4));
    DrawSquares(members.data(), members.size(), 2);
}

void DrawSpots(const std::vector<Spot>& spots, float strength) {
    if (spots.empty()) return;
    if (!spotShader) spotShader = MakeShader("spots", spotVertex, spotFragment);
    spotShader->Use();
    spotShader->Set("strength", strength);
    static_assert(sizeof(Spot) == sizeof(Vec4));
    DrawSquares(spots.data(), spots.size(), 1);
}

void Stop() {
    sheets.clear();
    painter.reset();
    shaders.clear();
    spotShader.reset();
    if (array) glDeleteVertexArrays(1, &array);
    if (buffer) glDeleteBuffers(1, &buffer);
    array = buffer = 0;
}

}   // namespace CrowdPictures
