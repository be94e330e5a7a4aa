/*
 * One vertex and one fragment source serve all looks; defines put in front of them choose the
 * branches. Find reduces its arguments to a key, returns the stored program or builds it on the
 * spot, and MeshQueue::Draw asks it for each batch. The vertex stage rebuilds world positions from
 * the three matrix rows of an instance, and the fragment stage adds light, shine and glow. Flat
 * and depth looks skip the materials altogether.
 */
#include "engine/graphics/models/MeshShaders.h"

#include "engine/Type.h"
#include "engine/graphics/light/Lighting.h"

#include <map>
#include <tuple>

namespace MeshShaders {
namespace {

// The corner's attributes come from the mesh, the others from MeshQueue::Instance.
const char* const vertexSource = R"(
layout(location = 0) in vec3 corner;
layout(location = 1) in vec4 cornerNormal;    // w: keeps its own colour
layout(location = 2) in vec4 cornerOutward;
layout(location = 3) in vec4 cornerColor;
layout(location = 4) in vec2 cornerTexture;
layout(location = 5) in vec4 rowX;            // of the matrix into the world
layout(location = 6) in vec4 rowY;
layout(location = 7) in vec4 rowZ;
layout(location = 8) in vec4 color;
layout(location = 9) in vec4 emission;        // w: shine
layout(location = 10) in vec4 texturePlacing; // scale, offset

vec3 ToWorld(vec4 point) { return vec3(dot(rowX, point), dot(rowY, point), dot(rowZ, point)); }

#if defined(LOOK_MATERIALS)

out vec3 place;
out vec3 normal;
out vec3 shadowPlace;
out vec4 surface;
flat out vec4 ownLight;
out vec2 texturePlace;

void main() {
    place = ToWorld(vec4(corner, 1.0));
    // Normals are squeezed where the body is stretched.
    vec3 x = vec3(rowX.x, rowY.x, rowZ.x), y = vec3(rowX.y, rowY.y, rowZ.y), z = vec3(rowX.z, rowY.z, rowZ.z);
    vec3 squeezed = cornerNormal.xyz / max(vec3(dot(x, x), dot(y, y), dot(z, z)), vec3(1e-12));
    normal = normalize(ToWorld(vec4(squeezed, 0.0)));
    surface = cornerColor * mix(color, vec4(1.0, 1.0, 1.0, color.a), cornerNormal.w);
#ifdef SHADING_Afterimage
    // Of the body's colours only the light and dark remain.
    surface.rgb = color.rgb * (0.75 + 0.35 * dot(cornerColor.rgb, vec3(0.3, 0.5, 0.2)));
#endif
    ownLight = emission;
    texturePlace = cornerTexture * texturePlacing.xy + texturePlacing.zw;
    shadowPlace = (worldToShadow * vec4(place + normal * mirrorSide.w, 1.0)).xyz;
    gl_Position = worldToClip * vec4(place, 1.0);
}

#elif defined(LOOK_DEPTH)

void main() { gl_Position = worldToClip * vec4(ToWorld(vec4(corner, 1.0)), 1.0); }

#else

uniform float width;   // in units
out vec3 place;

void main() {
    place = ToWorld(vec4(corner, 1.0));
    vec3 x = vec3(rowX.x, rowY.x, rowZ.x), y = vec3(rowX.y, rowY.y, rowZ.y), z = vec3(rowX.z, rowY.z, rowZ.z);
    vec3 outward = cornerOutward.xyz * inversesqrt(max(vec3(dot(x, x), dot(y, y), dot(z, z)), vec3(1e-12)));
    gl_Position = worldToClip * vec4(place + ToWorld(vec4(outward, 0.0)) * width, 1.0);
}

#endif
)";

// The two window looks split a body between them: AroundWindow discards where Openness is above 0,
// InWindow where it is 0, so no pixel is drawn by both. Fully open, a body without glow keeps an
// alpha of 0.16, and one with glow 1 gets 0.56. The bright cycle moves the glow between 0.1 and 1
// times its value. A glow of 1 dims the lit colour to 0.4. GLOW_IN_ALPHA comes last because it
// replaces opacity by 1 - glow, no lower than 0.1.
const char* const fragmentSource = R"(
#ifdef WINDOW
// How wide open a body is there, from 0 to 1: within the circle, and as far as it lies before what has to be seen.
float Openness(vec3 place) {
    float away = length(gl_FragCoord.xy - window.xy) * window.z;
    return smoothstep(0.2, 0.8, window.w - distance(place, eye.xyz)) * (1.0 - smoothstep(0.5, 1.0, away));
}
#endif

#if defined(LOOK_MATERIALS)

in vec3 place;
in vec3 normal;
in vec3 shadowPlace;
in vec4 surface;
flat in vec4 ownLight;
in vec2 texturePlace;
out vec4 result;
uniform sampler2D picture;

void main() {
#ifdef WINDOW
    float open = Openness(place);
#ifdef IN_WINDOW
    if (open <= 0.0) discard;
#else
    if (open > 0.0) discard;
#endif
#endif
    vec4 base = surface;
#if defined(TEXTURED)
    base *= texture(picture, texturePlace);
#endif
    vec3 glow = ownLight.rgb;

#if defined(SHADING_Unlit)
    result = vec4(Seen(base.rgb + glow, place), base.a);
#elif defined(SHADING_Afterimage)
    float facing = abs(dot(normalize(normal), normalize(eye.xyz - place)));
    result = vec4(Seen(base.rgb + glow, place), base.a * mix(1.0, 0.55, facing));
#else
    vec3 side = normalize(normal), toEye = normalize(eye.xyz - place);
    vec3 received = LightOn(place, side, shadowPlace);
    vec3 lit = base.rgb * received;
    float facing = max(dot(side, toEye), 0.0), edge = 1.0 - facing;
#ifdef SHINY
    vec3 mirrored = Mirrored(reflect(-toEye, side)) * (0.5 + 0.5 * received);
    float spot = pow(max(dot(side, normalize(toEye + sunDirection.xyz)), 0.0), 60.0);
    lit = mix(lit, lit * 0.6 + mirrored * (base.rgb * 0.7 + edge * 0.3), ownLight.w);
    lit += sunColor.rgb * (spot * ownLight.w);
#endif
    // Upright surfaces light up toward their edges, which sets bodies off from the ground.
    lit += skyLight.rgb * (skyLight.w * edge * edge * edge * (1.0 - side.y * side.y));
#if defined(SHADING_EmissionBrightCycle)
    glow *= 0.55 + 0.45 * sin(eye.w * 4.0);
#endif
    // Own light takes the place of the lamps': added on top it would only bleach the colour.
    lit *= 1.0 - 0.6 * min(max(glow.r, max(glow.g, glow.b)), 1.0);
    result = vec4(Seen(lit + glow, place), base.a);
#if defined(SHADING_OcclusionTransparent)
    result.a *= 0.3;
#endif
#endif
#ifdef IN_WINDOW
    // What glows is a warning, and stays.
    result.a = mix(1.0, 0.16 + 0.4 * min(max(glow.r, max(glow.g, glow.b)), 1.0), open);
#endif
#ifdef GLOW_IN_ALPHA
    result.a = 1.0 - min(max(glow.r, max(glow.g, glow.b)), 0.9);
#endif
}

#elif defined(LOOK_DEPTH)

void main() {}

#else

in vec3 place;
uniform vec4 color;
out vec4 result;
void main() {
    result = vec4(Seen(color.rgb, place), color.a);
#ifdef WINDOW
    if (Openness(place) > 0.4) discard;
#endif
}

#endif
)";

// The int is the variant of the lighting. The programs live behind pointers, so references that
// Find gave out stay valid while others are added.
std::map<std::tuple<MeshLook, Shading, bool, bool, int>, std::unique_ptr<Shader>> shaders;

}   // namespace

Shader& Find(MeshLook look, Shading shading, bool textured, bool shiny) {
    const bool isFlat = look == MeshLook::Flat || look == MeshLook::FlatAroundWindow;
    // The flat and depth branches read neither shading nor texture nor shine. Evening them out
    // here lets all such requests share a program: Depth with Unlit and a texture finds the same
    // one as Depth with Lit and none.
    if (isFlat || look == MeshLook::Depth) {
        shading = Shading::Lit;
        textured = shiny = false;
    }
    // Depth needs no light, so one program serves under every variant.
    int variant = look == MeshLook::Depth ? 0 : Lighting::Variant();
    // A missing key gets an empty pointer at once, and the reference to that slot is filled
    // further down.
    std::unique_ptr<Shader>& shader = shaders[{look, shading, textured, shiny, variant}];
    if (shader) return *shader;
    // The name of the enumerator becomes part of a define and must match the SHADING_ names in the
    // sources. Renaming Unlit in the enum alone would still compile, but its surfaces would fall
    // into the lit branch. Lit and Flash have no branch of their own and land there on purpose.
    std::string kind = Type::Of<Shading>().EnumName(static_cast<int64_t>(shading));
    std::string head = look == MeshLook::Depth ? "#define LOOK_DEPTH\n"
                       : isFlat                ? "#define LOOK_FLAT\n"
                                               : "#define LOOK_MATERIALS\n";
    // Relies on the window looks standing last in MeshLook; a new look without a window belongs
    // before AroundWindow. FlatAroundWindow gets both LOOK_FLAT and WINDOW.
    if (look >= MeshLook::AroundWindow) head += "#define WINDOW\n";
    if (look == MeshLook::InWindow) head += "#define IN_WINDOW\n";
    head += "#define SHADING_" + kind + "\n";
    if (textured) head += "#define TEXTURED\n";
    if (shiny) head += "#define SHINY\n";
    head += Lighting::Defines(variant);
    head += Lighting::frameBlock;
    // The head goes before both stages, since both test its defines. The light functions stand
    // before the fragment source because GLSL wants functions declared before they are called.
    shader = std::make_unique<Shader>("mesh " + kind, head + vertexSource,
                                      head + Lighting::lightFunctions + fragmentSource);
    shader->BindBlock("Frame", Lighting::Slot);
    // Uniforms go to the program in use, so Use has to come first. These two never change
    // afterwards; unit 0 is where MeshQueue::Draw binds the texture.
    shader->Use();
    shader->Set("shadowMap", Lighting::ShadowUnit);
    shader->Set("picture", 0);
    return *shader;
}

// Building programs ahead spares the first frame that needs them the wait. It covers untextured
// Lit, dull and shiny; for flat and depth looks both calls end at the same program. Material looks
// are built for the present light variant only.
void Prepare(std::initializer_list<MeshLook> looks) {
    for (MeshLook look : looks) {
        for (bool shiny : {false, true}) Find(look, Shading::Lit, false, shiny);
    }
}

// References from Find are dead after this; a later Find builds its program anew.
void Stop() { shaders.clear(); }

}   // namespace MeshShaders
