/*
 * Gathers the meshes of many graphics into one list of corners and indices and draws them with as
 * few calls as it can. Begin sets the matrix, Add moves a mesh to its place and appends it, and
 * End draws what is left. Each corner carries the number of its clip area and the source of its
 * look, so graphics with different masks, sprites and glyphs share a call. A second picture or one
 * clip area too many makes Add draw early, which keeps the order of drawing.
 */
#include "engine/ui/drawing/UIPainter.h"

#include "engine/Log.h"
#include "engine/graphics/Shader.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/drawing/Atlas.h"
#include "engine/ui/drawing/UIMesh.h"
#include "engine/ui/sprites/SpriteAtlas.h"
#include "engine/ui/text/GlyphAtlas.h"

#include <epoxy/gl.h>
#include <glm/geometric.hpp>

#include <cstddef>

namespace {

std::unique_ptr<UIPainter> painter;
int drawCalls = 0;

// The numbers compared with from follow the order of UIMesh::From. The two arrays of 24 must have
// room for MostClips areas, since Flush sets them by index.
const char* const vertexShader = R"(
    layout(location = 0) in vec2 place;
    layout(location = 1) in vec2 texturePlace;
    layout(location = 2) in vec4 color;
    layout(location = 3) in vec2 kind;   // where the look comes from, and the clip area's number
    uniform mat4 toClip;
    uniform vec2 spriteSize;
    uniform vec2 glyphSize;
    uniform vec4 clipBoxes[24];    // centre and half size
    uniform vec3 clipTurns[24];    // direction of the x axis, radius
    out vec2 texel;
    out vec4 tint;
    out vec2 inClip;
    flat out vec3 clip;   // half size, radius
    flat out int from;
    void main() {
        from = int(kind.x);
        texel = from == 1 ? texturePlace / spriteSize : from == 2 ? texturePlace / glyphSize : texturePlace;
        tint = color;
        int number = int(kind.y);
        vec4 box = clipBoxes[number];
        vec3 turn = clipTurns[number];
        vec2 away = place - box.xy;
        inClip = vec2(dot(away, turn.xy), dot(away, vec2(-turn.y, turn.x)));
        clip = vec3(box.zw, turn.z);
        gl_Position = toClip * vec4(place, 0.0, 1.0);
    })";

// The distance to the clip area's edge softens it over one pixel.
const char* const fragmentShader = R"(
    uniform sampler2D sprites;
    uniform sampler2D glyphs;
    uniform sampler2D picture;
    in vec2 texel;
    in vec4 tint;
    in vec2 inClip;
    flat in vec3 clip;
    flat in int from;
    out vec4 color;
    void main() {
        color = tint;
        if (from == 1) color *= texture(sprites, texel);
        else if (from == 2) color *= texture(glyphs, texel).r;
        else if (from == 3) color *= texture(picture, texel);
        vec2 beyond = abs(inClip) - clip.xy + clip.z;
        float outside = min(max(beyond.x, beyond.y), 0.0) + length(max(beyond, 0.0)) - clip.z;
        color *= clamp(0.5 - outside, 0.0, 1.0);
    })";

}   // namespace

// Turns the point into the area's own axes and folds it into one quarter. What reaches beyond the
// centre of the corner's circle must stay within the radius: with half size 50 by 20 and radius
// 10, a point 48 and 18 away is 8 and 8 beyond, about 11.3, and so outside.
bool ClipArea::Contains(const Vec2& point) const {
    Vec2 away = point - center;
    Vec2 inside = glm::abs(Vec2(glm::dot(away, right), glm::dot(away, Vec2(-right.y, right.x))));
    Vec2 beyond = glm::max(inside - half + radius, Vec2(0));
    return inside.x <= half.x && inside.y <= half.y && glm::length(beyond) <= std::max(radius, 1e-3f);
}

ClipArea ClipArea::Common(const ClipArea& inner) const {
    // An outer area wider than None sets no limit, so the inner one counts as it is.
    if (half.x > None) return inner;
    Box outerBox{center - half, center + half};
    Box innerBox{inner.center - inner.half, inner.center + inner.half};
    Box common = outerBox.Common(innerBox);
    if (common.IsEmpty()) return {innerBox.low, {0, 0}, {1, 0}, 0};
    bool whole = common.low == innerBox.low && common.high == innerBox.high;
    if (whole || inner.right != Vec2(1, 0) || right != Vec2(1, 0)) return inner;
    // Upright areas that overlap in part give a box with sharp corners: 0 to 100 and 60 to 160
    // share 60 to 100, which is centre 80 and half size 20.
    return {common.Center(), common.Size() * 0.5f, {1, 0}, 0};
}

// True for a matrix that neither turns nor mirrors and scales both ways alike. The tolerance grows
// with the scale: 0.0002 at scale 2. Graphic::Paint fits boxes to whole pixels only then.
bool Affine::IsUpright() const {
    float blur = 1e-4f * std::abs(right.x);
    return right.x > 0 && std::abs(right.y) <= blur && std::abs(up.x) <= blur &&
           std::abs(up.y - right.x) <= blur;
}

// The matrix is stored by columns: the first two are the axes, the fourth is the origin. Depth is
// dropped.
Affine Affine::From(const Mat4& matrix) { return {Vec2(matrix[0]), Vec2(matrix[1]), Vec2(matrix[3])}; }

UIPainter& UIPainter::Instance() {
    // Made at first use, because the constructor already needs a GL context.
    if (!painter) painter.reset(new UIPainter);
    return *painter;
}

// The destructor deletes GL objects, so this must run while the context still exists.
void UIPainter::Stop() { painter.reset(); }
int UIPainter::DrawCalls() { return drawCalls; }
void UIPainter::BeginFrame() { drawCalls = 0; }

UIPainter::UIPainter() : shader(std::make_unique<Shader>("ui", vertexShader, fragmentShader)) {
    glGenVertexArrays(1, &array);
    glGenBuffers(1, &cornerBuffer);
    glGenBuffers(1, &indexBuffer);
    // The vertex array remembers the attributes and the index buffer. Each attribute also keeps
    // the array buffer bound at that moment, so both buffers are bound first.
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, cornerBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    auto attribute = [](unsigned index, int count, unsigned type, bool normalized, size_t offset) {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, count, type, normalized, sizeof(Corner),
                              reinterpret_cast<void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, false, offsetof(Corner, place));
    attribute(1, 2, GL_FLOAT, false, offsetof(Corner, texture));
    attribute(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Corner, color));
    // Reads two bytes beginning at from, so the clip number must come right after it in Corner.
    attribute(3, 2, GL_UNSIGNED_BYTE, false, offsetof(Corner, from));
    glBindVertexArray(0);
}

UIPainter::~UIPainter() {
    glDeleteVertexArrays(1, &array);
    glDeleteBuffers(1, &cornerBuffer);
    glDeleteBuffers(1, &indexBuffer);
}

// The matrix is read when drawing, not in Add, so it has to be set before the first Add and kept
// until End.
void UIPainter::Begin(const Mat4& matrix) { toClip = matrix; }

uint8_t UIPainter::ClipNumber(const ClipArea& clip) {
    auto isSame = [&](const ClipArea& other) {
        return other.center == clip.center && other.half == clip.half && other.right == clip.right &&
               other.radius == clip.radius;
    };
    // Neighbours share their area mostly.
    for (size_t i = clips.size(); i-- > 0;) {
        if (isSame(clips[i])) return static_cast<uint8_t>(i);
    }
    // Flush also forgets the areas, so the new one then gets number 0.
    if (clips.size() == MostClips) Flush();
    clips.push_back(clip);
    return static_cast<uint8_t>(clips.size() - 1);
}

// Colours are multiplied with their alpha here, so the shader can fade all four parts by one
// factor at the edge of a clip area. White at alpha 0.5 gives 128 in every byte. Red goes into the
// lowest byte.
static uint32_t Pack(const Color& color, const Color& tint) {
    float alpha = Clamp01(color.a * tint.a);
    auto byte = [](float part) { return static_cast<uint32_t>(Clamp01(part) * 255.0f + 0.5f); };
    return byte(color.r * tint.r * alpha) | byte(color.g * tint.g * alpha) << 8 |
           byte(color.b * tint.b * alpha) << 16 | byte(alpha) << 24;
}

void UIPainter::Add(const UIMesh& mesh, const Affine& transform, const Color& tint, const ClipArea& clip) {
    if (mesh.triangles.empty() || tint.a <= 0) return;
    // One draw call has room for one picture. Meshes without a picture join whichever is waiting.
    if (mesh.picture && picture && mesh.picture != picture) Flush();
    uint8_t clipNumber = ClipNumber(clip);   // may draw what has come so far, and forget its picture
    if (mesh.picture) picture = mesh.picture;
    // Taken after both places that may flush, since a flush empties the list and indices start
    // from zero again.
    auto first = static_cast<uint32_t>(corners.size());
    const Color alphaOnly = White.WithAlpha(tint.a);
    Color lastColor = White;
    bool lastTinted = true;
    uint32_t packed = Pack(White, tint);
    corners.reserve(corners.size() + mesh.corners.size());
    for (const UIMesh::Corner& corner : mesh.corners) {
        // Packs again only when the colour differs from the corner before; the start values match
        // a plain white, tinted corner.
        if (corner.color != lastColor || corner.isTinted != lastTinted) {
            lastColor = corner.color;
            lastTinted = corner.isTinted;
            packed = Pack(lastColor, lastTinted ? tint : alphaOnly);
        }
        auto from = static_cast<uint8_t>(corner.from);
        corners.push_back({transform * corner.place, corner.texture, packed, from, clipNumber, {}});
    }
    // Indices of the mesh count from its own first corner: with 100 corners waiting, its 2 becomes
    // 102.
    for (uint32_t index : mesh.triangles) indices.push_back(first + index);
}

void UIPainter::End() { Flush(); }

void UIPainter::Flush() {
    if (!indices.empty()) {
        ++drawCalls;
        shader->Use();
        shader->Set("toClip", toClip);
        Atlas& sprites = SpriteAtlas();
        Atlas& glyphs = GlyphAtlas();
        // Corners keep texels and are divided by the size as it is now, so an atlas that grew
        // after Add still fits. An empty atlas has height 0, hence the lower bound of 1.
        shader->Set("spriteSize", Vec2(sprites.Width(), std::max(sprites.Height(), 1)));
        shader->Set("glyphSize", Vec2(glyphs.Width(), std::max(glyphs.Height(), 1)));
        shader->Set("sprites", 0);
        shader->Set("glyphs", 1);
        shader->Set("picture", 2);
        if (sprites.Get()) sprites.Get()->Bind(0);
        if (glyphs.Get()) glyphs.Get()->Bind(1);
        if (picture) picture->Bind(2);
        glActiveTexture(GL_TEXTURE0);
        // Built once and kept, to spare joining the names at every draw call.
        static const std::vector<std::pair<std::string, std::string>> names = [] {
            std::vector<std::pair<std::string, std::string>> all;
            for (size_t i = 0; i < MostClips; ++i) {
                all.emplace_back(Log::Join("clipBoxes[", i, "]"), Log::Join("clipTurns[", i, "]"));
            }
            return all;
        }();
        for (size_t i = 0; i < clips.size(); ++i) {
            const ClipArea& clip = clips[i];
            shader->Set(names[i].first.c_str(), Vec4(clip.center, clip.half));
            shader->Set(names[i].second.c_str(), Vec3(clip.right, clip.radius));
        }
        glBindVertexArray(array);
        glBindBuffer(GL_ARRAY_BUFFER, cornerBuffer);
        // Each call gives the buffer new storage of the size needed.
        glBufferData(GL_ARRAY_BUFFER, static_cast<long>(corners.size() * sizeof(Corner)), corners.data(),
                     GL_STREAM_DRAW);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<long>(indices.size() * sizeof(uint32_t)),
                     indices.data(), GL_STREAM_DRAW);
        glDrawElements(GL_TRIANGLES, static_cast<int>(indices.size()), GL_UNSIGNED_INT, nullptr);
        glBindVertexArray(0);
    }
    // Cleared even when nothing was drawn. Clip numbers handed out before are void from here on,
    // and the picture is no longer held.
    corners.clear();
    indices.clear();
    clips.clear();
    picture.reset();
}
