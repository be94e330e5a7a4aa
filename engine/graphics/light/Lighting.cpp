/*
 * Gathers what shaders need of the view, the environment and the lamps into one uniform buffer,
 * and works out the number of the shader variant that fits. Use does both, so it must run for a
 * view before Variant is asked or anything is drawn with the block. The mirrored colours are kept
 * between views; Use makes them only when there are none yet.
 */
#include "engine/graphics/light/Lighting.h"

#include "engine/Time.h"
#include "engine/graphics/Drawable.h"
#include "engine/graphics/Quality.h"
#include "engine/graphics/light/Environment.h"
#include "engine/graphics/light/Light.h"

#include <epoxy/gl.h>

namespace Lighting {

// Order and types must match the struct Frame below, whose bytes are copied as they are. With
// nothing but mat4 and vec4, std140 adds no padding. The 8 of the arrays must stay equal to
// Light::MostAtOnce.
const char* const frameBlock = R"(
layout(std140) uniform Frame {
    mat4 worldToClip;
    mat4 worldToShadow;
    vec4 eye;             // w: scaled seconds
    vec4 sunDirection;    // toward the sun; w: strength of shadows
    vec4 sunColor;        // w: size of a pixel of the shadow map
    vec4 skyLight;        // w: light on the edges of bodies
    vec4 groundLight;
    vec4 fog;             // w: 1 / the way from its start to its end, 0 without fog
    vec4 mirrorTop;       // w: where the fog starts
    vec4 mirrorSide;      // w: how far off a surface its shadow is looked up, so that it doesn't shade itself
    vec4 mirrorBottom;
    vec4 viewport;        // width and height in pixels
    vec4 window;          // see SightWindow.h
    vec4 lampPlace[8];       // w: 1 / range
    vec4 lampColor[8];       // w: cosine of a spot's outer edge
    vec4 lampDirection[8];   // w: 1 / the way from its outer edge to full light, as cosines
};
)";

// Needs frameBlock and the text of Defines before it. Ambient light follows normal.y: -1 gives the
// ground's colour, 0 half of each, 1 the sky's. A lamp fades with (1 - (distance / range)²)²: at
// half its range 0.75² = 0.56 is left, at the full range nothing. Shadows fade out over the last
// eighth of the way from the middle of the map to its edge.
const char* const lightFunctions = R"(
#if SHADOW_SAMPLES > 0
uniform highp sampler2DShadow shadowMap;

float SunLight(vec3 place) {
#if SHADOW_SAMPLES == 1
    float lit = texture(shadowMap, place);
#elif SHADOW_SAMPLES == 2
    vec2 apart = vec2(0.55, 0.35) * sunColor.w;
    float lit = 0.5 * (texture(shadowMap, vec3(place.xy - apart, place.z)) +
                       texture(shadowMap, vec3(place.xy + apart, place.z)));
#else
    vec2 pixel = sunColor.ww;
    float lit = 0.25 * (texture(shadowMap, vec3(place.xy + vec2(-0.4, -1.1) * pixel, place.z)) +
                        texture(shadowMap, vec3(place.xy + vec2(1.1, -0.4) * pixel, place.z)) +
                        texture(shadowMap, vec3(place.xy + vec2(0.4, 1.1) * pixel, place.z)) +
                        texture(shadowMap, vec3(place.xy + vec2(-1.1, 0.4) * pixel, place.z)));
#endif
    // Fades out toward the edge of the map.
    vec2 edge = abs(place.xy - 0.5) * 2.0;
    float shown = sunDirection.w * clamp((1.0 - max(edge.x, edge.y)) * 8.0, 0.0, 1.0);
    return 1.0 - (1.0 - lit) * shown;
}
#endif

vec3 LightOn(vec3 place, vec3 normal, vec3 shadowPlace) {
    vec3 light = mix(groundLight.rgb, skyLight.rgb, normal.y * 0.5 + 0.5);
    float sun = max(dot(normal, sunDirection.xyz), 0.0);
#if SHADOW_SAMPLES > 0
    sun *= SunLight(shadowPlace);
#endif
    light += sunColor.rgb * sun;
#ifdef LAMPS
    for (int i = 0; i < LAMPS; ++i) {   // a fixed number is much cheaper; those that are too many are black
        vec3 way = lampPlace[i].xyz - place;
        float far = dot(way, way) * lampPlace[i].w * lampPlace[i].w;
        if (far >= 1.0) continue;
        vec3 direction = way * inversesqrt(max(dot(way, way), 1e-6));
        float cone = clamp((-dot(direction, lampDirection[i].xyz) - lampColor[i].w) * lampDirection[i].w, 0.0, 1.0);
        float near = 1.0 - far;
        light += lampColor[i].rgb * (near * near * cone * max(dot(normal, direction), 0.0));
    }
#endif
    return light;
}

vec3 Mirrored(vec3 direction) {
    float up = direction.y;
    return up > 0.0 ? mix(mirrorSide.rgb, mirrorTop.rgb, min(up * 1.6, 1.0))
                    : mix(mirrorSide.rgb, mirrorBottom.rgb, min(-up * 5.0, 1.0));
}

vec3 Seen(vec3 color, vec3 place) {
    // What is brighter than the screen can show turns toward white instead of into another hue.
    float peak = max(color.r, max(color.g, color.b));
    color += max(peak - 1.0, 0.0) * 0.15;
#ifdef FOG
    float hidden = clamp((distance(place, eye.xyz) - mirrorTop.w) * fog.w, 0.0, 1.0);
    color = mix(color, fog.rgb, hidden);
#endif
    return color;
}
)";

namespace {

// As the block lies in memory.
struct Frame {
    Mat4 worldToClip, worldToShadow;
    Vec4 eye, sunDirection, sunColor, skyLight, groundLight, fog, mirrorTop, mirrorSide, mirrorBottom,
        viewport, window;
    Vec4 lampPlace[Light::MostAtOnce], lampColor[Light::MostAtOnce], lampDirection[Light::MostAtOnce];
};

struct Reflections {
    Color top, side, bottom;
};

Reflections reflections;
bool haveReflections = false;
unsigned buffer = 0;
// Belongs to the view of the latest Use, and changes after it only through EndGlowInAlpha.
int variant = 0;

// The parts of a variant's number.
enum : int { Samples = 3, Lamps = 4, Fog = 8, GlowInAlpha = 16, ManyLamps = 32 };

// A variant works out a few lamps or all. So one that is lit in a fight needs no new shaders, which would
// make the picture stop.
constexpr int FewLamps = 3;

Vec4 Pack(const Color& color, float w = 0) { return {color.r, color.g, color.b, w}; }
Vec4 Pack(const Vec3& vector, float w = 0) { return {vector, w}; }

// Those that matter most for what the eye looks at.
std::vector<const Light*> ChooseLights(const DrawView& view) {
    std::vector<std::pair<float, const Light*>> order;
    for (const Light* light : Light::Enabled()) {
        if (light->IsDestroyed() || light->intensity <= 0 || light->range <= 0) continue;
        // Measured from a point 10 ahead of the eye, so lamps behind the camera fall back.
        float distance = Distance(light->Position(), view.position + view.forward * 10.0f);
        // The smallest number wins. A lamp of intensity 1 and range 10 at distance 15 gets 15 - 20
        // = -5 and goes before one of range 5 at distance 6, which gets 6 - 10 = -4. Intensity
        // above 2 gains nothing more.
        order.emplace_back(distance - light->range * (1 + std::min(light->intensity, 2.0f)), light);
    }
    // Stable, so that equal lamps keep the order of Enabled and the choice doesn't flip between
    // them.
    std::stable_sort(order.begin(), order.end(), [](auto& a, auto& b) { return a.first < b.first; });
    std::vector<const Light*> chosen;
    for (size_t i = 0; i < order.size() && i < Light::MostAtOnce; ++i) chosen.push_back(order[i].second);
    return chosen;
}

// Gives the variant's part for them.
int AddLights(Frame& frame, const DrawView& view) {
    // Places that no lamp fills stay zero from Frame{}; their black colour adds nothing in the
    // shader's loop of fixed length.
    int count = 0;
    for (const Light* light : ChooseLights(view)) {
        frame.lampPlace[count] = Pack(light->Position(), 1 / light->range);
        // With -2 as the edge and no direction, the shader's cone is (0 + 2) * 1, clamped to 1: a
        // point lamp shines fully to all sides.
        frame.lampColor[count] = Pack(light->color * light->intensity, -2);
        frame.lampDirection[count] = Vec4(0, 0, 0, 1);
        if (light->kind == LightKind::Spot) {
            // Light is full up to 80% of the half angle and falls to nothing at the edge. For 40
            // degrees the edge is cos 20° = 0.940 and full light begins at cos 16° = 0.961.
            float outer = std::cos(light->angle * 0.5f * DegToRad),
                  inner = std::cos(light->angle * 0.4f * DegToRad);
            frame.lampColor[count].w = outer;
            // The lower bound keeps an angle of 0, where both cosines are equal, from dividing by
            // zero.
            frame.lampDirection[count] = Pack(light->object->Forward(), 1 / std::max(inner - outer, 1e-4f));
        }
        ++count;
    }
    // ManyLamps comes only together with Lamps: 3 lamps give 4, 4 lamps give 4 + 32 = 36.
    return (count > 0 ? Lamps : 0) + (count > FewLamps ? ManyLamps : 0);
}

}   // namespace

void RefreshReflections() {
    const EnvironmentSettings& settings = Environment::Settings();
    Color lamps{0, 0, 0, 0};
    for (const Light* light : Light::Enabled()) {
        // Alpha sums the intensities, which serve below as the weight for the mean colour and as
        // the measure of the lamps' share.
        lamps = {lamps.r + light->color.r * light->intensity, lamps.g + light->color.g * light->intensity,
                 lamps.b + light->color.b * light->intensity, lamps.a + light->intensity};
    }
    // At most half of what is mirrored comes from lamps.
    float share = 0.5f * lamps.a / (lamps.a + 4);
    Color lampColor = lamps.a > 0 ? lamps * (1 / lamps.a) : Black;
    auto blend = [&](const Color& sky) { return Color::Lerp(sky, lampColor, share); };
    reflections = {blend(settings.skyTop), blend(settings.skyHorizon),
                   blend(Color::Lerp(settings.skyBottom, settings.skyHorizon, 0.6f))};
    haveReflections = true;
}

void Use(const DrawView& view, const Mat4* shadowSpace, bool glowInAlpha) {
    const EnvironmentSettings& settings = Environment::Settings();
    if (!haveReflections) RefreshReflections();
    Frame frame{};
    frame.worldToClip = view.projection * view.view;
    frame.worldToShadow = shadowSpace ? *shadowSpace : Mat4(1);
    // Starting over each hour keeps the number small enough for a float: just below 3600 its steps
    // are still about 0.00024 seconds.
    frame.eye = Pack(view.position, static_cast<float>(std::fmod(Time::Now(), 3600.0)));
    // The settings give the way the light travels, the shader wants the way toward the sun.
    frame.sunDirection = Pack(-settings.SunDirection(), shadowSpace ? settings.shadowStrength : 0);
    frame.sunColor = Pack(settings.sunColor * settings.sunIntensity,
                          1 / std::max(static_cast<float>(Quality::Settings().shadowSize), 1.0f));
    frame.skyLight = Pack(settings.ambientSky, settings.rim);
    frame.groundLight = Pack(settings.ambientGround);
    bool foggy = settings.fogEnd > settings.fogStart;
    // With a start of 60 and an end of 110 this is 0.02, so a place 85 away is hidden by (85 - 60)
    // * 0.02 = 0.5.
    frame.fog = Pack(settings.fogColor, foggy ? 1 / (settings.fogEnd - settings.fogStart) : 0);
    frame.mirrorTop = Pack(reflections.top, settings.fogStart);
    // The map spans twice the radius. A radius of 30 on 2048 pixels makes a pixel 0.029 wide, and
    // the look-up offset below 0.044.
    float shadowPixel =
        2 * settings.shadowRadius / std::max(static_cast<float>(Quality::Settings().shadowSize), 1.0f);
    frame.mirrorSide = Pack(reflections.side, shadowPixel * 1.5f);
    frame.mirrorBottom = Pack(reflections.bottom);
    frame.viewport = Vec4(view.size, 0, 0);
    frame.window = view.window;
    int lamps = AddLights(frame, view);
    // At least 1 when there is a map, and at most 3 because the number has only two bits for it.
    int samples = shadowSpace ? std::clamp(Quality::Settings().shadowSamples, 1, 3) : 0;
    // The parts are separate bits, so adding them joins them: 3 samples, a few lamps and fog give
    // 3 + 4 + 8 = 15.
    variant = samples + lamps + (foggy ? Fog : 0) + (glowInAlpha ? GlowInAlpha : 0);

    if (!buffer) glGenBuffers(1, &buffer);
    glBindBuffer(GL_UNIFORM_BUFFER, buffer);
    // Gives the buffer new storage each time, so the driver need not wait for earlier draws that
    // still read the old.
    glBufferData(GL_UNIFORM_BUFFER, sizeof frame, &frame, GL_STREAM_DRAW);
    glBindBufferBase(GL_UNIFORM_BUFFER, Slot, buffer);
}

// The block holds nothing about glow, so it needn't be filled again; only shaders chosen from
// Variant after this differ.
void EndGlowInAlpha() { variant &= ~GlowInAlpha; }

// Clears the two lowest bits and keeps the rest: 15 becomes 12.
int WithoutShadows(int number) { return number & ~Samples; }

int Variant() { return variant; }

// SHADOW_SAMPLES is written even when 0, since the shaders compare its value; the others are only
// tested for being defined. So 15 gives 3 samples, LAMPS 3 and FOG.
std::string Defines(int number) {
    std::string defines = "#define SHADOW_SAMPLES " + std::to_string(number & Samples) + "\n";
    int lamps = number & ManyLamps ? Light::MostAtOnce : FewLamps;
    if (number & Lamps) defines += "#define LAMPS " + std::to_string(lamps) + "\n";
    if (number & Fog) defines += "#define FOG\n";
    if (number & GlowInAlpha) defines += "#define GLOW_IN_ALPHA\n";
    return defines;
}

// Needs the GL context still current. A later Use makes the buffer and the reflections anew.
void Stop() {
    if (buffer) glDeleteBuffers(1, &buffer);
    buffer = 0;
    haveReflections = false;
}

}   // namespace Lighting
