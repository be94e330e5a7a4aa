#include "engine/graphics/Texture.h"

#include "engine/Log.h"
#include "engine/graphics/Context.h"
#include "engine/runtime/DataFile.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <map>

static unsigned NewTexture(unsigned filter) {
    unsigned texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, static_cast<int>(filter));
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, static_cast<int>(filter));
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return texture;
}

std::shared_ptr<Texture> Texture::Find(const std::string& path) {
    static std::map<std::string, std::weak_ptr<Texture>> known;
    std::weak_ptr<Texture>& entry = known[path];
    std::shared_ptr<Texture> texture = entry.lock();
    if (texture && texture->context == GraphicsContext::Number()) return texture;
    Picture picture;
    for (const char* ending : {"", ".png", ".jpg"}) {
        if (!AssetExists(path + ending)) continue;
        picture = Picture::Load(AssetFolder() + "/" + path + ending);
        break;
    }
    if (picture.IsEmpty()) {
        Log::ErrorOnce("there is no picture '" + path + "'");
        picture = {1, 1, {0, 0, 0, 0}};
    }
    texture = std::make_shared<Texture>(picture);
    entry = texture;
    return texture;
}

Texture::Texture(const Picture& picture, Filter filter)
    : width(picture.width), height(picture.height), context(GraphicsContext::Number()) {
    if (!context) return;
    texture = NewTexture(filter == Filter::Smooth ? GL_LINEAR : GL_NEAREST);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 picture.IsEmpty() ? nullptr : picture.pixels.data());
}

Texture::Texture(int width, int height, const uint8_t* coverage)
    : width(width), height(height), context(GraphicsContext::Number()) {
    if (!context) return;
    texture = NewTexture(GL_LINEAR);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, width, height, 0, GL_RED, GL_UNSIGNED_BYTE, coverage);
}

Texture::Texture(int width, int height) : width(width), height(height), context(GraphicsContext::Number()) {
    if (!context) return;
    texture = NewTexture(GL_LINEAR);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    glGenRenderbuffers(1, &depth);
    glBindRenderbuffer(GL_RENDERBUFFER, depth);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, width, height);
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depth);
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
        Log::Error("a drawing target of ", width, " x ", height, " can't be made");
    }
}

bool Texture::IsUsable() const { return context != 0 && context == GraphicsContext::Number(); }

Texture::~Texture() {
    if (!IsUsable()) return;
    if (framebuffer) glDeleteFramebuffers(1, &framebuffer);
    if (depth) glDeleteRenderbuffers(1, &depth);
    glDeleteTextures(1, &texture);
}

void Texture::Bind(int unit) const {
    if (!IsUsable()) return;
    glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(unit));
    glBindTexture(GL_TEXTURE_2D, texture);
}

void Texture::Repeat(bool repeats) const {
    if (!IsUsable()) return;
    int wrap = repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
}

void Texture::Update(int x, int y, int w, int h, const uint8_t* coverage) {
    if (!IsUsable()) return;
    glBindTexture(GL_TEXTURE_2D, texture);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, w, h, GL_RED, GL_UNSIGNED_BYTE, coverage);
}

void Texture::Update(int x, int y, const Picture& part) {
    if (!IsUsable()) return;
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.width, part.height, GL_RGBA, GL_UNSIGNED_BYTE,
                    part.pixels.data());
}

void Texture::DrawInto() const {
    if (!IsUsable()) return;
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, width, height);
}

Picture Texture::Read() const {
    Picture picture{width, height, std::vector<uint8_t>(size_t(4) * width * height)};
    if (!IsUsable()) return picture;
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    // The graphics card begins with the lowest row.
    size_t row = size_t(4) * width;
    for (int y = 0; y < height / 2; ++y) {
        std::swap_ranges(picture.pixels.begin() + static_cast<long>(y * row),
                         picture.pixels.begin() + static_cast<long>((y + 1) * row),
                         picture.pixels.begin() + static_cast<long>((height - 1 - y) * row));
    }
    return picture;
}
