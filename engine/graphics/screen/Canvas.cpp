/*
 * Provides multisampled framebuffers to draw in and copies the finished picture into a texture. Up
 * to six buffers are kept and found again by size and sample count, so two canvases that agree in
 * these draw into the same one. A canvas holds only the framebuffer's number and doesn't own it,
 * so it must not be used after Stop.
 */
#include "engine/graphics/screen/Canvas.h"

#include "engine/Log.h"
#include "engine/graphics/Quality.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/screen/FullScreen.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <vector>

namespace {

// Kept from picture to picture; a game uses few sizes.
struct Buffer {
    int width, height, samples;
    unsigned framebuffer, color, depth;
};
std::vector<Buffer> buffers;   // the last one was used last

constexpr size_t MostBuffers = 6;

void Free(const Buffer& buffer) {
    glDeleteFramebuffers(1, &buffer.framebuffer);
    glDeleteRenderbuffers(1, &buffer.color);
    glDeleteRenderbuffers(1, &buffer.depth);
}

Buffer Make(int width, int height, int samples) {
    Buffer buffer{width, height, samples, 0, 0, 0};
    glGenRenderbuffers(1, &buffer.color);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer.color);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_RGBA8, width, height);
    glGenRenderbuffers(1, &buffer.depth);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer.depth);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_DEPTH24_STENCIL8, width, height);
    glGenFramebuffers(1, &buffer.framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, buffer.framebuffer);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, buffer.color);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, buffer.depth);
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
        Log::Error("a canvas of ", width, " x ", height, " can't be made");
    }
    return buffer;
}

// The reference is good until the next call, which may move or erase buffers.
const Buffer& Find(int width, int height, int samples) {
    auto found = std::find_if(buffers.begin(), buffers.end(), [&](const Buffer& buffer) {
        return buffer.width == width && buffer.height == height && buffer.samples == samples;
    });
    if (found != buffers.end()) {
        // Moves the found one to the end: A B C becomes B C A when A is asked for. The front is
        // thus the one unused for longest, and it makes room when a seventh is needed.
        std::rotate(found, found + 1, buffers.end());
        return buffers.back();
    }
    if (buffers.size() == MostBuffers) {
        Free(buffers.front());
        buffers.erase(buffers.begin());
    }
    return buffers.emplace_back(Make(width, height, samples));
}

}   // namespace

Canvas::Canvas(int width, int height) : width(width), height(height) {
    int most = 0;
    glGetIntegerv(GL_MAX_SAMPLES, &most);
    // GL refuses more samples than its limit, so the setting is cut down to that.
    framebuffer = Find(width, height, std::min(Quality::Settings().smoothing, most)).framebuffer;
    DrawInto();
}

void Canvas::DrawInto() const { glBindFramebuffer(GL_FRAMEBUFFER, framebuffer); }

void Canvas::Finish(const Texture& texture, bool isTransparent) const {
    const Texture& receiver = isTransparent ? FullScreen::Spare(width, height) : texture;
    // The scissor clips a blit too, and would let only a part of the picture through.
    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, receiver.Framebuffer());
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    const GLenum unused[] = {GL_COLOR_ATTACHMENT0, GL_DEPTH_STENCIL_ATTACHMENT};
    // The picture is in the receiver now, so the driver need not keep these. Their contents are
    // undefined from here on, and a second Finish would need a new drawing first.
    glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 2, unused);
    if (isTransparent) FullScreen::StraightenAlpha(receiver, texture);
}

void Canvas::Stop() {
    for (const Buffer& buffer : buffers) Free(buffer);
    buffers.clear();
}
