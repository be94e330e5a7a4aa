/*
 * Draws ImGui's finished draw data with OpenGL. The first Draw creates the shader, buffers and
 * vertex layout, and the font picture is uploaded then and whenever the fonts have changed. Each
 * draw list then replaces the contents of the two shared buffers and is drawn command by command,
 * cut to its clip rectangle. Close gives everything back, after which another Draw starts afresh.
 * All of it needs a current OpenGL context.
 */
#include "engine/devwindows/DevPainter.h"

#include "engine/graphics/Shader.h"
#include "engine/graphics/Texture.h"

#include <epoxy/gl.h>
#include <imgui.h>

#include <cstddef>
#include <memory>

namespace DevPainter {
namespace {

// Turns pixels counted from the upper left corner into clip space: at 800 by 600, (0, 0) becomes
// (-1, 1) and (800, 600) becomes (1, -1).
const char* const vertexSource = R"(
    layout(location = 0) in vec2 corner;
    layout(location = 1) in vec2 letter;
    layout(location = 2) in vec4 tint;
    uniform vec2 size;
    out vec2 place;
    out vec4 color;
    void main() {
        place = letter;
        color = tint;
        gl_Position = vec4(corner.x / size.x * 2.0 - 1.0, 1.0 - corner.y / size.y * 2.0, 0.0, 1.0);
    })";
// The font picture has a single channel, which scales the alpha; the color comes from the vertex
// alone.
const char* const fragmentSource = R"(
    uniform sampler2D letters;
    in vec2 place;
    in vec4 color;
    out vec4 result;
    void main() { result = vec4(color.rgb, color.a * texture(letters, place).r); })";

// Also tells whether Open has run: the three names below are valid only while this is set.
std::unique_ptr<Shader> shader;
std::unique_ptr<Texture> letters;
unsigned corners = 0, order = 0, layout = 0;

void Open() {
    shader = std::make_unique<Shader>("developer windows", vertexSource, fragmentSource);
    glGenVertexArrays(1, &layout);
    glGenBuffers(1, &corners);
    glGenBuffers(1, &order);
    glBindVertexArray(layout);
    glBindBuffer(GL_ARRAY_BUFFER, corners);
    // The vertex array remembers this binding and the attribute pointers, so Draw gets them back
    // by binding the layout.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, order);
    constexpr GLsizei stride = sizeof(ImDrawVert);
    auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, stride, at(offsetof(ImDrawVert, pos)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, stride, at(offsetof(ImDrawVert, uv)));
    // Normalized, so color bytes from 0 to 255 reach the shader as 0 to 1.
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, stride, at(offsetof(ImDrawVert, col)));
    for (unsigned attribute = 0; attribute < 3; ++attribute) glEnableVertexAttribArray(attribute);
}

void Draw(const ImDrawList& list, float height) {
    glBufferData(GL_ARRAY_BUFFER, list.VtxBuffer.size_in_bytes(), list.VtxBuffer.Data, GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, list.IdxBuffer.size_in_bytes(), list.IdxBuffer.Data,
                 GL_STREAM_DRAW);
    for (const ImDrawCmd& command : list.CmdBuffer) {
        const ImVec4& clip = command.ClipRect;   // left, top, right, bottom
        // Nothing would be visible, and glScissor rejects a negative size.
        if (clip.z <= clip.x || clip.w <= clip.y) continue;
        // OpenGL counts from the bottom: at height 600, a clip from 100 to 150 starts at 450 and
        // is 50 high.
        glScissor(static_cast<int>(clip.x), static_cast<int>(height - clip.w),
                  static_cast<int>(clip.z - clip.x), static_cast<int>(clip.w - clip.y));
        glDrawElements(GL_TRIANGLES, static_cast<int>(command.ElemCount),
                       sizeof(ImDrawIdx) == 2 ? GL_UNSIGNED_SHORT : GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(command.IdxOffset * sizeof(ImDrawIdx)));
    }
}

}   // namespace

void Draw(const ImDrawData& data, bool fontsChanged) {
    if (!shader) Open();
    if (fontsChanged || !letters) {
        unsigned char* coverage = nullptr;
        int width = 0, height = 0;
        ImGui::GetIO().Fonts->GetTexDataAsAlpha8(&coverage, &width, &height);
        letters = std::make_unique<Texture>(width, height, coverage);
    }
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    // Alpha has factors of its own, so that an opaque target stays opaque under half-transparent
    // windows.
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_SCISSOR_TEST);
    shader->Use();
    shader->Set("size", Vec2(data.DisplaySize.x, data.DisplaySize.y));
    shader->Set("letters", 0);
    letters->Bind(0);
    glBindVertexArray(layout);
    // The vertex array does not restore this binding, and glBufferData needs it for the upload.
    glBindBuffer(GL_ARRAY_BUFFER, corners);
    for (int i = 0; i < data.CmdListsCount; ++i) Draw(*data.CmdLists[i], data.DisplaySize.y);
    glBindVertexArray(0);
    // Left on, it would cut later drawing and clearing to the last rectangle. The blending, depth
    // and culling settings stay as set above.
    glDisable(GL_SCISSOR_TEST);
}

void Close() {
    if (!shader) return;
    glDeleteVertexArrays(1, &layout);
    glDeleteBuffers(1, &corners);
    glDeleteBuffers(1, &order);
    shader.reset();
    letters.reset();
}

}   // namespace DevPainter
