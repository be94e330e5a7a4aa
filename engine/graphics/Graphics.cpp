/*
 * Composes each frame in a texture of the window's size and copies that to the window at the end.
 * Draw serves the cameras with their own targets first, and stops there when the screen is not
 * wanted. TakePicture reads the same texture, so it needs no window.
 */
#include "engine/graphics/Graphics.h"

#include "engine/Log.h"
#include "engine/graphics/Context.h"
#include "engine/graphics/Shader.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/screen/FullScreen.h"
#include "engine/runtime/Systems.h"

#include <epoxy/gl.h>

namespace Graphics {
namespace {

std::unique_ptr<Texture> screen;
std::unique_ptr<Shader> copy;
bool screenWanted = true;

void ShowScreen() {
    if (!copy) copy = FullScreen::MakeShader("copy", "void main() { color = texture(picture, place); }");
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(0, 0, Width(), Height());
    glDisable(GL_BLEND);
    glDisable(GL_DEPTH_TEST);
    copy->Use();
    screen->Bind(0);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    GraphicsContext::Present();
}

}   // namespace

bool Start(const EngineSettings& settings) {
    if (!GraphicsContext::Open(settings)) return false;
    Log::Info("graphics: ", GraphicsContext::RendererName(), ", ", GraphicsContext::VersionName());
    return true;
}

Texture& Screen() {
    int width = GraphicsContext::Width(), height = GraphicsContext::Height();
    // A change of size replaces the texture, so a reference from an earlier call must not be kept
    // across frames.
    if (!screen || screen->Width() != width || screen->Height() != height) {
        screen = std::make_unique<Texture>(width, height);
    }
    return *screen;
}

int Width() { return GraphicsContext::Width(); }
int Height() { return GraphicsContext::Height(); }

void SetScreenWanted(bool wanted) { screenWanted = wanted; }
bool IsScreenWanted() { return screenWanted; }

void Draw() {
    DrawOwnTargets();
    if (!screenWanted) return;
    Screen().DrawInto();
    DrawMainCamera();
    // Bound again because drawing the cameras may have left another target bound.
    Screen().DrawInto();
    UI::Draw();
    DevWindows::Draw();
    if (GraphicsContext::HasWindow()) ShowScreen();
}

Picture TakePicture() { return Screen().Read(); }

void Stop() {
    StopCameras();
    // Textures and shaders have to go before Close, as deleting GL objects needs their context.
    screen.reset();
    copy.reset();
    GraphicsContext::Close();
}

}   // namespace Graphics
