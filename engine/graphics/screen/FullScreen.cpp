/*
 * Runs passes that fill a whole texture from another one, and keeps a small stock of textures for
 * the results in between. A pass goes in a fixed order: put the shader into use, bind the source
 * to unit 0, then Draw into the target. Blur and StraightenAlpha are built from such passes and
 * make their shaders at first use.
 */
#include "engine/graphics/screen/FullScreen.h"

#include "engine/graphics/Shader.h"
#include "engine/graphics/Texture.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <vector>

namespace FullScreen {
namespace {

// Vertices 0, 1 and 2 get the places (0,0), (2,0) and (0,2), so one triangle reaches from -1 to 3
// and covers the picture without any vertex data.
const char* const vertexSource = R"(
out vec2 place;
void main() {
    place = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
    gl_Position = vec4(place * 2.0 - 1.0, 0.0, 1.0);
})";

const char* const head = R"(
uniform sampler2D picture;
in vec2 place;
out vec4 color;
)";

struct SpareTexture {
    int width, height, number;
    std::unique_ptr<Texture> texture;
};
// From the least to the most recently asked for. The textures hang on pointers, so a reference
// from Spare survives moves within the vector, until its entry is dropped.
std::vector<SpareTexture> spares;
std::unique_ptr<Shader> straighten, blur, copy;

constexpr size_t MostSpares = 8;

}   // namespace

std::unique_ptr<Shader> MakeShader(const char* name, const char* fragment) {
    auto shader = std::make_unique<Shader>(name, vertexSource, std::string(head) + fragment);
    shader->Use();
    shader->Set("picture", 0);
    return shader;
}

void Draw(const Texture* target, bool blends) {
    target->DrawInto();
    // These tests could cut parts off the triangle; they stay off afterwards.
    glDisable(GL_SCISSOR_TEST);
    if (!blends) glDisable(GL_BLEND);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

const Texture& Spare(int width, int height, int number) {
    auto found = std::find_if(spares.begin(), spares.end(), [&](const SpareTexture& spare) {
        return spare.width == width && spare.height == height && spare.number == number;
    });
    if (found != spares.end()) {
        std::rotate(found, found + 1, spares.end());
    } else {
        if (spares.size() == MostSpares) spares.erase(spares.begin());
        spares.push_back({width, height, number, std::make_unique<Texture>(width, height)});
    }
    return *spares.back().texture;
}

void StraightenAlpha(const Texture& from, const Texture& to) {
    if (!straighten) {
        // The lower limit keeps a fully transparent place from dividing by 0.
        straighten = MakeShader("straight alpha", R"(
            void main() {
                vec4 mixed = texture(picture, place);
                color = vec4(mixed.rgb / max(mixed.a, 0.004), mixed.a);
            })");
    }
    straighten->Use();
    from.Bind(0);
    Draw(&to);
}

// `from` is read only by the first pass and `to` written only by the last, which is why they may
// be the same. The weights add up to 0.2 + 2 * 0.4 = 1, so the brightness stays.
void Blur(const Texture& from, const Texture& to, float strength) {
    if (!blur) {
        // Nine samples of a bell curve along one direction.
        blur = MakeShader("blur", R"(
            uniform vec2 reach;
            void main() {
                color = texture(picture, place) * 0.2;
                color += (texture(picture, place + reach) + texture(picture, place - reach)) * 0.18;
                color += (texture(picture, place + reach * 2.0) + texture(picture, place - reach * 2.0)) * 0.12;
                color += (texture(picture, place + reach * 3.0) + texture(picture, place - reach * 3.0)) * 0.07;
                color += (texture(picture, place + reach * 4.0) + texture(picture, place - reach * 4.0)) * 0.03;
            })");
        copy = MakeShader("copy", "void main() { color = texture(picture, place); }");
    }
    // A quarter of the size is enough for what is soft anyway.
    int width = std::max(from.Width() / 4, 1), height = std::max(from.Height() / 4, 1);
    const Texture* small[] = {&Spare(width, height, 0), &Spare(width, height, 1)};
    copy->Use();
    from.Bind(0);
    Draw(small[0]);
    blur->Use();
    // Makes the reach equal in pixels both ways: at 480 x 270 and strength 1 the farthest sample
    // of the first round lies 4 * 0.012 * 270, about 13 pixels, away in either direction.
    float aspect = static_cast<float>(height) / static_cast<float>(width);
    // The second round fills the gaps of the first.
    for (float round : {1.0f, 0.4f}) {
        float reach = strength * 0.012f * round;
        blur->Set("reach", Vec2(reach * aspect, 0));
        small[0]->Bind(0);
        Draw(small[1]);
        blur->Set("reach", Vec2(0, reach));
        small[1]->Bind(0);
        Draw(small[0]);
    }
    copy->Use();
    small[0]->Bind(0);
    Draw(&to);
}

void Stop() {
    spares.clear();
    straighten.reset();
    blur.reset();
    copy.reset();
}

}   // namespace FullScreen
