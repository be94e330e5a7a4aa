/*
 * Brings the drawn canvas to the screen texture and adds glow, colour shift, saturation, vignette
 * and blur on the way. Finish first turns the effects into a mask of steps and picks the cheapest
 * path by it: straight to the screen, glow blended on top, or a spare texture read by one shader
 * that does all the steps at once. Shaders are made when first needed and live until Stop.
 */
#include "engine/graphics/screen/Finishing.h"

#include "engine/graphics/Quality.h"
#include "engine/graphics/Shader.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/screen/Canvas.h"
#include "engine/graphics/screen/FullScreen.h"
#include "engine/graphics/screen/PostEffects.h"

#include <epoxy/gl.h>

#include <map>

namespace Finishing {
namespace {

const char* const extractSource = R"(
void main() {
    vec4 seen = texture(picture, place);
    color = vec4(seen.rgb * (1.0 - seen.a), 1.0);
})";

const char* const finishSource = R"(
uniform sampler2D glow;
uniform float saturation;   // 0 grey, 1 unchanged
uniform float shift;
uniform float vignette;
void main() {
    vec3 seen;
#ifdef SHIFT
    vec2 apart = (place - 0.5) * (shift * 0.04);
    seen = vec3(texture(picture, place - apart).r, texture(picture, place).g, texture(picture, place + apart).b);
#else
    seen = texture(picture, place).rgb;
#endif
#ifdef GLOW
    seen += texture(glow, place).rgb * 1.4 * (1.0 - seen);
#endif
#ifdef SATURATION
    seen = mix(vec3(dot(seen, vec3(0.3, 0.59, 0.11))), seen, saturation);
#endif
#ifdef VIGNETTE
    vec2 away = (place - 0.5) * 2.0;
    seen *= 1.0 - vignette * smoothstep(0.3, 1.9, dot(away, away));
#endif
    color = vec4(seen, 1.0);
})";

enum Step { Glow = 1, Shift = 2, Saturation = 4, Vignette = 8 };

std::map<int, std::unique_ptr<Shader>> shaders;
std::unique_ptr<Shader> extract, layOver;

Shader& ShaderFor(int steps) {
    std::unique_ptr<Shader>& shader = shaders[steps];
    if (!shader) {
        std::string source;
        if (steps & Glow) source += "#define GLOW\n";
        if (steps & Shift) source += "#define SHIFT\n";
        if (steps & Saturation) source += "#define SATURATION\n";
        if (steps & Vignette) source += "#define VIGNETTE\n";
        // The defines have to stand before the #ifdef lines that ask for them.
        source += finishSource;
        shader = FullScreen::MakeShader("finish", source.c_str());
        shader->Set("glow", 1);
    }
    shader->Use();
    return *shader;
}

// What glows, softened, at a quarter of the size.
const Texture& MakeGlow(const Texture& scene) {
    if (!extract) extract = FullScreen::MakeShader("glow", extractSource);
    // Number 2 keeps it apart from the textures 0 and 1 of Blur, which can have this very size
    // when Finish blurs the screen.
    const Texture& glow =
        FullScreen::Spare(std::max(scene.Width() / 4, 1), std::max(scene.Height() / 4, 1), 2);
    extract->Use();
    scene.Bind(0);
    FullScreen::Draw(&glow);
    FullScreen::Blur(glow, glow, 1);
    return glow;
}

// Needs only one look at the picture itself. What is bright already gets less, so that it keeps its hue.
void LayOver(const Texture& glow, const Texture& screen) {
    if (!layOver) {
        layOver = FullScreen::MakeShader(
            "glow over", "void main() { color = vec4(texture(picture, place).rgb * 1.4, 1.0); }");
    }
    layOver->Use();
    glow.Bind(0);
    glEnable(GL_BLEND);
    // Adds glow * (1 - what is there) to the colour; the alpha becomes the 1 that the shader
    // writes.
    glBlendFuncSeparate(GL_ONE_MINUS_DST_COLOR, GL_ONE, GL_ONE, GL_ZERO);
    FullScreen::Draw(&screen, true);
    glDisable(GL_BLEND);
}

}   // namespace

bool CanGlow() { return Quality::Settings().screenEffects; }

void Finish(const Canvas& canvas, const Texture& screen, bool glows) {
    static const ScreenEffect off;
    Ref<PostEffects> effects = PostEffects::CurrentIfAny();
    bool all = Quality::Settings().screenEffects;
    auto strength = [&](ScreenEffect PostEffects::*effect, bool isNeeded) {
        return effects && (isNeeded || all) ? ((*effects).*effect).Strength() : 0.0f;
    };
    // Grey tells the player something, so even the weakest phones show it.
    float saturation = (1 + Clamp(strength(&PostEffects::saturation, true), -100, 100) / 100) *
                       (1 - Clamp01(strength(&PostEffects::grey, true)));
    float shift = strength(&PostEffects::chromaticShift, false), blur = strength(&PostEffects::blur, false);
    float vignette = strength(&PostEffects::vignette, false);
    // The saturation is a factor with 1 for unchanged: a setting of -50 with grey at 0.5 gives 0.5
    // * 0.5 = 0.25.
    int steps = (glows ? Glow : 0) | (shift > 0 ? Shift : 0) | (saturation != 1 ? Saturation : 0) |
                (vignette > 0 ? Vignette : 0);
    if (steps == 0) {
        canvas.Finish(screen, false);
    } else if (steps == Glow) {
        canvas.Finish(screen, false);
        // The glow is taken from the screen before LayOver overwrites the alpha it depends on.
        LayOver(MakeGlow(screen), screen);
    } else {
        const Texture& scene = FullScreen::Spare(canvas.Width(), canvas.Height(), 3);
        canvas.Finish(scene, false);
        // Comes before ShaderFor, because its passes put other shaders into use and another
        // texture into unit 0.
        const Texture* glow = steps & Glow ? &MakeGlow(scene) : nullptr;
        Shader& shader = ShaderFor(steps);
        shader.Set("saturation", saturation);
        shader.Set("shift", shift);
        shader.Set("vignette", vignette);
        if (glow) glow->Bind(1);
        scene.Bind(0);
        FullScreen::Draw(&screen);
    }
    // Last, so that it softens the picture together with the other effects.
    if (blur > 0) FullScreen::Blur(screen, screen, blur);
}

void Stop() {
    shaders.clear();
    extract.reset();
    layOver.reset();
}

}   // namespace Finishing
