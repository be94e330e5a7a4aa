#include "engine/Systems.h"

#include <epoxy/gl.h>

namespace Graphics {

void DrawOwnTargets() {}

void DrawMainCamera() {
    glClearColor(0.1f, 0.12f, 0.18f, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void StopCameras() {}

}   // namespace Graphics
