/*
 * Draws one triangle over the whole screen at the farthest depth and colours each pixel by how
 * steeply its view direction rises or falls. The shader is made at the first Draw and kept until
 * Stop.
 */
#include "engine/graphics/light/Sky.h"

#include "engine/graphics/Drawable.h"
#include "engine/graphics/Shader.h"
#include "engine/graphics/light/Environment.h"

#include <epoxy/gl.h>

namespace Sky {
namespace {

// Vertices 0, 1 and 2 land on (-1, -1), (3, -1) and (-1, 3), which covers the screen without a
// vertex buffer. With z equal to w the depth is 1.
const char* const vertexSource = R"(
uniform mat4 clipToDirection;
out vec3 direction;
void main() {
    vec2 place = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0;
    vec4 far = clipToDirection * vec4(place, 1.0, 1.0);
    direction = far.xyz / far.w;
    gl_Position = vec4(place, 1.0, 1.0);
})";

const char* const fragmentSource = R"(
uniform vec4 top, horizon, bottom;
in vec3 direction;
out vec4 color;
void main() {
    float up = normalize(direction).y;
    color = up > 0.0 ? mix(horizon, top, min(sqrt(up) * 1.2, 1.0)) : mix(horizon, bottom, min(-up * 6.0, 1.0));
})";

std::unique_ptr<Shader> shader;

}   // namespace

void Draw(const DrawView& view) {
    if (!shader) shader = std::make_unique<Shader>("sky", vertexSource, fragmentSource);
    const EnvironmentSettings& settings = Environment::Settings();
    Mat4 turnOnly = view.view;
    // Without the camera's place, the unprojected points are pure directions.
    turnOnly[3] = Vec4(0, 0, 0, 1);
    shader->Use();
    shader->Set("clipToDirection", glm::inverse(view.projection * turnOnly));
    shader->Set("top", settings.skyTop);
    shader->Set("horizon", settings.skyHorizon);
    shader->Set("bottom", settings.skyBottom);
    glDisable(GL_BLEND);
    glEnable(GL_DEPTH_TEST);
    // Depth 1 passes only where the cleared depth still stands; a strict comparison would drop the
    // sky altogether.
    glDepthFunc(GL_LEQUAL);
    glDepthMask(GL_FALSE);
    glDisable(GL_CULL_FACE);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

void Stop() { shader.reset(); }

}   // namespace Sky
